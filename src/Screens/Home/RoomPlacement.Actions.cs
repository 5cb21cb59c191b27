using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What can be done with a selected room, whatever its kind.</summary>
public sealed partial class RoomPlacement
{
    /// <summary>
    /// The button that takes the place of "Finish" can't be pressed for this long: a hasty click was meant for
    /// "Finish".
    /// </summary>
    private const double SettleTime = 1.5;

    /// <summary>The room that was last shown while it was being built, and when.</summary>
    private (QVRoom? Room, double Time) lastConstruction;

    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is not RoomMainEntity { Room: { } room } entity) yield break;
        if (room.constructing) lastConstruction = (room, Clock.Current.Now);
        if (room.Locked) yield break;
        if (room.constructing)
        {
            yield return new(ActionPlace.Second, "Cancel", "icon.cross", ActionColor.Red,
                () => CancelConstruction(entity));
            var price = RushPrice(room);
            yield return new(ActionPlace.Rush, "Finish", "icon.speedUp",
                price.quantity > 0 ? ActionColor.Amber : ActionColor.Green,
                () => Finish(entity))
            { Cost = price.quantity > 0 ? price : null };
            if (price.quantity > 0 && Configuration.ShouldShowAds && AdManager.AdReady)
                yield return new(ActionPlace.Rush, AdManager.Offer("Boost"), "icon.play", ActionColor.Green,
                    () => AdManager.ShowVideoAd(RewardVideoIntention.RushRoomConstruction, room.RoomId));
        }
        else
        {
            var isSettled = lastConstruction.Room != room || Clock.Current.Now >= lastConstruction.Time + SettleTime;
            if (NextLevel(entity) is { } next)
            {
                var price = RoomPrices.Change(room.RoomDesign, next);
                var canPay = price == null || PaymentHelper.CurrencyLackAmount(price) == 0;
                yield return new(ActionPlace.Upgrade, "Upgrade", "icon.up",
                    canPay ? ActionColor.Green : ActionColor.Steel,
                    () => ShowUpgrades(room))
                { Cost = price, IsUsable = isSettled };
            }
            yield return new(ActionPlace.Store, "Stow", "icon.download", ActionColor.Steel,
                () => StoreRoom(room))
            { IsUsable = isSettled };
        }
    }

    /// <summary>
    /// The design to upgrade a room to; null if it can't be built, or if a guide or a lesson leads there through
    /// "Details".
    /// </summary>
    private static RoomDesign? NextLevel(RoomMainEntity entity)
    {
        if (entity.RoomDesign is not { } now || !UserManager.MayAct(static may => may.canBuildRoom)) return null;
        var isLesson = now.RoomType == RoomType.Bedroom && TutorialManager.TeachesToUpgrade;
        return isLesson || GuideController.Instance.LeadsTo(entity) ? null : RoomUpgrades.Next(now);
    }

    private static void ShowUpgrades(QVRoom room)
    {
        RoomShopMenuPanel.OpenUpgrades(room);
        Hud.Deselect(Hud.selectedObject);
    }

    /// <summary>Only what costs nothing is done without a question.</summary>
    private static void Finish(RoomMainEntity entity)
    {
        if (!UserManager.RequirePermission(static may => may.canSpeedUpBuild)) return;
        var price = RushPrice(entity.Room!);
        if (price.quantity < 1) Rush();
        else if (!BoostGaugeUI.CanUseBoostGauge)
            AlertController.ShowOptionPanel("Finish".Translate(),
                "Speed up {0} for {1} {2}?".Filled(entity.Room!.RoomName, price.Written, price.GetRewardName()), Rush);
        else
            BoostGaugeUI.AskWhich("Finish".Translate(), price, Rush, () =>
            {
                if (entity.Room is { constructing: true } room)
                    RoomManager.Instance.RushRoomBoostGaugeConstruction(room.RoomId,
                        new(entity.Object, AlertController.ReloadOnFailure));
            });

        void Rush()
        {
            if (entity.Room is { constructing: true }) RushConstruction(entity, Hud.SelectionMenu.Refresh);
        }
    }
}
