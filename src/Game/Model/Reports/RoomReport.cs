using System.Globalization;

namespace Quorvane.Game;

public class RoomReport
{
    public string? roomName;
    public int roomId;
    public int roomDesignId;
    public int roomType;
    public int roomCategory;
    public double damageHp;
    public double repairedHp;
    /// <summary>Whether it was ever destroyed, even if it has been repaired since.</summary>
    public bool isDestroyed;

    /// <summary>The length of the room's EMP, in frames.</summary>
    public int empDuration;

    /// <summary>Missiles that were fired, but craft and androids that were lost.</summary>
    public int missilesUsed, craftsUsed, androidsUsed;
    public int activations;
    public int chargesUsed, originalCharges;
    public int shotsFired;
    public int missilesDeployed, craftsDeployed, androidsDeployed;
    public int startingModules, remainingModules;
    public int shotsMissed, shotsHit, missilesFired, missilesMissed, missilesHit;

    public RoomReport() { }

    public RoomReport(IReportedRoom room)
    {
        roomName = string.Create(CultureInfo.InvariantCulture, $"{room.RoomName}({room.RoomId})");
        roomId = room.RoomId;
        roomDesignId = room.RoomDesignId;
        roomType = (int)room.RoomType;
        roomCategory = (int)room.CategoryType;
        originalCharges = room.CapacityUsed;
    }
}
