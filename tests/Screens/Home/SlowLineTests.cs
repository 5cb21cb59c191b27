using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The player has gone elsewhere before the answer is there. At the end both sides count the same.</summary>
public sealed class SlowLineTests : IDisposable
{
    private const int Laser = 6;

    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    /// <param name="isBack">The ship is shown again when the answer comes.</param>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_cancelled_construction_is_over_wherever_the_player_is(bool isBack)
    {
        game.Give("mineral:5000");
        var changing = game.Home.playerShipEntity!.roomEntities.First(static room => room is RoomMainEntity
            && RoomUpgrades.Of(room.RoomDesign!).Any());
        var upgraded = changing.Room!;
        game.Home.rooms.StartRoomUpgrade(changing, null, RoomUpgrades.Of(upgraded.RoomDesign!).First(), null, null);
        var built = Build();
        game.Settle();
        var minerals = Ship.TotalMinerals;
        Hold("CancelRoomUpgrade");
        foreach (var room in (QVRoom[])[upgraded, built])
        {
            game.Home.rooms.CancelConstruction(
                (RoomMainEntity)game.Home.playerShipEntity!.GetRoomEntityOnShipByID(room.RoomId)!);
            game.Game.Frames(30);
            game.Hand.Key(Key.Return);
        }
        LeaveHome(isBack);
        Assert.Equal((RoomStatus.Normal, false, 0),
            (upgraded.RoomStatus, upgraded.constructing, upgraded.UpgradeRoomDesignId));
        Assert.DoesNotContain(built, Ship.Rooms);
        Assert.True(Ship.TotalMinerals > minerals);
        Assert.Null(game.Room(RoomType.Laser));
    }

    /// <summary>The bar would vanish from under the pointer.</summary>
    [Fact]
    public void A_newer_selection_stays_when_a_construction_is_cancelled()
    {
        var built = Build();
        game.Settle();
        Hold("CancelRoomUpgrade");
        game.Home.rooms.CancelConstruction(
            (RoomMainEntity)game.Home.playerShipEntity!.GetRoomEntityOnShipByID(built.RoomId)!);
        game.Game.Frames(30);
        game.Hand.Key(Key.Return);
        var chosen = game.Room(RoomType.Shield).Object;
        game.Hud.selectedObject = chosen;
        game.Settle();
        Assert.DoesNotContain(built, Ship.Rooms);
        Assert.Same(chosen, game.Hud.selectedObject);
    }

