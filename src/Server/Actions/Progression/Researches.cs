using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The player's research as it is now.</summary>
internal static class Researches
{
    [FallsDue]
    public static IEnumerable<Due> Ends(Ask ask) =>
        from research in ask.Researches
        where research.ResearchState == ResearchState.Researching
        select new Due(research.ResearchStartDate.AddSeconds((research.ResearchDesign?.ResearchTime ?? 0) - Due.Grace),
            () => Complete(ask, research));

    /// <summary>
    /// Completes research. An item that it improves replaces the old one, aboard and in what is being built.
    /// </summary>
    public static void Complete(Ask ask, QVResearch research)
    {
        research.ResearchState = ResearchState.Completed;
        // Research that was hurried ends now. Otherwise the captain's log would list it on the day on which it was due.
        if (research.ResearchTimeRemaining > 0)
            research.ResearchStartDate = ask.Now.AddSeconds(-research.ResearchDesign!.ResearchTime);
        ask.Save(research);
        if (ResearchManager.ItemOf(research) is not { } design || design.ParentItemDesignId == 0) return;
        if (ResearchManager.UpgradeItems(ask.Ship, design) is { } stack) ask.Save(stack);
        foreach (var room in ask.Ship.QVMainRooms.Where(static room => room.RoomDesign?.IsAmmoRoom == true))
            ask.Save(room);
    }

    /// <summary>Gives the player stacks of the ammunition that completed research lets them build.</summary>
    /// <returns>The stacks that the game doesn't know yet.</returns>
    public static IEnumerable<QVItem> BringStacks(Ask ask, QVResearch research)
    {
        if (research.ResearchState != ResearchState.Completed) return [];
        var changed = Ammunition.RenewStacks(ask);
        return ResearchManager.ItemOf(research) is { } design
            ? changed.Union(ask.Ship.QVMainItems.Where(item => item.ItemDesignId == design.ItemDesignId))
            : changed;
    }
}
