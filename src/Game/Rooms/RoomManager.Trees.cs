namespace Quorvane.Game;

/// <summary>Designs form trees: each knows its root and what it is upgraded from.</summary>
public partial class RoomManager
{
    public static RoomDesign? GetMaxLevelRoomDesign(int rootRoomDesignID) =>
        TreeOf(rootRoomDesignID).MaxBy(static design => design.Level);

    /// <summary>The end of a chain of upgrades; where it branches, the first branch counts.</summary>
    public static RoomDesign GetMaxLevelRoomDesignRecursively(RoomDesign roomDesign) =>
        Chain.From(roomDesign, static design =>
            TreeOf(design.RootRoomDesignId).FirstOrDefault(next => next.UpgradeFromRoomDesignId == design.RoomDesignId
                && next.Level > design.Level)).Last();

    public static int GetHighestLevelForRoomInCurrentTechtree(RoomDesign roomDesign) =>
        SameName(roomDesign).Select(static design => design.Level).DefaultIfEmpty().Max();

    public static RoomDesign GetRoomDesignOfLevelInSameTechtree(RoomDesign roomDesign, int level) =>
        SameName(roomDesign).FirstOrDefault(design => design.Level == level) ?? roomDesign;

    /// <summary>Whether a design is the other one, or any earlier step towards it.</summary>
    public static bool CheckIfRoomDesignIsAParent(int checkingRoomDesignId, RoomDesign? comparisonRoomDesign) =>
        comparisonRoomDesign != null
            && Chain.From(comparisonRoomDesign, static design => design.UpgradeFromRoomDesign)
                .Any(design => design.RoomDesignId == checkingRoomDesignId);

    public static double GetHighestMissileSystemDamageByRootRoomDesignId(int rootRoomDesignId) =>
        Highest(rootRoomDesignId, static design => design.MissileDesign?.SystemDamage);
    public static double GetHighestMissileCharacterDamageByRootRoomDesignId(int rootRoomDesignId) =>
        Highest(rootRoomDesignId, static design => design.MissileDesign?.CharacterDamage);

    private static IEnumerable<RoomDesign> TreeOf(int rootRoomDesignId) =>
        Designs.All<RoomDesign>().Where(design => design.RootRoomDesignId == rootRoomDesignId);
    private static IEnumerable<RoomDesign> SameName(RoomDesign room) =>
        TreeOf(room.RootRoomDesignId).Where(design => design.RoomNameWithoutLevel == room.RoomNameWithoutLevel);
    private static double Highest(int rootRoomDesignId, Func<RoomDesign, double?> value) =>
        TreeOf(rootRoomDesignId).Max(value) is > 0 and var max ? max : 0;
}
