/*
 * Takes the scene from the outcome of the fight back to the main scene. End reports the result and
 * puts the end panel in place of the field. LeaveEnd then shows the new points and hands over to
 * GoOn, which either leaves at once or first lets the story speak. Leave is the last step on both
 * ways.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leaves the scene, after the last words of a story that went well.</summary>
public sealed partial class AdventureSceneController
{
    private const double LastWordsSeconds = 0.6;

    public AdventureEnd endPanel = null!;
    public StoryTeller storyEndPanel = null!;

    /// <summary>The chosen crew in its order, as the server wants it.</summary>
    private string ManualCommandsString
    {
        get
        {
            // The index is the place in the selection, counted from 0, so the second figure chosen
            // gets Index 1. The invariant culture keeps the numbers the same in every language.
            var orders = Battle.selectedCharacterEntities.Select(static (figure, index) =>
                string.Create(CultureInfo.InvariantCulture,
                    $"<Command Index=\"{index}\" CommandType=\"SelectCharacter\" Frame=\"0\" CharacterId=\"{figure.Id}\" />"));
            return $"<UserCommands><Commands>{string.Concat(orders)}</Commands></UserCommands>";
        }
    }

    public void End(OutcomeType outcome)
    {
        controlPanel.Object.Active = false;
        HideSelectTargetPanel();
        // Reported before the result is shown, because this call also activates the panel that
        // Show fills.
        endPanel.FinalizeBattle(Battle, outcome, ManualCommandsString);
        viewPort.Active = false;
        endPanel.Show(Battle, outcome);
    }

    private void LeaveEnd() => ShowNewPoints(GoOn);

    private void GoOn()
    {
        // A defeat, a surrender, or a step with missing or empty texts skips the story.
        if (CurrentBattle.OutcomeType != OutcomeType.AttackerWon
            || Step.EndDescriptionTexts is not { Count: > 0 } texts)
        {
            Leave();
            return;
        }
        endPanel.Get<OpacityGroup>()!.FadeTo(0, FadeSeconds).Then(() => endPanel.Object.Active = false);
        viewPort.Active = false;
        storyEndPanel.Object.Active = true;
        storyEndPanel.Tell(texts, onLeft: () =>
        {
            storyEndPanel.Get<OpacityGroup>()!.FadeTo(0, FadeSeconds);
            // Leaving waits 0.6 seconds, so that the fade of the story can be seen before the
            // scene changes.
            After(LastWordsSeconds, Leave);
        });
    }

    private void Leave()
    {
        HomeScene.noWarpAnimation = true;
        LoadNextScene(nameof(GameSceneName.MainScene), "Returning from mission...".Translate());
    }
}
