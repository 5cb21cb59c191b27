using System.Text.RegularExpressions;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed partial class BattleLineTests
{
    private const int Own = 1, Other = 2, Third = 3;

    [Theory]
    [InlineData(OutcomeType.AttackerWon, Own, BattleType.PVP, false, "SUCCESSFUL Attack on Kettle (Night Shift)",
        Spoils.AttackerWin)]
    [InlineData(OutcomeType.AttackerWon, Other, BattleType.PVP, false, "FAILED Defense against Cowrie",
        Spoils.DefenderLoss)]
    [InlineData(OutcomeType.AttackerWon, Other, BattleType.PVPRevenge, false, "SUFFERED Revenge by Cowrie",
        Spoils.DefenderLoss)]
    [InlineData(OutcomeType.DefenderWon, Own, BattleType.PVPRevenge, false, "FAILED Revenge on Kettle (Night Shift)",
        Spoils.AttackerLoss)]
    [InlineData(OutcomeType.DefenderWon, Own, BattleType.PVP, true, "FAILED Attack on Kettle (Night Shift)",
        Spoils.AttackerWin)]
    [InlineData(OutcomeType.DefenderWon, Other, BattleType.PVPRevenge, false, "PREVENTED Revenge by Cowrie",
        Spoils.DefenderWin)]
    [InlineData(OutcomeType.AttackerRetreated, Own, BattleType.PVP, false, "RETREATED from Kettle (Night Shift)",
        Spoils.Hidden)]
    [InlineData(OutcomeType.AttackerRetreated, Other, BattleType.PVP, true, "REPELLED Attack by Cowrie",
        Spoils.DefenderLoss)]
    [InlineData(OutcomeType.Draw, Own, BattleType.PVP, false, "DRAW against Kettle (Night Shift)", Spoils.None)]
    [InlineData(OutcomeType.Draw, Third, BattleType.Engagement, false, "Cowrie DRAW against Kettle (Night Shift)",
        Spoils.None)]
    [InlineData(OutcomeType.DefenderWon, Third, BattleType.Engagement, false,
        "Kettle (Night Shift) SUCCESSFUL Defense against Cowrie", Spoils.DefenderWin)]
    [InlineData(OutcomeType.Playing, Other, BattleType.PVP, false, "Playing against Cowrie", Spoils.Hidden)]
    [InlineData(OutcomeType.Reviewing, Own, BattleType.PVP, false, "SUCCESSFUL Attack on Kettle (Night Shift)",
        Spoils.AttackerWin)]
    [InlineData(OutcomeType.Processing, Own, BattleType.PVP, false, "Battle is being processed...", Spoils.Hidden)]
    public void A_battle_is_described_from_the_readers_side(OutcomeType outcome, int reader, BattleType type,
        bool hasDefeatWins, string text, Spoils spoils)
    {
        using var game = new TestGame();
        var line = BattleLine.Of(new QVBattle
        {
            OutcomeType = outcome, ClientOutcomeType = OutcomeType.AttackerWon, BattleType = type,
            AttackingShipId = Own, DefendingShipId = Other,
            AttackingShipName = "Cowrie", DefendingShipName = "Kettle", DefendingAllianceName = "Night Shift",
        }, reader, hasDefeatWins);
        Assert.Equal((text, spoils), (Tag.Replace(line.Text, ""), line.Spoils));
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex Tag { get; }
}
