/*
 * Takes the chosen training from the button press to its start. ConfirmTraining gives the cost
 * check BeginTraining as its next step, which sends the request behind a wait panel, and
 * TrainingStarted handles the reply.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Pays for training, and starts it.</summary>
public sealed partial class GymMenuPanel
{
    public void ConfirmTraining()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (currentTrainingDesignSelection is not { } design) return;
        CostCheck.Cover(Object, design.Cost, () => BeginTraining(design));
    }

    private void BeginTraining(TrainingDesign design)
    {
        if (Member.OrNull()?.Character is not { } crew) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        TrainingManager.Instance.AddTraining(design.TrainingDesignId, crew.CharacterId,
            SharedManager.CurrentTime().ToString("s", CultureInfo.InvariantCulture),
            (_, failure) => TrainingStarted(failure));
    }

    private void TrainingStarted(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowRefusal(error);
        // The crew member is looked up again, because it may have gone while the request was under
        // way. After an error the panel stays open.
        if (error != null || Member.OrNull() is not { Character: { } crew } figure) return;
        figure.StartTraining();
        TrainingManager.RemindOfEnd(crew);
        HandleClose();
    }
}
