using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The ring under a figure's feet, its health, and the look of abilities. The figure's origin is at its feet.
/// </summary>
public partial class CharacterAdventureEntity
{
    private const float FieldScale = 6, BossScale = 9, ShieldSeconds = 0.5f, FadeSeconds = 1, DimAlpha = 0.5f;

    private static readonly Color Own = new(0, 1, 0), Enemy = new(1, 0, 0), Turn = Color.Of(255, 235, 4),
        Ice = new(0, 0, 1);

    public SceneObject? groundCircle;
    public Image? ground;
    public Image? groundCircleProgress;
    public Label? groundCircleText;

    /// <summary>Arrows in the ring's colour, shown while the figure can be chosen.</summary>
    public SceneObject? circleArrows;
    public SceneObject? powerCharge;
    public SceneObject? defendShield;

    /// <summary>The parent of everything above the figure's head. Its letters have the usual size.</summary>
    public SceneObject? over;
    public Image? healthBar;
    public Label? levelText;

    [NotCopied] public Action<CharacterAdventureEntity>? characterDeathDelegate { get; set; }

    /// <summary>Called when the figure's numbers have changed.</summary>
    [NotCopied] public Action<CharacterAdventureEntity>? profileUpdateAction { get; set; }

    /// <summary>Whether the figure is a boss, which is half as large again as the others.</summary>
    [NotCopied] public bool IsBoss { get; set; }

    /// <summary>Whether the figure takes part in the fight, as all enemies do.</summary>
    [NotCopied] public bool IsSelected { get; private set; }

    private static bool IsSeen => BattleController.CurrentBattleFrameController?.frameSkipping != true;

    /// <summary>The direction in which the figure looks: the player's crew to the right, enemies to the left.</summary>
    private int Ahead => IsOnPlayerSide ? 1 : -1;
    private float BattleScale => IsBoss ? BossScale : FieldScale;

    protected override void OnCreated()
    {
        base.OnCreated();
        groundCircle.OrNull()?.SetFirst();
    }

    public override void UpdateUI()
    {
        if (!IsSeen) return;
        base.UpdateUI();
        // Outlining a defeated figure also hides its head and body, so that only the legs stay.
        if (!IsAlive && IsSelected) ApplyGroupColor();
        if (healthBar.IsAlive()) healthBar.Fill = (float)(Hp / Math.Max(1, MaxHp));
        ShowProgress();
    }

    public override void ResizeGameObject()
    {
        base.ResizeGameObject();
        Object.Pivot = new(0.5f, 0);
        container.LocalPosition = default;
    }

    public void EnterBattle(int number)
    {
        InBattle = true;
        IsSelected = true;
        Character.Hp = MaxHp;
        Resize(BattleScale);
        SwitchFacing(facingLeft: !IsOnPlayerSide);
        if (groundCircle.IsAlive()) groundCircle.Active = true;
        if (over.IsAlive()) over.Active = true;
        if (healthBar.IsAlive()) healthBar.Color = IsOnPlayerSide ? Own : Enemy;
        ShowNumber(number);
        Blink();
        ResetColors();
        UpdateUI();
    }

    /// <summary>Steps while it moves; otherwise it only blinks.</summary>
    public override void UpdateCharacterStatusAnim()
    {
        if (!IsSeen) return;
        base.UpdateCharacterStatusAnim();
        // An animated arm would drop under a raised weapon.
        body.StopAnimation();
        // New pictures of what is worn would shine out of a dimmed figure.
        SetPartsAlpha(head.Picture.Alpha, includeSubPart: true, includeAccessory: true);
        if (Status != CharacterStatus.Move) Blink();
    }

    public void LeaveBattle()
    {
        InBattle = false;
        IsSelected = false;
        head.active = false;
        Resize(scale: 1);
        if (groundCircle.IsAlive()) groundCircle.Active = false;
        if (over.IsAlive()) over.Active = false;
        ShowLabel("");
        SetCharacterPartBorderColor(CharacterPartBorderColor.Black);
        ApplyGroupColor();
        UpdateUI();
    }

    public void ShowNumber(int number) => ShowLabel(number.ToString(CultureInfo.InvariantCulture));

    public void ShowLabel(string text)
    {
        if (groundCircleText.IsAlive()) groundCircleText.Text = text;
    }

