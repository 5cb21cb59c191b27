using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class PaintTests : IDisposable
{
    private const int Star = 80, Frost = 90;

    private readonly HomeGame game = new();

    public PaintTests() => game.Give("research:47|research:108|item:80x2|item:90");

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    [Fact]
    public void Saved_paint_stays_and_unsaved_paint_comes_off()
    {
        var panel = Open();
        Dress(panel, 0.4f);
        Assert.Equal(0.4f, Hue());
        panel.HandleClose();
        game.Game.Until(() => !panel.IsAlive());
        Assert.Equal((0f, 0, 0), (Hue(), Ship.SkinItemDesignId, game.Home.playerShipEntity!.stickerEntities.Count));

        panel = Open();
        Dress(panel, 0.4f);
        game.Hand.Click(panel.saveButton.Object);
        game.Game.Until(() => !panel.IsAlive());
        Assert.Equal((0.4f, Frost, Star),
            (Hue(), Ship.SkinItemDesignId, Assert.Single(Ship.UsedStickers).itemDesignId));

        game.Give("item:80");
        Assert.Equal((0.4f, Frost, 1),
            (Ship.HueValue, Ship.SkinItemDesignId, game.Home.playerShipEntity!.stickerEntities.Count));
    }

    [Fact]
    public void After_a_refusal_the_panel_stays_open_for_another_try()
    {
        var panel = Open();
        Dress(panel, 0.4f);
        game.Server.Trouble = static path => path.Contains("UpdateShipSkin", StringComparison.Ordinal)
            ? new Trouble(Instead: "<UpdateShipSkin errorMessage='Not today' />")
            : null;
        panel.ToggleShipExterior();
        game.Game.Until(() => panel.saveButton.Interactable);
        game.Hand.Click(panel.saveButton.Object);
        game.Game.Until(static () => AlertController.IsAnyAlertOpen && !SimpleManager.IsAsking);
        game.Game.Until(() => panel.saveButton.Interactable);
        Assert.Equal((true, 1), (panel.IsAlive(), panel.stickerControls.Alpha));
        Assert.Equal((0.4f, 0), (Ship.HueValue, Ship.SkinItemDesignId));

        game.Server.Trouble = static _ => null;
        AlertController.HideAlert();
        game.Hand.Click(panel.saveButton.Object);
        game.Game.Until(() => !panel.IsAlive());
        Assert.Equal(Frost, Ship.SkinItemDesignId);
    }

    [Fact]
    public void A_sky_on_the_hull_drifts_on_after_a_look_into_the_ship()
    {
        var (panel, view, sky) = (Open(), game.Home.playerShipEntity!,
            Designs.All<ItemDesign>().First(static design => design.ItemDesignKey == "Galaxy_parallax"));
        view.UpdateSkin(sky.LogoSprite, sky);
        for (var i = 0; i < 2; i++)
        {
            panel.ToggleShipExterior();
            // All buttons are disabled while the hull moves.
            Assert.False(panel.exteriorButton.Interactable || panel.saveButton.Interactable);
            MenuPanelController.LeaveTop();
            game.Game.Until(() => panel.exteriorButton.Interactable);
        }
        var layer = view.exteriorSkinSecondLayer.Get<SkinParallaxController>()!;
        var before = layer.parallax01.LocalPosition.X;
        game.Game.Frames(60);
        Assert.NotEqual(before, layer.parallax01.LocalPosition.X);
    }

    [Fact]
    public void Closing_the_paint_panel_inside_the_ship_shows_the_hull_first()
    {
        var (panel, view) = (Open(), game.Home.playerShipEntity!);
        panel.ToggleShipExterior();
        game.Game.Until(() => panel.exteriorButton.Interactable);
        Assert.False(view.IsClosed || view.shipExterior.Active || panel.stickerControls.Alpha > 0);
        MenuPanelController.LeaveTop();
        game.Game.Frames(2);
        Assert.Equal((1, 1), (view.shipExterior.Get<OpacityGroup>()!.Alpha, panel.stickerControls.Alpha));
        MenuPanelController.LeaveTop();
        game.Game.Frames(50);
        Assert.True(panel.isShown);
        game.Game.Until(() => !panel.IsAlive());
    }

    [Fact]
    public void Rooms_cant_be_moved_under_the_paint_panel()
    {
        var panel = Open();
        foreach (var isClosed in (bool[])[true, false])
        {
            Assert.Equal(isClosed, game.Home.playerShipEntity!.IsClosed);
            var engine = game.Room(RoomType.Engine);
            var (column, row) = (engine.Room!.Column, engine.Room.Row);
            var place = game.Seen(engine.Object);
            game.Click(place);
            Assert.Null(game.Hud.selectedObject);
            game.Drag(place, game.Seen(game.Room(RoomType.Shield).Object));
            Assert.Equal((column, row), (engine.Room.Column, engine.Room.Row));
            panel.ToggleShipExterior();
            game.Game.Frames(80);
        }
    }

    private ShipColorPickerPanel Open()
    {
        game.Hud.OpenShipColorPickerMenu();
        game.Game.Frames(60);
        return MenuPanelController.GetVisibleMenuPanel()!.Get<ShipColorPickerPanel>()!;
    }

    private void Dress(ShipColorPickerPanel panel, float hue)
    {
        panel.hueBar.Value = hue;
        panel.hueBar.Changed.Raise();
        game.Click("icon.right");
        game.Hand.Click(panel.stickerList.Children[0]);
        game.Game.Frames(5);
    }

    private float Hue() => game.Home.playerShipEntity!.QVShip.unlitShipHsbMaterial!.GetFloat("_Hue");
}
