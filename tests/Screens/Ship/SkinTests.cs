using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class SkinTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The skin's set dresses missiles too, of which beds know nothing.</summary>
    [Fact]
    public void A_bought_skin_is_unlocked_and_put_on_without_a_question()
    {
        game.Give("vorazir:300");
        var quarters = game.Room(RoomType.Bedroom);
        game.Hud.selectedObject = quarters.Object;
        game.Hud.OpenRoomProfileMenu();
        var panel = World.Current.Find<RoomMenuPanel>()!;
        panel.OpenSkinsPanel();
        game.Click("Captain's Cabin");
        var tile = panel.skinPanel.skinSelectionsPanel.GetAll<Tile>()[^1];
        Assert.True(tile.@lock.Active);

        game.Click("300");
        game.Click("Yes");
        Assert.False(tile.@lock.Active);
        game.Click("ACTIVATE SKIN");
        game.Pass(TimeSpan.FromSeconds(3));
        Assert.False(panel.IsAlive());
        Assert.Equal("Captain's Cabin", quarters.Room!.CurrentSkin?.SkinName);
    }

    [Fact]
    public void A_sticker_received_as_a_present_is_unlocked_at_once()
    {
        const int sticker = 25006;
        game.SkipComparison(); // the present itself is left in the answer
        game.Ask($"/TestService/Give?rewards=item:{sticker}");
        game.HearNews();
        var set = Designs.Find<Skin>(Designs.Find<ItemDesign>(sticker)!.ModuleArgument)!.SkinSetId;
        Assert.True(UserManager.Instance.UserHasUnlockedSkin(UserManager.Instance.user.Id, set));
    }

    /// <summary>Whether they follow the hangar is up to the player each time.</summary>
    [Fact]
    public void A_hangars_craft_wear_its_set_too_when_the_player_says_so()
    {
        const int Wasp = 20;
        game.Ask("/TestService/Fly?captain=Vesper");
        game.Give($"skin:1|item:{Wasp}");
        foreach (var (look, answer, worn) in new[] { ("Sunset Hangar", "No",
            null), ("Default", "No", null), ("Sunset Hangar", "Yes", "Summer Wasps"), ("Default", "Yes", null) })
        {
            game.Hud.selectedObject = game.Room(RoomType.Carrier).Object;
            game.Hud.OpenRoomProfileMenu();
            World.Current.Find<RoomMenuPanel>()!.OpenSkinsPanel();
            game.Click(look);
            game.Click("ACTIVATE SKIN");
            game.Click(answer);
            game.Pass(TimeSpan.FromSeconds(3));
            Assert.Equal(worn, UserManager.GetSkinBySkinId(
                ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(Wasp)!.SkinId)?.SkinName);
        }
    }

    /// <summary>The car belongs to its whole shaft, and follows the lowest part of it.</summary>
    [Fact]
    public void A_lift_changes_its_car_with_its_skin()
    {
        game.Give("skin:1");
        var car = game.Home.playerShipEntity!.lifts[0];
        var (lowest, plain) = (car.tracks[0], car.Object.Get<Image>()!.Sprite);
        foreach (var (look, sprite) in new[]
        {
            ("Coral Lift", SpriteManager.GetSpriteByKey("lift.coral")!.EngineSprite), ("Default", plain)
        })
        {
            game.Hud.selectedObject = lowest.Object;
            game.Hud.OpenRoomProfileMenu();
            World.Current.Find<RoomMenuPanel>()!.OpenSkinsPanel();
            game.Click(look);
            game.Click("ACTIVATE SKIN");
            game.Settle();
            Assert.Equal(sprite, game.Home.playerShipEntity.lifts[0].Object.Get<Image>()!.Sprite);
        }
    }
}
