/*
 * Plays the visual and audible side of battle events for one ship: appearing, being hit, firing,
 * shield flashes and going down. Most effects change a DrawOffset, either through tweens or
 * through routines started with Run that advance once per frame or interval. Hit and recoil
 * effects return early while frames are skipped, but the shield's hit state is still recorded
 * then. On defeat, tweens are stopped first; then the fall and the explosions run side by side.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The look of a damaged ship. Everything here moves only the picture, never a place that a step reads, and random
/// numbers come from the device.
/// </summary>
public partial class ShipBattleEntity
{
    private const double HullFadeTime = 0.5, HullStayTime = 0.5;
    private const double ExplosionSeconds = 10, ExplosionInterval = 0.3;
    /// <summary>
    /// The gain is per second, but the speed itself is distance per frame, as is its maximum.
    /// </summary>
    private const float SpeedGainPerSecond = 1, MaxFallSpeed = 500, FallDepth = 10000;
    private const float RecoilOut = 0.02f, RecoilBack = 0.2f;
    private const float PulseFrom = 0.9f, PulseTo = 1.01f;
    private const double PulseSeconds = 0.15;
    private const int HeavyFeedback = 3;

    private bool shipInteriorRendering = true;

    /// <summary>
    /// Whether the ship is shown as the player's. In a battle that the player only watches, the attacker's is.
    /// </summary>
    public bool IsSeenAsOwn
    {
        get
        {
            var (player, battle) = (CurrentPlayer.Instance.Id, Frames.CurrentBattle);
            if (QVShip.UserId == player) return true;
            // Reached only for a ship that isn't the player's. If the player defends, the attacker
            // is an enemy; if the player attacks, the defender fails the second test. Only with
            // the player on neither side can this be true.
            return battle?.DefendingQVShip?.UserId != player && battle?.AttackingQVShip?.UserId == QVShip.UserId;
        }
    }

    public override void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        SharedManager.DoFadePanel(Object, value: 1, time: 0.5f);
        CloseHull(showExterior, HullFadeTime, HullStayTime);
        if (animateScale)
        {
            // Growth starts from nothing, so the scale must be zero before the tween reads its
            // starting value.
            Object.DrawOffset.Scale = Vector2.Zero;
            ScaleDrawn(Vector2.One, scaleTime);
        }
        ActivateAllCrews();
        ActivateAllModules();
    }

    /// <summary>
    /// Turning battle shake off also silences the vibration and the sound, since all three follow
    /// the same check. A rate of 34 gives feedback 1, 35 gives 2, and 69 to 100 give 3.
    /// </summary>
    public void ShipShake(int shakeRatePercent)
    {
        if (Frames.frameSkipping || !Configuration.BattleShakeEnabled) return;
        // Light, medium or heavy, by thirds of the strongest shake.
        SharedManager.TriggerHapticFeedback(Math.Min((int)MathF.Ceiling(shakeRatePercent / 34f), HeavyFeedback));
        BattleController.Instance!.Camera.Shake(Object, shakeRatePercent);
        SoundManager.Instance.PlaySound("largeExplosion.ogg", Object.Position, isGlobal: false);
    }

    public void CreateStationMissileExplosion(StationMissileEntity missile)
    {
        if (Frames.frameSkipping) return;
        if (missile.missileDesign is { } design)
        {
            var place = missile.Object.Position;
            if (design.HitQvAnimation is { } hit)
                AnimationManager.CreateAnimationObject(hit, "AnimationObjectNew", place,
                    BattleController.Instance!.field.frontLayer).Name = Object.Name + "ExplosionEffect";
            if (design.HitSoundFileId != 0)
                SoundManager.Instance.PlaySound(design.HitSoundFileId, place, isGlobal: false);
        }
        // Runs even for a missile without a design, which then has no animation or sound of its
        // own.
        ShipShake(shakeRatePercent: 100);
    }

    /// <summary>The outer part of a room that fires kicks back and settles.</summary>
    public void RecoilRoom(RoomEntity room)
    {
        if (Frames.frameSkipping || room.RoomDesign?.RoomType == RoomType.AntiCraft || !room.exterior.IsAlive()) return;
        var shift = (float)Grid.GRID_WIDTH * (IsAttacker ? -0.25f : 0.25f);
        var drawn = room.exterior.DrawOffset;
        // Sets the offset instead of adding to it, so repeated shots can't push the exterior
        // further and further away.
        void Place(float x) => drawn.Place = new(x, 0);
        Motion.Count(room.exterior, 0, shift, RecoilOut, Place)
            .Then(() => Motion.Count(room.exterior, shift, 0, RecoilBack, Place));
    }

    internal void ShowSide(CharacterBattleEntity member)
    {
        var own = IsSeenAsOwn;
        member.SetBarColor(own ? Configuration.darkGreen : Configuration.darkRed);
        // A white rim marks enemies for players who can't tell red from green.
        if (!own && member.barFrame.OrNull()?.Get<Image>() is { } rim) rim.Color = Color.White;
        // Two greens tell the ship owner's crew from members with another owner; on an enemy ship
        // both are red.
        var friendly =
            member.OwnerId == OwnerId ? CharacterPartBorderColor.Green : CharacterPartBorderColor.DarkGreen;
        member.SetCharacterPartBorderColor(own ? friendly : CharacterPartBorderColor.Red);
        member.ApplyGroupColor();
    }

    /// <summary>Whether the player may give orders to this ship's crew.</summary>
    private bool TakesOrders =>
        Frames.CurrentBattle is { isReplay: false, TakesOrders: true } && OwnerId == CurrentPlayer.Instance.Id;

    private void ShieldHit()
    {
        // Each hit restarts the count. This and the flag below are set even when frames are
        // skipped, so only the picture depends on skipping.
        shieldRecoverCounter = HitLookFrames;
        if (!Frames.frameSkipping)
        {
            ShowShield(QVShip.ShieldActiveSprite);
            ShieldPulse();
        }
        isWhiteShield = true;
    }

    private void RecoverShield()
    {
        ShowShield(QVShip.ShieldSprite);
        isWhiteShield = false;
    }

    private void ShowShield(SpriteDesign? sprite)
    {
        if (!Frames.isUnseen && sprite != null && shipShield.Get<Image>() is { } image)
            image.Sprite = sprite.EngineSprite;
    }

    /// <summary>Shows a second shield that swells within the first one and fades.</summary>
    private void ShieldPulse()
    {
        if (shipShield.Children.FirstOrNull.OrNull()?.Get<Image>() is not { } inner) return;
        inner.Sprite = QVShip.ShieldActiveSprite?.EngineSprite;
        // The previous pulse faded this image out, so its colour must be restored before it can be
        // seen again.
        inner.Color = Color.White;
        inner.Object.DrawOffset.Scale = new(PulseFrom);
        // Swells from 0.9 to 1.01 in 0.15 seconds, fades for another 0.15, and only then drops the
        // sprite.
        Motion.Count(inner, PulseFrom, PulseTo, PulseSeconds, size => inner.Object.DrawOffset.Scale = new(size))
            .Then(() => inner.FadeTo(0, PulseSeconds).Then(() => inner.Sprite = null));
    }

    private void ShipMoveOut() => Run(Fall());

    private IEnumerator<Wait> Fall()
    {
        // The speed is added once per frame. At 60 frames a second, the fall takes about 17
        // seconds and ends at a speed near 18, far below the maximum.
        for (float speed = 1, fallen = 0; fallen < FallDepth; fallen += speed)
        {
            speed = Math.Min(speed + SpeedGainPerSecond * (float)Clock.Current.Delta, MaxFallSpeed);
            Object.DrawOffset.Place -= new Vector2(0, speed);
            yield return Wait.Frame;
        }
    }

    private void AnimateShipDefeatExplosionsNew() => Run(Explode());

    private IEnumerator<Wait> Explode()
    {
        var cells = gridMap.grid.Cast<Grid>().Where(static c => c.mask != 0).ToArray();
        // Without this exit, picking a random cell from an empty array would throw.
        if (cells.Length == 0) yield break;
        var blast = AnimationManager.Instance.GetAnimationByKey("ShipDestroy");
        // Waits before each blast: 34 passes, from 0 to 9.9, with the last blast about 10.2
        // seconds after the start.
        for (var passed = 0.0; passed < ExplosionSeconds; passed += ExplosionInterval)
        {
            yield return Wait.Seconds(ExplosionInterval);
            var at = cells[Random.Shared.Next(cells.Length)].localPos;
            var thing =
                AnimationManager.CreateAnimationObject(blast, "AnimationObjectNew", position: default, prefabLayer);
            // Explosions spread from the middle of their cell to the left and downwards, by up to a whole cell.
            thing.LocalPosition = new(at.X + Random.Shared.Next((int)Grid.GRID_WIDTH) - (float)Grid.GRID_WIDTH,
                at.Y + Random.Shared.Next((int)Grid.GRID_WIDTH) - (float)Grid.GRID_WIDTH, 0);
            SharedManager.TriggerHapticFeedback(HeavyFeedback);
        }
    }

    private void StopTweens()
    {
        // Reaches the ship's object and its direct children, not deeper ones. A move tween left
        // running would overwrite the offset that the fall changes.
        Tweens.Current.StopFor(Object);
        foreach (var child in Object.Children) Tweens.Current.StopFor(child);
    }

    /// <summary>
    /// The tween starts at once; the returned wait merely lasts as long, for a routine that wants
    /// to pause until it ends.
    /// </summary>
    private Wait MoveDrawn(Vector2 place, float seconds)
    {
        var drawn = Object.DrawOffset;
        Tweens.Current.Animate(Object, "drawn place", () => drawn.Place, p => drawn.Place = p, place, seconds)
            .With(Ease.QuadInOut);
        return Wait.Seconds(seconds);
    }

    private Wait ScaleDrawn(Vector2 scale, float seconds)
    {
        var drawn = Object.DrawOffset;
        Tweens.Current.Animate(Object, "drawn scale", () => drawn.Scale, s => drawn.Scale = s, scale, seconds);
        return Wait.Seconds(seconds);
    }
}
