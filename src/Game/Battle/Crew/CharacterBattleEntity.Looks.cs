using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The crew member's look in a battle. Nothing is redrawn while steps aren't shown.</summary>
public partial class CharacterBattleEntity
{
    private const float OneBar = 3, TwoBars = 5, CloakedAlpha = 0.5f, BeamWidth = 48, PetReach = (float)Grid.GRID_WIDTH;

    [NotState] private SceneObject? bigPowerButton;

    /// <summary>The object of the crew member at which this one last shot.</summary>
    [NotState] public SceneObject? lastTargetCharacter { get; set; }

    public override void CharacterUpdate()
    {
        base.CharacterUpdate();
        UpdateFlashyBorder();
    }

    public override void UpdateUI()
    {
        if (!InBattle)
        {
            base.UpdateUI();
            return;
        }
        // A step that isn't shown draws no bars. The next one that is shown does.
        if (Frames.frameSkipping) return;
        ShouldUpdateUI = false;
        SetBarState(true);
        var hp = Hp / 100;
        if (barText.IsAlive())
            barText.Text = hp.ToString(hp < 0.1 ? "0.00#" : "##.0", LocalizationStringExtension.NumberCulture);
        SetBarFill((float)(Hp / MaxHp));
        ShowStamina();
        EnableGoldenEffect(Character.BoostLevel >= GoldTier);
        if (!Character.IsAvailable) SetMergeState(true);
    }

    public override void UpdateCharacterStatusAnim()
    {
        if (!Frames.frameSkipping) base.UpdateCharacterStatusAnim();
    }

    public override void SwitchFacing(float scale)
    {
        if (!Frames.frameSkipping) base.SwitchFacing(scale);
    }

    public override void SetMergeState(bool state)
    {
        if (Hp > 0) base.SetMergeState(state);
    }

    /// <summary>Only the chosen crew member glows when its ability is ready. All others have a small sign.</summary>
    protected override bool ShowsReadyPower => base.ShowsReadyPower && !Cloaking && IsChosen;

    private bool IsChosen => BattleController.Instance!.Hud.selectedCrew == Object;

    /// <summary>The fleet badge on borrowed crew: the attacker's, on both ships.</summary>
    public override SpriteDesign? GetAllianceSprite() =>
        BattleManager.Instance.currentBattle?.AttackingQvUser?.AllianceSprite;

    public void HealAnimation()
    {
        if (Frames.frameSkipping) return;
        for (var i = 1; i <= 3; i++)
        {
            var sparks = Sparks(Object, i);
            sparks.MaxCount = i * 5;
            sparks.Rate = i * 2.5f;
            sparks.MaxSpeed = 30;
            sparks.MinSpeed = 30;
            sparks.Arc = 0;
            sparks.Object.LocalPosition = new(Random.Shared.Next(Math.Max(1, (int)Width)) - (float)Width / 2, 0, 0);
            sparks.Object.GetOrAdd<TimedLife>().lifetime = 1;
        }
    }

    // Both only end an animation: it begins when the effect does.
    public void SetStunAnimation(bool state)
    {
        if (state) return;
        stunAnimation.OrNull()?.Destroy();
        stunAnimation = null;
    }

    public void SetFreezeAnimation(bool state)
    {
        if (state) return;
        freezeAnimation.OrNull()?.Destroy();
        freezeAnimation = null;
    }

    public void MeleeAttackAtTarget(CharacterBattleEntity target)
    {
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("slap.ogg", Object.Position, isGlobal: false);
        var hit = Character.CharacterDesign?.Metadata?.MeleeHitAnimation
            ?? AnimationManager.Instance.GetAnimationByKey("MeleeAttackAnimation");
        ShowBehind(hit, target.head.Object.Position, target.Object.Parent, "MeleeHit");
        target.Shake();
    }

