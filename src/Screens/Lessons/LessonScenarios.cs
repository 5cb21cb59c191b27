using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A lesson as the player meets it at home.</summary>
public abstract class LessonScenario(TutorialStep step) : HomeScenario
{
    public override int Frames => 260;

    protected override void Play()
    {
        FeatureManager.allowSkipTutorial = true;
        TutorialManager.InitTutorialStatus();
        TutorialManager.CurrentStep = step - 1;
        TutorialManager.LaunchTutorial();
    }
}

public sealed class LessonWelcome() : LessonScenario(TutorialStep.ShowWelcome);
public sealed class LessonShop() : LessonScenario(TutorialStep.TapStore);

/// <summary>The room is lit in the hand as well as its place.</summary>
public sealed class LessonPlacing() : LessonScenario(TutorialStep.PlaceMiningRoom)
{
    private const int MiningLaser = 6;

    protected override void Play()
    {
        Home.rooms.BuyRoom(Designs.Find<RoomDesign>(MiningLaser)!);
        base.Play();
    }
}

public sealed class LessonCaptain() : LessonScenario(TutorialStep.SelectUpgradeCharacter);
