using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class LoginSummaryTests
{
    [Fact]
    public void Attacks_are_counted_and_only_those_beaten_off_brought_something()
    {
        using var home = new HomeGame();
        Assert.False(LoginSummaryMenuPanel.HasSummaries());
        UserManager.Instance.PreviousLastLoginDate = SharedManager.CurrentTime().AddHours(-3);
        Attack(1, OutcomeType.DefenderWon);
        Attack(2, OutcomeType.AttackerWon);
        Attack(5, OutcomeType.DefenderWon); // The player was told about it last time.
        LoginSummaryMenuPanel.CalculateSummaries();
        var panel = home.Hud.OpenMenuPanel(nameof(LoginSummaryMenuPanel))!.Get<LoginSummaryMenuPanel>()!;
        Assert.Equal((2, "200", "100"), (LoginSummaryMenuPanel.defenseBattlesCount, panel.awayEarningsMineralsText.Text,
            panel.awayEarningsGasText.Text));
        Assert.Equal((true, false, false), (panel.defenseBattlesSummaryText.Object.Active,
            panel.trainingSummaryText.Object.Active, panel.noNewsText.Object.Active));

        static void Attack(int id, OutcomeType outcome) => BattleManager.Instance.ParseBattleToCollection(new QVBattle
        {
            BattleId = id, OutcomeType = outcome, BattleType = BattleType.PVP,
            DefendingUserId = UserManager.Instance.user.Id,
            BattleEndDate = SharedManager.CurrentTime().AddHours(-id), DefenderWinRewardsString = "mineral:200|gas:100",
        }.Serialize());
    }
}
