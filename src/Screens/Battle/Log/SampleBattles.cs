using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Battles of all outcomes, one with a name that would break a format.</summary>
internal static class SampleBattles
{
    private static readonly (OutcomeType Outcome, bool Attacked, BattleType Type, string Name, string Fleet,
        int Minutes)[] All =
        [
            (OutcomeType.AttackerWon, true, BattleType.PVP, "Low Tide", "Tidewatch", 4),
            (OutcomeType.AttackerWon, false, BattleType.PVP, "Brass {9} Kettle", "Night Shift", 130),
            (OutcomeType.DefenderWon, false, BattleType.PVPRevenge, "Second Helping", "", 420),
            (OutcomeType.AttackerRetreated, true, BattleType.PVP, "First Notice", "", 1500),
            (OutcomeType.Draw, true, BattleType.PVP, "Cowrie", "", 1600),
        ];

    public static void Fill(LeagueType league = LeagueType.Standard)
    {
        var ship = ShipManager.Instance.PlayerShip!.ShipId;
        var user = UserManager.Instance.user.Id;
        foreach (var (outcome, attacked, type, name, fleet, minutes) in All)
        {
            var date = SharedManager.CurrentTime().AddMinutes(-minutes);
            var battle = new QVBattle
            {
                BattleId = minutes, RandomSeed = 1, OutcomeType = outcome, BattleType = type, LeagueType = league,
                BattleDate = date, BattleEndDate = date, WinTrophyResult = 15, LoseTrophyResult = 10,
                AttackingShipId = attacked ? ship : 99, AttackingUserId = attacked ? user : 99,
                AttackingShipName = attacked ? "" : name, AttackingAllianceName = attacked ? "" : fleet,
                DefendingShipId = attacked ? 99 : ship, DefendingUserId = attacked ? 99 : user,
                DefendingShipName = attacked ? name : "", DefendingAllianceName = attacked ? fleet : "",
                AttackerWinRewardsString = "mineral:200|gas:100", DefenderWinRewardsString = "mineral:200|gas:100",
                DefenderLoseRewardsString = "mineral:262|gas:200",
            };
            BattleManager.Instance.ParseBattleToCollection(battle.Serialize());
        }
        BattleManager.Instance.PvPBattlesUpdateDel.Raise();
    }
}
