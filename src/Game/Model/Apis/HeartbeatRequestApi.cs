namespace Quorvane.Game;

public class HeartbeatRequestApi : UserRequestApi
{
    /// <summary>The date in the sortable form.</summary>
    public string? ClientDateTime { get; set; }
    public string? Checksum { get; set; }
    public PingPongInfo? PingPongInfo { get; set; }
}
