/*
 * Fills one card of the crew shop from a DrawDesign and passes its price on when crew is drawn.
 * SetDrawItem works out the price, picks the one button that fits its currency, and replaces the
 * promise with a reason if a research is missing or no draws are left. PurchaseCrewDraw later
 * hands the stored price to purchaseAction, so SetDrawItem has to run first.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One place to find crew: its people, how good they are, and what one of them costs.</summary>
public sealed class ShopCrewDrawItem : Component
{
    /// <summary>
    /// An alpha of about 0.16, used for the picture while the research is missing.
    /// </summary>
    private const float Locked = 40f / 255;
    private static readonly Color Dim = new(0.62f, 0.7f, 0.83f);

    public Image background = null!;
    public Image drawImage = null!;
    public Label nameText = null!;
    public OpacityGroup rarities = null!;
    public RarityStars lowest = null!;
    public RarityStars highest = null!;
    public CostButton buyButton = null!;
    public CostButton premiumButton = null!;
    public Label drawBonusText = null!;
    public Label drawDisableText = null!;

    /// <summary>Draws crew; called with the price that the card shows.</summary>
    [NotCopied] public Action<int>? purchaseAction { get; set; }

    /// <summary>
    /// Written by SetDrawItem and read by PurchaseCrewDraw, so that the price charged is the one
    /// the card was drawn with.
    /// </summary>
    private int crewCost;

    public void SetDrawItem(DrawDesign drawDesign, QVShip? ship, int availableDraws)
    {
        background.SetImageSprite(drawDesign.BackgroundSprite);
        drawImage.SetImageSprite(drawDesign.DrawSprite);
        nameText.Text = drawDesign.DrawName;
        lowest.Show((Rarity)drawDesign.MinCrewRarity);
        highest.Show((Rarity)drawDesign.MaxCrewRarity);
        Recruiting.ShowPromise(drawBonusText, drawDesign, "Guaranteed hero in {0} draws!");

        crewCost = CrewPrices.Draw(drawDesign, ship);
        // The design's cost gives the currency, while its amount is replaced by crewCost. A design
        // without a cost starts from the zero amount of ToGasObject.
        var cost = new QVResourceGroup(drawDesign.Cost ?? 0.ToGasObject()) { quantity = crewCost };
        var isPremium = cost.resourceType == CurrencyType.Vorazir;
        buyButton.Object.Active = !isPremium;
        premiumButton.Object.Active = isPremium;
        var button = isPremium ? premiumButton : buyButton;
        if (crewCost < 1) button.ShowText("FREE".Translate());
        else button.ShowCost(cost, PaymentHelper.CurrencyLackAmount(cost) == 0);
        if (drawDesign.DrawDesignId == TutorialManager.FirstDraw)
            TutorialObject.Mark(button.Object, TutorialStep.TapRecruit);
        // Comes before the research check because DisableBuyOption must have the last word: with 2
        // draws left but the research missing, the button still ends up disabled.
        button.Interactable = availableDraws > 0;
        if (!QVResearch.IsCompleted(drawDesign.RequiredResearchDesignId)) DisableBuyOption(drawDesign, button);
        else if (availableDraws < 1) Explain("Tomorrow brings new people.".Translate());
    }

    /// <summary>Says why no crew can be found here, in place of what the draw promises.</summary>
    private void Explain(string reason)
    {
        drawDisableText.Object.Active = true;
        drawBonusText.Object.Active = false;
        drawDisableText.Text = reason;
    }

    /// <summary>
    /// Overrides what SetDrawItem has just put on the button, so it must run after the price is
    /// shown.
    /// </summary>
    private void DisableBuyOption(DrawDesign drawDesign, CostButton button)
    {
        var research = Designs.Find<ResearchDesign>(drawDesign.RequiredResearchDesignId)?.ResearchName;
        Explain($"----- {"{0} Research is required".Filled(research)} -----");
        drawImage.Color = Color.White with { A = Locked };
        nameText.Color = Dim;
        rarities.Alpha = 0.5f;
        button.ShowText("Locked".Translate());
        button.Interactable = false;
    }

    private void PurchaseCrewDraw()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        purchaseAction?.Invoke(crewCost);
    }
}
