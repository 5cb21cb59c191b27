using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class LegendaryTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_legends_fight_there()
    {
        var player = server.Captain("device-of-one");
        Assert.Equal("You aren't in the legendary league.", Fight(player).Message);
        server.As(player, static ask =>
        {
            ask.World.Designs.Settings.Flags |= (long)SettingFlags.LegendaryLeague;
            ask.Player.LeagueType = LeagueType.Legendary;
            ask.Player.DailyPVPAttacks = ask.World.Designs.Settings.LegendaryBattleCount - 1;
            ask.Save(ask.Player);
            return true;
        });
        var answer = Fight(player);
        Assert.Equal((LeagueType.Legendary, OutcomeType.Playing), (answer.Record<QVBattle>("Battle").LeagueType, answer.Record<QVBattle>("Battle").OutcomeType));
        Assert.NotEqual("", Fight(player).Message);
        var before = answer.User.Credits;
        Assert.True(player.Ask("/UserService/CollectDailyLegendaryRewards").User.Credits > before);
        Assert.NotEqual("", player.Ask("/UserService/CollectDailyLegendaryRewards").Message);
    }

    private static TestPlayer.Answer Fight(TestPlayer player) =>
        player.Ask("/BattleService/CreateAndAcceptBattle4", static call => call.With("clientHp", 600).Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token());
}
