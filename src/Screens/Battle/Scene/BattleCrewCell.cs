using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A face with its HP; a star while the ability is left, pale where it would do nothing.</summary>
public sealed class BattleCrewCell : BattlePart
{
    private const double CheckInterval = 0.25;

    private static readonly Color Pale = new(1, 1, 1, 0.35f);

    public PointerEvents hand = null!;
    public Image ground = null!;
    public Image picture = null!;
    public Image life = null!;
    public Image chosen = null!;
    public Image star = null!;

    private double nextCheck;

    /// <summary>
    /// Whether the ability would do something now. The figure's glow ignores two abilities that would.
    /// </summary>
    private bool CanCast => Member.Character.CharacterDesign?.SpecialAbilityType switch
    {
        SpecialAbilityType.FireWalk => true,
        SpecialAbilityType.XmasExplosion => Frames.CanCharacterCastSuperPower(Member, SpecialAbilityType.PoisonCrew),
        _ => Frames.CanCharacterCastSuperPower(Member),
    };

    [LivesWithOwner] public CharacterBattleEntity Member { get; private set; } = null!;

    public void Show(CharacterBattleEntity member)
    {
        Member = member;
        picture.SetImageSprite(member.Character.ProfileSprite, nativeSize: false);
    }

    protected override void OnCreated()
    {
        foreach (var kind in (PointerKind[])[PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag])
            hand.On(kind).Add(this, data => Hud.selection.DragCrew(Member, kind, data));
    }

    protected override void OnFrame()
    {
        var share = Member.MaxHp > 0 ? (float)(Member.Hp / Member.MaxHp) : 0;
        if (star.Object.Active && Clock.Current.Now >= nextCheck)
        {
            nextCheck = Clock.Current.Now + CheckInterval;
            star.Color = CanCast ? Color.White : Pale;
        }
        // The red ground is also lighter than the usual one, for players who can't tell red.
        ground.Sprite = Sprites.Current.Find(Member.IsOnAnotherShip ? "hud.red" : "hud.glass");
        if (life.Fill == share && star.Object.Active == Member.IsPowerReady()) return;
        life.Fill = share;
        picture.Color = share > 0 ? Color.White : new Color(1, 1, 1, 0.3f);
        star.Object.Active = Member.IsPowerReady();
    }

    /// <summary>A second click lets go of the crew member. The star works without selecting one.</summary>
    private void Clicked()
    {
        if (Hud.selection.Member == Member) Hud.selection.Clear();
        else Hud.selection.Select(Member);
    }

    private void StarClicked()
    {
        if (CanCast) Member.SuperPowerPressed();
        else Hud.answer.Show(Member.Object, "No use here");
    }
}
