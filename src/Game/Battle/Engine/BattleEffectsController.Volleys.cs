using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A beam that goes on through a whole volley.</summary>
public sealed partial class BattleEffectsController
{
    /// <summary>
    /// The distance from a room's middle to its muzzle, for each of its columns or rows: half a cell, and a little
    /// more.
    /// </summary>
    private const double MuzzleFactor = Grid.GRID_WIDTH * MissileEntity.Muzzle * 0.5;
    private const float BeamHeight = 5, UnshieldedFactor = 5;

    /// <summary>
    /// Shows one beam for a whole volley: the first shot makes it, the next ones stretch it, the last one lets it end.
    /// </summary>
    public void SetVolleyAnimationForRoom(WeaponRoomEntity room, GameEntity target, MissileDesign design,
        int shotInVolley, int maxVolley, Skin? skin)
    {
        if (Frames.frameSkipping || target.shipEntity is not ShipBattleEntity ship || design.Metadata is not { } look)
            return;
        var worn = skin?.SkinDesignMetadata;
        var launch = worn?.VolleyLaunchAnimation ?? look.VolleyLaunchAnimation;
        var beam = worn?.VolleyAnimation ?? look.VolleyAnimation;
        if (launch == null && beam == null) return;

        var (from, to) = (room.PositionInWorld, target.PositionInWorld);
        if (design.MissileType == MissileType.Laser) to = ship.GetShieldHitPosition(to, from);
        var angle = BattleMath.Atan((to.y - from.y) / (to.x - from.x));
        var side = from.x < to.x ? MuzzleFactor : -MuzzleFactor;
        var muzzle = new Vector2Double(from.x + BattleMath.Cos(angle) * side * (room.RoomDesign?.Columns ?? 0),
            from.y + BattleMath.Sin(angle) * side * (room.RoomDesign?.Rows ?? 0));
        var length = (float)Vector2Double.Distance(muzzle, to)
            * (look.ExtendLaserBeamDistance && ship.AvailableShield <= 0 ? UnshieldedFactor : 1);

        if (shotInVolley > 1)
        {
            if (!room.volleyAnimation.IsAlive()) return;
            if (shotInVolley == maxVolley) room.EndVolleyAnimation();
            else Stretch(room.volleyAnimation.Object, length);
            return;
        }

        var (place, rotation) = (muzzle.ConvertToVector3(), (float)angle * Vector2Double.DegreesPerRadian);
        if (launch != null)
        {
            // The flash may outlast the beam, so it is an object of its own.
            var flash = AnimationManager.CreateAnimationObject(launch, "AnimationObjectNew", place, Field.frontLayer);
            if (beam != null) flash.LocalRotation = rotation;
            if (design.ExplosionType == ExplosionType.All && flash.Height > 0)
                flash.LocalScale = new(1, (float)ship.Height / flash.Height, 1);
        }
        if (beam == null) return;
        var holder = new SceneObject(
            string.Create(CultureInfo.InvariantCulture,
                $"{room.Object.Name}-{design.MissileDesignName}-VolleyAnimationObject"),
            Field.frontLayer)
        { Position = place, LocalRotation = rotation, LocalScale = new(to.x < from.x ? -1 : 1, 1, 1) };
        var shown = AnimationManager.CreateAnimationObject(beam, "GenericLeftObjectNew", holder.Position, holder,
            loop: maxVolley > 1, endAction: holder.Destroy);
        shown.Name = "LaserBeam";
        shown.LocalScale = new(1, BeamHeight, 1);
        Stretch(shown, length);
        if (shown.Get<Image>() is { } image) image.Color = worn?.FlightTintColor ?? look.FlightTintColor;
        if (maxVolley > 1) room.volleyAnimation = shown.Get<FrameAnimation>();
    }

    private static void Stretch(SceneObject beam, float length)
    {
        if (beam.Width > 0) beam.LocalScale = new(length / beam.Width, beam.LocalScale.Y, 1);
    }
}
