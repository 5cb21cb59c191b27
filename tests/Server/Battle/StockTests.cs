using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Launchers and hangars when their store runs out.</summary>
public sealed class StockTests : BattleFixture
{
    private const int Seeker = 10, Pulse = 11, Hailstorm = 12011, Gnat = 24, Mender = 22, Treacle = 12017,
        Pigeon = 26, LoadFirst = 19, LoadForHull = 11010;

    [Theory]
    [InlineData("Moth", RoomType.Missile, Seeker, false)]
    [InlineData("Moth", RoomType.Missile, Seeker, true)]
    [InlineData("Vesper", RoomType.Carrier, Gnat, false)]
    public void A_room_that_has_used_up_its_stock_goes_on_with_its_own_shots(string captain, RoomType kind,
        int stock, bool byHand)
    {
        var run = Fight(captain, (stock, 1));
        var room = run.Frames.attackingShipEntity.Rooms.First(room => room.RoomDesign?.RoomType == kind);
        if (byHand) run.Frames.AddCommand(room, null, BattleCommandType.SetItem, stock, updateServer: false);
        Assert.Equal([stock, 0], Fired(run, room, 2));
    }

    /// <summary>Whatever a game says: its own lists show no such ammunition there.</summary>
    [Theory]
    [InlineData("Moth", RoomType.Missile, Treacle)]
    [InlineData("Vesper", RoomType.Carrier, Pigeon)]
    public void No_order_can_load_ammunition_for_rooms_of_another_rank(string captain, RoomType kind, int stock)
    {
        var run = Fight(captain, (stock, 5));
        var room = run.Frames.attackingShipEntity.Rooms.First(room => room.RoomDesign?.RoomType == kind);
        run.Frames.AddCommand(room, null, BattleCommandType.SetItem, stock, updateServer: false);
        Assert.Equal([0], Fired(run, room, 1));
    }

    /// <summary>Whatever doesn't harm the hull stays aboard.</summary>
    [Theory]
    [InlineData(0, Seeker, Hailstorm, 0)]
    [InlineData(Pulse, Pulse, Pulse, Pulse)]
    public void The_strongest_missiles_are_fired_first_unless_the_player_chooses(int ordered, params int[] fired)
    {
        var run = Fight("Moth", (Pulse, 5), (Hailstorm, 1), (Seeker, 1));
        var room = run.Frames.attackingShipEntity.Rooms.First(static room =>
            room.RoomDesign?.RoomType == RoomType.Missile);
        if (ordered > 0) run.Frames.AddCommand(room, null, BattleCommandType.SetItem, ordered, updateServer: false);
        Assert.Equal(fired, Fired(run, room, fired.Length));
    }

    /// <summary>A player who has only these on board wants them to fly.</summary>
    [Fact]
    public void If_there_are_only_menders_they_fly_before_the_hangars_own_craft()
    {
        var run = Fight("Vesper", (Mender, 1));
        Assert.Equal([Mender, 0], Fired(run,
            run.Frames.attackingShipEntity.Rooms.First(static room => room.RoomDesign?.RoomType == RoomType.Carrier),
            2));
    }

    /// <summary>What was loaded for each of the first volleys; 0 stands for the room's own shots.</summary>
    private static List<int> Fired(BattleRun run, RoomBattleEntity room, int volleys)
    {
        var loaded = new List<int>();
        while (loaded.Count < volleys)
        {
            var item = room.QVBattleRoom!.AmmoItem?.ItemDesignId ?? 0;
            var goesOn = run.Step();
            if (room.QVBattleRoom.RoomReport!.activations > loaded.Count) loaded.Add(item);
            if (!goesOn) break;
        }
        run.Close();
        return loaded;
    }

    private BattleRun Fight(string name, params (int Design, int Quantity)[] stocks)
    {
        var captain = new XElement(captains.Find(name));
        captain.Elements("Item").Remove();
        captain.Add(stocks.Select(static stock => new XElement("Item", new XAttribute("ItemDesignId", stock.Design),
            new XAttribute("Quantity", stock.Quantity))));
        var battle = captains.Fight(captain, captains.Find("Dot"), 7, Noon);
        battle.AttackingShipXml = battle.AttackingShipXml.Replace($"ActionTypeId=\"{LoadFirst}\"",
            $"ActionTypeId=\"{LoadForHull}\"", StringComparison.Ordinal);
        return new BattleRun(battle);
    }
}
