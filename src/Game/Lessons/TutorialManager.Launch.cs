using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The lesson with which a returning player goes on. Each step that it leads to can begin on the home screen.
/// </summary>
public static partial class TutorialManager
{
    /// <summary>A step that was left goes back to the last of these that isn't after it.</summary>
    private static readonly TutorialStep[] Checkpoints =
    [
        TutorialStep.None, TutorialStep.WaitConstruction, TutorialStep.CollectMineral, TutorialStep.BattleEnd,
        TutorialStep.CrewDescription, TutorialStep.WaitBedroomUpgrade,
        TutorialStep.TapRecruit, TutorialStep.CloseAchievementPanel, TutorialStep.PostAssigningCharacter2,
        TutorialStep.TapShopShipCategory, TutorialStep.ShipUpgradingExplaination,
        TutorialStep.ExpGoodLuck, TutorialStep.EndPhase,
    ];

    /// <summary>A fight that was cut off still has to be ended: it may skip lessons.</summary>
    [PerSession] private static partial bool hasFightToEnd { get; set; }

    /// <summary>Decides where the lessons go on, once all of the player's data is there.</summary>
    public static void InitTutorialStatus()
    {
        hasFightToEnd = BattleManager.unfinalizedBattle != null;
        var user = UserManager.Instance.user;
        isKnown = true;
        phase = null;
        currentPhaseObject = null;
        isCurrentPhaseEnd = true;
        CurrentStep = (TutorialStep)Math.Max(0, user.TutorialStatus);
        // Lessons that were switched off aboard the starbase begin again on the player's own ship,
        // so the record decides.
        tutorialSkipped = user.UserHasStatus(UserStatus.SkippedTutorial);
        TutorialTips.tipsSkipped = TutorialTips.HasSkippedTips;
        if (Configuration.IsBattleVerificationUser || UserManager.stationLogin || tutorialSkipped || Level > LastLevel)
        {
            // The lessons are off until the next login, unless the player has skipped them.
            tutorialSkipped = true;
            SwitchOffTutorial();
            return;
        }
        if (!IsEndPhaseSatisfied) CurrentStep = Checkpoints.Last(checkpoint => checkpoint <= step);
        ForwardTutorial();
        // After the first fight a lesson asks the player to raise the captain's level, which takes the experience.
        if (step > TutorialStep.WaitForBattleEnd && Ship?.PlayerQVCharacter is { Level: <= 1 } captain)
            captain.Xp = Math.Max(captain.Xp, captain.MaxXP);
    }

    /// <summary>Goes on with the lessons at home after a fight that was cut off.</summary>
    public static void CatchUp()
    {
        if (!hasFightToEnd || !tutorialing) return;
        hasFightToEnd = false;
        ForwardTutorial();
        BroadcastDoTutorial();
    }

    /// <summary>The player wants to find things out alone.</summary>
    public static void SkipTutorial()
    {
        tutorialSkipped = true;
        var isSecond = step >= TutorialStep.EndPhase;
        CurrentStep = isSecond ? TutorialStep.EndAITutorial : TutorialStep.EndPhase;
        UserManager.Instance.UpdateTutorialStep((int)step);
        if (!isSecond) UserManager.Instance.SetUserStatusState(UserStatus.SkippedTutorial, isOn: true);
        SwitchOffTutorial();
    }

    /// <summary>
    /// Lessons about things that the player has already done are passed over. Rooms under construction count as bought.
    /// </summary>
    private static void ForwardTutorial()
    {
        if (Ship is not { } ship) return;
        var user = UserManager.Instance.user;
        if (IsEndPhaseSatisfied)
        {
            CurrentStep =
                Level >= FirstFreeLevel && step >= LastTutorialStep ? LastTutorialStep : TutorialStep.EndPhase;
            SwitchOffTutorial();
            return;
        }
        if (step >= TutorialStep.EndPhase && Level == 1) CurrentStep = TutorialStep.ShowWelcome;
        if (step <= TutorialStep.WaitForBattleEnd && !SkipToLaser(ship)) return;
        foreach (var lesson in Lessons)
        {
            if (step < lesson.Last && lesson.IsDone(ship)) CurrentStep = lesson.Last;
        }

        var missions = user.CompletedMissionDesignIds.Count;
        var wonMissions = BattleManager.Instance.SuccessfulMissionBattlesCount;
        var wonBattles = user.PVPAttackWins;
        if (missions > 0 && (wonMissions > 1 || wonBattles > 0)) SkipToShip(ship, user);
        if (missions > 0 && (wonMissions > 2 || wonBattles > 1) && Level > 1 && step <= TutorialStep.EndPhase)
        {
            if (step < TutorialStep.EndPhase) AnalyticsHelper.LogEvent("tutorial_complete");
            EndLessons();
        }
    }

    /// <summary>The player needs no more of them.</summary>
    public static void EndLessons()
    {
        CurrentStep = TutorialStep.EndPhase;
        UserManager.Instance.UpdateTutorialStep((int)step);
        SwitchOffTutorial();
    }

    /// <summary>Goes on with the first laser. False until there is one: all other lessons come after it.</summary>
    private static bool SkipToLaser(QVMainShip ship)
    {
        var lasers = ship.Rooms.Where(static room => room.RoomDesign?.RoomType == RoomType.Laser).ToList();
        var isBuilt = lasers.Exists(static room => room.RoomStatus != RoomStatus.Building);
        if (isBuilt) CurrentStep = TutorialStep.CollectMineral;
        else CurrentStep = lasers.Count > 0 ? TutorialStep.PlaceMiningRoom : TutorialStep.None;
        return isBuilt;
    }

    /// <summary>The lesson on the next hull is only for players who can pay for it.</summary>
    private static void SkipToShip(QVMainShip ship, QVUser user)
    {
        if (step >= TutorialStep.ExpGoodLuck)
        {
            if (user.HasUserRegisterAccount) CurrentStep = TutorialStep.EndPhase;
        }
        else if (Level > 1) CurrentStep = TutorialStep.ShipUpgradingExplaination;
        else if (ship.UpgradeShipDesignId != 0) CurrentStep = TutorialStep.TapShipUpgradeButton;
        else if (step >= TutorialStep.PostAssigningCharacter2)
            CurrentStep = CanAffordNextShip ? TutorialStep.AdvanceBattleMonitor : TutorialStep.PostAssigningCharacter2;
    }

    internal static bool CanAffordNextShip =>
        Ship is { } ship && ShipManager.GetUpgradeShipDesignFromShipDesignId(ship.ShipDesignId) is { } next
        && ship.TotalMinerals >= next.UpgradeCost.GetResourceGroupByType(CurrencyType.Mineral);
}
