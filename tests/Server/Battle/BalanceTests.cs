using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// Every kind of battle, ended in every way: what changes hands is
/// what was at stake, and the game counts it as the server does.
/// </summary>
public sealed class BalanceTests : IDisposable
{
    private const int Trophies = 1600, FirstMission = 11, EscapeSeed = 2427;
    private const string Escape =
        "<UserCommands><Commands><Command CommandType=\"Escape\" Frame=\"80\" /></Commands></UserCommands>";

    private readonly TestServer server = new();
    private readonly TestPlayer attacker, defender;

    public BalanceTests() => (attacker, defender) = (server.Captain("device-of-one"), server.Captain("device-of-two"));

    public void Dispose() => server.Dispose();

    private readonly record struct Balance(int Trophies, int Minerals, int Gas, int Vorazir)
    {
        public static Balance operator -(Balance now, Balance before) =>
            new(now.Trophies - before.Trophies, now.Minerals - before.Minerals, now.Gas - before.Gas,
                now.Vorazir - before.Vorazir);
    }

    private sealed record Kind(string Name, BattleType Type, LeagueType League = LeagueType.Standard, int Challenge = 0,
        int Step = 0, bool IsMember = false);

    private static readonly Kind[] Kinds =
    [
        new("ranked", BattleType.PVP), new("ranked, as a member", BattleType.PVP, IsMember: true),
        new("revenge", BattleType.PVPRevenge), new("legendary", BattleType.PVP, LeagueType.Legendary),
        new("friendly", BattleType.Friendly), new("fleet war", BattleType.Engagement),
        new("ship of the map", BattleType.PVE), new("challenge", BattleType.PVE, Challenge: 3),
        new("mission", BattleType.Mission, Step: FirstMission),
        new("raid", BattleType.Raid), new("raid, as a member", BattleType.Raid, IsMember: true),
    ];

    [Theory]
    [InlineData(OutcomeType.AttackerWon)]
    [InlineData(OutcomeType.DefenderWon)]
    [InlineData(OutcomeType.Draw)]
    [InlineData(OutcomeType.AttackerRetreated)]
    public void Nobody_gets_what_was_not_at_stake(OutcomeType end)
    {
        if (end == OutcomeType.AttackerWon) server.Arm(attacker);
        if (end == OutcomeType.DefenderWon) server.Arm(defender);
        server.Disarm(attacker);
        server.Disarm(defender);
        foreach (var kind in Kinds)
        {
            var bonus = Reset(kind);
            Begin(kind);
            // It was cut off, and is taken up again with the next login.
            var battle = attacker.LogIn().Record<QVBattle>("Battle");
            var orders = end == OutcomeType.AttackerRetreated ? Escape : BattlePlayer.NoOrders;
            var (own, foreign) = (Of(attacker), Of(defender));
            var (won, lost) = Expected(kind, end, battle, bonus);
            Assert.Equal((kind.Name, (end, won)), (kind.Name, attacker.Look(() => Fight(battle, orders))));
            for (var time = 0; time < 2; time++)
            {
                Assert.Equal("", attacker.Finish(battle, OutcomeType.AttackerWon, orders).Message);
                Assert.Equal((kind.Name, end, won, lost),
                    (kind.Name, server.As(attacker, ask => Fights.Find(ask, battle.BattleId).OutcomeType),
                        Of(attacker) - own, Of(defender) - foreign));
            }
            // The log shows what really came, whatever added to it.
            if (won.Minerals > 0)
                Assert.Equal((kind.Name, won.Minerals, won.Gas), (kind.Name,
                    LineOf(attacker, battle).AttackerWinMineralsResult, LineOf(attacker, battle).AttackerWinGasResult));
        }
    }

    /// <summary>By the names and texts of the days: a quarter more, a league that pays twice.</summary>
    [Theory]
    [InlineData(21003, 0, 25, 1)]
    [InlineData(21004, 25, 0, 1)]
    [InlineData(21005, 0, 0, 2)]
    public void On_some_days_a_victory_brings_more(int day, int minerals, int gas, int league)
    {
        server.SetDay(day);
        server.Arm(attacker);
        server.Disarm(defender);
        var bonus = Reset(Kinds[0]);
        Begin(Kinds[0]);
        var battle = attacker.LogIn().Record<QVBattle>("Battle");
        var before = Of(attacker);
        attacker.Finish(battle, OutcomeType.AttackerWon);
        var usual = Expected(Kinds[0], OutcomeType.AttackerWon, battle, (bonus.Minerals, bonus.Gas * league)).Attacker;
        Assert.Equal(usual with
        {
            Minerals = usual.Minerals * (100 + minerals) / 100,
            Gas = usual.Gas * (100 + gas) / 100
        }, Of(attacker) - before);
    }