    [Fact]
    public void A_room_finished_before_its_cancellation_arrives_stays_without_a_restart_of_the_game()
    {
        var (home, built) = (game.Home, Build());
        game.Settle();
        game.Server.Trouble = static path => path.EndsWith("CancelRoomUpgrade", StringComparison.Ordinal)
            ? new Trouble(Instead: "<CancelRoomUpgrade errorMessage='This room is finished already.' />")
            : null;
        game.Home.rooms.CancelConstruction(
            (RoomMainEntity)game.Home.playerShipEntity!.GetRoomEntityOnShipByID(built.RoomId)!);
        game.Game.Frames(30);
        game.Hand.Key(Key.Return);
        game.Settle();
        game.Click("OK");
        game.Pass(TimeSpan.FromMinutes(2));
        Assert.Same(home, game.Home);
        Assert.True(built is { Locked: false, RoomStatus: RoomStatus.Normal });
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_room_that_is_being_bought_gets_its_id_wherever_the_player_is(bool isBack)
    {
        Hold("BuyRoom2");
        var room = Build();
        LeaveHome(isBack);
        Assert.True(room is { Locked: false, RoomId: > 0 });
    }

    [Fact]
    public void An_older_answer_undoes_nothing_that_was_done_since()
    {
        game.Give("item:42");
        var (member, cap) = (Ship.PlayerQVCharacter!, Ship.QVMainItems.Single(static item => item.ItemDesignId == 42));
        Hold("");
        CharacterManager.Instance.SetCharacterFlags(member, null);
        Wardrobe.Wear(member, cap);
        ShipManager.Instance.RushShipRepair(freeRepair: true, null);
        var user = UserManager.Instance.user;
        UserManager.Instance.UpdateTutorialTipStatus(user.TipStatus = 8);
        game.Settle();
        Assert.Equal((true, true, 8), (member.IsFavourite, member.IsWearingItem(cap.ItemId), user.TipStatus));
    }

    /// <summary>The server gives a recruit a bed, and takes it away with the room.</summary>
    /// <param name="isHere">The answer has come, but nobody has seen the recruit.</param>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_recruit_whose_quarters_were_stored_in_the_meantime_has_no_bed(bool isHere)
    {
        game.Give("vorazir:500");
        var quarters = game.Room(RoomType.Bedroom);
        if (!isHere) Hold("");
        CharacterManager.Instance.DrawNewCharacter(DesignTables.DrawDesigns.All[0], null);
        if (isHere) game.Settle();
        game.Home.rooms.StoreRoom(quarters.Room!);
        game.Settle();
        Assert.Equal(0, Ship.QVMainCharacters[^1].RoomId);
    }

    /// <summary>Rooms show what they hold once a second, and the server empties them before that.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void What_was_collected_from_all_rooms_is_not_collected_again(bool isLate)
    {
        var mine = Mine();
        mine.CollectResources(true, true, true, true);
        game.Settle();
        var answer = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (isLate) game.Server.Trouble = path =>
            path.EndsWith("/CollectAllResources", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        // No frame sees it pass.
        game.Game.Clocks.ForEach(static clock => clock.Pass(60));
        mine.resourceObject.OrNull()?.Destroy();
        var before = Ship.TotalMinerals;
        game.Hud.CollectAllResources(null, animate: true, serverCall: true);
        if (!isLate) game.Settle();
        mine.CollectResources(true, true, true, true);
        answer.SetResult();
        game.Settle();
        Assert.True(Ship.TotalMinerals > before);
    }

    /// <summary>An answer may bring a balance that lacks the price of the next call.</summary>
    [Fact]
    public void Goods_that_seemed_not_to_fit_stay_in_the_room_in_game_and_server()
    {
        var mine = Mine();
        game.Pass(TimeSpan.FromMinutes(10));
        var shownTooMuch = Ship.MineralCapacity - Ship.TotalMinerals - 1;
        Ship.TotalMinerals += shownTooMuch;
        mine.CollectResources(true, true, true, true);
        Ship.TotalMinerals -= shownTooMuch;
        Assert.True(mine.CountProduced() > 1 + 60 * mine.RoomDesign!.ManufactureRate);
    }

    [Fact]
    public void A_rushed_mine_produces_only_from_the_moment_the_server_hears_of_it()
    {
        var mine = Mine();
        game.Home.rooms.StartRoomUpgrade(mine, null, RoomUpgrades.Of(mine.RoomDesign!).First(), null, null);
        game.Settle();
        game.Server.Trouble = static path =>
            path.EndsWith("/SpeedUpRoomConstructionUsingCredits", StringComparison.Ordinal)
                ? new Trouble(Before: TimeSpan.FromSeconds(0.5))
                : null;
        RoomPlacement.RushConstruction(mine);
        game.Game.Clocks.ForEach(static clock => clock.Pass(30));
        game.Settle();
        mine.CollectResources(true, true, true, true);
    }

    [Fact]
    public void Rushing_costs_the_price_at_the_moment_the_server_hears_of_it()
    {
        const int late = 50;
        var mine = Mine();
        game.Home.rooms.StartRoomUpgrade(mine, null, RoomUpgrades.Of(mine.RoomDesign!).First(), null, null);
        game.Settle();
        while (Price(0) == Price(late)) game.PlayOn(TimeSpan.FromSeconds(10));
        game.Server.Trouble = static path =>
            path.EndsWith("/SpeedUpRoomConstructionUsingCredits", StringComparison.Ordinal)
                ? new Trouble(Before: TimeSpan.FromSeconds(0.5))
                : null;
        var (before, price) = (UserManager.Vorazir, Price(late));
        RoomPlacement.RushConstruction(mine);
        game.Game.Clocks.ForEach(static clock => clock.Pass(late));
        game.Settle();
        Assert.Equal(before - price, UserManager.Vorazir);

        int Price(double later) => SharedManager.RushPrice(mine.Room!.ConstructionTimeRemaining - later,
            Haste.Construction);
    }

    private RoomMainEntity Mine()
    {
        game.Ask("/TestService/Fly?captain=Zero");
        game.Give("mineral:150000|vorazir:5000");
        return (RoomMainEntity)game.Home.playerShipEntity!.roomEntities.First(static room =>
            room.RoomDesign is { ManufactureType: ItemType.Mineral } design && Production.Gathers(design)
            && RoomUpgrades.Of(design).Any());
    }

    private QVRoom Build()
    {
        game.Hud.BuyRoom(Designs.Find<RoomDesign>(Laser)!);
        var shield = game.Seen(game.Room(RoomType.Shield).Object);
        game.Hand.Drag(shield, shield - new Vector2(120, 0), 30);
        game.Game.Frames(3);
        return Ship.Rooms.Single(static room => room.RoomDesignId == Laser);
    }

    private void Hold(string call) => game.Server.Trouble = path =>
        path.EndsWith(call, StringComparison.Ordinal) ? new Trouble(After: TimeSpan.FromSeconds(1)) : null;

    private void LeaveHome(bool isBack)
    {
        if (!isBack)
        {
            game.Home.LoadNextScene("InspectScene");
            game.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
            game.Settle();
        }
        Scenes.Current.Load("MainScene");
        game.ArriveAtHome();
    }
}
