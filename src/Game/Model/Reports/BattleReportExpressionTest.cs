namespace Quorvane.Game;

/// <summary>Tries a condition on an empty battle. One that can't be read is an error.</summary>
public static class BattleReportExpressionTest
{
    private const string Sample =
        "BattleOutcome==1&& count(FriendlyRoomsOfType:1) == 0&& EnemyCrewDeaths == 0&& FriendlyTeleportedCrew == 0" +
            "&& count(FriendlySurvivingCrewCollection:6) == 0";

    public static void Run()
    {
        Run(Sample);
        Run("EnemyCrewDeaths");
    }

    public static void Run(string expression) =>
        new BattleReport { attackingShipReport = new(), defendingShipReport = new() }.Eval(expression);
}
