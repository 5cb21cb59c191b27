namespace Quorvane.Game;

/// <summary>A room of the player's own ship, with what it builds and holds to be collected.</summary>
[XmlName("Room")]
public partial class QVMainRoom : QVRoom
{
    /// <summary>Ids of the crew members in a recycling room; they take the place of its queue.</summary>
    [NotXml]
    public List<int> BlendedCrews
    {
        get => RoomType == RoomType.Recycling && XmlValues.Read(ManufactureString, out List<int> ids) ? ids : [];
        set => ManufactureString = XmlValues.Write(value) ?? "";
    }

    /// <summary>
    /// Turns the room into what it was to become. It works from the moment when that was due. True if it has another
    /// design now.
    /// </summary>
    public bool FinishConstruction(DateTime now)
    {
        var (end, before) = (ConstructionEnd, RoomDesignId);
        // A new design that the tables no longer hold leaves the room as it is.
        if (Designs.Find<RoomDesign>(UpgradeRoomDesignId) is { } target) RoomDesignId = target.RoomDesignId;
        if (RoomStatus != RoomStatus.Inventory) RoomStatus = RoomStatus.Normal;
        UpgradeRoomDesignId = 0;
        UpgradeToRoomDesign = null;
        MissileDesign = null;
        BeginProduction(end < now ? end : now);
        return RoomDesignId != before;
    }

    /// <summary>
    /// Comes out of store and begins to work. A construction that was
    /// under way when it was stored goes on, or has ended there.
    /// </summary>
    public void LeaveStorage(int row, int column, DateTime now)
    {
        if (UpgradeRoomDesignId != 0 && ConstructionTimeRemaining <= 0) FinishConstruction(now);
        var isUnfinished = ConstructionStartDate.AddSeconds(RoomDesign?.ConstructionTime ?? 0) > now;
        if (UpgradeRoomDesignId != 0) RoomStatus = RoomStatus.Upgrading;
        else RoomStatus = isUnfinished ? RoomStatus.Building : RoomStatus.Normal;
        Row = row;
        Column = column;
        ManufactureStartDate = now;
    }

    /// <summary>The construction is given up: the room is what it was before.</summary>
    public void CancelConstruction(DateTime now)
    {
        var onlySkinChanges = UpgradeRoomDesignId == RoomDesignId;
        if (onlySkinChanges) CurrentSkinId = PreviousSkinId;
        RoomStatus = RoomStatus.Normal;
        UpgradeRoomDesignId = 0;
        UpgradeToRoomDesign = null;
        constructing = false;
        // Taken out of store, the room would be built again for as long as this date says.
        ConstructionStartDate = XmlValues.OriginDate;
        BeginProduction(now);
    }

    /// <summary>
    /// After a construction the room starts gathering and charging again; ammunition was built in the meantime, and
    /// goes on.
    /// </summary>
    public void BeginProduction(DateTime start)
    {
        if (RoomDesign?.IsAmmoRoom != true || ManufactureString.Length == 0) ManufactureStartDate = start;
    }

    /// <summary>What is waiting to be collected after a battle.</summary>
    [NotXml]
    public List<QVResourceGroup> SalvageItems
    {
        get => RewardText.Read(SalvageString);
        set => SalvageString = string.Join('|',
            value.Select(static item => item.ConvertCurrencyTypeToStringFormat()));
    }
}
