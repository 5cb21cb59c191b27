/*
 * Fills the card for the selected research and decides what its single button says and whether it
 * can be pressed. SelectResearchItem runs when a tile is pressed and again whenever
 * UpdateResearchMenu rebuilds the list; it stores the selection first, because ChosenAtWork,
 * Missing and ShowButton judge the design against it. ResearchTimer then keeps the card current
 * while the panel is open: it rewrites the rush price twice a second, or rebuilds the whole menu
 * when the running research changes.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The chosen research, and the one button that begins it or speeds it up.</summary>
public sealed partial class ResearchMenuPanel
{
    private static readonly Color Done = new(0.5f, 0.5f, 0.5f);

    public DetailCard researchMenuSelectedItem = null!;
    public Countdown researchMenuProgress = null!;
    public StatList researchMenuStats = null!;
    public Label researchMenuMissing = null!;
    public CostButton researchMenuBuyButton = null!;

    [NotCopied] public ResearchDesign? currentResearchDesignSelection { get; private set; }

    /// <summary>
    /// The running research, but only if it is the selected one; null when nothing runs or when
    /// another design is being looked at. It is worked out at each read, so it follows both the
    /// selection and the manager.
    /// </summary>
    private QVResearch? ChosenAtWork => ResearchManager.GetCurrentResearch() is { } current
            && current.ResearchDesign == currentResearchDesignSelection
        ? current
        : null;

    public void SelectResearchItem(Tile tile, ResearchDesign design)
    {
        SoundManager.Instance.PlaySound("UISelect.ogg");
        researchMenuItemsList.Mark(tile);
        currentResearchDesignSelection = design;
        researchMenuSelectedItem.Show(design.Sprite, design.ResearchName, design.ResearchDescription);
        researchMenuSelectedItem.picture.Object.AnchoredPosition = default;   // in the middle: only margins are cut
        researchMenuSelectedItem.time.Object.Active = design.ResearchTime >= 1
            && !ResearchManager.HasCompletedResearch(design.ResearchDesignId);
        researchMenuSelectedItem.time.Show(TimeSpan.FromSeconds(design.ResearchTime));
        researchMenuStats.Show(ResearchStats.Of(design));
        researchMenuProgress.Object.Active = ChosenAtWork != null;
        // The end is the start date plus the design's duration. The length is kept at one second
        // or more, so a design with a duration of 0 doesn't hand the countdown an empty span.
        if (ChosenAtWork is { } current)
            researchMenuProgress.Run(current.ResearchStartDate.AddSeconds(design.ResearchTime),
                TimeSpan.FromSeconds(Math.Max(1, design.ResearchTime)));
        var missing = Missing(design).ToList();
        researchMenuMissing.Object.Active = missing.Count > 0;
        researchMenuMissing.Text = "Requirements".Translate().WithValue(string.Join(", ", missing));
        ShowButton(design);
    }

    /// <summary>A level of the laboratory, what must be researched before, and what must be aboard.</summary>
    private IEnumerable<string> Missing(ResearchDesign design)
    {
        // Completed research lists nothing, even if the laboratory's level or an item would no
        // longer satisfy it.
        if (ResearchManager.HasCompletedResearch(design.ResearchDesignId)) yield break;
        // The laboratory is named after the room design of exactly the required level. If no such
        // design exists, the line is left out, though ShowButton still asks for the upgrade.
        if (LabLevel < design.RequiredLabLevel && Designs.All<RoomDesign>().FirstOrDefault(room =>
                room.RoomType == RoomType.Research && room.Level == design.RequiredLabLevel) is { } laboratory)
            yield return laboratory.RoomName;
        if (!QVResearch.IsCompleted(design.RequiredResearchDesignId)
                && ResearchManager.GetResearchDesignById(design.RequiredResearchDesignId) is { } earlier)
            yield return earlier.ResearchName;
        // The item is only asked for while this research isn't running. ShowButton keeps the same
        // rule by testing ChosenAtWork before the item.
        if (ChosenAtWork == null && !ResearchManager.HasRequiredItem(design))
            yield return Designs.Find<ItemDesign>(design.RequiredItemDesignId)?.ItemDesignName ?? "";
    }

    private void ShowButton(ResearchDesign design)
    {
        var isDone = ResearchManager.HasCompletedResearch(design.ResearchDesignId);
        // The button itself makes its words paler while it is disabled.
        var words = researchMenuBuyButton.text;
        // Only the hue is replaced. Keeping the label's present alpha preserves the paleness the
        // button gave it.
        words.Color = (isDone ? Done : Color.White) with { A = words.Alpha };
        // The first case that fits wins, so the order matters: completed, laboratory too low,
        // earlier research missing, running, item missing, free, priced. Running research must
        // come before the item check, or a missing item would hide the rush button.
        if (isDone) Say("Completed".Translate().Capitals(), canPress: false);
        else if (LabLevel < design.RequiredLabLevel) Say("UPGRADE REQUIRED".Translate(), canPress: false);
        else if (!QVResearch.IsCompleted(design.RequiredResearchDesignId))
            Say("Requirements Not Met".Translate().Capitals(), canPress: false);
        else if (ChosenAtWork is { } current) ShowRushPrice(current);
        else if (!ResearchManager.HasRequiredItem(design))
            Say("Requirements Not Met".Translate().Capitals(), canPress: false);
        else if (design.Cost is not { } cost) Say("FREE".Translate());
        else
        {
            researchMenuBuyButton.Interactable = true;
            // The flag is true when less than 1 of the currency is lacking. The button can be
            // pressed either way.
            researchMenuBuyButton.ShowCost(cost, PaymentHelper.CurrencyLackAmount(cost) < 1);
        }
    }

    private void ShowRushPrice(QVResearch research)
    {
        var price = RushPrice(research);
        // A usable boost gauge takes precedence over the price, and a price below 1 is written as
        // free.
        if (BoostGaugeUI.CanUseBoostGauge)
            Say(BoostGaugeUI.Written(BoostGaugeUI.GetCappedTimeString(BoostFor(research))));
        else if (price.quantity < 1) Say($"{"Rush".Translate()} {"FREE".Translate()}");
        else
        {
            researchMenuBuyButton.Interactable = true;
            researchMenuBuyButton.ShowCost(price, UserManager.Vorazir >= price.quantity, "Rush".Translate());
        }
    }

    private void Say(string text, bool canPress = true)
    {
        researchMenuBuyButton.Interactable = canPress;
        researchMenuBuyButton.ShowText(text);
    }

    private static QVResourceGroup RushPrice(QVResearch research) =>
        SharedManager.RushPrice(research.ResearchTimeRemaining, Haste.Research).ToVorazirObject();
    /// <summary>
    /// The boost is the smaller of the gauge's amount and the remaining time cut to a whole number:
    /// a gauge of 600 with 90.7 left gives 90.
    /// </summary>
    private static int BoostFor(QVResearch research) =>
        Math.Min(BoostGaugeUI.GetBoostGaugeAmount(), (int)research.ResearchTimeRemaining);

    /// <summary>Keeps the price up to date, and refreshes once the research is over.</summary>
    private IEnumerator<Wait> ResearchTimer()
    {
        var before = ResearchManager.GetCurrentResearch();
        while (true)
        {
            yield return Wait.Seconds(0.5);
            // Finished research must be completed before the current one is read, so that its end
            // shows up as a change in the same round.
            ResearchManager.CompleteWhatIsOver();
            var current = ResearchManager.GetCurrentResearch();
            if (current != before) UpdateResearchMenu();
            else if (ChosenAtWork is { } chosen) ShowRushPrice(chosen);
            // Remembering the new state makes each change rebuild the menu once, not at every
            // tick.
            before = current;
        }
    }
}
