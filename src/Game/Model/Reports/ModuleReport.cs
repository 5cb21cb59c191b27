namespace Quorvane.Game;

public class ModuleReport
{
    public bool isDestroyed;
    /// <summary>The damage that repairs have left. In the other reports, repairs don't lessen it.</summary>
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