    /// <summary>But only for the winner.</summary>
    [Fact]
    public void On_some_days_a_victory_speeds_up_research_and_the_season()
    {
        const int FirstVictory = 20; // a task of each day
        server.Disarm(defender);
        server.As(attacker, static ask =>
        {
            ask.Save(new QVResearch
            {
                ResearchDesignId = 17, ShipId = ask.Ship.ShipId, ResearchStartDate = ask.Now,
                ResearchState = ResearchState.Researching
            });
            return 0;
        });
        foreach (var (day, isArmed, points, seconds) in ((int, bool, int, int)[])
        [
            (21008, false, 0, 0), (21006, true, FirstVictory, 600), (21008, true, 5, 0)
        ])
        {
            server.SetDay(day);
            if (isArmed) server.Arm(attacker);
            Reset(Kinds[0]);
            Begin(Kinds[0]);
            var battle = attacker.LogIn().Record<QVBattle>("Battle");
            var before = Progress();
            attacker.Finish(battle, OutcomeType.AttackerWon);
            var after = Progress();
            Assert.Equal((day, points, seconds),
                (day, after.Points - before.Points, (int)(before.Start - after.Start).TotalSeconds));
        }

        (int Points, DateTime Start) Progress() => server.As(attacker,
            static ask => (ask.Player.UserSeason?.Points ?? 0, ask.Researches.Single().ResearchStartDate));
    }

    /// <summary>A practice battle has no number, and no server corrects what the game counts.</summary>
    [Fact]
    public void A_practice_battle_moves_no_trophies()
    {
        server.Arm(attacker);
        server.Disarm(defender);
        Reset(Kinds[0]);
        Begin(Kinds[0]);
        var battle = attacker.LogIn().Record<QVBattle>("Battle");
        battle.BattleId = 0;
        var (outcome, gained) = attacker.Look(() => Fight(battle, BattlePlayer.NoOrders));
        Assert.Equal((OutcomeType.AttackerWon, 0), (outcome, gained.Trophies));
    }

    /// <summary>Nobody loses what they don't have, and nobody wins what nobody loses.</summary>
    [Theory]
    [InlineData(OutcomeType.AttackerWon)]
    [InlineData(OutcomeType.DefenderWon)]
    public void Players_lose_no_more_than_they_have(OutcomeType end)
    {
        server.Arm(end == OutcomeType.AttackerWon ? attacker : defender);
        server.Disarm(attacker);
        server.Disarm(defender);
        Reset(Kinds[0], trophies: 3, stock: 7);
        Begin(Kinds[0]);
        var battle = attacker.LogIn().Record<QVBattle>("Battle");
        attacker.Finish(battle, end);
        var (own, foreign) = (LineOf(attacker, battle), LineOf(defender, battle));
        if (end == OutcomeType.AttackerWon)
        {
            Assert.Equal(new Balance(0, 0, 0, 0), Of(defender) with { Vorazir = 0 });
            Assert.Equal((3, 7), (foreign.WinTrophyResult, foreign.DefenderLoseMineralsResult));
            Assert.Equal(Of(attacker).Trophies, 3 + own.WinTrophyResult);
        }
        else
        {
            Assert.Equal(new Balance(0, 0, 0, 0), Of(attacker) with { Vorazir = 0 });
            Assert.Equal(new Balance(6, 14, 14, 0), Of(defender) with { Vorazir = 0 });
            Assert.Equal((3, 7), (foreign.LoseTrophyResult, foreign.DefenderWinMineralsResult));
        }
    }

