using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What flies beside the player's ship.</summary>
public sealed class HomeGuests : HomePart
{
    private const float Distance = 16, Up = 0.09f, FromBow = 56, OverDropShip = 8, OverChat = 26, Haste = 8;

    public SceneObject dropShip = null!;

    /// <summary>The fleet's starbase, which only its members see.</summary>
    public SceneObject starbase = null!;

    /// <summary>The dropship's offers have changed.</summary>
    public void UpdateDropshipSale() => MenuPanelController.GetOpenMenuPanelOfType<DropShipMenuPanel>()?.UpdateOffers();

    protected override void OnStart()
    {
        dropShip.Get<PointerEvents>()!.AddEventTrigger(PointerKind.Click, _ => OpenDropShip());
        if (SettingsManager.Instance.settings.MerchantShipExteriorSprite is { } own)
        {
            dropShip.Get<Image>().SetImageSprite(own);
            dropShip.Get<BoxCollider>()!.Size = new(dropShip.Size, 0);
        }
        starbase.Get<Image>().SetImageSprite(AllianceStationMenuPanel.Picture);
        starbase.Get<PointerEvents>()!.AddEventTrigger(PointerKind.Click, static _ => Hud.VisitStarbaseClicked());
        Hud.dropShipMarker.Follow(dropShip, Home.focusCamera, OpenDropShip, static () => !HomeScene.mouseDragging
            && HomeScene.currentMainSceneState == MainSceneState.Default && !Hud.inventory.IsOpen);
        AllianceManager.Instance.leaveAllianceDelegate.Add(this, FleetChanged);
        AllianceManager.Instance.joinedAllianceDelegate.Add(this, FleetChanged);
        AllianceManager.Instance.allianceUpdateDelegate.Add(this, FleetChanged);
        SettingsManager.Instance.LiveOpsRenewed.Add(this, UpdateDropshipSale);
    }

    /// <summary>The office leads to the fleet, and its guests come from there.</summary>
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is not RoomMainEntity { Room: { constructing: false, RoomType: RoomType.Council } }) yield break;
        if (!UserManager.stationLogin)
            yield return new(ActionPlace.Work, "Fleet", "icon.fleet", ActionColor.Green, Hud.ShowAllianceCouncilMenu);
        if (UserManager.Instance.user.AllianceId != 0)
            yield return new(ActionPlace.Work, "Borrow", "icon.crew", ActionColor.Blue, Hud.OpenAllianceRequestMenu);
    }

    /// <summary>The ship flies another flag, or none, even while it sleeps below the map.</summary>
    private void FleetChanged()
    {
        if (UserManager.Instance.user.AllianceId == 0)
        {
            EndLoans();
            Hud.notices.RefreshGiftMessageUI(enable: true);
        }
        // Tasks of the fleet come and go with it, and are counted on the buttons.
        Hud.notices.UpdateCompletedAchievements();
        if (Home.playerShipEntity.OrNull() is not { } ship) return;
        ship.UpdateFleetFlagIcon();
        ship.GetFirstRoomEntityOfType(RoomType.Council)?.CheckNotifications();
        Hud.UpdateInfoPanel();
    }

    /// <summary>A player who leaves the fleet gets the lent crew back, and sends the borrowed one home.</summary>
    private void EndLoans()
    {
        if (Home.playerShipEntity.OrNull() is not { } ship) return;
        foreach (var member in ship.characterEntities.Where(static one => one.Character.IsBorrowedCrew
                || one.Character.IsOwnCrewDonatedToFleet).ToList())
            member.ForceDonationExpire();
    }

    /// <summary>The dropship waits below the hull's stern, the starbase below its bow.</summary>
    protected override void OnFrame()
    {
        if (!Home.gameReady || Home.playerShipEntity.OrNull() is not { } ship || UserManager.stationLogin) return;
        // The ship arrives from the left. Guests appear after it, or it would fly through them.
        var isThere = ship.Object.DrawOffset.Place.X >= 0;
        // Another member of the fleet may build the starbase at any time, so this is checked in each frame.
        starbase.Active = isThere && UserManager.Instance.user is
        {
            AllianceMembership: > AllianceMembership.Candidate,
            Alliance.AllianceShipUserId: not 0
        };
        var (hull, place) = (ship.Object.Rect, ship.Object.Position);
        // A large hull reaches down to the chat's line, which would cover the dropship.
        var y = Math.Max(place.Y + hull.Y + hull.Height * Up, Home.view.OverLowerEdge(OverChat) + dropShip.Height / 2);
        // The dropship comes nearer if its stern would be outside the window, but keeps clear of the rooms.
        var half = dropShip.Width / 2;
        var (window, rooms) = Home.view.LeftEdges;
        var x = Math.Max(place.X + hull.X - Distance, Math.Min(window, rooms - 2 * half) + half);
        if (dropShip.Active) y = float.Lerp(dropShip.Position.Y, y, Math.Min(1, Haste * (float)Clock.Current.Delta));
        dropShip.Active = isThere;
        dropShip.Position = new Vector3(x, y, 0);
        starbase.Position = new Vector3(place.X + hull.XMax - FromBow, y + OverDropShip, 0);
    }

    public void OpenDropShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Hud.Deselect(Hud.selectedObject);
        MenuPanelController.OpenMenuPanel("DropShipMenuPanel", Home.GetMenuPanel());
    }
}
