/*
 * Fills the plate from a ship and a user who may be null: then the ship's name replaces the
 * player's, the trophies read 0 and the league is hidden.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A fighter before the battle: face, name, ship and league.</summary>
public sealed class VSPlate : Component
{
    public Image portrait = null!;
    public Label nameText = null!;
    public Label shipText = null!;
    public Image league = null!;
    public Label trophies = null!;

    public void Show(QVUser? user, QVShip ship)
    {
        portrait.SetImageSprite(user?.Face, nativeSize: false);
        nameText.Text = Markup.Plain(user?.ShownName ?? ship.ShipName);
        shipText.Text = "{0} Lv.{1}".Filled(ship.ShipDesign?.ShipDesignName, ship.ShipDesign?.ShipLevel);
        league.SetImageSprite(user?.QvLeague?.LogoSprite, nativeSize: false);
        // The sprite set above is null without a league, so the image is switched off as well.
        league.Object.Active = user?.QvLeague != null;
        trophies.Text = (user?.ShownTrophy ?? 0).ToString(CultureInfo.InvariantCulture);
    }
}
