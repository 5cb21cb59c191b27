namespace Quorvane.Game;

/// <summary>What a room takes over from a newer record, and some of its values as texts.</summary>
public partial class QVRoom
{
    /// <summary>
    /// Takes over the server's news about this room, and how far it is charged. Design, skins and everything else stay.
    /// </summary>
    public virtual void MapFrom(QVRoom room)
    {
        ShipId = room.ShipId;
        RoomStatus = room.RoomStatus;
        Row = room.Row;
        Column = room.Column;
        ManufactureStartDate = room.ManufactureStartDate;
        ConstructionStartDate = room.ConstructionStartDate;
        RandomSeed = room.RandomSeed;
        Manufactured = room.Manufactured;
        UpgradeRoomDesignId = room.UpgradeRoomDesignId;
        CapacityUsed = room.CapacityUsed;
        RoomActions = room.RoomActions;
        TargetRoomId = room.TargetRoomId;
        TargetCraftId = room.TargetCraftId;
        AssignedPower = room.AssignedPower;
        SystemPower = room.SystemPower;
        PowerGenerated = room.PowerGenerated;
        TotalDamage = room.TotalDamage;
        Progress = room.Progress;
        RushedProgress = room.RushedProgress;
        SwitchBonusProgress = room.SwitchBonusProgress;
        CenterX = room.CenterX;
        CenterY = room.CenterY;
        ModuleItemIds = [.. room.ModuleItemIds ?? []];
        SalvageString = room.SalvageString;
        ManufactureString = room.ManufactureString;
        TargetManufactureString = room.TargetManufactureString;
    }

    /// <summary>A copy that shares its lists with this one.</summary>
    public virtual QVRoom Clone() => (QVRoom)MemberwiseClone();

    /// <summary>The fitted items' ids with commas between them.</summary>
    [NotXml]
    public string ModuleItemIdsString
    {
        get => XmlValues.Write(ModuleItemIds) ?? "";
        set => ModuleItemIds = XmlValues.Read(value, out List<int> ids) ? ids : [];
    }

    [NotXml]
    public string ManufactureStartDateString
    {
        get => XmlValues.WriteOrNoDate(ManufactureStartDate) ?? "";
        set => ManufactureStartDate = XmlValues.ReadOrNoDate(value, out var date) ? date : XmlValues.OriginDate;
    }

    [NotXml]
    public string ConstructionStartDateString
    {
        get => XmlValues.WriteOrNoDate(ConstructionStartDate) ?? "";
        set => ConstructionStartDate = XmlValues.ReadOrNoDate(value, out var date) ? date : XmlValues.OriginDate;
    }
}
