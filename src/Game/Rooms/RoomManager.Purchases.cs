namespace Quorvane.Game;

/// <summary>Which rooms a ship may have, and how many.</summary>
public partial class RoomManager
{
    /// <summary>Rules by design, and for each design by descending level: the first that fits is the highest.</summary>
    public static IReadOnlyList<QVRoomDesignPurchase> GetRoomDesignPurchaseList() =>
        [.. Designs.All<QVRoomDesignPurchase>().OrderBy(static rule => rule.RoomDesignId)
            .ThenByDescending(static rule => rule.Level)];

    /// <summary>The rule that counts for a ship; null if it can't have such a room.</summary>
    public static QVRoomDesignPurchase? GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(int rootRoomDesignId,
        QVShip ship, bool ignoreRequirements) =>
            GetRoomDesignPurchaseList()
                .FirstOrDefault(rule => rule.RoomDesignId == rootRoomDesignId && LevelOf(ship) >= rule.Level
                    && (ignoreRequirements || rule.IsMetBy(ship)) && rule.IsForPlayer);

    /// <summary>The rule by which a player may have the first of these rooms.</summary>
    public static QVRoomDesignPurchase? GetRootRoomDesignPurchaseForRoomDesign(int rootRoomDesignId) =>
        GetRoomDesignPurchaseList().Where(rule => rule.RoomDesignId == rootRoomDesignId && rule.IsForPlayer)
            .MinBy(static rule => rule.Level);

    public static bool IsRoomBuildable(RoomDesign roomDesign) => GetRoomDesignPurchaseList()
        .Any(rule => LevelOf(CurrentPlayer.Instance.Ship) >= rule.Level && rule.RoomDesignId == roomDesign.RoomDesignId
            && rule.IsForPlayer);

    public static bool IsRoomUpgradableToLevel(RoomDesign roomDesign, int level) => Designs.All<RoomDesign>()
        .Any(design => LevelOf(CurrentPlayer.Instance.Ship) >= design.MinShipLevel && design.Level == level
            && design.RootRoomDesignId == roomDesign.RoomDesignId && !design.HasFlag(RoomFlags.DontAllowUpgrade));

    /// <summary>Whether the player's ship has fewer rooms of the design's tree than the limit.</summary>
    public static bool CanPurchaseRoom(int roomDesignId, int maxQuantity) =>
        GetRoomDesignById(roomDesignId) is { } design
            && CountOf(CurrentPlayer.Instance.Ship, design.RootRoomDesignId) < maxQuantity;

    /// <summary>
    /// How many more rooms of a category the player may build on a ship. Each tree counts by the highest rule that the
    /// ship meets.
    /// </summary>
    public static int GetNumberOfRoomsAvailableToPurchase(CategoryType category, QVShip qvShip) =>
        !UserManager.MayAct(static may => may.canBuildRoom) ? 0 : GetRoomDesignPurchaseList()
            .Where(rule => LevelOf(qvShip) >= rule.Level && rule.RoomDesign?.CategoryType == category
                && rule.IsForPlayer && rule.IsMetBy(qvShip))
            .DistinctBy(static rule => rule.RoomDesignId)
            .Sum(rule => Math.Max(0, rule.TotalQuantity - CountOf(qvShip, rule.RoomDesignId)));

    /// <summary>Rooms of one tree, stored ones too.</summary>
    public static int CountOf(QVShip? ship, int rootRoomDesignId) =>
        ship?.Rooms.Count(room => room.RoomDesign?.RootRoomDesignId == rootRoomDesignId) ?? 0;

    private static int LevelOf(QVShip? ship) => ship?.ShipDesign?.ShipLevel ?? 0;
}
