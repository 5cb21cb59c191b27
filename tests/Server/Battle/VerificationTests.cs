using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class VerificationTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_client_without_a_player_repeats_a_battle_and_agrees_with_the_server()
    {
        var (player, client) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        Assert.Equal("This action is unknown.", client.Ask("/BattleService/GetUnsyncBattle2").Message);
        Check(player, client, battles: 2);
        client.Until(() => Checked(client).Count == 2);
        foreach (var (seen, found) in Checked(client).Zip(player.BattleLog().OrderBy(static battle => battle.BattleId)))
            Assert.Equal((found.BattleId, found.OutcomeType, found.BattleEndFrame, SyncStatus.Passed),
                (seen.CheckedBattleId, seen.OutcomeType, seen.EndFrame, seen.SyncStatus));
    }

    [Fact]
    public void A_difference_is_found_during_the_check_and_the_battle_goes_on()
    {
        var client = server.Captain("device-of-two");
        Check(server.Captain("device-of-one"), client, battles: 1);
        client.Until(static () => BattleFrameController.battleRunning);
        client.Look(static () => BattleController.CurrentBattleFrameController!.attackingShipEntity.Crew[0].Hp--);
        client.Until(() => Checked(client).Count == 1);
        Assert.Equal((SyncStatus.Testing, BattleSyncEntity.Character, SyncErrorType.HP),
            (Checked(client)[0].SyncStatus, Checked(client)[0].Entity, Checked(client)[0].Error));
        Assert.Contains("Invalid Character Hp", server.Log, StringComparison.Ordinal);
    }

    [Fact]
    public void Without_the_servers_frames_a_check_ends_as_untested()
    {
        var client = server.Captain("device-of-two");
        Check(server.Captain("device-of-one"), client, battles: 1);
        client.Until(static () => BattleFrameController.battleRunning);
        server.As(client, static ask =>
        {
            var battle = ask.World.Next<QVBattle>(World.Shared, 0, static _ => true)!;
            battle.OutcomeType = OutcomeType.Playing;
            Fights.Keep(ask, battle);
            return true;
        });
        client.Until(() => Checked(client).Count == 1);
        Assert.Equal(SyncStatus.Untested, Checked(client)[0].SyncStatus);
    }

    [Fact]
    public void A_check_that_gets_stuck_after_any_error_is_reported_as_failed()
    {
        var client = server.Captain("device-of-two");
        Check(server.Captain("device-of-one"), client, battles: 1);
        client.Until(static () => BattleFrameController.battleRunning);
        client.Look(static () => BattleController.CurrentBattleFrameController!.battlePause = true);
        Assert.Empty(Checked(client));
        client.Look(static () =>
        {
            Log.Error("Something else broke.");
            return true;
        });
        client.Until(() => Checked(client).Count == 1);
        client.ExpectError("Something else broke.");
        Assert.Equal((OutcomeType.Reviewing, SyncStatus.Failed),
            (Checked(client)[0].OutcomeType, Checked(client)[0].SyncStatus));
    }

    /// <summary>Everybody waits while battles are read, and there may be thousands.</summary>
    [Fact]
    public void After_an_update_older_battles_are_no_longer_checked()
    {
        var (player, client) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        server.As(client, static ask =>
        {
            ask.Player.UserType = UserType.SyncUser;
            ask.Save(ask.Player);
            return true;
        });
        server.Arm(player);
        Fight();
        for (var hours = 1; hours <= 2; hours++)
        {
            server.As(client, static ask =>
            {
                ask.World.ReleaseAll(World.Shared, Keys.Version);
                return true;
            });
            server.Restart(TestServer.Noon.AddHours(hours));
            (player, client) = (player.LoggedIn(), client.LoggedIn());
        }
        Assert.Null(server.As(client, static ask => ask.World.Next<QVBattle>(World.Shared,
            ask.World.All<CheckedBattle>(World.Shared)[^1].CheckedBattleId, static _ => true)));
        Assert.Equal("There is no battle to check.", client.Ask("/BattleService/GetUnsyncBattle2").Message);
        var next = Fight();
        Assert.Equal(next, client.Ask("/BattleService/GetUnsyncBattle2").Record<QVBattle>("Battle").BattleId);

        int Fight()
        {
            var battle = player.Accept(player.Offer().BattleId);
            player.Finish(battle, OutcomeType.AttackerWon);
            return battle.BattleId;
        }
    }

    private void Check(TestPlayer player, TestPlayer client, int battles)
    {
        server.As(client, static ask =>
        {
            ask.Player.UserType = UserType.SyncUser;
            ask.Save(ask.Player);
            return true;
        });
        server.Arm(player);
        for (var i = 0; i < battles; i++)
            player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);

        client.Look(static () =>
        {
            UserManager.Instance.user.UserType = UserType.SyncUser;
            BattlePlayer.ReadWorld();
            Scenes.Current.Load("BattleScene");
            return true;
        });
    }

    private List<CheckedBattle> Checked(TestPlayer client) =>
        server.As(client, static ask => ask.World.All<CheckedBattle>(World.Shared));
}
