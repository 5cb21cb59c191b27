using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Waits for tasks. They are plain values, so nothing has to be kept for later. Not used by the game.
/// </summary>
public static class Yielders
{
    private const int MaxHundredths = 1000;

    public static Wait EndOfFrame => Wait.EndOfFrame;

    public static Wait Get(float seconds) => Wait.Seconds(seconds);

    /// <summary>
    /// A random wait of more than min and up to max hundredths of a second; never more than ten seconds.
    /// </summary>
    public static Wait GetRandomFloat(int min, int max) =>
        Wait.Seconds(Math.Min(Random.Shared.Next(min, max) + 1, MaxHundredths) / 100.0);
}
