using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Printers make something for each member, who takes it with a tap.</summary>
public sealed partial class StarbasePanel
{
    private void OpenCrates(ShipEntity starbase)
    {
        foreach (var printer in starbase.roomEntities)
        {
            if (printer.resourceObject.OrNull() is { } crate)
                SharedManager.SetEventTrigger(crate, PointerKind.Click, _ => Collect(printer.Room!.RoomId, crate));
        }
    }

    private void Collect(int roomId, SceneObject crate)
    {
        SoundManager.Instance.PlaySound("collect.ogg");
        // The crate vanishes at once, so that a second tap can't collect it again.
        crate.Active = false;
        AllianceManager.Instance.InteractWithStarbaseRoom(roomId, error =>
        {
            if (error != null)
            {
                AlertController.ShowRefusal(error);
                return;
            }
            AlertController.ShowRewardsAlert("Rewards".Translate(),
                "You have received the following rewards:".Translate(),
                UserManager.GetUserFleetCollectionByRoomId(roomId)?.Rewards ?? []);
            UpdateDonationsPanel();
        });
    }
}
