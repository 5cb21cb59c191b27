namespace Quorvane.Game;

/// <summary>The server's answer to a heartbeat. The next heartbeat carries its number.</summary>
[XmlName("HeartBeat")]
public partial class QVHeartBeat : QVObject
{
    [XmlName("number")] public string Number { get; set; } = "";
    [XmlName("success")] public string Success { get; set; } = "";
}
