using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The next hull of a new player.</summary>
public sealed class ShipyardOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        Templates.Current.Get("MenuPrefabs/ShopShipMenuPanel").Make<ShipShopMenuPanel>(canvas).ShowMenu();
    }
}
