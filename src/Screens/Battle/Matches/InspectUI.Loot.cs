/*
 * Fills the rows that tell what a battle would bring or cost, in two stages. ShowDefaultMatchInfo
 * puts minerals, gas and trophies into words through Guess, GetTrophyReward and Compare. ScanShip
 * then locks the buttons and starts the beam, FinishScanAnimation stops it, and RevealMatchInfo
 * replaces the words with numbers from Exact. Both stages write through ShowLoot, which hides a
 * row without a text.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a win brings: a word before the scan, numbers after it.</summary>
public sealed partial class InspectUI
{
    private const float Alike = 1.3f;

    public Image scanEffect = null!;
    public SceneObject targetStatsPanel = null!;
    public SceneObject statsTitle = null!;

    /// <summary>The title above what a defeat costs. Only a scan tells that.</summary>
    public SceneObject lossTitle = null!;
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
    public SceneObject targetPowerScorePanel = null!;
    public Label targetPowerScoreText = null!;
    public StatusBarPanel targetHpPanel = null!;

    /// <summary>
    /// True from the press on, not from the answer, so that EnableInspectButtons can't switch the
    /// scan button on again meanwhile.
    /// </summary>
    private bool hasScanned;

    /// <summary>Names the loot by the part of the player's store that it would fill.</summary>
    public static PotentialResourceReward GetReward(float ratio) => (double)ratio switch
    {
        <= 0.03 => PotentialResourceReward.BARREN,
        <= 0.06 => PotentialResourceReward.POOR,
        <= 0.09 => PotentialResourceReward.MEDIUM,
        <= 0.2 => PotentialResourceReward.WEALTHY,
        _ => PotentialResourceReward.JACKPOT,
    };

    /// <summary>
    /// Compares the stakes by ratio: a win of 10 against a loss of 12 is EVEN, since 13 &gt; 12 and
    /// 15.6 &gt; 10, but against 14 it is LOWER. Two zeros fail both strict tests and give HIGHER,
    /// which ShowDefaultMatchInfo hides unless the day is legendary.
    /// </summary>
    public static PotentialTrophyReward GetTrophyReward(int win, int lose) =>
        win * Alike > lose && lose * Alike > win ? PotentialTrophyReward.EVEN
            : win < lose ? PotentialTrophyReward.LOWER
            : PotentialTrophyReward.HIGHER;

    private static PotentialTrophyReward Compare(int theirs, int own) => theirs == own ? PotentialTrophyReward.EVEN
        : theirs < own ? PotentialTrophyReward.LOWER
        : PotentialTrophyReward.HIGHER;

    private void ShowDefaultMatchInfo(QVBattle battle)
    {
        // The calls below pass no loss label either, so ShowLoot hides what an earlier scan left
        // there.
        lossTitle.Active = false;
        statsTitle.Active = battle.WinTrophyResult > 0 || LegendaryDay || battle.AttackerWinMineralsResult
            + battle.AttackerWinGasResult + battle.AttackerWinSupplyResult + battle.AttackerWinScoreResult > 0;
        var own = battle.AttackingQVShip;
        ShowLoot(targetMineralPanel,
            Guess(battle.AttackerWinMineralsResult, battle.AttackerBaseWinMineralsResult, own?.MineralCapacity ?? 0));
        ShowLoot(targetGasPanel,
            Guess(battle.AttackerWinGasResult, battle.AttackerBaseWinGasResult, own?.GasCapacity ?? 0));
        ShowLoot(targetSupplyPanel, Exact(battle.AttackerWinSupplyResult, battle.AttackerBaseWinSupplyResult));
        ShowLoot(targetScorePanel,
            battle.IsStarBattle ? Exact(battle.AttackerWinScoreResult, battle.AttackerBaseWinScoreResult) : null);
        targetScoreText.Color = Rarity.Legendary.RarityColor();
        ShowLoot(targetPowerScorePanel, null);
        // On a legendary day the word compares the two players' trophies, without the tolerance of
        // Alike; a missing defender counts as 0.
        var trophies = LegendaryDay
            ? Compare(battle.DefendingQvUser?.Trophy ?? 0, Self.Trophy)
            : GetTrophyReward(battle.WinTrophyResult, battle.LoseTrophyResult);
        ShowLoot(targetTrophyPanel,
            battle.WinTrophyResult < 1 && !LegendaryDay ? null : trophies.ToString().Translate());
        targetTrophyText.Color = ColorHelper.GetColor(trophies switch
        {
            PotentialTrophyReward.EVEN => ColorHelper.ColorPresets.Unique,
            PotentialTrophyReward.LOWER => ColorHelper.ColorPresets.Elite,
            _ => ColorHelper.ColorPresets.Hero,
        });
    }

    /// <summary>Shows what a scan has found out.</summary>
    public void RevealMatchInfo()
    {
        hasScanned = true;
        scanButton.Object.Active = scanHint.Object.Active = false;
        if (targetShip is not { } ship || targetUser is not { } user) return;
        ShowTarget(ship, user, user.ShownTrophy.ToString(CultureInfo.InvariantCulture));
        targetHpPanel.Object.Active = true;
        // The bar counts whole hundreds: a MaxHp of 1550 gives 15.
        targetHpPanel.InitBar(StatusBarPanel.BarType.Hull, (int)(ship.MaxHp / 100));
        // For a ship that is only looked at, the scan ends with name, trophies and hull; the rows
        // below need a battle.
        if (Battles.currentBattle is not { } battle || MatchmakingController.inspectedUserId != 0) return;
        toggleViewButton.Object.Active = true;
        ShowLoot(targetMineralPanel, Exact(battle.AttackerWinMineralsResult, battle.AttackerBaseWinMineralsResult),
            targetMineralLossText, battle.AttackerLoseMineralsResult);
        ShowLoot(targetGasPanel, Exact(battle.AttackerWinGasResult, battle.AttackerBaseWinGasResult), targetGasLossText,
            battle.AttackerLoseGasResult);
        ShowLoot(targetTrophyPanel, Exact(battle.WinTrophyResult, battle.WinTrophyResult), targetTrophyLossText,
            battle.LoseTrophyResult);
        lossTitle.Active =
            battle.AttackerLoseMineralsResult + battle.AttackerLoseGasResult + battle.LoseTrophyResult > 0;
    }

    public void ScanShip(ShipEntity? shipEntity)
    {
        // Nothing may be chosen while the answer is awaited. FinishScanAnimation gives back all
        // but the scan button, which RevealMatchInfo hides.
        scanButton.Interactable = matchmakingStartBattleButton.Interactable =
            matchmakingKeepLookingButton.Interactable = matchmakingCancelButton.Interactable = false;
        hasScanned = true;
        // MatchMakingTimer reads the end date anew in each frame, so moving it lengthens a
        // countdown that already runs. A challenge gets no extra time unless it is a replay.
        if (Battles.currentBattle is { } battle && (battle.ChallengeDesign == null || battle.isReplay))
            matchmakingTimerEndDate = matchmakingTimerEndDate.AddSeconds(TimeOfAScan);
        Run(ScanAnimation(), "Scan");
    }

    public void FinishScanAnimation()
    {
        matchmakingCancelButton.Interactable =
            matchmakingStartBattleButton.Interactable = matchmakingKeepLookingButton.Interactable = true;
        // This also ends the loop in ScanAnimation, which checks it before each sweep.
        scanEffect.Object.Active = false;
        RevealMatchInfo();
    }

    /// <summary>A beam that sweeps until the answer is in.</summary>
    private IEnumerator<Wait> ScanAnimation()
    {
        const float Sweep = 0.5f;
        scanEffect.Object.Active = true;
        try
        {
            for (var narrow = true; scanEffect.Object.Active; narrow = !narrow)
            {
                scanEffect.Object.ScaleTo(new(narrow ? 0.01f : 1, 1, 1), Sweep).With(Ease.Linear);
                yield return Wait.Seconds(Sweep);
            }
        }
        finally
        {
            scanEffect.Object.Active = false;
        }
    }

    /// <summary>
    /// Returns null if there is nothing to win, so that the row disappears. A win of 600 with 500
    /// regular and a capacity of 12000 has the ratio 0.05, which gives POOR with +20%. A bonus that
    /// rounds to less than 1% is left out.
    /// </summary>
    private static string? Guess(int win, int regular, int capacity)
    {
        if (win < 1) return null;
        // Dividing by a capacity of 0 would give infinity, and GetReward would call that a
        // JACKPOT.
        var word = GetReward(capacity == 0 ? 0 : (float)win / capacity).ToString().Translate();
        var bonus = regular < 1 ? 0 : (int)MathF.Round((float)win / regular * 100 - 100);
        return bonus < 1 ? word : $"{word} (<color=lime>+{bonus}%</color>)";
    }

    /// <summary>
    /// Splits a gain into its regular part and the extra: 120 with 100 regular reads 100 (+20),
    /// while 80 with 100 regular reads just 80.
    /// </summary>
    private static string? Exact(int win, int regular) =>
        win < 1 ? null : win - regular < 1 ? $"{win}" : $"{regular} (<color=lime>+{win - regular}</color>)";

    /// <summary>Shows one kind of loot; without a text its row disappears.</summary>
    private void ShowLoot(SceneObject panel, string? text, Label? loss = null, int lost = 0)
    {
        panel.Active = text != null;
        // A panel that isn't listed here ends at the power score, so a new row needs its own case.
        var value = panel == targetMineralPanel ? targetMineralText
            : panel == targetGasPanel ? targetGasText
            : panel == targetSupplyPanel ? targetSupplyText
                : panel == targetTrophyPanel ? targetTrophyText
                : panel == targetScorePanel ? targetScoreText
                : targetPowerScoreText;
        value.Text = text ?? "";
        // Loss labels keep their state between calls. Those inside this panel are therefore set
        // each time, and the ones in other panels are left alone.
        foreach (var label in (Label[])[targetMineralLossText, targetGasLossText, targetTrophyLossText])
        {
            if (label.Object.Parent == panel) label.Object.Active = loss == label && lost > 0;
        }
        if (loss != null) loss.Text = $"-{lost}";
    }
}
