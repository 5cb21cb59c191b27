/*
 * Tallies one craft's attacks, shots, missiles and damage, and ties it to the room that launched
 * it.
 */
using System.Globalization;

namespace Quorvane.Game;

public class CraftReport
{
    public string? craftName;
    public double damageHp;
    public bool isDestroyed;
    public int attacks;
    public int originalRoomId;
    public int shotsFired, shotsMissed, shotsHit, missilesFired, missilesMissed, missilesHit;

    public CraftReport() { }

    public CraftReport(int roomId, string name, int craftId)
    {
        // With room id 0, the name stays null and originalRoomId 0.
        if (roomId == 0) return;
        craftName = string.Create(CultureInfo.InvariantCulture, $"{name}({roomId}-{craftId})");
        originalRoomId = roomId;
    }
}
