/*
 * Offers the training orders for a crew member and carries them out. TrainingActions chooses by
 * TrainingDesignId, where 0 means that no training is going on. Finishing early goes through
 * AskToRush, which spends stored boost or vorazir. Either way ends in ShowTraining, unless the
 * boost leaves some time over or fails. ShowTraining hands its values to the results panel in
 * static fields, so they are written before the panel opens.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Trains crew, and shows the results.</summary>
public sealed partial class CrewHandling
{
    private static IEnumerable<SelectionAction> TrainingActions(CharacterMainEntity crew)
    {
        // Without this right the list stays empty, and even the progress of training is not
        // offered.
        if (!UserManager.MayAct(static may => may.canDeployCrew)) yield break;
        if (crew.Character.TrainingDesignId == 0)
        {
            // A guest would take what it learns home, so only the player's own crew trains. On a starbase all crew are
            // guests.
            if ((UserManager.stationLogin || !crew.Character.IsBorrowedCrew)
                && crew.CurrentRoom.OrNull() is { RoomDesign.RoomType: RoomType.Training, Room.constructing: false })
                yield return new(ActionPlace.Work, "Train", "icon.training", ActionColor.Green,
                    () => Open<GymMenuPanel>(crew, panel => panel.selectedCrew = crew.Object));
            yield break;
        }
        yield return new(ActionPlace.Work, "Training", "icon.training", ActionColor.Blue, () => ShowTraining(crew));
        // With no time left but the design still set, the training is over and its results are yet
        // to be seen. Then only the order above remains.
        if (crew.Character.TrainingTimeRemaining > 0 && UserManager.MayAct(static may => may.canSpeedUpBuild))
            yield return new(ActionPlace.Rush, "Finish", "icon.speedUp", ActionColor.Amber,
                () => AskToRush(crew))
            { Cost = BoostGaugeUI.CanUseBoostGauge ? null : RushPrice(crew) };
    }

    /// <summary>The panel pays and ends the training as it opens, and shows what it has brought.</summary>
    private static void PayToFinish(CharacterMainEntity crew) => ShowTraining(crew, rushed: true);

    /// <summary>Shows the progress of training. Once its time is up, it ends, and shows what it has brought.</summary>
    private static void ShowTraining(CharacterMainEntity crew, bool rushed = false, QVCharacter? boosted = null)
    {
        // All five fields are written each time. A value left from the last crew member, such as
        // rushed being true, would otherwise apply to this one.
        TrainingResultsMenuPanel.selectedCharacterEntity = crew;
        TrainingResultsMenuPanel.trainingDesign = crew.Character.TrainingDesign;
        TrainingResultsMenuPanel.rushed = rushed;
        TrainingResultsMenuPanel.canceled = false;
        TrainingResultsMenuPanel.gaugeRushCharacter = boosted;
        Open<TrainingResultsMenuPanel>(crew);
    }

    private static QVResourceGroup RushPrice(CharacterMainEntity crew) =>
        SharedManager.RushPrice(crew.Character.TrainingTimeRemaining, Haste.Training).ToVorazirObject();

    /// <summary>Stored boost goes first, if there is any.</summary>
    private static void AskToRush(CharacterMainEntity crew)
    {
        // Serves only the check and the question below. PayToFinish is given no amount.
        var price = RushPrice(crew);
        if (BoostGaugeUI.CanUseBoostGauge)
            BoostGaugeUI.Ask("Finish".Translate(), "Speed up training by {0}?", crew.Character.TrainingTimeRemaining,
                () =>
                {
                    // Boosted takes this panel down again, whatever the reply.
                    AlertController.ShowWaitPanel("Please wait...".Translate());
                    TrainingManager.Instance.RushTrainingBoostGauge(crew.Character.CharacterId,
                        new(crew.Object, (trained, _, _, error) => Boosted(crew, trained, error)));
                });
        else if (UserManager.Vorazir < price.quantity) SharedManager.ShowInsufficientVorazirDialogue(price);
        else AlertController.ShowOptionPanel("Finish".Translate(),
            "Finish training for {0} {1}?".Filled(price.Written, price.GetRewardName()),
            () => PayToFinish(crew));
    }

    /// <summary>
    /// Tells three replies apart. An error or a missing character goes to ReloadOnFailure, a design
    /// of 0 means that the boost was enough and the results are shown, and any other design means
    /// that training goes on with less time left.
    /// </summary>
    private static void Boosted(CharacterMainEntity crew, QVCharacter? trained, QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null || trained == null)
            AlertController.ReloadOnFailure(error ?? new QVServerMessage(QVServerMessage.Unknown.Translate()));
        else if (trained.TrainingDesignId == 0) ShowTraining(crew, boosted: trained);
        else
        {
            // The new data goes in first, because RemindOfEnd is given this character and would
            // otherwise work from the old times.
            crew.Character.MapTrainingData(trained);
            crew.ResetTrainTimer();
            TrainingManager.RemindOfEnd(crew.Character);
            Hud.SelectionMenu.Refresh();
        }
    }

    /// <summary>
    /// The panel is filled before the crew member is deselected, and both happen in the callback
    /// that receives the panel.
    /// </summary>
    private static void Open<T>(CharacterMainEntity crew, Action<T>? fill = null)
        where T : MenuPanel => MenuPanelController.Open<T>(panel =>
        {
            fill?.Invoke(panel);
            Hud.Deselect(crew.Object);
        });
}
