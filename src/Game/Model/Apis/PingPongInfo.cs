namespace Quorvane.Game;

/// <summary>Counts the heartbeats: each carries the number of the last reply.</summary>
public class PingPongInfo
{
    public int Number { get; set; }
}