    /// <summary>
    /// Draws a beam from the side that faces the target. A target on the same spot is hit without one.
    /// </summary>
    public void FireWeaponAtTarget(CharacterBattleEntity target)
    {
        lastTargetCharacter = target.Object;
        if (Frames.frameSkipping) return;
        var (own, aim) = (Object.LocalPosition, target.Object.LocalPosition);
        var muzzle = (float)Width + 3;
        var length = Math.Abs(own.X - aim.X) - muzzle;
        if (length > 0 && AnimationManager.Instance.GetAnimationByKey("CharacterShootsLaser") is { } shot)
        {
            var side = own.X < aim.X ? 1 : -1;
            var beam = ShowBehind(shot, Object.Position, Object.Parent, "LaserFire");
            beam.Pivot = new(side > 0 ? 0 : 1, 1);
            beam.LocalPosition = new(own.X + side * muzzle, own.Y + (float)Height / 6, own.Z);
            beam.LocalScale = new(length / (beam.Width > 0 ? beam.Width : BeamWidth), Object.LocalScale.Y, 1);
        }
        petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.Attack);
        MakeSound();
        target.Shake();
    }

    /// <summary>Plays the sound of the weapon; without a weapon, the one of the crew member itself.</summary>
    public void MakeSound(float volume = 1)
    {
        var sound = weaponDesign is { SoundFileId: not 0 and var held }
            ? held
            : Character.CharacterDesign?.ActionSoundFileId ?? 0;
        if (sound != 0) SoundManager.Instance.PlaySound(sound, Object.Position, volume, isGlobal: false);
        else SoundManager.Instance.PlaySound("crewLaser.ogg", Object.Position, volume, isGlobal: false);
    }

    /// <summary>
    /// Shows the sign of a ready ability. White stands for a crew member that the player has chosen: it glows
    /// and has a button.
    /// </summary>
    public void SetFlashyBorderSpriteColour(Color color)
    {
        if (Frames.isUnseen) return;
        UpdateFlashyBorder();
        bigPowerButton.OrNull()?.Destroy();
        bigPowerButton = null;
        if (!superPowerIcon.IsAlive()) return;
        var (isReady, isChosen) = (IsPowerReady(), color == Color.White);
        superPowerIcon.Active = isReady && !isChosen;
        if (isReady && isChosen) ShowPowerButton();
    }

    private void ShowPowerButton()
    {
        bigPowerButton = Templates.Current.Get("PowerButton").Make(container);
        var button = bigPowerButton.Get<Button>()!;
        button.Get<Image>().SetImageSprite(SpriteDesign.ByKey("skill_button_standard"), nativeSize: false);
        SharedManager.SetImageSpriteStates(button, pressedSprite: SpriteDesign.ByKey("skill_button_Active"),
            disabledSprite: null, highlightedSprite: null, selectedSprite: null);
        // Abilities without a picture of their own show a star, as on the faces.
        bigPowerButton.Find("Ability").SetImageSprite(CharacterManager.SkillSprite(
            Character.CharacterDesign!.SpecialAbilityType)?.EngineSprite ?? Sprites.Current.Find("icon.star"));
        button.Clicked.Add(this, PowerButtonClicked);
    }

    private void PowerButtonClicked()
    {
        if (!BattleFrameController.battleRunning || shipEntity != Frames.attackingShipEntity) return;
        SuperPowerPressed();
        BattleController.Instance!.Hud.CancelCrewTarget();
    }

    protected override void WearPet(ItemDesign? itemDesign)
    {
        if (itemDesign == null || Frames.isUnseen) return;
        var companion = Accompany<PetBattleEntity>(itemDesign, GivePetCharPos);
        companion.animationGetAttackPositionDelegate = GivePetAttackPos;
        if (QVBattleCharacter is { } record)
            companion.SetWalkingSpeed(BattleFrameController.FRAME_SIZE * Math.Max(record.WalkSpeed, record.RunSpeed));
    }

    public Vector2 GivePetCharPos() => new(Object.LocalPosition.X, Object.LocalPosition.Y - PetReach / 2);

    public Vector2 GivePetAttackPos()
    {
        var (at, above) = lastTargetCharacter.IsAlive()
            ? (lastTargetCharacter.LocalPosition, PetReach)
            : (Object.LocalPosition, PetReach / 2);
        return new(at.X, at.Y + above);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Gear and lights give a figure its full colours back, so a cloaked one is faded in each frame.
        if (Cloaking && IsAlive) SetPartsAlpha(CloakedAlpha, includeSubPart: true, includeAccessory: true);
        // Both crews use the same places in a room: if two share one, one of them steps aside.
        if (CurrentRoom is { } room) StandBeside(room.friendlyCharactersInRoom);
        barText.OrNull()?.Object.Active = !IsCoveredByAttacker;
    }

    /// <summary>
    /// Two crew members may fight on one spot, where their numbers would cover each other. Only those of the attacking
    /// ship are shown.
    /// </summary>
    private bool IsCoveredByAttacker
    {
        get
        {
            if (shipEntity == Frames.attackingShipEntity || CurrentRoom is not { } room) return false;
            foreach (var other in EnemiesIn(room))
            {
                if (other.IsAlive && other.currentGrid == currentGrid) return true;
            }
            return false;
        }
    }

    protected override bool IsStanding => Path.Count == 0;

    /// <summary>Shows no tier: hit points are shown in its place.</summary>
    protected override void ShowTier() { }

    /// <summary>Shows stamina. Crew without training or gear has none, and no bar for it.</summary>
    private void ShowStamina()
    {
        if (Frames.frameSkipping || !staminaBar.IsAlive()) return;
        var max = MaxStamina;
        staminaBar.Active = max > 0;
        staminaBar.LocalScale = new((float)Math.Clamp(Stamina / Math.Max(max, 1), 0, 1), 1, 1);
        if (barFrame.IsAlive())
        {
            barFrame.Height = max > 0 ? TwoBars : OneBar;
            barFrame.AnchoredPosition = new(0, max > 0 ? -3 : -2);
        }
    }

    private void ShowCloak(bool isHidden)
    {
        if (!Frames.frameSkipping)
            SoundManager.Instance.PlaySound(isHidden ? "CloakingRiser.ogg" : "Cloaking.ogg", Object.Position,
                isGlobal: false);
        UpdateFlashyBorder();
        SetPartsAlpha(isHidden ? CloakedAlpha : 1, includeSubPart: true, includeAccessory: true);
    }

    private void ShowRevived()
    {
        // Some deaths fade the figure out, and it must be seen again.
        if (Get<OpacityGroup>() is { } group) group.Alpha = 1;
        SetPartsAlpha(1, includeSubPart: true, includeAccessory: true);
        foreach (var part in parts) part.SetState(true);
        ResetToDefault();
        WieldWeapon(resetAction: false);
        SetControlState(true);
        ShowHp = true;
        if (barContainer.IsAlive()) barContainer.Active = true;
        ShipBattleEntity!.ShowSide(this);
        SetFlashyBorderSpriteColour(IsChosen ? Color.White : Green);
        allianceIcon.OrNull()?.Active = true;
        accessory.OrNull()?.Active = Character.EquippedItems.Exists(static worn =>
            worn.ItemDesign?.ItemSubType == ItemSubType.EquipmentAccessory);
        petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.Revive);
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("Hallelujah.ogg", Object.Position, isGlobal: false);
        resurrectionAnimation.OrNull()?.Destroy();
        resurrectionAnimation = AnimationManager.CreateAnimationObject(
            AnimationManager.Instance.GetAnimationByKey("ResurrectionAnimation"), "AnimationObjectNew",
            container.Position, container);
        resurrectionAnimation.Pivot = new(0.5f, 0);
        resurrectionAnimation.Position = container.Position;
    }

    private void ShowCast()
    {
        if (Frames.frameSkipping) return;
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("SuperPower_Efx"),
            "AnimationObjectNew", MiddlePlace, container);
        SoundManager.Instance.PlaySound("LimitBreak.ogg", Object.Position, isGlobal: false);
    }

    private void ShowRefreshed()
    {
        SetFlashyBorderSpriteColour(IsChosen ? Color.White : Green);
        if (Frames.frameSkipping) return;
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("Skill_Fizzy"),
            "AnimationObjectNew", head.Object.Position, head.Object).Name = "RefreshAbilityAnimation";
    }

    private SceneObject ShowBehind(QVAnimation? animation, Vector3 place, SceneObject? parent, string name)
    {
        var shown = AnimationManager.CreateAnimationObject(animation, "AnimationObjectNew", place, parent);
        shown.Name = Object.Name + name;
        shown.SetFirst();
        return shown;
    }
}
