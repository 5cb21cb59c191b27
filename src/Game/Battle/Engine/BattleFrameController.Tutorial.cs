namespace Quorvane.Game;

/// <summary>The first fight is a lesson.</summary>
public sealed partial class BattleFrameController
{
    private const int Laser = 6;

    public bool IsLesson => CurrentBattle is { IsLesson: true };

    /// <summary>There is nothing to be shown about giving it power.</summary>
    public static bool IsLaserFull => BattleController.Instance?.Field.attackingShipEntity.battleRooms
        .Find(static room => room.RoomDesign?.RootRoomDesignId == Laser) is { } laser && laser.Room!.AssignedPower >= laser.AvailableSystemPower;

    /// <summary>A lesson that wasn't finished begins anew.</summary>
    private static void DropTutorial()
    {
        TutorialManager.DropTutorialStep(TutorialStep.FirstBattleStart);
        DropSecondLesson();
    }

    /// <summary>Who was beaten learns the rest in the next fight.</summary>
    private static void DropSecondLesson()
    {
        TutorialManager.DropTutorialStep(TutorialStep.AdvancedBattleIntro);
        TutorialManager.FadeOutTutorial();
    }

    /// <summary>Who has won knows enough.</summary>
    private static void EndLessons(QVBattle battle)
    {
        var isSecond = TutorialManager.tutorialing && TutorialManager.currentStep is >= TutorialStep.AdvancedBattleIntro and <= TutorialStep.AdvanceBattleMonitor;
        if (isSecond && battle.OutcomeType == OutcomeType.AttackerWon) TutorialManager.CurrentStep = TutorialStep.AdvanceBattleMonitor;
        if (isSecond || battle.MissionDesignId == MissionDesign.First) TutorialManager.FadeOutTutorial();
    }
}