    /// <summary>By the rules that players read.</summary>
    private static (Balance Attacker, Balance Defender) Expected(Kind kind, OutcomeType end, QVBattle battle,
        (int Minerals, int Gas) bonus)
    {
        var isLegendary = kind.League == LeagueType.Legendary;
        if (kind.Type == BattleType.Mission)
            return (end == OutcomeType.AttackerWon ? new(0, battle.AttackerWinMineralsResult, 0, 0) : default, default);
        if (kind.Type == BattleType.Raid)
            return (end == OutcomeType.AttackerWon
                ? new(0, With(battle.AttackerWinMineralsResult, 0), With(battle.AttackerWinGasResult, 0), 0)
                : default, default);
        if (!battle.IsRanked) return default;
        return end switch
        {
            OutcomeType.AttackerWon =>
                (new(battle.WinTrophyResult, With(battle.AttackerWinMineralsResult, bonus.Minerals),
                    With(battle.AttackerWinGasResult, bonus.Gas), 0),
                new(-battle.WinTrophyResult, -battle.DefenderLoseMineralsResult, -battle.DefenderLoseGasResult, 0)),
            // The enemy's hull is intact.
            _ when isLegendary => (new(0, bonus.Minerals / 2, bonus.Gas / 2, 0), default),
            OutcomeType.DefenderWon =>
                (new(-battle.LoseTrophyResult, -battle.AttackerLoseMineralsResult, -battle.AttackerLoseGasResult, 0),
                    new(battle.LoseTrophyResult, battle.AttackerLoseMineralsResult, battle.AttackerLoseGasResult, 0)),
            _ => default,
        };

        int With(int loot, int league) => (loot + league) * (kind.IsMember ? 3 : 2) / 2;
    }

    /// <summary>What the game counts until the server has answered.</summary>
    private static (OutcomeType Outcome, Balance Gained) Fight(QVBattle battle, string orders)
    {
        CurrentPlayer.Instance =
            new Attacker(battle, new WorldDesigns(Path.Combine(Engine.AppFiles.Folder("content"), "world")).Settings);
        var before = Count();
        battle.Commands = orders;
        var run = new BattleRun(battle);
        battle.isReplay = false;
        var end = run.ToEnd();
        run.Close();
        return (end.Outcome, Count() - before);

        Balance Count() => new(battle.AttackingQvUser!.Trophy, battle.AttackingQVShip!.TotalMinerals,
            battle.AttackingQVShip.TotalGas, battle.AttackingQvUser.Credits);
    }

    private Balance Of(TestPlayer player) => server.As(player,
        static ask => new Balance(ask.Player.Trophy, ask.Ship.TotalMinerals, ask.Ship.TotalGas, ask.Player.Credits));

    private QVBattle LineOf(TestPlayer player, QVBattle battle) =>
        server.As(player, ask => ask.Own<QVBattle>(battle.BattleId));

    /// <returns>The bonus of the attacker's league.</returns>
    private (int Minerals, int Gas) Reset(Kind kind, int trophies = Trophies, int stock = 300)
    {
        foreach (var player in (TestPlayer[])[attacker, defender])
        {
            server.As(player, ask =>
            {
                (ask.Player.Trophy, ask.Player.LeagueType, ask.Player.VipExpiryDate) =
                    (trophies, LeagueType.Legendary, kind.IsMember ? ask.Now.AddDays(9) : default);
                (ask.Ship.Hp, ask.Ship.UpdateDate, ask.Ship.ImmunityDate) = (ask.Ship.MaxHp / 100, ask.Now, default);
                ask.Save(ask.Player);
                ask.Save(ask.Ship);
                foreach (var store in (CurrencyType[])[CurrencyType.Mineral, CurrencyType.Gas])
                {
                    ask.Pay(store, ask.Balance(store));
                    ask.Give(new QVResourceGroup(store, stock));
                }
                return true;
            });
        }
        return server.As(attacker, static ask => (ask.Player.QvLeague!.MineralReward, ask.Player.QvLeague.GasReward));
    }

    private void Begin(Kind kind) => server.As(attacker, ask =>
    {
        var battle = Fights.Make(ask, defender.Id, kind.Type);
        (battle.LeagueType, battle.ChallengeDesignId, battle.MissionEventId) =
            (kind.League, kind.Challenge, kind.Step);
        if (kind.Step != 0)
            battle.AttackerWinRewardsString =
                string.Join('|', Missions.Find(kind.Step)!.RewardItems.Select(static reward => reward.rewardString));
        Raids.SetLoot(ask, battle);
        AcceptActions.Begin(ask, battle, ask.Sortie);
        battle.RandomSeed = EscapeSeed;
        Fights.Keep(ask, battle);
        return true;
    });

    private sealed class Attacker(QVBattle battle, Setting settings) : CurrentPlayer
    {
        public override Setting Settings => settings;
        public override int Id => battle.AttackingUserId;
        public override QVUser? User => battle.AttackingQvUser;
        public override QVShip? Ship { get; } = battle.AttackingQVShip;
    }
}
