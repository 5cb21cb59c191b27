namespace Quorvane.Game;

/// <summary>What a room can become.</summary>
public static class RoomUpgrades
{
    /// <summary>
    /// Offered for a ship of the player's level; some are shown although their requirements aren't met.
    /// </summary>
    public static IEnumerable<RoomDesign> Of(RoomDesign now)
    {
        var limit = CurrentPlayer.Instance.User?.UserType == UserType.Mission
            ? ShipManager.HighestLevelForShipDesigns
            : CurrentPlayer.Instance.Ship?.ShipDesign?.ShipLevel ?? 0;
        return Designs.All<RoomDesign>().Where(design => Follows(now, design) && design.MinShipLevel <= limit
            && (design.RequirementsMet || design.HasFlag(RoomFlags.DisplayWhenMissingRequirements)));
    }

    /// <summary>The next level, if it can be built by now.</summary>
    public static RoomDesign? Next(RoomDesign now) =>
        Of(now).FirstOrDefault(design => design.Level > now.Level && design.RequirementsMet);

    /// <summary>The next level, or another design of the same level.</summary>
    public static bool Follows(RoomDesign now, RoomDesign design)
    {
        if (design.RoomDesignId == now.RoomDesignId) return false;
        var isUpgrade = design.UpgradeFromRoomDesignId == now.RoomDesignId && design.Level <= now.Level + 1
            && !design.HasFlag(RoomFlags.DontAllowUpgrade);
        return isUpgrade || IsSwitch(now, design);
    }

    public static bool IsSwitch(RoomDesign now, RoomDesign design) =>
        design.RootRoomDesignId == now.RootRoomDesignId && design.Level == now.Level
        && design.HasFlag(RoomFlags.AllowDesignSwitch);
}
