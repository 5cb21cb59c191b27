namespace Quorvane.Game;

public class ModuleReport
{
    public bool isDestroyed;
    /// <summary>What repairs have left of the damage. In the other reports they don't lessen it.</summary>
    public double damageHp;
    public int itemId;
    public int itemDesignId;
    public int roomId;

    public ModuleReport() { }

    public ModuleReport(IReportedItem item, int itemRoomId)
    {
        itemId = item.ItemId;
        itemDesignId = item.ItemDesignId;
        roomId = itemRoomId;
    }
}
