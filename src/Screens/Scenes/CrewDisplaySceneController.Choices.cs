/*
 * Handles drawing again and firing the member on display. RedrawCrew uses up the current item if
 * there is one; otherwise it asks the player and hands the priced draw to Recruiting. CrewArrived
 * takes the new member, has a figure still on display beamed away first, and then lets DisplayCrew
 * show the new one. The buttons are disabled before a question or a draw, and EnableButtons works
 * out afresh which of them may be used.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Another draw, by price or item, and sending the new crew away.</summary>
public sealed partial class CrewDisplaySceneController
{
    public Ticket drawsRemainingPanel = null!;
    public Ticket resourcePanel = null!;
    public Button redrawCrewButton = null!;
    public Button fireCrewButton = null!;

    /// <summary>
    /// Made on first use and then kept, with EnableButtons and CrewArrived as its callbacks.
    /// </summary>
    private Recruiting Recruiting => field ??= new Recruiting(this, EnableButtons, CrewArrived);

    private static QVShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>
    /// An item needs only to be available, whatever the daily count says. Without an item, draws
    /// must be limited and some must be left today. No ship, or an obstacle to recruiting, rules
    /// out both.
    /// </summary>
    private static bool CanDraw
    {
        get
        {
            if (Ship == null || Ship.RecruitObstacle != null) return false;
            if (currentItem is { } item) return Available(item) > 0;
            return Recruiting.IsLimited && Recruiting.LeftToday > 0;
        }
    }

    /// <summary>
    /// For a QVMainItem the available quantity counts, which needn't equal Quantity; other items
    /// have only the latter.
    /// </summary>
    private static int Available(QVItem item) => (item as QVMainItem)?.QuantityAvailable ?? item.Quantity;

    public void RedrawCrew()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (currentItem is { } item)
        {
            DisableButtons();
            AlertController.ShowWaitPanel("Drawing new crew...".Translate());
            ItemManager.Instance.UseItem(item.ItemId, quantity: 1, targetId: 0, endAction: null,
                endDrawAction: CrewDrawItemComplete);
        }
        else if (currentDrawDesign is { Cost: { } cost } draw)
        {
            // Worked out once, so that the price in the question is the one that Recruiting gets.
            var price = CrewPrices.Draw(draw, Ship);
            DisableButtons();
            var question = "Are you sure you want to purchase {0} for {1} {2}?".Filled(
                $"<color=lime>{draw.DrawName}</color>",
                string.Create(LocalizationStringExtension.NumberCulture, $"<color=yellow>{price:N0}</color>"),
                cost.GetRewardName());
            // After a firing no figure is left, and the warning would make no sense.
            if (displayedCharacterEntity.IsAlive())
                question += $"\n<color=red>({"This does not fire the current drawn crew!".Translate()})</color>";
            AlertController.ShowOptionPanel("Crew Hire".Translate(), question, yes =>
            {
                if (yes) Recruiting.CrewPurchaseConfirmed(draw, price);
                else EnableButtons();
            });
        }
        else
        {
            redrawCrewButton.Interactable = false;
            AlertController.ShowAlert("Error".Translate(), "An error has occurred.".Translate(), isError: true);
        }
    }

    public void FireCrew()
    {
        if (PurchasedQVCharacter is not { } member) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        DisableButtons();
        // A member without a design is refunded as Common.
        var refund = CrewRefund.Of(member.CharacterDesign?.Rarity ?? Rarity.Common);
        AlertController.ShowOptionPanel("Fire Crew".Translate(),
            $"<color=orange>{"Would you like to fire \"{0}\" and get {1} {2} back?".Filled(member.ShownName, refund.Written, refund.GetRewardName())}</color>",
            yes =>
            {
                if (yes) FireCrewConfirmed(member, refund);
                else EnableButtons();
            });
    }

    private void FireCrewConfirmed(QVMainCharacter member, QVResourceGroup refund)
    {
        // Vorazir belongs to the user, while another refund goes into the ship's minerals. With a
        // capacity of 1000, 900 and a refund of 300 give 1000; 1200 stays 1200, because Min gives
        // 1000 and Max keeps the larger. Without a ship no minerals are added.
        if (refund.resourceType == CurrencyType.Vorazir) UserManager.Vorazir += refund.quantity;
        else if (Ship is { } ship)
            // The store takes only what it has space for. If it is already too full, it loses nothing.
            ship.TotalMinerals =
                Math.Max(ship.TotalMinerals, Math.Min(ship.TotalMinerals + refund.quantity, ship.MineralCapacity));
        // The member is removed here without waiting for the server's answer; ReloadOnFailure is
        // there for a failure.
        CharacterManager.Instance.DeleteCharacter(member.CharacterId, AlertController.ReloadOnFailure);
        CharacterManager.Instance.RemoveCharacter(member.CharacterId);
        doneText.Text = "Return".Translate().Capitals();
        // Nobody follows, so there is no end action. The routine enables the buttons itself once
        // the effect is over.
        Run(HidePurchasedCrew(endAction: null));
        UpdateResourcePanel();
    }

    /// <summary>The tutorial wants its first crew member to stay.</summary>
    private void DisplayPurchasedCrewComplete()
    {
        // && binds tighter than ||: outside the tutorial both buttons show, and during it they
        // show only from ExpGoodLuck on and only with a draw design set.
        var isFree = !TutorialManager.tutorialing
            || TutorialManager.currentStep >= TutorialStep.ExpGoodLuck && currentDrawDesign != null;
        fireCrewButton.Object.Active = isFree;
        redrawCrewButton.Object.Active = isFree;
        EnableButtons();
        if (currentItem != null) heroDrawText.Object.Active = false;
        else Recruiting.ShowPromise(heroDrawText, currentDrawDesign, "{0} more to get hero crew!");
    }

    private void EnableButtons()
    {
        returnButton.Interactable = true;
        // Depends on the figure and not on PurchasedQVCharacter, which stays set after a firing;
        // otherwise the same member could be fired again.
        fireCrewButton.Interactable = displayedCharacterEntity.IsAlive();
        redrawCrewButton.Interactable = CanDraw;
    }

    private void DisableButtons()
    {
        redrawCrewButton.Interactable = false;
        fireCrewButton.Interactable = false;
        returnButton.Interactable = false;
    }

    /// <summary>Shows how much the player has of what the next draw takes, and how many draws are left today.</summary>
    public override void UpdateResourcePanel()
    {
        // The item comes first here as in RedrawCrew, so the panel shows what the button would
        // take.
        if (currentItem is { } item) resourcePanel.Show(item.ItemDesign?.ImageSprite, Available(item));
        else if (currentDrawDesign?.Cost is { } cost)
            resourcePanel.Show(cost.GetSpriteForReward(), cost.resourceType switch
            {
                CurrencyType.Vorazir => UserManager.Vorazir,
                CurrencyType.Gas => Ship?.TotalGas ?? 0,
                _ => Ship?.TotalMinerals ?? 0,
            });
        resourcePanel.Object.Active = currentItem != null || currentDrawDesign?.Cost != null;
        drawsRemainingPanel.Object.Active = currentItem == null && currentDrawDesign != null && Recruiting.IsLimited;
        // Never shows less than 0: with -1 left of 5 it reads 0/5.
        drawsRemainingPanel.text.Text =
            string.Create(CultureInfo.InvariantCulture, $"{Math.Max(0, Recruiting.LeftToday)}/{Recruiting.MaxToday}");
    }

    private void CrewDrawItemComplete(QVServerMessage? error, QVMainCharacter? member)
    {
        AlertController.HideWaitPanel();
        // An answer with neither an error nor a member counts as a failure too and gets the
        // Unknown message.
        if (error == null && member != null) Recruiting.CrewPurchasedSuccessfully(member);
        else AlertController.ShowReloadAlert(error?.Message ?? QVServerMessage.Unknown.Translate());
    }

    private void CrewArrived(QVMainCharacter member)
    {
        // The answer may arrive after the scene has been destroyed.
        if (IsDestroyed) return;
        // Must come before DisplayCrew, which reads the member from here.
        PurchasedQVCharacter = member;
        AlertController.HideAlert();
        UpdateResourcePanel();
        if (displayedCharacterEntity.IsAlive()) Run(HidePurchasedCrew(DisplayCrew));
        else DisplayCrew();
    }
}
