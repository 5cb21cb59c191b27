/*
 * Lets a member pick Vorazir or an item, set an amount on a slider and give it to the fleet.
 * InitializeDonationsPanel builds one slot for each thing that can be given, and a tap on a slot
 * goes to SelectDonatableItem, which resets the slider. The field for the selected item is null
 * for Vorazir throughout, and the amount, the step and the texts are all derived from it and the
 * slider. After a successful donation the selection is made again, which brings in the new stock.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Gives items or Vorazir to the fleet.</summary>
public sealed partial class StarbasePanel
{
    private static readonly Color Chosen = Color.Of(41, 199, 232), Other = Color.Of(74, 106, 148),
        Dim = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// Up to here each single unit can be chosen; above it amounts move in steps.
    /// </summary>
    private const int FirstRound = 1000;

    /// <summary>
    /// Pairs each slot with its item, so that UpdateDonationsPanel can refresh the slots without
    /// making them anew.
    /// </summary>
    private readonly List<(Slot Slot, QVMainItem? Item)> donations = [];

    public SceneObject donatePanel = null!;
    public SceneObject donateItemsList = null!;
    public Template donatableItem = null!;
    public Slider donateQuantitySlider = null!;
    public Button donateItemConfirmButton = null!;
    public Label donateItemNameText = null!;
    public Label donateItemQuantityText = null!;
    public Label donateWorthText = null!;

    /// <summary>Null for Vorazir.</summary>
    private QVMainItem? selected;

    /// <summary>How much is given. Large amounts are round numbers, or all there is.</summary>
    private int Amount
    {
        get
        {
            var amount = (int)donateQuantitySlider.Value;
            // With 250,130 to give, Step is 2,500. A slider at 7,900 then gives 7,500, and one at
            // 1,800 would fall to 0 and is raised to 1,000. At the far end the exact 250,130 is
            // given, which no step would reach.
            return amount <= FirstRound || amount >= donateQuantitySlider.Max
                ? amount
                : Math.Max(FirstRound, amount / Step * Step);
        }
    }

    /// <summary>The difference between two round numbers on the slider.</summary>
    private int Step => Math.Max(1, (int)Math.Round(Available(selected) / 10000.0)) * 100;

    /// <summary>Shows how much there is to give, even after goods were collected elsewhere.</summary>
    public void UpdateDonationsPanel()
    {
        foreach (var (slot, item) in donations)
        {
            var left = Available(item);
            // Vorazir's slot is marked by the same comparison, as both its item and the selection
            // are then null.
            slot.Show(item?.DisplayedImageSprite ?? SpriteDesign.ByKey("iconCash"), item == selected ? Chosen : Other,
                left.ToString(LocalizationStringExtension.NumberCulture));
            slot.picture.Color = left < 1 ? Dim : Color.White;
        }
        donateItemNameText.Text = selected?.ItemDesign?.ItemDesignName ?? "Vorazir".Translate();
        donateItemQuantityText.Text = string.Create(CultureInfo.InvariantCulture, $"{Amount}/{Available(selected)}");
        donateWorthText.Text = selected?.ItemDesign?.SuppliesText(Amount) ?? "";
        donateItemConfirmButton.Interactable = Amount >= 1;
    }

    private void InitializeDonationsPanel()
    {
        // Slots and list are emptied together, or UpdateDonationsPanel would go on writing to
        // slots that were destroyed.
        donateItemsList.DestroyChildren();
        donations.Clear();
        Add(item: null);
        foreach (var item in ShipManager.Instance.PlayerShip!.ItemsBelongingToShip.OfType<QVMainItem>()
                .Where(static item => item.ItemDesign?.HasFlag(ItemDesignFlagType.AllowDonation) == true))
            Add(item);
        SelectDonatableItem(item: null);

        void Add(QVMainItem? item)
        {
            var slot = donatableItem.Make<Slot>(donateItemsList);
            slot.Object.Get<Button>()!.Clicked.Add(this, () => SelectDonatableItem(item));
            donations.Add((slot, item));
        }
    }

    private void SelectDonatableItem(QVMainItem? item)
    {
        selected = item;
        // The range is set before the value. With nothing to give, the slider is locked at 0,
        // which also keeps the confirm button off.
        donateQuantitySlider.Max = Math.Max(1, Available(item));
        donateQuantitySlider.Interactable = Available(item) > 0;
        donateQuantitySlider.Value = 0;
        UpdateDonationsPanel();
    }

    /// <summary>
    /// Without an item this is the player's own Vorazir, not the fleet's.
    /// </summary>
    private static int Available(QVMainItem? item) => item?.QuantityAvailable ?? Self.Credits;

    /// <summary>
    /// Changes the amount by one up to the first round number, and beyond it to the next round number.
    /// </summary>
    private void AddDonateQuantity(int delta)
    {
        var next = Amount + delta;
        // With a step of 2,500, going up from 1,000 leads to 2,500, and going down from there
        // leads back to 1,000. Taking one off before dividing makes a round amount move down a
        // whole step instead of staying where it is.
        if (next > FirstRound)
            next = delta > 0 ? (Amount / Step + 1) * Step : Math.Max(FirstRound, (Amount - 1) / Step * Step);
        // The slider has room for one even if there is none to give.
        donateQuantitySlider.Value = Math.Min(Available(selected), next);
    }

    /// <returns>False when they weren't open.</returns>
    internal bool CloseDonations()
    {
        // DonateButtonClicked toggles the panel, so without this check a closed one would be
        // opened.
        if (!donatePanel.ActiveInScene) return false;
        DonateButtonClicked();
        return true;
    }

    private void DonateButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        donatePanel.Active = !donatePanel.Active;
    }

    private void ConfirmDonate()
    {
        // Both are read before the request, so the amount sent belongs to the item sent.
        var item = selected;
        var amount = Amount;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (item == null) AllianceManager.Instance.DonateVorazirToAlliance(amount, Donated);
        else AllianceManager.Instance.DonateItemsToAlliance(item.ItemId, amount, Donated);
    }

    private void Donated(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // The answer may come after the panel is gone. What is selected by now is selected again,
        // even if it isn't what was given.
        if (this.IsAlive()) SelectDonatableItem(selected);
    }
}
