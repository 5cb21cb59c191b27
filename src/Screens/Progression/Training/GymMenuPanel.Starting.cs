using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>From the price to the first push-up.</summary>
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
        if (Member.OrNone()?.Character is not { } crew) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        TrainingManager.Instance.AddTraining(design.TrainingDesignId, crew.CharacterId, SharedManager.CurrentTime().ToString("s", CultureInfo.InvariantCulture), (trained, failure) => TrainingStarted(design, trained, failure));
    }

    private void TrainingStarted(TrainingDesign design, QVCharacter? trained, QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null) Tell(error);
        if (error != null || Member.OrNone() is not { Character: { } crew } figure) return;
        figure.StartTraining();
        NotificationController.SendNotification("Crew Training Complete".Translate(), string.Format(CultureInfo.InvariantCulture, "Training for {0} is now complete.".Translate(), crew.BareName),
            Clock.Current.DeviceUtc.AddSeconds(design.Duration), NotificationType.Training, crew.CharacterId);
        HandleClose();
    }

    private static void Tell(QVServerMessage error) => AlertController.ShowRefusal(error);
}
