namespace Quorvane.Game;

/// <summary>A message to one player or to many.</summary>
[XmlName("Message")]
public partial class QVMessage : QVObject
{
    public int MessageId { get; set; }
    public string Message { get; set; } = "";
}
