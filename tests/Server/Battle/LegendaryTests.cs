using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class LegendaryTests : IDisposable
{
    private readonly TestServer server = new();
    public void Dispose() => server.Dispose();

    [Fact]
    public void Only_players_in_the_legendary_league_fight_legendary_battles()
    {
        var player = server.Captain("device-of-one");
        Assert.Equal("You aren't in the Legend League.", Fight(player));
        server.As(player, static ask =>
        {
            ask.World.Designs.Settings.Flags |= (long)SettingFlags.LegendaryLeague;
            ask.Player.LeagueType = LeagueType.Legendary;
            ask.Player.DailyPVPAttacks = ask.World.Designs.Settings.LegendaryBattleCount - 1;
            ask.Save(ask.Player);
            return true;
        });
        Assert.Equal("", Fight(player));
        Assert.Equal((LeagueType.Legendary, OutcomeType.Playing), player.Look(static () =>
            (BattleManager.Instance.currentBattle!.LeagueType, BattleManager.Instance.currentBattle.OutcomeType)));
        Assert.NotEqual("", Fight(player));
        var before = server.As(player, static ask => ask.Player.Credits);
        Assert.True(player.Ask("/UserService/CollectDailyLegendaryRewards").User.Credits > before);
        Assert.NotEqual("", player.Ask("/UserService/CollectDailyLegendaryRewards").Message);
    }

    [Fact]
    public void A_lost_attack_brings_trophies_and_costs_nothing()
    {
        var player = server.Captain("device-of-one");
        server.As(player, static ask =>
        {
            ask.World.Designs.Settings.LegendaryResultTrophyModifiers = "0|50|50|50|50|50|50|50|50|3";
            (ask.Player.LeagueType, ask.Player.Trophy) = (LeagueType.Legendary, 1600);
            ask.Save(ask.Player);
            return true;
        });
        Assert.Equal("", Fight(player));
        var (battle, minerals) = (player.Look(static () => BattleManager.Instance.currentBattle!),
            server.As(player, static ask => ask.Ship.TotalMinerals));
        Assert.Equal("", player.Finish(battle, OutcomeType.AttackerWon).Message);

        var line = server.As(player, ask => ask.Own<QVBattle>(battle.BattleId));
        Assert.NotEqual(OutcomeType.AttackerWon, line.OutcomeType);
        Assert.True(line.WinTrophyResult > 0);
        Assert.Equal((1600 + line.WinTrophyResult, LeagueType.Legendary),
            server.As(player, static ask => (ask.Player.Trophy, ask.Player.LeagueType)));
        // Half the league's bonus.
        Assert.Equal(minerals + 25 / 2, server.As(player, static ask => ask.Ship.TotalMinerals));
    }

    private static string Fight(TestPlayer player) => player.Play<string>(static done =>
        BattleManager.Instance.CreateAndAcceptBattle(600, 0,
            new(BattleManager.Instance.Object, failure => done(failure?.Message ?? ""))));
}
