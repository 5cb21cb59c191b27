namespace Quorvane.Game;

/// <summary>A scene that stops until the player has proved not to be a program.</summary>
public interface IAlarmScene
{
    void TriggerAlarm();
}
