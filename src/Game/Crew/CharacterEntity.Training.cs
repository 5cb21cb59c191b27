using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The figure while it trains in the gym.</summary>
public partial class CharacterEntity
{
    private GameTask? trainingStatTask;

    public void StartTraining()
    {
        StopWander();
        PlayTrainingAnimation();
        if (Character.TrainingData.Count > 0) StartTrainingStatGainChecker();
        ResetTrainTimer();
        // It is shown once the training is over. In the bank the same icon stands for lending.
        notification!.notificationIcon.SetImageSprite(SpriteManager.GetSpriteByKey("donatedIcon"));
    }

    /// <summary>Side by side, they run on the spot.</summary>
    public void PlayTrainingAnimation()
    {
        if (CurrentRoom.OrNull() is not { } room) return;
        var place = room.friendlyCharactersInRoom.IndexOf(this);
        currentGridPosition = place < 0 ? room.friendlyCharactersInRoom.Count : place;
        currentGrid = room.GetGridByPositionNum(currentGridPosition, isTargetingAnotherShip);
        if (currentGrid is { } cell) Position = cell.LocalPosition;
        SetLegsToWalk();
    }

    public void ResetTrainTimer() => CountDownTo(Character.TrainingEndDate, TrainingComplete);

    /// <summary>The icon invites a look at the result.</summary>
    public void TrainingComplete()
    {
        notification.OrNull()?.SetNotificationStates(iconState: true, textState: false);
        SetLegsToIdle();
    }

    public void StopTraining()
    {
        DestroyNotification();
        trainingStatTask?.Stop();
        trainingStatTask = null;
        SetLegsToIdle();
        NotificationController.CancelNotification(NotificationType.Training, Character.CharacterId);
    }

    public void StartTrainingStatGainChecker()
    {
        trainingStatTask?.Stop();
        trainingStatTask = Run(TrainingStatGainChecker());
    }

    public void RunTrainingStatGainAnimation(Training trainingGained)
    {
        var shown = Templates.Current.Get("StatGainAnimator").Make<StatGainAnimator>(Object);
        shown.SetStatGained(trainingGained);
        shown.StartAnimating();
    }

    /// <summary>Each point pops up when it is gained; earlier ones aren't shown.</summary>
    private IEnumerator<Wait> TrainingStatGainChecker()
    {
        var (start, now) = (Character.TrainingStartDate, SharedManager.CurrentTime());
        foreach (var gained in Character.TrainingData.Where(gained => start.AddSeconds(gained.Seconds) > now)
            .OrderBy(static gained => gained.Seconds).ToList())
        {
            yield return Wait.Until(() => SharedManager.CurrentTime() >= start.AddSeconds(gained.Seconds));
            RunTrainingStatGainAnimation(gained);
        }
    }
}
