using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The laboratory: what can be researched, what can't yet, and what is done.</summary>
public sealed partial class ResearchMenuPanel : MenuPanel
{
    public SceneObject researchMenuContent = null!;
    public TileList researchMenuItemsList = null!;
    public SceneObject researchMenuNoResearchMessage = null!;

    /// <summary>The laboratory, which must be set before the panel opens.</summary>
    [NotCopied] public SceneObject? selectedRoom { get; set; }

    private int LabLevel => selectedRoom.OrNull()?.Get<RoomEntity>()?.Room?.Level ?? 0;

    public override void ShowMenu()
    {
        UpdateResearchMenu();
        base.ShowMenu();
        Run(ResearchTimer());
    }

    /// <summary>
    /// Refreshes all research after anything has changed. What the player has picked stays picked as long as it can be
    /// begun.
    /// </summary>
    public void UpdateResearchMenu()
    {
        researchMenuItemsList.Clear();
        var (available, locked, completed) = Sort();
        var wanted = ResearchManager.GetCurrentResearch(getFirstResearchIfNull: true)?.ResearchDesign;
        if (currentResearchDesignSelection is { } picked
                && (wanted == null || ResearchManager.AvailableForResearch(picked, LabLevel)))
            wanted = picked;

        Action? choose = null;
        if (available.Count > 0) researchMenuItemsList.AddHeader("Available");
        foreach (var design in available) Add(design, isWanted: design == wanted);
        if (locked.Count > 0) researchMenuItemsList.AddHeader("Unavailable");
        foreach (var design in locked.Select(static chain => chain.MinBy(static design => design.Level)!))
            Add(design)?.ShowFaded();
        if (completed.Count > 0) researchMenuItemsList.AddHeader("Completed");
        foreach (var design in completed.Select(static chain => chain.MaxBy(static design => design.Level)!))
        {
            if (Add(design) is not { } tile) continue;
            tile.ShowFaded();
            tile.ShowFull(isFull: true);
        }
        choose?.Invoke();

        var isEmpty = available.Count == 0 && completed.Count == 0;
        researchMenuContent.Active = !isEmpty;
        researchMenuNoResearchMessage.Active = isEmpty;

        Tile? Add(ResearchDesign design, bool isWanted = false)
        {
            if (IsDesignBoostGauge(design)) return null;
            var tile =
                researchMenuItemsList.Add(design.Sprite, design.ResearchName, tile => SelectResearchItem(tile, design));
            // If the wanted one isn't there, the first in the list is chosen.
            if (isWanted || choose == null) choose = () => SelectResearchItem(tile, design);
            return tile;
        }
    }

    /// <summary>While the gauge is switched off there is nothing to research about it.</summary>
    public static bool IsDesignBoostGauge(ResearchDesign? design) =>
        design?.ResearchDesignId == BoostGaugeUI.BoostGaugeLevelOneResearchId && !BoostGaugeUI.BoostGaugeEnabled;

    /// <summary>Research that is locked or done is grouped by its chain, which has one picture.</summary>
    private (List<ResearchDesign> Available, List<IGrouping<int, ResearchDesign>> Locked,
        List<IGrouping<int, ResearchDesign>> Completed) Sort()
    {
        var type = (int)(ShipManager.Instance.PlayerShip?.ShipDesign?.ShipType ?? ShipType.Player);
        var fitting = ResearchManager.GetResearchDesigns().FindAll(design => (design.AvailabilityMask & type) != 0);
        var available = fitting.FindAll(design =>
            ResearchManager.AvailableForResearch(design, LabLevel) && !IsDesignBoostGauge(design));
        var others = fitting.Except(available).Where(static design =>
            design.VisibilityFlags != VisibilityFlags.AlwaysHide).ToList();
        var completed = others.FindAll(static design => ResearchManager.HasCompletedResearch(design.ResearchDesignId));
        return (available, Chains(others.Except(completed)), Chains(completed));

        static List<IGrouping<int, ResearchDesign>> Chains(IEnumerable<ResearchDesign> designs) =>
            [.. designs.GroupBy(static design => design.LogoSpriteId)];
    }
}
