using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Warns who would go into battle with a damaged ship.</summary>
internal static class ShipReadiness
{
    public static void Ask(QVShip? ship, Action go)
    {
        if (ship == null) return;
        if (ship.ShipCurrentHP < 1)
            AlertController.ShowAlert("Ship Damaged".Translate(), "Your ship is in a critical state! Please repair your ship first before going into battle.".Translate(), isError: true);
        else if (ship.ShipCurrentHP >= ship.MaxHp / 100) go();
        else AlertController.ShowOptionPanel("Ship Damaged".Translate(), "Your ship is under repair. Are you sure you want to engage in combat?".Translate(), yes =>
        {
            if (yes) go();
        });
    }
}
