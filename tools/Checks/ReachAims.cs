/*
 * Checks that the contents of the tables are within reach: hulls, rooms, crew, items, collections,
 * tasks, starbase levels and stars. Some aims play through a Career from a first ship and compare
 * its sets with the tables; the others follow upgrade chains or ask GalaxyManager for paths. Each
 * yields a line of text per finding and nothing if all is well. Met looks at the stars on a
 * two-way pirate's path, or at all stars for other pirates, and reports those with any
 * requirement, since that could keep some players out.
 */
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Every record in the tables can be had by some player.</summary>
internal static class ReachAims
{
    /// <summary>
    /// Every first ship is judged on its own, so a thing that only one people can't get is still
    /// reported, with the name of the ship where that career began.
    /// </summary>
    [Aim("Players can reach everything")]
    public static IEnumerable<string> Reachable(BattleSession world)
    {
        // The list makes each career run once, before the first comparison, instead of again
        // whenever the sequence is read.
        var careers = Fleet.FirstShips.Select(first => (First: first, Career: new Career(world, first))).ToList();
        foreach (var (first, career) in careers)
        {
            // Only hulls of the same race are expected; those of other peoples would otherwise be
            // reported for every first ship.
            foreach (var design in DesignTables.ShipDesigns.All.Where(design => design.ShipType == ShipType.Player
                && design.RaceId == first.RaceId && !career.Ships.Contains(design.ShipDesignId)))
                yield return $"{first.ShipDesignName} never becomes {design.ShipDesignName}";
            // Everything but hulls is compared regardless of race, so each first ship must lead to
            // all of it.
            foreach (var miss in Missing(career)) yield return $"From {first.ShipDesignName}: {miss}";
        }
    }

    /// <summary>A ship has only one captain, who must get the perk even alone: all players start equal.</summary>
    [Aim("Players who complete a collection get everything it promises")]
    public static IEnumerable<string> Gathered(BattleSession world)
    {
        // Counts how many members can serve together. All captains of a collection count as one,
        // and crew with the same root design count once, as they are forms of one character. Two
        // captains and three others, two of them with a common root, make 1 + 2 = 3. A largest
        // combo of 4 is then reported, and so is a smallest combo of 2, because with a captain in
        // the collection it may be at most 1. A collection without reachable members has 0, so any
        // positive combo is reported.
        var career = new Career(world, Fleet.FirstShips.First());
        return from collection in DesignTables.CollectionDesigns.All
               let members = career.Crew.Select(static id => DesignTables.CharacterDesigns.Find(id)!)
                   .Where(design => design.CollectionDesignId == collection.CollectionDesignId
                       && (design.Flags & (int)CharacterDesignFlagType.IsCrew) != 0)
                   .ToList()
               let captains = members.Any(static design => design.IsCaptain) ? 1 : 0
               let max = captains + members.Where(static design => !design.IsCaptain)
                   .DistinctBy(static design => design.RootCharacterDesignId).Count()
               where collection.MinCombo > (captains > 0 ? 1 : max) || collection.MaxCombo > max
               select $"{collection.CollectionName}: {collection.MinCombo} to {collection.MaxCombo} of {max}";
    }

    /// <summary>Checks the tasks of single players. What all do together, the others can do.</summary>
    [Aim("Nobody is given a task that their ship can't do")]
    public static IEnumerable<string> Doable(BattleSession world)
    {
        // Sorts tasks by the smallest ship level that can receive them. Levels below 1 count as 1,
        // and tasks of the battle pass wait at least for the level where the season opens.
        var own = DesignTables.TaskDesigns.All.Where(static task =>
            task.TaskCategory is not (TaskCategory.Global or TaskCategory.Fleet))
            .ToLookup(static task => Math.Max(task.MinShipLevel,
                task.IsBattlePassTask ? Constant.MinShipLevelForSeason : 1));
        // Pairs each level that has tasks with each first ship, so that a career is built once per
        // pair and not once per task. Three levels and two first ships would make six careers.
        foreach (var (level, first) in own.SelectMany(static tasks => Fleet.FirstShips,
            static (tasks, first) => (tasks.Key, first)))
        {
            // The career is limited to the task's own level: a task that only a larger ship could
            // do must be reported, even if the player would get there later.
            var career = new Career(world, first, level);
            foreach (var task in own[level].Where(task => !career.Can(task.ObjectiveType)))
                yield return $"{task.Name}, on ships of {first.ShipDesignName}'s line up to level {level}";
        }
    }

    /// <summary>
    /// Counts kinds by their root design, so the upgrades of one ammunition share a place. Five
    /// items with three roots make 3, and a count equal to the limit passes. Type and rank are
    /// grouped together, which gives each rank its own count.
    /// </summary>
    [Aim("No room builds more kinds than its panel has places")]
    public static IEnumerable<string> Buildable(BattleSession world) =>
        from kind in DesignTables.ItemDesigns.All.Where(static design => design.IsAmmo)
            .GroupBy(static design => (design.ItemType, design.Rank))
        let lines = kind.Select(static design => design.RootItemDesignId).Distinct().Count()
        where lines > QVMainRoom.MaxKindsOfItems
        select $"{kind.Key.ItemType}, rank {kind.Key.Rank}: {lines}";

