using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// What battles leave aboard: ammunition from the wrecks, and sandbags that stay torn until they are repaired.
/// </summary>
public sealed class WreckTests : IDisposable
{
    private const int Seeker = 10, Sandbags = 50, TornSandbags = 58, Fitted = 6;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public WreckTests()
    {
        player = server.Captain("device-of-one");
        Assert.Equal("", player.Ask("/TestService/Fly", ("captain", "Hale")).Message);
        Assert.Equal("", player.Ask("/TestService/Give",
            ("rewards", $"research:5|research:23005|mineral:500|item:{Sandbags}x{Fitted}")).Message);
        server.As(player, static ask =>
        {
            foreach (var room in ask.Ship.QVMainRooms.OrderByDescending(static room => room.RoomDesign!.IsBattleRoom)
                .Take(Fitted))
            {
                room.ModuleItemIds = [ask.Item(Sandbags).ItemId];
                ask.Save(room);
            }
            return true;
        });
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("Nib", OutcomeType.AttackerWon, 3)]
    [InlineData("Zero", OutcomeType.DefenderWon, 0)]
    public void Victories_bring_ammunition_back_and_every_battle_tears_sandbags(string enemy, OutcomeType end,
        int salvaged)
    {
        var torn = 0;
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(end, Fight(enemy));
            var now = Left();
            Assert.InRange(now.Torn, Math.Max(1, torn), Fitted);
            Assert.Equal((Fitted - now.Torn, now.Torn, Fitted - now.Torn),
                (now.Whole, now.TornInRooms, now.WholeInRooms));
            Assert.Equal(salvaged, now.Salvaged);
            torn = now.Torn;
        }
        var seekers = Count(Seeker);
        Assert.Equal("", player.Ask("/RoomService/CollectAllResources", ("itemType", "Missile"),
            ("collectDate", TestServer.Noon)).Message);
        Assert.Equal((seekers + salvaged, 0), (Count(Seeker), Left().Salvaged));
        Assert.Equal("", player.Ask("/RoomService/RebuildAmmo3", call => call.With("ammoCategory", AmmoCategory.Module)
            .Checked(AmmoCategory.Module, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Post()
            .Token()).Message);
        Assert.Equal((Fitted, Fitted, 0), (Left().Whole, Left().WholeInRooms, Left().Torn));
    }

    [Fact]
    public void Modules_taken_out_of_their_rooms_during_the_battle_stay_intact()
    {
        Fight("Nib", static ask =>
        {
            foreach (var room in ask.Ship.QVMainRooms)
            {
                room.ModuleItemIds = [];
                ask.Save(room);
            }
        });
        Assert.Equal((Fitted, 0), (Left().Whole, Left().Torn));
    }

    private OutcomeType Fight(string enemy, Action<Ask>? duringBattle = null)
    {
        var battle = server.As(player, ask =>
        {
            (ask.Ship.Hp, ask.Ship.UpdateDate) = (ask.Ship.MaxHp / 100, ask.Now);
            ask.Save(ask.Ship);
            var made = Fights.Make(ask, ask.World.Captains.Named(enemy), BattleType.PVE);
            AcceptActions.Begin(ask, made, ask.Sortie);
            duringBattle?.Invoke(ask);
            return made;
        });
        Assert.Equal("", player.Finish(battle, OutcomeType.AttackerWon).Message);
        return server.As(player, ask => Fights.Find(ask, battle.BattleId).OutcomeType);
    }

    private int Count(int item) => server.As(player, ask => ask.Item(item).Quantity);

    private (int Whole, int Torn, int WholeInRooms, int TornInRooms, int Salvaged) Left() =>
        server.As(player, static ask =>
        {
            int InRooms(int item) =>
                ask.Ship.QVMainRooms.Sum(room => room.ModuleItems.Count(module => module.ItemDesignId == item));
            return (ask.Item(Sandbags).Quantity, ask.Item(TornSandbags).Quantity, InRooms(Sandbags),
                InRooms(TornSandbags),
                ask.Ship.GetRoomsByType(RoomType.Missile).Cast<QVMainRoom>()
                    .Sum(static room => room.SalvageItems.Where(static found => found.resourceId == Seeker)
                        .Sum(static found => found.quantity)));
        });
}
