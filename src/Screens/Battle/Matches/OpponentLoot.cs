/*
 * Fills the rows that tell what a fight would bring or cost, one panel with its labels for each
 * kind of loot. A caller picks one of three states: ShowDefaultMatchInfo gives words for minerals,
 * gas and trophies, ShowScanned replaces these with numbers, and ShowOwned turns the rows to
 * another captain's trophies and power score. The texts are made first, with null for nothing to
 * show, and ShowLoot hides the row of a null. ShowScanned touches neither the supply and score
 * rows nor statsTitle, so it relies on an earlier ShowDefaultMatchInfo for the same battle.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What a win brings. Minerals, gas and trophies are given as a word before the scan, and as numbers after it.
/// </summary>
public sealed class OpponentLoot : Component
{
    /// <summary>Trophies to win and to lose count as even up to this ratio.</summary>
    private const float MaxEvenRatio = 1.3f;

    public SceneObject statsTitle = null!;

    /// <summary>The title above what a defeat costs. Only a scan reveals that.</summary>
    public SceneObject lossTitle = null!;
    /// <summary>
    /// Nothing in this class assigns these fields: they must be set from outside before a Show
    /// method runs. A panel is the whole row that ShowLoot switches on or off.
    /// </summary>
    public SceneObject targetMineralPanel = null!;
    public Label targetMineralText = null!;
    public Label targetMineralLossText = null!;
    public SceneObject targetGasPanel = null!;
    public Label targetGasText = null!;
    public Label targetGasLossText = null!;
    public SceneObject targetSupplyPanel = null!;
    public Label targetSupplyText = null!;
    public SceneObject targetTrophyPanel = null!;
    public Label targetTrophyText = null!;
    public Label targetTrophyLossText = null!;
    public SceneObject targetScorePanel = null!;
    public Label targetScoreText = null!;
    /// <summary>
    /// Only ShowOwned gives this row a text; ShowDefaultMatchInfo hides it, and ShowScanned leaves
    /// it alone.
    /// </summary>
    public SceneObject targetPowerScorePanel = null!;
    public Label targetPowerScoreText = null!;

    /// <summary>
    /// Names the loot by the part of the player's store that it would fill. As doubles, the ratios of 9 and 20 to 100
    /// lie just above 0.09 and 0.2: they already get the next word.
    /// </summary>
    public static PotentialResourceReward GetReward(float ratio) => (double)ratio switch
    {
        <= 0.03 => PotentialResourceReward.BARREN,
        <= 0.06 => PotentialResourceReward.POOR,
        <= 0.09 => PotentialResourceReward.MEDIUM,
        <= 0.2 => PotentialResourceReward.WEALTHY,
        _ => PotentialResourceReward.JACKPOT,
    };

    /// <summary>
    /// Both products must exceed the other number, so it doesn't matter which one is larger.
    /// Winning 10 against losing 12 is EVEN, as 13 &gt; 12 and 15.6 &gt; 10; 10 against 14 is
    /// LOWER, as 13 is below 14.
    /// </summary>
    public static PotentialTrophyReward GetTrophyReward(int win, int lose)
    {
        if (win * MaxEvenRatio > lose && lose * MaxEvenRatio > win) return PotentialTrophyReward.EVEN;
        return win < lose ? PotentialTrophyReward.LOWER : PotentialTrophyReward.HIGHER;
    }

    /// <summary>
    /// Has none of the tolerance of GetTrophyReward: 1000 trophies against the player's 1001 are
    /// already LOWER.
    /// </summary>
    private static PotentialTrophyReward Compare(int theirs, int own)
    {
        if (theirs == own) return PotentialTrophyReward.EVEN;
        return theirs < own ? PotentialTrophyReward.LOWER : PotentialTrophyReward.HIGHER;
    }

    /// <summary>What can be guessed before a scan.</summary>
    public void ShowDefaultMatchInfo(QVBattle battle)
    {
        lossTitle.Active = false;
        var loot = battle.AttackerWinMineralsResult + battle.AttackerWinGasResult + battle.AttackerWinSupplyResult
            + battle.AttackerWinScoreResult;
        // On a legendary day the title stays even for a win worth nothing, because the trophy row
        // is then shown regardless.
        statsTitle.Active = battle.WinTrophyResult > 0 || loot > 0 || InspectUI.IsLegendaryDay;
        var own = battle.AttackingQVShip;
        // Without a ship of the player's the capacity counts as 0, which Guess turns into the
        // lowest word. The loss label is passed without an amount, so ShowLoot hides it.
        ShowLoot(targetMineralPanel, targetMineralText,
            Guess(battle.AttackerWinMineralsResult, battle.AttackerBaseWinMineralsResult, own?.MineralCapacity ?? 0),
            targetMineralLossText);
        ShowLoot(targetGasPanel, targetGasText,
            Guess(battle.AttackerWinGasResult, battle.AttackerBaseWinGasResult, own?.GasCapacity ?? 0),
            targetGasLossText);
        ShowLoot(targetSupplyPanel, targetSupplyText,
            Exact(battle.AttackerWinSupplyResult, battle.AttackerBaseWinSupplyResult));
        ShowLoot(targetScorePanel, targetScoreText,
            battle.IsStarBattle ? Exact(battle.AttackerWinScoreResult, battle.AttackerBaseWinScoreResult) : null);
        targetScoreText.Color = Rarity.Legendary.RarityColor();
        ShowLoot(targetPowerScorePanel, targetPowerScoreText, text: null);
        // A legendary day compares what the two captains own, where a missing opponent counts as
        // 0; on other days the trophies at stake are weighed against each other.
        var trophies = InspectUI.IsLegendaryDay
            ? Compare(battle.DefendingQvUser?.Trophy ?? 0, UserManager.Instance.user.Trophy)
            : GetTrophyReward(battle.WinTrophyResult, battle.LoseTrophyResult);
        ShowLoot(targetTrophyPanel, targetTrophyText,
            battle.WinTrophyResult < 1 && !InspectUI.IsLegendaryDay ? null : trophies.ToString().Translate(),
            targetTrophyLossText);
        // ShowScanned doesn't set this colour, so the number that replaces the word keeps it.
        targetTrophyText.Color = ColorHelper.GetColor(trophies switch
        {
            PotentialTrophyReward.EVEN => ColorHelper.ColorPresets.Unique,
            PotentialTrophyReward.LOWER => ColorHelper.ColorPresets.Elite,
            _ => ColorHelper.ColorPresets.Hero,
        });
    }

    /// <summary>What a scan has found out.</summary>
    public void ShowScanned(QVBattle battle)
    {
        var own = battle.AttackingQVShip;
        // With no ship or no capacity, Stored gives "0" for a positive win, so the row stays
        // visible where Exact alone would promise the full number.
        ShowLoot(targetMineralPanel, targetMineralText,
            Stored(battle.AttackerWinMineralsResult, battle.AttackerBaseWinMineralsResult, own?.MineralCapacity ?? 0),
            targetMineralLossText, battle.AttackerLoseMineralsResult);
        ShowLoot(targetGasPanel, targetGasText,
            Stored(battle.AttackerWinGasResult, battle.AttackerBaseWinGasResult, own?.GasCapacity ?? 0),
            targetGasLossText, battle.AttackerLoseGasResult);
        ShowLoot(targetTrophyPanel, targetTrophyText, Exact(battle.WinTrophyResult),
            targetTrophyLossText, battle.LoseTrophyResult);
        lossTitle.Active =
            battle.AttackerLoseMineralsResult + battle.AttackerLoseGasResult + battle.LoseTrophyResult > 0;
    }

    /// <summary>Shows what another captain has, when their ship is only being looked at.</summary>
    public void ShowOwned(int? trophies, int? powerScore)
    {
        statsTitle.Active = false;
        ShowLoot(targetMineralPanel, targetMineralText, text: null);
        ShowLoot(targetGasPanel, targetGasText, text: null);
        ShowLoot(targetSupplyPanel, targetSupplyText, text: null);
        ShowLoot(targetScorePanel, targetScoreText, text: null);
        // These are possessions, not winnings: a 0 is shown as "0", where Exact would hide it.
        // Only null removes the row.
        ShowLoot(targetPowerScorePanel, targetPowerScoreText, powerScore?.ToString(CultureInfo.InvariantCulture));
        ShowLoot(targetTrophyPanel, targetTrophyText, trophies?.ToString(CultureInfo.InvariantCulture),
            targetTrophyLossText);
    }

    /// <summary>
    /// Joins the word for win / capacity with the bonus over the regular win in percent. With win
    /// 1250, regular 1000 and capacity 25000 the ratio is 0.05, so POOR, and 1.25 * 100 - 100 gives
    /// +25%.
    /// </summary>
    private static string? Guess(int win, int regular, int capacity)
    {
        if (win < 1) return null;
        // The name of the enum member is the text to translate, so renaming a member changes the
        // key. A capacity of 0 must not reach the division: the result would be infinite and come
        // out as JACKPOT.
        var word = GetReward(capacity == 0 ? 0 : (float)win / capacity).ToString().Translate();
        // A regular win below 1 allows no percentage, and a gain that rounds to 0, such as 1004
        // over 1000, adds nothing to the word.
        var bonus = regular < 1 ? 0 : (int)MathF.Round((float)win / regular * 100 - 100);
        return bonus < 1 ? word : $"{word} (<color=lime>+{bonus}%</color>)";
    }

    /// <summary>A ship that can store nothing of it wins nothing.</summary>
    private static string? Stored(int win, int regular, int capacity) =>
        win > 0 && capacity == 0 ? "0" : Exact(win, regular);

    private static string? Exact(int win) => win < 1 ? null : $"{win}";

    /// <summary>
    /// Puts the regular part first and the surplus behind it: win 120 with regular 100 reads 100
    /// (+20), not 120. A win at or below the regular one is shown as it is, and one below 1 gives
    /// null.
    /// </summary>
    private static string? Exact(int win, int regular) =>
        win > 0 && win > regular ? $"{regular} (<color=lime>+{win - regular}</color>)" : Exact(win);

    /// <summary>Shows one kind of loot; without a text its row disappears.</summary>
    private static void ShowLoot(SceneObject panel, Label value, string? text, Label? loss = null, int lost = 0)
    {
        panel.Active = text != null;
        value.Text = text ?? "";
        // Rows without a loss label end here. Otherwise the label appears only for a positive
        // loss; its text is written anyway, as -0 while hidden.
        if (loss == null) return;
        loss.Object.Active = lost > 0;
        loss.Text = $"-{lost}";
    }
}
