using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Pictures, size, facing and colours.</summary>
public partial class CharacterEntity
{
    /// <summary>From the figure's place, a little above its cell's middle, down to the floor.</summary>
    private const float Floor = -11.5f;

    /// <summary>Seconds for each picture of a figure that stands, and of one that walks or works.</summary>
    internal const float RestTime = 0.5f, WalkTime = 0.3f;

    [NotState] private bool tinting, flashyEffectEnabled;

    /// <summary>Faces left.</summary>
    [NotState] public bool flipped { get; set; }

    /// <summary>What it visibly does.</summary>
    [NotCopied]
    public CharacterStatus Status
    {
        get => Character.characterStatus;
        set
        {
            if (!IsAlive || Character.characterStatus == value) return;
            Character.characterStatus = value;
            UpdateCharacterStatusAnim();
        }
    }

    /// <summary>It is in a corridor. When it comes out, its gear is shown again.</summary>
    [NotCopied]
    public bool IsWorming
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) return;
            ShowGears();
            foreach (var part in parts) part.ShowWalk();
        }
    }

    /// <summary>Shows the figure at rest.</summary>
    public virtual void ResetToDefault()
    {
        barColor = (Character.CharacterDesign?.Rarity ?? Rarity.Common).RarityColor();
        SetBarColor(barColor);
        foreach (var part in parts)
        {
            part.active = false;
            part.ShowStandardSprite();
        }
        UpdateUI();
        ResizeGameObject();
    }

    /// <summary>The figure is a card: its template sets its shape.</summary>
    protected bool IsCard => container.AnchorMin != container.AnchorMax;

    /// <summary>
    /// Makes the figure as wide as its widest part and as high as all parts stacked. The sizes come from the records,
    /// with or without pictures.
    /// </summary>
    public override void ResizeGameObject()
    {
        var (width, height) = (0f, 0f);
        for (var i = parts.Length - 1; i >= 0; i--)
        {
            parts[i].StandOn(height);
            width = Math.Max(width, parts[i].Object.Width);
            height += parts[i].Object.Height;
        }
        if (IsCard) return;
        container.Size = new(width, height);
        // The object is as large as the figure, wherever its own middle is.
        if (height > 0)
        {
            Object.Pivot = new(0.5f, IsUI ? 0.5f : -Floor / height);
            Object.Size = container.Size;
        }
        container.LocalPosition = new(0, IsUI ? -height / 2 : Floor, 0);
        if (barContainer.IsAlive() && !IsUI) barContainer.LocalPosition = new(0, Floor + height + 4, 0);
        if (container.Get<BoxCollider>() is { } collider)
        {
            collider.Size = new(20, height * 1.25f, 0);
            collider.Center = new(0, height / 2, -2);
        }
    }

    public void StopAllPartAnimations()
    {
        foreach (var part in parts) part.StopAnimation();
    }

    /// <summary>Comes to life: blinks, and strolls about its room.</summary>
    public void InitializeAnimation()
    {
        StopAllPartAnimations();
        StopWander();
        ResetToDefault();
        head.active = true;
        legs.active = false;
        CompleteInitializeAnimation();
    }

    public virtual void CompleteInitializeAnimation()
    {
        head.AnimatePartForever();
        legs.AnimatePartForever();
        if (Character.TrainingDesignId == 0) BeginWander(delay: 1);
    }

    public void SetLegsToIdle()
    {
        legs.active = false;
        head.animTime = RestTime;
    }

    /// <summary>Moves the legs when the figure walks, and on the spot in the gym.</summary>
    /// <param name="walks">False if the figure glides, with its legs still.</param>
    private void SetLegsToWalk(bool walks = true)
    {
        legs.active = walks;
        head.animTime = WalkTime;
        legs.animTime = WalkTime;
    }

    public virtual void UpdateCharacterStatusAnim()
    {
        var status = Character.characterStatus;
        // A new pose would empty the figure's hand.
        if (weaponShown && !IsUI && status is CharacterStatus.Stand or CharacterStatus.Action) return;
        foreach (var part in parts)
        {
            part.StopAnimation();
            if (status == CharacterStatus.Move) part.ShowWalk();
            else if (status is CharacterStatus.Action or CharacterStatus.Attack) part.ShowAction();
            else part.ShowStandard();
            part.AnimatePartForever();
        }
    }

    /// <summary>A negative scale turns the figure round.</summary>
    public virtual void SwitchFacing(float scale)
    {
        figure.LocalScale = figure.LocalScale with { X = Math.Abs(figure.LocalScale.X) * scale };
        // A turn also ends the body's pose, unless there is a weapon in its hand.
        if (!weaponShown) body.ShowStandardSprite();
    }

    public void SwitchFacing(bool facingLeft)
    {
        flipped = facingLeft;
        SwitchFacing(facingLeft ? -1f : 1f);
    }

    /// <summary>Hides the figure while its crew member is an egg or being merged.</summary>
    public virtual void SetMergeState(bool state)
    {
        foreach (var part in parts) part.SetState(!state);
        if (!mergeImage.IsAlive()) return;
        if (state) mergeImage.SetImageSprite(SpriteManager.GetSpriteByKey("CharactersBreedingTube"));
        mergeImage.Active = state;
    }

    public virtual void SetPartsColor(Color color, bool includeSubPart, bool includeAccessory)
    {
        foreach (var part in parts)
        {
            part.Picture.Color = color;
            if (includeSubPart) part.SetSubPartColor(color);
        }
        if (includeAccessory && accessory.IsAlive()) accessory.Get<Image>()!.Color = color;
    }

    public virtual void SetPartsAlpha(float alpha, bool includeSubPart, bool includeAccessory)
    {
        foreach (var part in parts)
        {
            part.SetAlpha(alpha);
            if (includeSubPart) part.SetSubPartAlpha(alpha);
        }
        if (includeAccessory && accessory.IsAlive()) accessory.Get<Image>()!.Alpha = alpha;
    }

    /// <summary>Draws a white line round the figure, or takes its outline away.</summary>
    public virtual void SetBorderState(bool state) => UpdateBorderColor(state ? Color.White : Color.Black);

    public void UpdateBorderColor(Color color)
    {
        foreach (var part in parts) part.SetOutlineColor(color);
    }

    public virtual void BorderColorTo(Color color, float time, Ease curve = Ease.Linear)
    {
        var from = head.OutlineColor;
        Motion.Count(this, 0, 1, time, share => UpdateBorderColor(Color.Lerp(from, color, share))).With(curve);
    }

    /// <summary>Shown at the next <see cref="ApplyGroupColor"/>.</summary>
    public void SetCharacterPartBorderColor(CharacterPartBorderColor color)
    {
        foreach (var part in parts) part.borderColor = color;
    }

    /// <summary>Shows the outline that was set. Only the legs of the dead stay.</summary>
    public virtual void ApplyGroupColor()
    {
        foreach (var part in parts) Outline(part, part.borderColor);
        HideIfDead();
    }

    /// <summary>
    /// Outlines the figure in another colour for a while, for instance while something is dragged over it.
    /// </summary>
    public void OverrideGroupColor(CharacterPartBorderColor color)
    {
        foreach (var part in parts) Outline(part, color);
        HideIfDead();
    }

    public virtual void EnableGoldenEffect(bool enable)
    {
        foreach (var part in parts) part.EnableGoldenEffect(enable);
    }

    public virtual void EnableTintWhiteEffect(bool enable)
    {
        foreach (var part in parts) part.EnableTintWhiteEffect(enable);
    }

    public virtual void TintToWhite(bool start)
    {
        if (start == tinting) return;
        tinting = start;
        EnableTintWhiteEffect(start);
        if (start) return;
        ApplyGroupColor();
        SetPartsAlpha(1, includeSubPart: false, includeAccessory: false);
    }

    /// <summary>Hides the sign of its ability.</summary>
    public virtual void DeactivateSuperPower() => Hide(superPowerIcon);

    public bool IsPowerReady() => Character.Level >= CharacterManager.SuperPowerLevel && usePowerFrame == 0 && IsAlive
        && Character.CharacterDesign?.SpecialAbilityType is not (null or SpecialAbilityType.None);

    /// <summary>Glows while the ability can be used.</summary>
    protected virtual bool ShowsReadyPower => IsPowerReady() && !Configuration.BattleOptimizerEnabled;

    public void UpdateFlashyBorder()
    {
        var ready = ShowsReadyPower;
        if (flashyEffectEnabled == ready) return;
        flashyEffectEnabled = ready;
        foreach (var part in parts) part.SetFlashyEffect(ready);
    }

    protected static void Hide(SceneObject? thing)
    {
        if (thing.IsAlive()) thing.Active = false;
    }

    private void HideIfDead()
    {
        if (IsAlive) return;
        head.active = false;
        body.active = false;
        head.SetState(false);
        body.SetState(false);
    }

    /// <summary><see cref="CharacterPartBorderColor.DarkGrey"/> leaves the outline as it is.</summary>
    private static void Outline(CharacterPartObject part, CharacterPartBorderColor color)
    {
        if (color == CharacterPartBorderColor.DarkGrey) return;
        part.SetOutlineColor(color switch
        {
            CharacterPartBorderColor.Green => new(0, 1, 0),
            CharacterPartBorderColor.Red => new(1, 0, 0),
            CharacterPartBorderColor.DarkGreen => new(134 / 255f, 193 / 255f, 111 / 255f),
            CharacterPartBorderColor.Orange => ColorHelper.GetColor(ColorHelper.ColorPresets.Orange),
            CharacterPartBorderColor.White => Color.White,
            CharacterPartBorderColor.Yellow => new(1, 235 / 255f, 4 / 255f),
            _ => Color.Black,
        });
    }
}
