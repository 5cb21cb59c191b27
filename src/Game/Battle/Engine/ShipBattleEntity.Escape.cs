using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The chance to flee, and the look of an escape.</summary>
public partial class ShipBattleEntity
{
    private const float Sway = 10, SwaySeconds = 0.3f, GrowSeconds = 0.5f;
    private const int Sways = 4;

    /// <summary>
    /// The chance to flee in percent. It depends on the pilots on the bridges of both ships. A ship whose reactors are
    /// nearly gone, or that has less than a third of its power, has none.
    /// </summary>
    public int GetEscapeProbability(ShipBattleEntity enemyShip)
    {
        if (CheckReactorsCritical(this)) return 0;
        float own = EscapePoints, enemy = enemyShip.EscapePoints;
        if (TotalPowerGenerated < QVShip.MaxPower / 3 || own + enemy == 0) return 0;
        return (int)MathF.Floor(own * 100 / (own + enemy));
    }

    private float EscapePoints
    {
        get
        {
            float sum = 0;
            foreach (var bridge in GetRoomEntitiesByType(RoomType.Bridge))
            {
                if (bridge.DisableCount <= 0 && bridge.Room!.RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading)
                    sum += bridge.EscapePoint;
            }
            return sum;
        }
    }

    /// <summary>
    /// Shakes the ship while its engines strain. Then it leaps away, or its shield goes out and its rooms flicker.
    /// </summary>
    public void EscapeShake(bool success) => Run(Escape(success));

    private IEnumerator<Wait> Escape(bool success)
    {
        // No more steps follow, so a shield that was just hit would stay lit.
        Motion.After(this, HitLookFrames / (double)BattleFrameController.FRAME_SIZE,
            () => ShowShield(QVShip.ShieldSprite));
        for (var i = 0; i < Sways; i++)
        {
            yield return MoveDrawn(new(-Sway, 0), SwaySeconds);
            yield return MoveDrawn(Vector2.Zero, SwaySeconds);
        }
        if (success)
        {
            yield return ScaleDrawn(new(1.1f), GrowSeconds);
            EscapeComplete();
        }
        else EscapeAnimationFail();
    }

    private void EscapeComplete()
    {
        SoundManager.Instance.PlaySound("ionCannon4.ogg");
        var flash = AnimationManager.Instance.GetAnimationByKey("TeleportAnimationSent");
        if (flash.AnimationSprites.FirstOrDefault() is { Height: > 0 } first)
        {
            var shown =
                AnimationManager.CreateAnimationObject(flash, "AnimationObjectNew", Object.Position, Object.Parent);
            shown.Name = "ShipTeleportAnimationNew";
            shown.Size = new Vector2((float)Height * first.Width / first.Height, (float)Height);
        }
        Object.Active = false;
    }

    private void EscapeAnimationFail()
    {
        shipShield.Active = false;
        foreach (var room in Rooms)
        {
            if (room.Room != null) room.AnimateBlink(Random.Shared.Next(20), Random.Shared.NextSingle() * 2);
        }
    }
}