    public void ShowLevel(string text)
    {
        if (!levelText.IsAlive()) return;
        levelText.Object.Active = text.Length > 0;
        levelText.Text = text;
    }

    public void SetGroundCircleColor(Color color)
    {
        if (ground.IsAlive()) ground.Color = color.WithAlpha(color.A / 2);
        if (groundCircleProgress.IsAlive()) groundCircleProgress.Color = color;
        foreach (var arrow in circleArrows.OrNull()?.GetAll<Image>() ?? []) arrow.Color = color;
    }

    public void ResetColors() =>
        ShowSide(IsOnPlayerSide ? CharacterPartBorderColor.Green : CharacterPartBorderColor.Red,
            IsOnPlayerSide ? Own : Enemy);

    /// <summary>Marks the figure whose turn it is.</summary>
    public void ShowTurn() => ShowSide(CharacterPartBorderColor.Yellow, Turn);

    /// <summary>Fades a figure that takes no part in the present choice.</summary>
    public void SetDimmed(bool isDimmed) =>
        SetPartsAlpha(isDimmed ? DimAlpha : 1, includeSubPart: true, includeAccessory: true);

    public void ShowDefendShield()
    {
        if (!IsSeen || !defendShield.IsAlive()) return;
        var place = defendShield.AnchoredPosition;
        defendShield.AnchoredPosition = place with { X = Math.Abs(place.X) * Ahead };
        defendShield.Active = true;
        Motion.Count(defendShield, 0, 1, ShieldSeconds, size => defendShield.LocalScale = new(size * Ahead, size, 1));
    }

    public void HideDefendShield()
    {
        if (!IsSeen || defendShield is not { Active: true } shield) return;
        Motion.Count(shield, 1, 0, ShieldSeconds, size => shield.LocalScale = new(size * Ahead, size, 1))
            .Then(() => shield.Active = defending);
    }

    public void FadeAway(double seconds = FadeSeconds)
    {
        if (IsSeen) Object.GetOrAdd<OpacityGroup>().FadeTo(0, seconds);
    }

    /// <summary>Not all figures blink at the same pace.</summary>
    private void Blink()
    {
        head.active = true;
        head.animTime = 0.5f + Id % 5 * 0.07f;
        head.AnimatePartForever();
    }

    private void Resize(float scale)
    {
        Scale = new(scale, scale, 1);
        Object.LocalScale = Scale;
        // The outline stays as thin as all lines, however large the figure is.
        foreach (var part in parts) part.OutlineWidth = FineDots(part.Picture.Sprite) / scale;
        foreach (var thing in (ReadOnlySpan<SceneObject?>)[over, groundCircleText.OrNull()?.Object])
        {
            if (thing.IsAlive()) thing.LocalScale = new(1 / scale, 1 / scale, 1);
        }
    }

    /// <summary>
    /// How many dots of the picture that is drawn stand for one dot of the usual picture. Outlines are measured in
    /// these, and a finer picture is drawn if there is one.
    /// </summary>
    private static float FineDots(Sprite? sprite) =>
        sprite != null && Sprites.Current.Finer(sprite) is { } finer ? finer.Width / sprite.Width : 1;

    private void ShowSide(CharacterPartBorderColor border, Color circle)
    {
        if (!IsSeen) return;
        SetCharacterPartBorderColor(border);
        SetGroundCircleColor(PauseCount > 0 ? Ice : circle);
        ApplyGroupColor();
    }

    private void ShowChange()
    {
        UpdateUI();
        profileUpdateAction?.Invoke(this);
    }

    private void ShowProgress()
    {
        if (IsSeen && groundCircleProgress.IsAlive()) groundCircleProgress.Fill = CurrentActionProgress;
    }

    private void ShowCharge()
    {
        if (powerCharge.IsAlive()) powerCharge.Active = charged || firewalkActivated;
    }

    private void ShowFallen()
    {
        if (groundCircle.IsAlive()) groundCircle.Active = false;
        if (over.IsAlive()) over.Active = false;
        ShowLabel("");
        // A defeated figure belongs to no side.
        SetCharacterPartBorderColor(CharacterPartBorderColor.Black);
        ApplyGroupColor();
        if (powerCharge.IsAlive()) powerCharge.Active = false;
    }
}
