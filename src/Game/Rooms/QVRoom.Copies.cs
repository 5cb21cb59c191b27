namespace Quorvane.Game;

public partial class QVRoom
{
    /// <summary>Takes what the server says anew of this room. Design, skins and what only the game holds stay.</summary>
    public virtual void MapFrom(QVRoom room)
    {
        (ShipId, RoomStatus, Row, Column) = (room.ShipId, room.RoomStatus, room.Row, room.Column);
        (ManufactureStartDate, ConstructionStartDate) = (room.ManufactureStartDate, room.ConstructionStartDate);
        (RandomSeed, Manufactured, UpgradeRoomDesignId, CapacityUsed) = (room.RandomSeed, room.Manufactured, room.UpgradeRoomDesignId, room.CapacityUsed);
        RoomActions = room.RoomActions;
        (TargetRoomId, TargetCraftId, AssignedPower) = (room.TargetRoomId, room.TargetCraftId, room.AssignedPower);
        (SystemPower, PowerGenerated, TotalDamage) = (room.SystemPower, room.PowerGenerated, room.TotalDamage);
        (Progress, RushedProgress, SwitchBonusProgress) = (room.Progress, room.RushedProgress, room.SwitchBonusProgress);
        (CenterX, CenterY) = (room.CenterX, room.CenterY);
        ModuleItemIds = [.. room.ModuleItemIds ?? []];
        (SalvageString, ManufactureString, TargetManufactureString) = (room.SalvageString, room.ManufactureString, room.TargetManufactureString);
    }

    /// <summary>Shares its lists with this one.</summary>
    public virtual QVRoom Clone() => (QVRoom)MemberwiseClone();
    public QVRoom ShallowCopy() => Clone();
    public QVRoom DeepCopy() => Clone();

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
        get => XmlValues.WriteOrNone(ManufactureStartDate) ?? "";
        set => ManufactureStartDate = XmlValues.ReadOrNone(value, out var date) ? date : XmlValues.OriginDate;
    }

    [NotXml]
    public string ConstructionStartDateString
    {
        get => XmlValues.WriteOrNone(ConstructionStartDate) ?? "";
        set => ConstructionStartDate = XmlValues.ReadOrNone(value, out var date) ? date : XmlValues.OriginDate;
    }
}
