namespace Quorvane.Game;

/// <summary>The player's first fights, which are lessons.</summary>
public static class BattleLessons
{
    private const int Laser = 6;

    /// <summary>Whether the laser has all its power, so that there is nothing to teach about it.</summary>
    public static bool IsLaserFull => BattleController.Instance?.field.attackingShipEntity.battleRooms
        .Find(static room => room.RoomDesign?.RootRoomDesignId == Laser) is { } laser
            && laser.Room!.AssignedPower >= laser.AvailableSystemPower;

    /// <summary>Forgets a lesson that wasn't finished: it starts again.</summary>
    internal static void DropTutorial()
    {
        TutorialManager.DropTutorialStep(TutorialStep.FirstBattleStart);
        DropSecondLesson();
    }

    /// <summary>Ends the second lesson when its fight wasn't won. The next fight starts it again.</summary>
    internal static void DropSecondLesson()
    {
        TutorialManager.DropTutorialStep(TutorialStep.AdvancedBattleIntro);
        TutorialManager.FadeOutTutorial();
    }

    /// <summary>
    /// Ends a lesson with its battle. After a victory in the second one, the player knows enough.
    /// </summary>
    internal static void EndLessons(QVBattle battle)
    {
        var isSecond = TutorialManager.tutorialing && TutorialManager.currentStep is >= TutorialStep.AdvancedBattleIntro
            and <= TutorialStep.AdvanceBattleMonitor;
        if (isSecond && battle.OutcomeType == OutcomeType.AttackerWon)
            TutorialManager.CurrentStep = TutorialStep.AdvanceBattleMonitor;
        if (isSecond || battle.MissionDesignId == MissionDesign.First) TutorialManager.FadeOutTutorial();
    }
}
