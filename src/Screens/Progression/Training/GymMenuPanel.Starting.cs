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
        if (design.Cost is not { } price) BeginTraining(design, null);
        else PaymentHelper.Instance.AutoPayment(price, new(Object, purchase => BeginTraining(design, purchase)), shouldMakePayment: false, ignoreServerCall: false);
    }

    private void BeginTraining(TrainingDesign design, ServerPurchase? purchase)
    {
        if (purchase?.error is { } error)
        {
            Tell(error);
            return;
        }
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
