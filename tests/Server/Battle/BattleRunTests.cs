using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class BattleRunTests : BattleFixture
{
    /// <summary>A server judges thousands in the same session.</summary>
    [Fact]
    public void A_battle_that_is_over_is_forgotten()
    {
        var fought = Fight();
        Fight();
        GC.Collect();
        Assert.False(fought.IsAlive);

        // In a method of its own, so that nothing here references it.
        WeakReference Fight()
        {
            var run = new BattleRun(captains.Fight("Dot", "Pim", 7, Noon));
            run.ToEnd();
            run.Close();
            return new WeakReference(run.Frames);
        }
    }

    [Fact]
    public void Two_ships_can_fight_without_a_window()
    {
        var run = new BattleRun(captains.Fight("Dot", "Hale", 7, Noon));
        for (var i = 0; i < 400; i++) run.Step();
        Assert.Equal(401, run.Frames.currentFrame);
    }

    /// <summary>At home players read which room gets too little.</summary>
    [Fact]
    public void Power_is_shared_as_predicted()
    {
        var lacking = 0;
        foreach (var name in captains.Names)
        {
            var run = new BattleRun(captains.Fight(name, "Dot", 7, Noon));
            var ship = run.Frames.attackingShipEntity;
            var predicted = PowerShares.AtStart(ship.QVShip);
            for (var i = 0; i < 20; i++) run.Step();
            var held = ship.battleRooms.ToDictionary(static room => room.Id, static room => room.Room!.AssignedPower);
            Assert.Equal((name, Written(held)), (name, Written(predicted)));
            if (ship.battleRooms.Exists(static room => room.Room!.AssignedPower < room.AvailableSystemPower)) lacking++;
            run.Close();
        }
        Assert.InRange(lacking, 10, captains.Names.Length);

        static string Written(Dictionary<int, int> shares) => string.Join(' ',
            shares.OrderBy(static share => share.Key).Select(static share => $"{share.Key}:{share.Value}"));
    }

    [Fact]
    public void A_battle_runs_the_same_again() => AssertAlike(Judge, Judge);

    [Fact]
    public void The_servers_verdict_matches_what_the_player_saw()
    {
        var log = "";
        AssertAlike(Play, Judge);

        BattleResult Play(Action<BattleFrameController, int> stepped)
        {
            var live = new LiveRun(captains.Fight("Hale", "Neeva", 7, Noon), 7);
            live.Frames.Stepped = step => stepped(live.Frames, step);
            var result = live.ToEnd();
            log = live.Commands;
            live.Close();
            return result;
        }

        BattleResult Judge(Action<BattleFrameController, int> stepped) => this.Judge(stepped, log);
    }

    [Fact]
    public void A_client_finds_where_the_server_disagrees()
    {
        var battle = captains.Fight("Hale", "Neeva", 7, Noon);
        var run = new BattleRun(battle);
        for (var i = 0; i < 250; i++) run.Step();
        var text = FrameText.Of(run.Frames, 3).ToString();
        Assert.Equal(3, SyncFrame.VersionOf(text));
        Assert.Null(Compare(text));
        run.Frames.attackingShipEntity.Rooms[0].Room!.CapacityUsed++;
        Assert.Equal((BattleSyncEntity.Room, SyncErrorType.CapacityUsed),
            (Compare(text)!.Value.Entity, Compare(text)!.Value.Error));

        (BattleSyncEntity Entity, SyncErrorType Error, string Message)? Compare(string frame)
        {
            var comparison = new SyncComparison(run.Frames, battle);
            comparison.Compare(SyncFrame.Read(frame, battle.AttackingShipId));
            return comparison.First;
        }
    }

    private static void AssertAlike(BattleComparison.Runner first, BattleComparison.Runner second)
    {
        var difference = BattleComparison.FirstDifference(first, second);
        Assert.True(difference == null, difference);
    }

    private BattleResult Judge(Action<BattleFrameController, int> stepped) => Judge(stepped, "");

    private BattleResult Judge(Action<BattleFrameController, int> stepped, string commands)
    {
        var battle = captains.Fight("Hale", "Neeva", 7, Noon);
        battle.Commands = commands;
        var run = new BattleRun(battle);
        run.Frames.Stepped = step => stepped(run.Frames, step);
        var result = run.ToEnd();
        run.Close();
        return result;
    }
}
