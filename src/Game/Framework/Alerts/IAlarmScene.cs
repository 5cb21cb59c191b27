namespace Quorvane.Game;

/// <summary>A scene that stops when the player has to prove to be one.</summary>
public interface IAlarmScene
{
    void TriggerAlarm();
}
