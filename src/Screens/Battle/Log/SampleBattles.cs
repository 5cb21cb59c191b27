/*
 * Builds a handful of made-up battles and puts them into the battle log. Fill turns each tuple of
 * the table into a QVBattle with the player's ship on one side and id 99 on the other, serializes
 * it and hands the text to BattleManager's parser. After the last one it raises the update signal
 * once, which makes an open StarlogPanel refresh its list.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Battles that ended in each possible way, one against a ship whose name would break a format.</summary>
internal static class SampleBattles
{
    /// <summary>
    /// Minutes also becomes the BattleId, so two entries with the same number would share an id.
    /// </summary>
    private static readonly (OutcomeType Outcome, bool IsAttacker, BattleType Type, string Name, string Fleet,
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
        // Needs a loaded player ship; without one this line throws.
        var ship = ShipManager.Instance.PlayerShip!.ShipId;
        var user = UserManager.Instance.user.Id;
        foreach (var (outcome, isAttacker, type, name, fleet, minutes) in All)
        {
            // Counts back from the current time: 130 puts the battle two hours and ten minutes
            // into the past.
            var date = SharedManager.CurrentTime().AddMinutes(-minutes);
            var battle = new QVBattle
            {
                BattleId = minutes, RandomSeed = 1, OutcomeType = outcome, BattleType = type, LeagueType = league,
                BattleDate = date, BattleEndDate = date, WinTrophyResult = 15, LoseTrophyResult = 10,
                AttackingShipId = isAttacker ? ship : 99, AttackingUserId = isAttacker ? user : 99,
                AttackingShipName = isAttacker ? "" : name, AttackingAllianceName = isAttacker ? "" : fleet,
                DefendingShipId = isAttacker ? 99 : ship, DefendingUserId = isAttacker ? 99 : user,
                DefendingShipName = isAttacker ? name : "", DefendingAllianceName = isAttacker ? fleet : "",
                AttackerWinRewardsString = "mineral:200|gas:100", DefenderWinRewardsString = "mineral:200|gas:100",
                DefenderLoseRewardsString = "mineral:262|gas:200",
            };
            BattleManager.Instance.ParseBattleToCollection(battle.Serialize());
        }
        BattleManager.Instance.PvPBattlesUpdateDel.Raise();
    }
}
