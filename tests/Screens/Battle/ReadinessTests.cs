using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Players who press "Battle" without a working weapon.</summary>
public sealed class ReadinessTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Each next step is the one that helps, even for players who click on without reading.</summary>
    [Fact]
    public void An_unarmed_player_is_led_to_a_laser_and_can_still_fight_during_its_upgrade()
    {
        game.Click("Battle");
        game.Hand.Key(Key.Escape);
        game.Settle();
        Assert.Equal(("MainScene", false), (Scenes.Current.ActiveName, AlertController.IsAnyAlertOpen));
        game.Click("Battle");
        game.Click("Yes");
        Assert.Equal(RoomType.Laser, World.Current.Find<RoomShopMenuPanel>()!.currentSelectedRoomDesign!.RoomType);
        game.Click("200");
        game.Click(new Vector2(775, 358));

        game.Click("Battle");
        game.Click("OK");
        Assert.Same(game.Room(RoomType.Laser).Object, game.Hud.selectedObject);
        game.Click("Finish");
        game.Settle();
        var laser = game.Room(RoomType.Laser).Room!;
        Assert.Equal(RoomStatus.Normal, laser.RoomStatus);

        // Boarders win unarmed, too: the player decides.
        game.SkipComparison();
        laser.UpgradeRoomDesignId =
            Designs.All<RoomDesign>().First(design => RoomUpgrades.Follows(laser.RoomDesign!, design)).RoomDesignId;
        laser.ConstructionStartDate = SharedManager.CurrentTime();
        laser.RoomStatus = RoomStatus.Upgrading;
        game.Click("Battle");
        game.Hud.selectedObject = null;
        game.Click("OK");
        Assert.Equal("MainScene", Scenes.Current.ActiveName);
        Assert.Same(game.Room(RoomType.Laser).Object, game.Hud.selectedObject);
        game.Click("Battle");
        game.Click("Fight anyway?");
        game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
    }

    /// <summary>The shop sells no more of them than the ship may have.</summary>
    [Fact]
    public void A_player_who_has_stored_all_weapons_is_led_to_them()
    {
        game.Give($"room:{Designs.All<RoomDesign>().First(static design => design.RoomType == RoomType.Laser).RootRoomDesignId}");
        game.Click("Battle");
        game.Click("OK");
        Assert.True(game.Hud.inventory.inventoryRoomOpened);
    }
}
