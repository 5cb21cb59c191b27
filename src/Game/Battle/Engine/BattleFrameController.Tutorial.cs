namespace Quorvane.Game;

/// <summary>The first fight is a lesson.</summary>
public sealed partial class BattleFrameController
{
    private const int FirstMission = 1, LastStepOfFirstFight = 18;

    /// <summary>The player is being shown how to fight.</summary>
    public bool IsLesson => CurrentBattle is { MissionDesignId: FirstMission, AttackingQvUser.TutorialStatus: < LastStepOfFirstFight };

    /// <summary>A lesson that wasn't finished begins anew.</summary>
    private static void DropTutorial()
    {
        TutorialManager.DropTutorialStep(TutorialStep.FirstBattleStart);
        TutorialManager.FadeOutTutorial();
    }
}
