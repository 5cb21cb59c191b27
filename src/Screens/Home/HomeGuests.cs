using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What flies beside the player's ship.</summary>
public sealed class HomeGuests : HomePart
{
    private const float Distance = 8;

    public SceneObject dropShip = null!;

    /// <summary>The fleet's, if the player has one.</summary>
    public SceneObject? starbase { get; set; }

    /// <summary>The drop ship's offers have changed.</summary>
    public void UpdateDropshipSale() => MenuPanelController.GetOpenMenuPanelOfType<DropShipMenuPanel>()?.UpdateOffers();

    protected override void OnStart() => dropShip.Get<PointerEvents>()!.AddEventTrigger(PointerKind.Click, _ => OpenDropShip());

    /// <summary>It waits below the hull's stern.</summary>
    protected override void OnFrame()
    {
        if (dropShip.Active || !Home.gameReady || Home.playerShipEntity.OrNone() is not { } ship || UserManager.stationLogin) return;
        dropShip.Active = true;
        dropShip.Position = ship.Object.ToWorldPoint(new Vector3(ship.Object.Rect.X - Distance, ship.Object.Rect.Y + Distance, 0));
    }

    public void OpenDropShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Hud.Deselect(Hud.selectedObject);
        MenuPanelController.OpenMenuPanel("DropShipMenuPanel", Home.GetMenuPanel());
    }
}
