/*
 * Runs the cloak of a ship. A full charge sets the ship's cloaking frames to the room's capacity,
 * and the loss of the room sets them to 0.
 */
namespace Quorvane.Game;

/// <summary>Hides the ship for a while. It charges only while the ship is in sight.</summary>
public partial class CloakingRoomEntity : ReloadRoomEntity
{
    public override void UpdateProgress()
    {
        if (ShipBattleEntity is { Cloaking: false }) base.UpdateProgress();
    }

    public override void RoomAction()
    {
        base.RoomAction();
        // A cloak that has at least this many frames left is neither renewed nor counted in the
        // report.
        if (ShipBattleEntity is not { } ship || RoomDesign is not { Capacity: var length }
                || ship.CloakingFrame >= length)
            return;
        ship.CloakingFrame = length;
        ship.UpdateCloakDisplay();
        if (ship.ShipReport is { } report) report.cloakCount++;
    }

    public override void Destroyed()
    {
        base.Destroyed();
        if (ShipBattleEntity is not { } ship) return;
        ship.CloakingFrame = 0;
        ship.UpdateCloakDisplay();
    }
}
