namespace Quorvane.Game;

/// <summary>A scene that stops until the player has shown not to be a program.</summary>
public interface IAlarmScene
{
    void TriggerAlarm();
}
