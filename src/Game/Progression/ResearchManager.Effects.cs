namespace Quorvane.Game;

/// <summary>The changes that completed research makes aboard. Game and server use the same methods.</summary>
public partial class ResearchManager
{
    /// <summary>Ends research whose time is over. The server does so by itself.</summary>
    /// <param name="restartIfNew">Whether to announce a new kind of item, and to fetch it.</param>
    public static void CompleteResearch(QVResearch research, bool restartIfNew)
    {
        research.ResearchState = ResearchState.Completed;
        UpdateAffectedItems(research, restartIfNew);
    }

    /// <summary>
    /// Ends the present research if its time is over. All displays that watch it call this, but it ends only once.
    /// </summary>
    public static void CompleteWhatIsOver()
    {
        if (GetCurrentResearch() is not { rushedResearch: false, ResearchTimeRemaining: <= 0 } research) return;
        SoundManager.Instance.PlaySound("chemistry.ogg");
        CompleteResearch(research, restartIfNew: true);
        GameController.CurrentUIManager?.UpdateUI();
    }

    public static void UpdateAffectedItems(QVResearch research, bool restartIfNew)
    {
        if (ItemOf(research) is not { } design) return;
        if (design.ParentItemDesignId != 0)
        {
            if (ShipManager.Instance.PlayerShip is { } ship) UpgradeItems(ship, design);
        }
        else if (restartIfNew)
            AlertController.ShowAlert("Research Completed!".Translate(),
                "You have successfully completed research of {0}!".Filled(research.ResearchDesign?.ResearchName),
                closeAction: static () => GameController.ReloadGame());
    }

    /// <summary>The item that the research unlocks.</summary>
    public static ItemDesign? ItemOf(QVResearch research) => DesignTables.ItemDesigns.All.FirstOrDefault(design =>
        design.RequiredResearchDesignId == research.ResearchDesignId);

    /// <summary>
    /// Replaces an item with its next level: in stock, in queues, in salvage and in the target stock of rooms. Returns
    /// the changed stack.
    /// </summary>
    public static QVItem? UpgradeItems(QVMainShip ship, ItemDesign next)
    {
        if (next.ParentItemDesignId == 0) return null;
        foreach (var room in ship.QVMainRooms.Where(static room => room.TargetManufactureString.Length > 0))
            room.RenewTarget();
        if (ship.GetItemByItemDesignId(next.ParentItemDesignId) is not { } stack) return null;
        foreach (var room in ship.QVMainRooms)
        {
            var (queue, salvage) = (room.ManufactureItemQueue, room.SalvageItems);
            var changed = queue.Concat(salvage).Where(entry => entry.resourceId == next.ParentItemDesignId).ToList();
            if (changed.Count == 0) continue;
            foreach (var entry in changed) entry.resourceId = next.ItemDesignId;
            room.ManufactureItemQueue = queue;
            room.SalvageItems = salvage;
        }
        stack.ItemDesignId = next.ItemDesignId;
        return stack;
    }
}
