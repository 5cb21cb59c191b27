using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class SkinTests : IDisposable
{
    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Its set dresses missiles too, of which beds know nothing.</summary>
    [Fact]
    public void A_bought_skin_is_open_and_put_on_without_a_question()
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
}
