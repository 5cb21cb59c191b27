using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the green button does: it hands the player a new room to place, or starts an upgrade.</summary>
public sealed partial class RoomShopMenuPanel
{
    public void BuyRoom()
    {
        if (!UserManager.RequirePermission(static may => may.canBuildRoom)) return;
        if ((upgrading ? currentUpgradeRoomDesign : chosenRule?.RoomDesign) is not { } wanted) return;
        if (!wanted.RequirementsMet)
        {
            AlertController.ShowAlert(new AlertContent
            {
                Title = "Requirements Not Met".Translate(),
                Message = "You cannot place this room on your ship until the following requirements have been fulfilled:".Translate(),
                IsError = true, Requirements = wanted.RequirementSets,
            });
            return;
        }
        if (Ship is { } ship && ship.TotalRoomsUnderConstruction >= ResearchManager.GetMaxConstructionLimit()
            && IHomeScene.Current?.playerShipEntity.OrNull()?.GetRoomWithShortestConstructionTime()
                is RoomMainEntity { Room: { } first } busy)
            ClearBuildSlot(busy, first, wanted);
        else BuildOrUpgrade(wanted);
    }

    /// <summary>
    /// Makes sure that an upgrade can be paid for, and starts it. A switch within a level costs nothing.
    /// </summary>
    public void UpgradeRoom(RoomDesign? upgradeRoomDesign, Skin? skin)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (upgradeRoomDesign == null || currentSelectedRoomDesign == null
                || MainSceneUIManager.selectedRoom.OrNull() is not { } room)
            return;
        TutorialManager.StepComplete(TutorialStep.TapUpgradeBedRoom);
        var paid = new QVSTypedActionCompletionHandler<ServerPurchase>(Object, payment =>
        {
            roomsSubMenuBuyButton.Interactable = false;
            MainSceneUIManager.Instance.OrNull()?.StartRoomUpgrade(room, CloseAll, upgradeRoomDesign, payment, skin);
        });
        if (RoomPrices.Change(currentSelectedRoomDesign, upgradeRoomDesign) is { } price)
            PaymentHelper.Instance.AutoPayment(price, paid, shouldMakePayment: false, ignoreServerCall: false);
        else paid.Invoke(null);
    }

    private static void CloseAll()
    {
        HomeScene.selectionMenuOpened = true;
        MenuPanelController.CloseAllMenuPanels();
    }

    private void BuildOrUpgrade(RoomDesign wanted)
    {
        if (upgrading)
        {
            UpgradeRoom(wanted, MainSceneUIManager.selectedRoom.OrNull()?.Room?.CurrentSkin);
            return;
        }
        MainSceneController.Instance.OrNull()?.EnvelopCanvasOverShip(scaleMod: 1, time: 0.5f);
        MainSceneUIManager.Instance.OrNull()?.BuyRoom(wanted);
        MenuPanelController.CloseAllMenuPanels();
    }

    /// <summary>
    /// Finishes the construction that is nearest its end, when no more can run at once. The player is only asked if
    /// that costs something.
    /// </summary>
    private void ClearBuildSlot(RoomMainEntity busy, QVRoom room, RoomDesign wanted)
    {
        var price = RoomPlacement.RushPrice(room);
        if (price.quantity < 1)
        {
            Rush();
            return;
        }
        var question = "You have reached the maximum number of concurrent constructions allowed. Do you wish to spend {0} {1} to complete the construction of {2}?";
        AlertController.ShowOptionPanel("Construction Limit Reached".Translate(),
            question.Filled(price.Written, price.GetRewardName(), room.RoomName),
            yes =>
            {
                if (!yes) return;
                // The construction may have ended by itself in the meantime.
                if (room.constructing) Rush();
                else BuildOrUpgrade(wanted);
            });

        void Rush()
        {
            RoomPlacement.RushConstruction(busy, () =>
            {
                // The player may have gone on without waiting, and thereby closed the panel.
                if (!isShown) return;
                roomsSubMenuBuyButton.Interactable = true;
                BuildOrUpgrade(wanted);
            });
            // If the rush was sent, the construction has ended here, and the button stays disabled until the server
            // answers.
            roomsSubMenuBuyButton.Interactable = room.constructing;
        }
    }
}
