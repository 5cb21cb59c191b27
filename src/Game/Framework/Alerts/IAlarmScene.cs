namespace Quorvane.Game;

/// <summary>A scene that stops until the player has proved that they aren't a program.</summary>
public interface IAlarmScene
{
    void TriggerAlarm();
}
