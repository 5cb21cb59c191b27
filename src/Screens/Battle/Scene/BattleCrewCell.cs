using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A face with its life; a star when the ability can be used.</summary>
public sealed class BattleCrewCell : BattlePart
{
    public Image picture = null!;
    public Image life = null!;
    public Image chosen = null!;
    public SceneObject star = null!;

    [LivesWithOwner] public CharacterBattleEntity Member { get; private set; } = null!;

    public void Show(CharacterBattleEntity member)
    {
        Member = member;
        picture.SetImageSprite(member.Character.ProfileSprite, nativeSize: false);
    }

    protected override void OnFrame()
    {
        var share = Member.MaxHp > 0 ? (float)(Member.Hp / Member.MaxHp) : 0;
        if (life.Fill == share && star.Active == Member.IsPowerReady()) return;
        life.Fill = share;
        picture.Color = share > 0 ? Color.White : new Color(1, 1, 1, 0.3f);
        star.Active = Member.IsPowerReady();
    }

    /// <summary>Chosen already, the star sets off the ability.</summary>
    private void Clicked()
    {
        if (Hud.selection.Member == Member) Hud.selection.Clear();
        else Hud.selection.Select(Member);
    }

    private void StarClicked() => Member.SuperPowerPressed();
}
