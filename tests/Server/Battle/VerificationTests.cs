using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class VerificationTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void A_client_without_a_player_runs_what_was_fought_and_agrees_with_the_server()
    {
        var (player, client) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        Assert.Equal("This action is unknown.", client.Ask("/BattleService/GetUnsyncBattle2").Message);
        server.As(client, static ask =>
        {
            ask.Player.UserType = UserType.SyncUser;
            ask.Save(ask.Player);
            return true;
        });
        server.Arm(player);
        for (var i = 0; i < 2; i++) player.Finish(player.Accept(player.Offer().BattleId), OutcomeType.AttackerWon);

        client.Look(static () =>
        {
            UserManager.Instance.user.UserType = UserType.SyncUser;
            BattlePlayer.ReadWorld();
            Scenes.Current.Load("BattleScene");
            return true;
        });
        client.Until(() => Checked().Count == 2);
        foreach (var (seen, found) in Checked().Zip(player.BattleLog().OrderBy(static battle => battle.BattleId)))
            Assert.Equal((found.BattleId, found.OutcomeType, found.BattleEndFrame, SyncStatus.Passed), (seen.CheckedBattleId, seen.OutcomeType, seen.EndFrame, seen.SyncStatus));

        List<CheckedBattle> Checked() => server.As(client, static ask => ask.World.All<CheckedBattle>(World.Shared));
    }
}
