using System.Globalization;

namespace Quorvane.Game;

/// <summary>The changes that the legendary league makes to the rewards of a battle.</summary>
public class LegendaryResult : QVObject
{
    [NotXml] public int AttackerWinMineralsResult { get; set; }
    [NotXml] public int AttackerWinGasResult { get; set; }
    [NotXml] public int AttackerWinVorazirResult { get; set; }
    [NotXml] public int AttackerWinXPResult { get; set; }
    public OutcomeType OutcomeType { get; set; }
    public int WinTrophyResult { get; set; }
    public string AttackerWinRewards { get; set; } = "";

    /// <summary>The part of the defender's hull that is left, in percent.</summary>
    public double DefendingShipHpPercentage { get; set; } = 100;
    public double LeagueBonusPercentage { get; set; } = 50;

    /// <summary>
    /// Changes trophies and rewards. The modifiers are percentages joined by "|": trophies by outcome and hull, rewards
    /// for a win and for the rest.
    /// </summary>
    public void UpdateLegendaryBattleRewards(string? legendaryResultTrophyModifiers,
        string? legendaryResultRewardModifiers, bool escapeOrTimeOut)
    {
        if (string.IsNullOrEmpty(legendaryResultTrophyModifiers)
                || string.IsNullOrEmpty(legendaryResultRewardModifiers))
            return;
        var trophies = Numbers(legendaryResultTrophyModifiers);
        var rewards = Numbers(legendaryResultRewardModifiers);
        if (OutcomeType == OutcomeType.AttackerWon && !escapeOrTimeOut)
        {
            ScaleRewards(rewards[0]);
            LeagueBonusPercentage = 100;
            return;
        }
        // Each outcome has three numbers: for a hull below half, for one of half or more, and for an undamaged one.
        int? first = OutcomeType switch
        {
            OutcomeType.AttackerWon or OutcomeType.AttackerRetreated => 4,
            OutcomeType.DefenderWon => 7,
            OutcomeType.Draw => 1,
            _ => null,
        };
        if (first == null || double.IsNaN(DefendingShipHpPercentage)) return;
        var ofHull = DefendingShipHpPercentage switch { >= 100 => 2, >= 50 => 1, _ => 0 };
        var modifier = trophies[first.Value + ofHull];
        // A victory over an attacker who did no damage brings a fixed number.
        WinTrophyResult =
            OutcomeType == OutcomeType.DefenderWon && DefendingShipHpPercentage >= 100
                ? modifier
                : unchecked(WinTrophyResult * modifier) / 100;
        ScaleRewards(rewards[1]);
    }

    private void ScaleRewards(int percent) =>
        AttackerWinRewards = Currency.ReturnStringFromTupleListWithMultiplier(AttackerWinRewards, percent / 100.0,
            usedForLegendaryLeague: true);

    private static int[] Numbers(string text) =>
        text.Split('|').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
}
