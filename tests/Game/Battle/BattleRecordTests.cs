using System.Xml.Linq;

namespace Quorvane.Game.Tests;

/// <summary>What can be read from a battle's record.</summary>
public sealed class BattleRecordTests : DesignFixture
{
    public BattleRecordTests()
    {
        Player.OwnShip = new QVShip { ShipId = 2 };
        Set(static design => design.RoomDesignId, new RoomDesign { RoomDesignId = 12 },
            new RoomDesign { RoomDesignId = 34 });
        Set(static place => place.BackgroundDesignId, new QVBackground { BackgroundDesignId = 4 });
        var limited = new ChallengeDesign
        {
            ChallengeDesignId = 3, SpecialRuleType = SpecialRuleType.BattleFramesLimit, SpecialRuleArgument = 2400
        };
        var live = new ChallengeDesign { ChallengeDesignId = 5, Flags = (int)ChallengeFlags.IsRealTime };
        Set(static design => design.ChallengeDesignId, limited, live);
    }

    [Fact]
    public void Names_and_dates_are_read_as_servers_write_them()
    {
        var battle = Read("""OutcomeType="Attacker Won" ClientOutcomeType="attackerwon" ServerOutcomeType="1" LeagueType="Legen dary" BattleDate="2024-05-01T10:20:30.75" """);
        Assert.Equal((OutcomeType.AttackerWon, OutcomeType.Playing, OutcomeType.Playing, LeagueType.Standard),
            (battle.OutcomeType, battle.ClientOutcomeType, battle.ServerOutcomeType, battle.LeagueType));
        Assert.Equal(new DateTime(2024, 5, 1, 10, 20, 30), battle.BattleDate);
    }

    [Fact]
    public void Rewards_are_summed_by_their_kind()
    {
        var battle = Read("""AttackerWinRewards="mineral:5|item:7x2|mineral:6|gas:0" """);
        Assert.Equal((11, 0, 3),
            (battle.AttackerWinMineralsResult, battle.AttackerWinGasResult, battle.AttackerWinRewards.Length));
        battle.AttackerWinRewardsString = "";
        Assert.Equal(11, battle.AttackerWinMineralsResult);
        battle.AttackerWinRewardsString = "gas:2";
        Assert.Equal((0, 2), (battle.AttackerWinMineralsResult, battle.AttackerWinGasResult));
    }

    [Fact]
    public void A_battles_rules_depend_on_the_event_or_mission_that_it_belongs_to()
    {
        Assert.Empty(Read("""StationRoomDesignIds="" """).StationRoomDesigns!);
        Assert.Equal([12, 34, 12], Read("""StationRoomDesignIds="12, 34,99, 12" """)
            .StationRoomDesigns!.Select(static design => design.RoomDesignId));
        Assert.Equal(4, Read("").Background!.BackgroundDesignId);
        Assert.Equal(7200, Read("").TimeLimit);
        Assert.Equal(2400, Read("""ChallengeDesignId="3" """).TimeLimit);
        var mission = Read("");
        mission.MissionEvent = new QVMissionEvent { TimeLimit = 90 };
        Assert.Equal(3600, mission.TimeLimit);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("""AttackingShipId="2" DefendingShipId="1" """, false)]
    [InlineData("""OutcomeType="Draw" """, false)]
    [InlineData("""IsStarBattle="true" """, false)]
    [InlineData("""LeagueType="Legendary" """, false)]
    [InlineData("""BattleType="PVPLocked" """, false)]
    [InlineData("""ChallengeDesignId="3" """, false)]
    public void Only_a_lost_defence_can_be_avenged(string but, bool can)
    {
        var battle = XElement.Parse(
            """<Battle AttackingShipId="1" DefendingShipId="2" OutcomeType="AttackerWon" BattleType="PVP" />""");
        foreach (var other in XElement.Parse($"<Battle {but}/>").Attributes())
            battle.SetAttributeValue(other.Name, other.Value);
        Assert.Equal(can, QVObject.Deserialize<QVBattle>(battle.ToString()).CanBeRevenged);
    }

    [Theory]
    [InlineData(OutcomeType.DefenderWon, LeagueType.Standard, 2)]
    [InlineData(OutcomeType.AttackerWon, LeagueType.Standard, -9)]
    [InlineData(OutcomeType.Draw, LeagueType.Standard, 0)]
    [InlineData(OutcomeType.Draw, LeagueType.Legendary, -9)]
    public void A_defence_moves_trophies_both_ways(OutcomeType outcome, LeagueType league, int trophies) =>
        Assert.Equal(trophies, new QVBattle
        {
            OutcomeType = outcome, LeagueType = league, WinTrophyResult = 9, LoseTrophyResult = 2
        }.DefenderTrophies);

    [Theory]
    [InlineData(BattleType.PVP, 1, 1, "Battle")]
    [InlineData(BattleType.PVP, 1, 2, "BattleDanger")]
    [InlineData(BattleType.PVP, 2, 1, "Battle")]
    [InlineData(BattleType.PVPRevenge, 1, 2, "BattleDanger")]
    [InlineData(BattleType.PVP, 1, 99, "Battle")]
    [InlineData(BattleType.Mission, 1, 2, "BattleMission")]
    [InlineData(BattleType.PVE, 1, 1, "BattleMission")]
    [InlineData(BattleType.Friendly, 1, 2, "BattleDanger")]
    [InlineData(BattleType.Friendly, 1, 2, "BattleMission", 5)]
    public void The_battles_music_warns_of_a_larger_opponent(BattleType type, int own, int enemy, string song,
        int challenge = 0)
    {
        var small = new ShipDesign { ShipDesignId = 1, ShipLevel = 1 };
        var large = new ShipDesign { ShipDesignId = 2, ShipLevel = 2 };
        Set(static design => design.ShipDesignId, small, large);
        QVBattle Between(int attacker, int attackerLevel, int defender, int defenderLevel) => new()
        {
            BattleType = type, ChallengeDesignId = challenge,
            AttackingShipId = attacker, AttackingShipDesignId = attackerLevel,
            DefendingShipId = defender, DefendingShipDesignId = defenderLevel,
        };
        Assert.Equal(song, Between(2, own, 1, enemy).Song);
        Assert.Equal(song, Between(1, enemy, 2, own).Song);
    }

    [Theory]
    [InlineData(50, 0.9, 5), InlineData(100, 0.5, 50), InlineData(100, 0.05, 90), InlineData(30, 0, 30),
        InlineData(100, 2, -100)]
    public void Dodge_helps_less_the_more_there_is(double total, double reduction, double expected) =>
        Assert.Equal(expected, BattleManager.DodgeFormula(total, reduction));

    private static QVBattle Read(string attributes) => QVObject.Deserialize<QVBattle>($"<Battle {attributes}/>");
}
