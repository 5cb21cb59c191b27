/*
 * Exposes the ship, room, crew and item records through explicit interface members, which callers
 * reach only by way of the IReported types. OfType narrows each list and passes over entries of
 * another type instead of failing. Values read from a design fall back to a default when the
 * record has none.
 */
namespace Quorvane.Game;

// The ship's records that a battle report copies when the battle begins.

public partial class QVBattleShip : IReportedShip
{
    IEnumerable<IReportedRoom> IReportedShip.ReportedRooms => Rooms.OfType<QVBattleRoom>();
    IEnumerable<IReportedCrew> IReportedShip.ReportedCrew => Characters.OfType<QVBattleCharacter>();
    IEnumerable<IReportedItem> IReportedShip.ReportedItems => Items.OfType<QVBattleItem>();
}

public partial class QVBattleRoom : IReportedRoom
{
    /// <summary>
    /// A room without a design counts as one cell.
    /// </summary>
    bool IReportedRoom.IsSingleCell => RoomDesign?.IsSingleGrid ?? true;
    IEnumerable<IReportedItem> IReportedRoom.ReportedModules => ModuleItems.OfType<QVBattleItem>();
}

public partial class QVBattleCharacter : IReportedCrew
{
    string IReportedCrew.CharacterDesignName => CharacterDesign?.CharacterDesignName ?? "";
    SpecialAbilityType IReportedCrew.SpecialAbilityType => CharacterDesign?.SpecialAbilityType ?? default;
    int IReportedCrew.CollectionDesignId => CharacterDesign?.CollectionDesignId ?? 0;
    /// <summary>
    /// Without a design the lookup asks for id 0; a null result compares unequal to true, so the
    /// answer is then false.
    /// </summary>
    bool IReportedCrew.IsInActiveCollection =>
        CollectionManager.Instance.GetCharacterCollection(CharacterDesign?.CollectionDesignId ?? 0,
            ShipBattleEntity.CrewGroup(ShipId))?.IsActive == true;
    IEnumerable<IReportedItem> IReportedCrew.EquippedItems => EquippedItems.OfType<QVBattleItem>();
}

public partial class QVBattleItem : IReportedItem
{
    ItemType IReportedItem.ItemType => ItemDesign?.ItemType ?? default;
    ItemSubType IReportedItem.ItemSubType => ItemDesign?.ItemSubType ?? default;
    /// <summary>
    /// The pattern doesn't match null, so an item without a design isn't ammunition.
    /// </summary>
    bool IReportedItem.IsAmmo => ItemDesign?.ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android;
    bool IReportedItem.IsDestroyed => ItemDesign is { IsDestroyed: true };
}
