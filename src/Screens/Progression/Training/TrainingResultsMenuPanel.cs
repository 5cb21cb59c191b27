using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What training did to a crew member, or has done so far.</summary>
public sealed partial class TrainingResultsMenuPanel : MenuPanel
{
    private const double ShowTime = 0.5, MinTimeToCancel = 5;

    public SceneObject loadingPanel = null!;
    public Button cancelButton = null!;

    private Action? updateAction;
    private bool preventClose;

    /// <summary>An item has trained the crew member. Training in the gym, if there is any, goes on.</summary>
    private bool isFromItem;

    /// <summary>Set before the panel opens. The figure's record is the crew member as it was before.</summary>
    [PerSession] public static partial CharacterEntity? selectedCharacterEntity { get; set; }
    [PerSession] public static partial TrainingDesign? trainingDesign { get; set; }

    /// <summary>The player wants to pay to finish now, which happens as the panel opens.</summary>
    [PerSession] public static partial bool rushed { get; set; }

    /// <summary>The player wants to cancel the training, which happens as the panel opens.</summary>
    [PerSession] public static partial bool canceled { get; set; }

    /// <summary>The crew member as it came back when stored boost had finished its training.</summary>
    [PerSession] public static partial QVCharacter? gaugeRushCharacter { get; set; }

    private static QVCharacter? Before => selectedCharacterEntity.OrNull()?.Character;

    /// <summary>Opens with a result that is already there.</summary>
    /// <param name="xpOverride">Only experience was gained.</param>
    public static void OpenMenuWithResults(QVCharacter character, bool xpOverride, Action? endAction)
    {
        if (MenuPanelController.CreateMenuPanel(nameof(TrainingResultsMenuPanel),
                    GameController.CurrentSceneController?.GetMenuPanel())?.Get<TrainingResultsMenuPanel>()
                is not { } panel)
            return;
        panel.Object.Active = true;
        panel.ShowResults(character, xpOverride, endAction);
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        if (Before is not { } crew) return;
        var done = new TrainingResultsCompletionHandler(Object,
            (trained, xp, end, error) => UpdateTrainingResults(trained, xp, end == null ? null : end.Invoke, error));
        var stored = gaugeRushCharacter;
        gaugeRushCharacter = null;
        var isRunning = stored == null && !canceled && !rushed && crew.TrainingTimeRemaining > 0;
        var title = "Training Complete";
        if (isRunning) title = "Training In Progress";
        else if (canceled) title = "Training Canceled";
        ShowLoading(title, canClose: isRunning);
        if (stored != null) done.Invoke(stored, xpOverride: false, endAction: null, error: null);
        else if (canceled) TrainingManager.Instance.CancelTraining(crew.CharacterId, done);
        else if (rushed)
            TrainingManager.Instance.RushTraining(crew.CharacterId,
                SharedManager.CurrentTime().ToString("s", CultureInfo.InvariantCulture), done);
        else if (isRunning) TrainingManager.Instance.GetTrainingUpdate(crew.CharacterId, done);
        else TrainingManager.Instance.FinishTraining(crew.CharacterId, done);
    }

    /// <param name="xpOverride">The panel knows it from its opening, which made the row for experience.</param>
    public void UpdateTrainingResults(QVCharacter? trained, bool xpOverride, Action? endAction, QVServerMessage? error)
    {
        loadingPanel.Active = false;
        preventClose = false;
        if (error != null || trained == null || Before is not { } before)
        {
            AlertController.ShowReloadAlert(error?.Message ?? QVServerMessage.Unknown.Translate());
            return;
        }
        ShowGains(before, trained);
        var grown = TrainingGain.Stats.Where(stat => trained.ImprovementOf(stat) > before.ImprovementOf(stat)).ToList();
        before.MapTrainingData(trained);
        ShowStats(before, grown);
        cancelButton.Object.Active = !isFromItem && before.TrainingTimeRemaining > MinTimeToCancel
            && before.TrainingDesignId != 0;
        closeButton!.Active = !cancelButton.Object.Active;
        SoundManager.Instance.PlaySound("newCharacter.ogg");
        endAction?.Invoke();
        GameController.CurrentUIManager?.UpdateUI();
    }

    public void CancelTrainingClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var question = "Are you sure you want to cancel the {0} training of this crew? All stats and fatigue gained thus far will still be retained but only half of the training costs will be refunded.";
        AlertController.ShowOptionPanel("Cancel Training".Translate(),
            question.Filled($"<color=lime>{trainingDesign?.TrainingName}</color>"), CancelCrewTraining,
            countdownTime: 3);
    }

    /// <summary>Waits for a result that is on its way. One that is already there is shown first.</summary>
    public override void CloseMenu()
    {
        if (preventClose) return;
        if (updateAction is { } show)
        {
            SoundManager.Instance.PlaySound("Click.ogg");
            updateAction = null;
            show();
            return;
        }
        if (selectedCharacterEntity.OrNull() is { } figure)
        {
            figure.UpdateUI();
            if (figure.Character.TrainingDesignId == 0 && figure.CurrentRoom.IsAlive())
            {
                figure.StopTraining();
                figure.BeginWander(delay: 0);
            }
        }
        base.CloseMenu();
    }

    private void CancelCrewTraining()
    {
        if (Before is not { } crew) return;
        selectedCharacterEntity!.StopTraining();
        // The training may have ended while the player was being asked.
        ShowLoading(crew.TrainingTimeRemaining > 0 ? "Training Canceled" : "Training Complete", canClose: false);
        TrainingManager.Instance.CancelTraining(crew.CharacterId,
            new(Object, (trained, xp, _, error) => UpdateTrainingResults(trained, xp, endAction: null, error)));
    }

    private void ShowLoading(string title, bool canClose)
    {
        loadingPanel.Active = true;
        preventClose = !canClose;
        cancelButton.Object.Active = false;
        closeButton!.Active = false;
        InitializeTrainingResults(title.Translate(), xpOverride: false);
    }

    private void ShowResults(QVCharacter trained, bool xpOverride, Action? endAction)
    {
        base.ShowMenu();
        isFromItem = true;
        closeButton!.Active = false;
        cancelButton.Object.Active = false;
        loadingPanel.Active = false;
        InitializeTrainingResults("Crew Improvements".Translate(), xpOverride);
        updateAction = () => UpdateTrainingResults(trained, xpOverride, endAction, error: null);
        Motion.After(this, ShowTime, () =>
        {
            var show = updateAction;
            updateAction = null;
            show?.Invoke();
        });
    }
}
