/*
 * Records which room and craft fired a missile, with outcome flags that start as false.
 */
namespace Quorvane.Game;

public class MissileReport
{
    public int originalRoomId;
    public int originalCraftId;
    public bool hitTarget;
    public bool hitShield;
    public bool missed;

    public MissileReport() { }

    public MissileReport(int roomId, int craftId)
    {
        originalRoomId = roomId;
        originalCraftId = craftId;
    }
}
