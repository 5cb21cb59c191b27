using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The alarm, and the quiz that stops the main scene.</summary>
public static partial class AlertController
{
    [PerSession] private static partial Tween? alarmStop { get; set; }

    public static void ShowAlarm() => Canvas.OrNull()?.EnableAlarmEffect();

    public static void ShowTemporaryAlarm(float duration = 5)
    {
        if (!Canvas.IsAlive()) return;
        Canvas.EnableAlarmEffect();
        alarmStop?.Stop();
        alarmStop = Motion.After(Canvas, duration, StopAlarm);
    }

    public static void StopAlarm()
    {
        Canvas.OrNull()?.DisableAlarmEffect();
        alarmStop?.Stop();
        alarmStop = null;
    }

    /// <summary>Stops the main scene until the player has answered a quiz.</summary>
    public static void TriggerUserAuthenticationSequence()
    {
        SetupAlertCanvas();
        if (GameController.CurrentScene != GameSceneName.MainScene || Canvas!.vsTransitionScreen is { IsVisible: true })
            return;
        (GameController.CurrentSceneController as IAlarmScene)?.TriggerAlarm();
        ShowAlarm();
    }
}
