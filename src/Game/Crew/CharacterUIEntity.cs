using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member in a panel, a list or a scene without a ship.</summary>
public partial class CharacterUIEntity : CharacterEntity
{
    private bool clicking;

    /// <summary>Marks new crew.</summary>
    public SceneObject? newMarker;

    /// <summary>How rare the crew member is, where bars show something else.</summary>
    public Graphic? rarityLine;

    /// <summary>Seconds to turn white, and the same back.</summary>
    public float transparentEffectTime { get; set; } = 1;

    /// <summary>In a battle's crew list the bar shows hit points.</summary>
    public bool InBattle { get; set; }

    public override bool IsUI => true;

    public override void UpdateUI()
    {
        base.UpdateUI();
        if (rarityLine.IsAlive()) rarityLine.Color = (Character.CharacterDesign?.Rarity ?? Rarity.Common).RarityColor();
    }

    public override void DefaultBarUpdate()
    {
        base.DefaultBarUpdate();
        if (!InBattle) return;
        SetBarState(true);
        var hp = Character.Hp / 100;
        if (barText.IsAlive())
            barText.Text = hp.ToString(hp < 0.1 ? "0.00#" : "##.0", LocalizationStringExtension.NumberCulture);
        SetBarFill((float)(Character.Hp / Character.MaxHp));
    }

    /// <summary>The figure of a dead fighter stays as its death has left it.</summary>
    public override void SetMergeState(bool state)
    {
        if (!InBattle || Character.Hp > 0) base.SetMergeState(state);
    }

    public override void SetControlState(bool state)
    {
        base.SetControlState(state);
        if (Get<OpacityGroup>() is { } group) group.CatchesPointer = state;
    }

    public override void ShowStatsPanel()
    {
        Character.IsNewThisSession = false;
        Hide(newMarker);
        base.ShowStatsPanel();
    }

    public override void OnPointerDown()
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        clicking = true;
        base.OnPointerDown();
    }

    public override void OnPointerUp()
    {
        if (clicking) base.OnPointerUp();
        clicking = false;
    }

    public override void OnPointerBeginDrag()
    {
        clicking = false;
        base.OnPointerBeginDrag();
    }

    /// <summary>A portrait: nothing moves, nothing is above it, and it ignores the pointer.</summary>
    public void StandStill()
    {
        SwitchFacing(facingLeft: false);
        StopAllPartAnimations();
        SetLevelUpIconState(false);
        DestroySuperPowerIcon();
        SetBorderState(false);
        Hide(barContainer);
        Hide(allianceIcon);
        SetControlState(false);
        foreach (var part in parts) part.ShowStandard();
    }

    /// <summary>Steps out of the dark: first its outline, then itself.</summary>
    public IEnumerator<Wait> FadeBlackToWhite(float borderFadeTime, float partFadeTime)
    {
        SetPartsColor(Color.Black, includeSubPart: true, includeAccessory: false);
        for (var v = 0f; v < 1; v += (float)Clock.Current.Delta / borderFadeTime)
        {
            UpdateBorderColor(new(v, v, v));
            yield return Wait.Frame;
        }
        UpdateBorderColor(Color.Black);
        for (var v = 0f; v < 1; v += (float)Clock.Current.Delta / partFadeTime)
        {
            SetPartsColor(new(v, v, v), includeSubPart: true, includeAccessory: false);
            yield return Wait.Frame;
        }
        SetPartsColor(Color.White, includeSubPart: true, includeAccessory: false);
    }

    /// <summary>Turns white and back.</summary>
    public void PlayWhiteTransformAnimation()
    {
        var white = new Material("Crew/Transform");
        foreach (var part in parts) part.Picture.Material = white;
        Motion.Count(this, 0, 1, transparentEffectTime, share => white.Set("_AddColorFade", share)).Then(() =>
            Motion.Count(this, 1, 0, transparentEffectTime, share => white.Set("_AddColorFade", share)).Then(() =>
            {
                foreach (var part in parts) part.Picture.Material = null;
            }));
    }

    /// <summary>A portrait that leads to the profile handles the pointer itself; lists tell their owner.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        if (showsStats && showStatsViaProfile) AcceptPresses();
    }

    protected override void WearPet(ItemDesign? itemDesign)
    {
        if (itemDesign == null || !petContainer.IsAlive()) return;
        if (!petEntity.IsAlive())
        {
            petEntity = Templates.Current.Get("PetUIEntity").Make<PetUIEntity>(petContainer);
            petEntity.Object.SetAnchors(new(0.5f, 0), new(0.5f, 0));
            petEntity.Object.Pivot = new(0.5f, 0);
            petEntity.Object.AnchoredPosition = default;
        }
        ShowAnimated(petEntity.Object, itemDesign);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Portraits show nothing above the head, so they need no countdown either.
        if (Character is not { } crew || barContainer.OrNull()?.Active != true) return;
        if (!crew.IsAvailable) StartMergeTimer();
        else if (crew.IsOwnCrewDonatedToFleet || crew.IsBorrowedCrew) StartDonationTimer();
    }
}
