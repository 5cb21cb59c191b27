/*
 * Turns the counters and hit points of a room into pictures on the screen and changes no combat
 * values; only the launcher's angle is written back to the room's record. Lasting effects go
 * through Show, which keeps one looping picture per field and first brings the overlay up to date.
 * Invulnerability and breaches have their own methods, which remove the old picture before making
 * a new one. Lasting pictures are left out while the battle is unseen, and short ones while frames
 * are skipped. New pictures come from Make.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The look of a room's state: bars, overlay, icons, and a picture for each effect. Flames and ruins are in
/// <c>Ruin.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    private static readonly Color Shade = new(0, 0, 0, 0.5f), RedShade = new(1, 0, 0, 0.2f);

    /// <summary>
    /// Each field holds its effect's picture while that is shown. Whether the object is alive is
    /// the only record of that, so a picture destroyed elsewhere is made again at the next call
    /// with true.
    /// </summary>
    private SceneObject? empAnimationObject, invulnerableAnimationObject, poisonAnimationObject, slowAnimationObject;
    private SceneObject? weakenAnimationObject, hackAnimationObject, breakAnimationObject,
        breachInteriorAnimationObject;
    [NotState] private bool isFrozen;

    private const float Unlit = 0.45f, FaintShield = 0.2f, BrightShield = 1;
    private const double ShieldBeat = 0.5;

    /// <summary>The flag's anchor, which puts the foot of its pole on the floor.</summary>
    private static readonly Vector2 FlagFoot = new(0.5f, 0.18f);

    /// <summary>The offset of pictures in the middle of a room, which puts them below its name.</summary>
    private static readonly Vector2 BelowName = new(0, -5);

    /// <summary>Draws the room. One that lacks power is dark and motionless.</summary>
    public override void RefreshImage(bool customColorEnabled = false)
    {
        base.RefreshImage(customColorEnabled);
        // Stopping and dimming come after the base class has drawn, so they have the last word. A
        // room under construction, or one that isn't a battle room, stays lit even with no power
        // assigned.
        var isDark = Room is { constructing: false, AssignedPower: < 1 } && RoomDesign is { IsBattleRoom: true };
        if (isDark) Player.OrNull()?.Stop();
        Light(isDark ? Unlit : 1);
    }

    public void SetFreezeAnimation(bool state)
    {
        // The flag is set even when the battle is unseen and Show returns without making a
        // picture.
        isFrozen = state;
        Show(ref empAnimationObject, state, "EmpWaveAnimation");
    }

    public virtual void SetPoisonAnimation(bool state) => Show(ref poisonAnimationObject, state, "RadiationEffect");
    public virtual void SetSlowAnimation(bool state) => Show(ref slowAnimationObject, state, "SlowEffect");
    public virtual void SetWeakenAnimation(bool state) => Show(ref weakenAnimationObject, state, "WeakenEffect");
    public virtual void SetHackAnimation(bool state) => Show(ref hackAnimationObject, state, "HackEffect");
    public virtual void SetBreakAnimation(bool state) => Show(ref breakAnimationObject, state, "BreakEffect");

    public void InteriorExplosionAnimation() => PlayInside("Skill_Explosion", "SkillExplosion");
    public void InteriorGasExplosionAnimation() => PlayInside("Skill_LethalGas", "Skill_LethalGas");
    public void InteriorPoisonAnimation() => PlayInside("PoisonGas", "PoisonGas");

    public override void UpdateRoomStatusOverlay()
    {
        if (Frames.isUnseen || !overlay.IsAlive()) return;
        // Only a room whose design generates or uses power can look knocked out or paused. For
        // others the overlay stays off, even at 0 hit points.
        var usesPower = Room is { RoomStatus: not RoomStatus.Building } && RoomDesign is { } design
            && (design.MaxPowerGenerated >= 1 || design.MaxSystemPower >= 1);
        var isOut = usesPower && Hp <= 0;
        // Being knocked out wins over a pause: with 0 hit points and a running EMP the room turns
        // red and the pause icon stays hidden.
        var isPaused = usesPower && !isOut && PauseCount > 0;
        overlay.Active = isOut || isPaused;
        if (overlayIcon.IsAlive()) overlayIcon.Active = isPaused;
        Tint(overlay, isOut ? RedShade : Shade);
        if (frame.OrNull()?.Get<Graphic>() is { } border) border.Alpha = isPaused ? 0.5f : 1;
        Tint(text, isOut ? Markup.Red : Color.White);
        Tint(logo, isOut ? Markup.Red : Color.White);
        if (door[1].OrNull()?.Get<Graphic>() is { } front) front.Alpha = isOut ? 0.5f : 1;
    }

    public void UpdateStatusIcons()
    {
        if (Frames.isUnseen || !statusIconContainer.IsAlive()) return;
        // Old icons go before the checks, so the icon vanishes once the temporary defence is 0,
        // and repeated calls don't pile up icons.
        statusIconContainer.DestroyChildren();
        if (Room is not { tempDefence: > 0 } || SpriteDesign.ByKey("Skill_Reinforced") is not { } sprite) return;
        var icon = new SceneObject(Object.Name + "-TempDefenseIcon", statusIconContainer);
        var image = icon.Add<Image>();
        image.Sprite = sprite.EngineSprite;
        image.SortingLayer = SortingLayer.RoomOuter;
        image.SortingOrder = 3;
        image.CatchesPointer = false;
        icon.Size = new(sprite.Width, sprite.Height);
    }

    public void RotateLauncher(float rotation)
    {
        // The angle is kept in the record even if there is no exterior to turn. Only Z changes.
        if (Room is { } record) record.ExternalAngles = record.ExternalAngles with { Z = rotation };
        if (exterior.IsAlive()) exterior.LocalRotation = rotation;
    }

    private void RefreshBars()
    {
        if (Frames.isUnseen) return;
        // Reinforcement is in hundredths and a started point gets a full bar: 250 gives 3 bars, 0
        // or less gives none. The bars are rebuilt only when that number changes; otherwise
        // updating them is enough.
        var reinforced = (int)MathF.Ceiling((float)Math.Max(0, ReinforcedHp) / 100);
        if (reinforced != tempHpBars.Count) RecreateHpBars(AllHpBars, reinforced);
        UpdateHPBars();
    }

    private void ShowInvulnerable(bool state)
    {
        invulnerableAnimationObject.OrNull()?.Destroy();
        invulnerableAnimationObject = null;
        if (!state || Frames.isUnseen || !frame.IsAlive()) return;
        invulnerableAnimationObject = MakeAround("room_invulnerability_frame_Animation", loop: true);
        var shield = new SceneObject("Shield", invulnerableAnimationObject).Add<Image>();
        shield.Sprite = SpriteDesign.ByKey("room_invulnerability_Animation_asset")?.EngineSprite;
        shield.SortingLayer = SortingLayer.RoomOuter;
        shield.SortingOrder = 3;
        shield.CatchesPointer = false;
        shield.Alpha = FaintShield;
        shield.Object.SetNaturalSize();
        shield.Object.AnchoredPosition = BelowName;
        // The shield starts faint and fades to full strength and back, so it seems to pulse.
        shield.FadeTo(BrightShield, ShieldBeat).Alternates = true;
    }

    /// <summary>Shows a breach: a burst and, if the room is wide enough, the hole that it leaves.</summary>
    private void ShowBreach(bool state)
    {
        breachInteriorAnimationObject.OrNull()?.Destroy();
        breachInteriorAnimationObject = null;
        if (!state || Frames.isUnseen) return;
        // The burst is over quickly, so it is dropped while frames are skipped. The hole below
        // lasts, so it is made even then.
        if (frame.IsAlive() && !Frames.frameSkipping) MakeAround("Nuke_destroy_animation_type2", loop: false);
        if (RoomDesign is not { Columns: > 1 }) return;
        breachInteriorAnimationObject = Make("Nuke_destroy_animation_type2_hole_animation", Object, loop: true);
        breachInteriorAnimationObject.AnchoredPosition = BelowName;
    }

    internal void ShowTargeted(bool isTargeted)
    {
        // All three conditions are needed, and if one fails the overlay is switched off. The
        // player's own ship never shows it.
        if (!Frames.isUnseen && roomTargetingOverlay.IsAlive())
            roomTargetingOverlay.Active = isTargeted && FeatureManager.showRoomTargetingFrame
                && shipEntity.OrNull()?.QVShip.ShipId != CurrentPlayer.Instance.Ship?.ShipId;
    }

    private SceneObject? ShowGift()
    {
        if (Frames.isUnseen) return null;
        var gift = Make("Xmas Gift", moduleContainer.OrNull() ?? Object, loop: true);
        gift.Name = "XmasGift";
        // Anchored to the upper left corner, so the offset counts down from the top. With a gift
        // 20 high in a room 100 high, y is 10 - 97 = -87, which puts the gift's middle 13 above
        // the floor.
        gift.SetAnchors(new(0, 1), new(0, 1));
        // It is on the left, three units above the room's lower edge.
        gift.AnchoredPosition = new(gift.Width / 2, gift.Height * 0.5f - ((float)Height - 3));
        return gift;
    }

    private void RushCommandAnimation()
    {
        if (Frames.frameSkipping || !frame.IsAlive()) return;
        var flag = Make("FlagAnimation", frame);
        flag.Pivot = FlagFoot;
        // It is in the lowest row of cells.
        flag.AnchoredPosition = new(0, (float)(Grid.GRID_WIDTH - Height) * 0.5f - 6);
    }

    private void PlayInside(string key, string name)
    {
        if (!Frames.frameSkipping) Play(key, name, Object.Position);
    }

    private void Play(string key, string name, Vector3 place)
    {
        var shown = Make(key, Object);
        shown.Name = name;
        // The place is a position in the scene, not an offset from the parent, so it is set once
        // the picture has its parent.
        shown.Position = place;
    }

    private void Show(ref SceneObject? shown, bool state, string key)
    {
        if (Frames.isUnseen) return;
        // This runs before the check for a change, because the overlay also depends on hit points
        // and the pause, which may have changed while this effect has not.
        UpdateRoomStatusOverlay();
        // Nothing to do if the picture already matches, so repeated calls with the same state
        // don't restart the animation.
        if (state == shown.IsAlive()) return;
        if (!state)
        {
            shown.OrNull()?.Destroy();
            shown = null;
            return;
        }
        shown = Make(key, Object, loop: true);
        // Stretches the picture to the room's width and to its height less 10: a picture 80 high
        // in a room 50 high is scaled by 40 / 80 = 0.5. Without a size it keeps its scale, as the
        // division would fail to give a usable one.
        if (shown.Width > 0 && shown.Height > 0)
            shown.LocalScale = new((float)Width / shown.Width, ((float)Height - 10) / shown.Height, 1);
    }

    /// <summary>Shows an animation as large as the room.</summary>
    private SceneObject MakeAround(string key, bool loop)
    {
        // The frame must be alive, which callers check first.
        var shown = Make(key, frame!, loop);
        shown.Size = Object.Size;
        if (shown.Get<Image>() is { } image) image.Kind = ImageKind.Sliced;
        return shown;
    }

    private static SceneObject Make(string key, SceneObject parent, bool loop = false) =>
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key), "AnimationObjectNew",
            parent.Position, parent, loop);

    private void Light(float strength)
    {
        // Sets the brightness outright instead of multiplying it, so repeated calls don't darken
        // the room further. The transparency is kept.
        if (Object.Get<Image>() is { } image) image.Color = new(strength, strength, strength, image.Color.A);
    }

    private static void Tint(SceneObject? part, Color color)
    {
        if (part.OrNull()?.Get<Graphic>() is { } graphic) graphic.Color = color;
    }
}