    /// <summary>A fleet pays from what its present hull holds.</summary>
    [Aim("Starbases grow until they may have every room")]
    public static IEnumerable<string> Grown(BattleSession world)
    {
        // Starts at the first alliance hull in the table that has an upgrade, so the order of the
        // table decides where the chain begins. First throws if there is none.
        var hull = DesignTables.ShipDesigns.All.First(static design => design.ShipType == ShipType.Alliance
            && ShipManager.GetUpgradeShipDesignFromShipDesignId(design.ShipDesignId) != null);
        // Follows the upgrades one by one and measures each price by the hull before it, which has
        // to pay. The chain must come to an end, or the loop would never stop.
        while (ShipManager.GetUpgradeShipDesignFromShipDesignId(hull.ShipDesignId) is { } next)
        {
            foreach (var price in next.UpgradeCost.Where(price => price.quantity > hull.MineralCapacity))
                yield return $"{next.ShipDesignName} costs {price.quantity}, {hull.ShipDesignName} holds {hull.MineralCapacity}";
            // After the last step this is the largest starbase, and the check of the room rules
            // below depends on that.
            hull = next;
        }
        // The mask is tested for a single bit, so rules that starbases share with other users are
        // included. A rule for exactly the last hull's level passes.
        foreach (var rule in DesignTables.RoomDesignPurchases.All.Where(rule =>
            (rule.AvailabilityMask & (int)AvailabilityUserType.AllianceUser) != 0 && rule.Level > hull.ShipLevel))
            yield return $"{DesignTables.RoomDesigns.Find(rule.RoomDesignId)?.RoomName}: only from level {rule.Level} on, and {hull.ShipDesignName} has {hull.ShipLevel}";
    }

    /// <summary>
    /// Both directions are searched, because a way out doesn't prove a way back. An empty path
    /// means that there is none; the first star is tested against itself too, and passes only if
    /// that path has at least one step.
    /// </summary>
    [Aim("A way leads to each star, and back")]
    public static IEnumerable<string> Connected(BattleSession world) =>
        from star in DesignTables.StarSystems.All
        where GalaxyManager.FindOpenPath(QVShip.FirstStar, star.StarSystemId).Count == 0
            || GalaxyManager.FindOpenPath(star.StarSystemId, QVShip.FirstStar).Count == 0
        select star.StarSystemTitle;

    /// <summary>Every player who has helped gets the prize, and fetches it where the ship was beaten.</summary>
    [Aim("Everybody can reach the ships that all players fight together")]
    public static IEnumerable<string> Met(BattleSession world) =>
        from pirate in DesignTables.MarkerGeneratorDesigns.All
        where pirate.MarkerType == MarkerType.NPCShip && (pirate.MarkerFlags & (int)MarkerFlag.Global) != 0
        let way = pirate is { MovementType: MovementType.TwoWay, StarSystemId: { } first, OriginStarSystemId: { } last }
            ? GalaxyManager.FindOpenPath(first, last).Select(static step => step.StarSystemId)
            : DesignTables.StarSystems.All.Select(static star => star.StarSystemId)
        from star in way.Select(static id => GalaxyManager.GetStarSystemDesignById(id)!)
        where star.RequirementString.Length > 0
        select $"{pirate.Name}: {star.StarSystemTitle}";

    /// <summary>
    /// Lists by name what the career's sets lack, kind after kind. Rooms only for starbases, rooms
    /// without a type and research only for alliances are left out, because a single player isn't
    /// meant to get them; trainings, crew and items have no exceptions, so a new one that no career
    /// reaches shows up at once.
    /// </summary>
    private static IEnumerable<string> Missing(Career career) =>
        DesignTables.RoomDesigns.All.Where(design => !career.Rooms.Contains(design.RoomDesignId)
                && !design.IsStarbaseOnlyRoom && design.RoomType != RoomType.None)
            .Select(static design => design.RoomName)
            .Concat(DesignTables.ResearchDesigns.All.Where(design =>
                    !career.Researches.Contains(design.ResearchDesignId)
                    && design.AvailabilityMask != (int)AvailabilityUserType.AllianceUser)
                .Select(static design => design.ResearchName))
            .Concat(DesignTables.TrainingDesigns.All.Where(design =>
                !career.Trainings.Contains(design.TrainingDesignId)).Select(static design => design.TrainingName))
            .Concat(DesignTables.CharacterDesigns.All.Where(design => !career.Crew.Contains(design.CharacterDesignId))
                .Select(static design => design.CharacterDesignName))
            .Concat(DesignTables.ItemDesigns.All.Where(design => !career.Items.Contains(design.ItemDesignId))
                .Select(static design => design.ItemDesignName));
}
