/*
 * Lets the player choose how much of a stack to give up, and takes in what the server returns for
 * it. Open keeps the item and the callback in static properties, then opens the panel by name;
 * ShowMenu reads them from there. The slider drives UpdateAmount, whose discardAmount is what
 * ConfirmDiscard later subtracts. Send passes the rest to the server, and its answer arrives in
 * DiscardComplete, which puts returned items aboard, runs ejectAction and closes the panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Throws part of a stack away, or recycles it.</summary>
public partial class EjectionMenuPanel : MenuPanel
{
    protected int discardAmount;

    public Label descriptionText = null!, discardAmountText = null!, discardButtonText = null!;
    /// <summary>The stardust that comes back. Ammunition brings none.</summary>
    public Label? stardustText;

    public Image itemIcon = null!;
    public Slider discardSlider = null!;
    public Button confirmButton = null!;

    [PerSession] public static partial QVMainItem? SelectedQvItem { get; set; }

    /// <summary>Runs once, when the panel closes.</summary>
    [PerSession] public static partial Action? closeAction { get; set; }

    /// <summary>Runs once, after something was ejected.</summary>
    [PerSession] public static partial Action? ejectAction { get; set; }

    public static void Open(QVMainItem item, Action ejected)
    {
        // Must be set before the panel opens, because ShowMenu returns early without an item.
        SelectedQvItem = item;
        ejectAction = ejected;
        // Drops a callback left from an earlier opening, so a caller that wants one has to set it
        // after Open.
        closeAction = null;
        MenuPanelController.OpenMenuPanel(nameof(EjectionMenuPanel),
            GameController.CurrentSceneController?.GetMenuPanel());
    }

    public override void ShowMenu()
    {
        if (SelectedQvItem is not { ItemDesign: { } design } item) return;
        base.ShowMenu();
        var isRecycling = design.BecomesStardust;
        titleText.Text = (isRecycling ? "Item Recycling" : "Airlock").Translate();
        descriptionText.Text = (isRecycling ? "Recycle items for Stardust" : "Eject items via Airlock.").Translate();
        discardButtonText.Text = (isRecycling ? "Recycle" : "Discard").Translate();
        stardustText.OrNull()?.Object.Active = isRecycling;
        itemIcon.SetImageSprite(design.ImageSprite);
        // Only available pieces can be chosen. The limit is set before UpdateAmount, which prints
        // it.
        discardSlider.Max = item.QuantityAvailable;
        UpdateAmount();
    }

    public void UpdateAmount()
    {
        // The cast drops the fraction, so a slider at 3.8 counts as 3 pieces.
        discardAmount = (int)discardSlider.Value;
        discardAmountText.Text = "Quantity".Translate()
            .WithValue(string.Create(CultureInfo.InvariantCulture, $"{discardAmount}/{(int)discardSlider.Max}"));
        confirmButton.Interactable = discardAmount > 0;
        if (stardustText.OrNull() is not { } text || SelectedQvItem?.ItemDesign is not { } design) return;
        // With 4 pieces chosen and a StardustValue of 25, the label shows 100.
        text.Text = (Designs.Find<ItemDesign>(ItemDesign.Stardust)?.ItemDesignName
            ?? "").WithValue((discardAmount * design.StardustValue).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Moves only the slider; discardAmount stays as it was until UpdateAmount runs.
    /// </summary>
    public void AddAmount(int change) => discardSlider.Value += change;

    /// <summary>Throws the chosen amount away. The server is told how much stays.</summary>
    public void ConfirmDiscard()
    {
        if (SelectedQvItem is not { ItemId: not 0 } item)
        {
            AlertController.ShowReloadAlert($"{"An error has occurred.".Translate()} {"Please try again.".Translate()}",
                "Error");
            SharedManager.LogException("Selected item is null or item id = 0", e: null);
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // Counts from Quantity, not from QuantityAvailable, so pieces that can't be chosen stay in
        // the stack. With 10 owned, 7 available and 4 chosen, the server is told 6.
        Send(item, Math.Max(0, item.Quantity - discardAmount));
    }

    /// <summary>
    /// After an error neither callback is used up and nothing is added to the ship.
    /// </summary>
    public void DiscardComplete(ItemDesign? discardedItemDesign, QVServerMessage? error, List<QVItem> returnedItems)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        // ConvertAll runs Take once for each returned stack, before the filter. Stacks without
        // growth are still put aboard and are only left out of the message. Made lazy, this would
        // add the items again each time gains is read.
        var gains = returnedItems.ConvertAll(Take).FindAll(static gain => gain.Amount > 0);
        if (gains.Count > 0)
        {
            var lines = string.Concat(gains.Select(static gain => $"{gain.Amount}x {gain.Design?.ItemDesignName}\n"));
            AlertController.ShowAlert("Item Recycling".Translate(),
                $"<b><color=yellow>{"You have received:".Translate()}</color></b>\n{lines}");
            AnalyticsHelper.LogEvent("recycle_item", ("recycled_item_design_id",
                discardedItemDesign?.ItemDesignId.ToString(CultureInfo.InvariantCulture) ?? ""),
                ("items_rewarded", string.Join(',', gains.Select(static gain =>
                    string.Create(CultureInfo.InvariantCulture, $"{gain.Design?.ItemDesignId}x{gain.Amount}")))));
        }
        Hud()?.UpdateResourcePanel();
        Hud()?.CheckRearm();
        var ejected = ejectAction;
        // Cleared before the call, so a new action that the callback sets, for example by calling
        // Open, isn't wiped afterwards.
        ejectAction = null;
        ejected?.Invoke();
        // The callback may already have destroyed this panel.
        if (this.IsAlive()) HandleClose();
    }

    public override void CloseMenu()
    {
        SelectedQvItem = null;
        var closed = closeAction;
        closeAction = null;
        closed?.Invoke();
        base.CloseMenu();
    }

    /// <summary>
    /// The callback holds the item itself, so the answer can still name its design after CloseMenu
    /// has cleared SelectedQvItem.
    /// </summary>
    protected virtual void Send(QVMainItem item, int remaining) =>
        ItemManager.Instance.DeleteItem(item.ItemId, remaining,
            (error, items) => DiscardComplete(item.ItemDesign, error, items));

    /// <summary>Puts a returned stack aboard and reports by how much it grew.</summary>
    private static (ItemDesign? Design, int Amount) Take(QVItem item)
    {
        // Without a ship the amount is 0, which DiscardComplete filters out.
        if (ShipManager.Instance.PlayerShip is not { } ship) return default;
        // The gain is the difference of two counts: 30 before and 45 after are reported as 15.
        var before = ship.GetItemCountByItemDesignId(item.ItemDesignId);
        if (ship.AddItemToShip(item) is QVMainItem held) Hud()?.RefreshEquipmentInInventory(held);
        return (item.ItemDesign, ship.GetItemCountByItemDesignId(item.ItemDesignId) - before);
    }

    private static MainSceneUIManager? Hud() => MainSceneUIManager.Instance.OrNull();
}
