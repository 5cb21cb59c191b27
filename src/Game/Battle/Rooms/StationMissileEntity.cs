using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A shot of the support station: it arrives in the frame that was fixed when it left.</summary>
public partial class StationMissileEntity : GameEntity, BattleEntityInterface
{
    private static readonly Vector3 Parking = new(-10000, -10000, 0);

    /// <summary>The glow behind the shot.</summary>
    [LivesWithOwner] public Image? attachedLight;

    private bool exploded;

    /// <summary>The part of the way covered so far, from 0 to 1.</summary>
    private float progress;

    public ShipBattleEntity? ShipBattleEntity => null;
    public bool InBattle { get; set; }

    public MissileDesign? missileDesign { get; set; }
    [LivesWithOwner] public StationEntity? stationEntity { get; set; }
    [LivesWithOwner] public ShipBattleEntity? targetShipEntity { get; set; }
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    public int startFrame { get; set; }
    public int arrivalFrame { get; set; }

    // Damage is counted in hundredths.
    public int SystemDamage => (missileDesign?.SystemDamage ?? 0).ConvertTo3DigitInt();
    public int DirectSystemDamage => (missileDesign?.DirectSystemDamage ?? 0).ConvertTo3DigitInt();
    public int CharacterDamage => (missileDesign?.CharacterDamage ?? 0).ConvertTo3DigitInt();
    public int HullDamage => (missileDesign?.HullDamage ?? 0).ConvertTo3DigitInt() + BattleMath.ToInt(
        (targetRoom?.ShipBattleEntity?.MaxHp ?? 0) * (missileDesign?.HullPercentageDamage ?? 0) / 100);

    /// <summary>Whether the ship evades the shot. This may draw a random number.</summary>
    public bool ShouldDodge() => missileDesign is { MissileType: not MissileType.Laser } design
        && targetShipEntity!.RunEvasion(design.ShieldDamage);

    public void RunNextFrame()
    {
        if (exploded || missileDesign == null) return;
        var now = Frames.currentFrame;
        var share = (now - startFrame) / (float)(arrivalFrame - startFrame);
        progress = Math.Clamp(1 - (float)BattleMath.Cos(share * MathF.PI * 0.5f), 0, 1);
        if (!Frames.isUnseen) UpdateVisualPosition();
        if (now != arrivalFrame) return;
        exploded = true;
        Frames.StationMissileHit(this);
    }

    public void ResetMissile()
    {
        stationEntity = null;
        missileDesign = null;
        targetShipEntity = null;
        targetRoom = null;
        startFrame = 0;
        arrivalFrame = 0;
        exploded = false;
        progress = 0;
        Id = 0;
        Object.Position = Parking;
        if (Object.Get<MissilePoolEntity>() is { } slot) slot.InUse = false;
        BattleController.Instance.OrNull()?.effects.stationMissilePool.GiveBack(Object);
    }

    /// <summary>Moves the picture to the shot's progress, which changes only with steps.</summary>
    private void UpdateVisualPosition()
    {
        if (stationEntity is not { } station || targetRoom is not { } room) return;
        var (from, to) = (station.Object.Position, room.PositionInWorld.ConvertToVector3());
        var way = to - from;
        Object.Position = from + way * progress;
        // The station shoots to the left, where the attacker is.
        Object.LocalScale = new Vector3(-1, 1, 1);
        if (way.LengthSquared() > 0) Object.LocalRotation = MathF.Atan(way.Y / way.X) * Vector2Double.DegreesPerRadian;
    }
}
