/*
 * Scenarios that bring a screen into a certain state on a given canvas. StoryScenario loads a
 * practice mission, opens its scene and clicks through the given choices; its subclasses just
 * supply a mission and the texts of the buttons. The others first set up the player, the settings
 * or a quiz and then open the panel or scene that shows them. What a screen reads from static
 * fields is set before the screen is made.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A mission in its scene, some steps on.</summary>
public abstract class StoryScenario(int mission, params string[] choices) : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas) => PracticeMission.Prepare(mission, (design, message) =>
    {
        SettingsManager.Instance.SettingsApplied();
        // The scene gets its mission through static fields, so they have to be filled before Make
        // creates it.
        StorySceneController.currentMission = design;
        StorySceneController.currentMissionMessageId = message;
        // A message that came with the mission is what marks it as a surprise.
        StorySceneController.isSurpriseMission = message != null;
        var scene = Templates.Current.Get("Scenes/StoryScene").Make<StorySceneController>(canvas);
        scene.Object.Fill();
        scene.Run(Play(scene));
    });

    /// <summary>
    /// Clicks the choices in their order, each as soon as its button is usable. One that never
    /// turns up keeps the routine waiting, and the later ones aren't clicked. Without choices it
    /// ends at once.
    /// </summary>
    private IEnumerator<Wait> Play(StorySceneController scene)
    {
        foreach (var choice in choices)
        {
            yield return Wait.Until(() => ButtonOf(choice) is { IsUsable: true });
            ButtonOf(choice)!.Click();
        }

        // The choices are given as untranslated keys and compared in the current language. The
        // search is repeated at each check, so it also finds buttons that the story has created in
        // the meantime.
        Button? ButtonOf(string choice) => scene.Object.GetAll<Label>()
            .Find(label => label.IsRunning && label.Text == choice.Translate())?.Object.GetAbove<Button>();
    }
}

public sealed class InstantMission : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas) => PracticeMission.Prepare(id: 4, (design, _) =>
    {
        // ShowMenu reads this when the panel opens and tells no story without it.
        InstantMissionPanel.selectedMissionDesign = design;
        MenuPanelController.OpenMenuPanel(nameof(InstantMissionPanel), canvas);
    });
}

/// <summary>The missions of a level 3 captain who has done the first one.</summary>
public sealed class MissionsMenu : HomeOfACaptain
{
    public override int Frames => 200;

    protected override void Play()
    {
        CurrentPlayer.Instance.User!.CompletedMissionDesignIds = [1];
        // Reckoned from the current time, so the VIP status is still valid whenever the scenario
        // is run.
        CurrentPlayer.Instance.User.VipExpiryDate = SharedManager.CurrentTime().AddDays(1);
        CurrentPlayer.Instance.User.DailyMissionsAttemptedString = "8,8";
        Hud.OpenPanel(nameof(MissionsMenuPanel));
    }
}

/// <summary>In a tournament's finals with a pool of bonus stars; one mission isn't there every day.</summary>
public sealed class MissionsMenuWithBonus : HomeOfACaptain
{
    public override int Frames => 200;

    protected override void Play()
    {
        Finals.Prepare();
        // Clears this one flag and leaves the other settings as they are.
        SettingsManager.Instance.settings.Flags &= ~(long)SettingFlags.NewTournamentChanges;
        SettingsManager.Instance.settings.TournamentBonusScore = 20;
        CurrentPlayer.Instance.User!.CompletedMissionDesignIds = [1];
        CurrentPlayer.Instance.User.TournamentBonusScore = 12;
        // The mission has to exist in the loaded designs, since the result is used without a null
        // check.
        MissionManager.GetMissionDesignById(8)!.AvailableEveryXDays = 2;
        Hud.OpenPanel(nameof(MissionsMenuPanel));
    }
}

/// <summary>
/// Without choices the story stays where the player is first asked, while StoryPaid clicks "Pay"
/// and then "Continue" in the same mission.
/// </summary>
public sealed class StoryAtToll() : StoryScenario(3);
public sealed class StoryPaid() : StoryScenario(3, "Pay", "Continue");
public sealed class StoryVotes() : StoryScenario(5);
public sealed class StoryVoted() : StoryScenario(5, "Tailwind");

public sealed class QuizAsked : Scenario
{
    public override int Frames => 260;

    public override void Open(SceneObject canvas)
    {
        SettingsManager.Instance.SettingsApplied();
        // The quiz has to be in place before its scene is made. Each option is a kind and an id
        // joined by a colon, with bars between the options: eight of them here.
        UserManager.currentQuiz = new QVQuiz
        {
            QuizId = 1, Question = "Pick everything you can eat or drink.",
            OptionsString = "item:5|item:60|item:376|character:10|item:9|item:61|item:377|item:62"
        };
        var scene = Templates.Current.Get("Scenes/QuizScene").Make<QuizSceneController>(canvas);
        scene.Object.Fill();
        // The calls run in this order within one step: the story is moved on twice, then an option
        // is chosen. Its button must exist by that time, because it is used without a null check.
        Motion.After(scene, 3, () =>
        {
            scene.teller.ContinueMissionStory();
            scene.teller.ContinueMissionStory();
            scene.quizQuestionContentPanel.GetBelow<QuizButton>()!.QuizOptionSelected();
        });
    }
}
