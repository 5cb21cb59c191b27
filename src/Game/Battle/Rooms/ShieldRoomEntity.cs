/*
 * Tops up the ship's shield when the room acts, and tells the ship when the room is destroyed or
 * comes back. RunActions advances the progress and the reload, CanDo limits when acting is
 * worthwhile, and RoomAction restores the points and starts the next cooldown.
 */
namespace Quorvane.Game;

/// <summary>Restores the shield.</summary>
public partial class ShieldRoomEntity : ReloadRoomEntity
{
    /// <summary>
    /// Range lets the shield overfill: with a capacity of 100 and a Range of 20, the room may act
    /// below 120.
    /// </summary>
    public override bool CanDo =>
        base.CanDo && ShipBattleEntity is { } ship && ship.AvailableShield < ship.ShieldCapacity + RoomDesign!.Range;

    public override void RunActions()
    {
        if (!isWorking || RoomDesign is not { ReloadTime: > 0, ManufactureCapacity: > 0 }) return;
        if (!IsFullProgress && CooldownRemaining < 1) UpdateProgress();
        Reload();
    }

    /// <summary>Restores the shield, even when the room's delay is only beginning.</summary>
    public override void RoomAction()
    {
        base.RoomAction();
        // Without power nothing is restored, and no new cooldown starts here.
        if (Room is not { AssignedPower: >= 1 } || RoomDesign is not { } design) return;
        ShipBattleEntity!.RegenerateShields(design.ManufactureCapacity, design.Range);
        CooldownRemaining = CooldownTime;
        ResetProgress();
        if (Report is { } report) report.activations++;
    }

    /// <summary>Does nothing in a room that needs no power.</summary>
    public override void AssignPower(int value)
    {
        if (RoomDesign?.HasFlag(RoomFlags.RequirePower) == true) base.AssignPower(value);
    }

    public override void Destroyed()
    {
        base.Destroyed();
        ShipBattleEntity?.ShieldGeneratorDestroyed();
    }

    public override void Respawned()
    {
        base.Respawned();
        ShipBattleEntity?.CheckShieldStatus();
    }
}
