namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class RoomManager
{
    public static QVRoomAction ParseRoomAction(string xml) => QVObject.Deserialize<QVRoomAction>(xml);

    /// <summary>All designs of a type; null if there are none.</summary>
    public static List<RoomDesign>? GetRoomDesignByType(RoomType type) =>
        Designs.All<RoomDesign>().Where(d => d.RoomType == type).ToList() is { Count: > 0 } found ? found : null;

    /// <summary>Pictures that rooms have only with an item aboard.</summary>
    public static List<RoomDesignSprite> GetRoomDesignSpritesWithItemDesignId(int id) =>
        [.. DesignTables.RoomDesignSprites.All.Where(s => s.SkinKey == 0
            && ExpressionHelper.CheckStringIfContainsParameter(s.RequirementString, "item:", CurrencyType.Item, id))];

    /// <summary>What a room can become.</summary>
    public static List<RoomDesign> GetNextLevelRoomDesigns(int id) =>
        [.. Designs.All<RoomDesign>().Where(d => d.UpgradeFromRoomDesignId == id)];

    /// <summary>Replaces all that is fitted to a room.</summary>
    public void UpdateItemsForRoom(int roomId, string itemIds) =>
        Fit("/RoomService/UpdateItemIdsForRoom2", AlertController.ReloadOnFailure,
            [("roomId", roomId), ("itemIds", itemIds)]);

    public static List<QVRoom> GetNumberOfRoomPlayerHaveWith(RoomType roomType, ItemType manufactureType,
        int levelChecked) =>
            [.. OwnRooms(roomType, manufactureType).Where(room => room.Level >= levelChecked)];

    /// <summary>The lowest level among them, whatever the name says; 0 without any.</summary>
    public static int GetCurrentMaximumLevelOfRoomWith(RoomType roomType, ItemType manufactureType) =>
        OwnRooms(roomType, manufactureType).Select(static room => room.Level).DefaultIfEmpty().Min();

    private static IEnumerable<QVRoom> OwnRooms(RoomType roomType, ItemType manufactureType) =>
        CurrentPlayer.Instance.Ship?.Rooms
            .Where(room => room.RoomDesign is { } design && design.RoomType == roomType
                    && design.ManufactureType == manufactureType)
                ?? [];

    public static T ParseRoom<T>(string xml) where T : QVRoom => QVObject.Deserialize<T>(xml);
    public static List<T> ParseRooms<T>(string xml) where T : QVRoom => QVObject.DeserializeList<T>(xml);

    public static bool IsRoomDesignMaxLevel(RoomDesign roomDesign) =>
        !TreeOf(roomDesign.RootRoomDesignId).Any(design => design.Level > roomDesign.Level);

    public static double GetHighestCraftHPByRootRoomDesignId(int rootRoomDesignId) =>
        Highest(rootRoomDesignId, static design => design.CraftDesign?.Hp);
}
