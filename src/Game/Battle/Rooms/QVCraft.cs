namespace Quorvane.Game;

/// <summary>A squadron as a battle keeps it, and as the server tells of it.</summary>
[XmlName("Craft")]
public partial class QVCraft : QVObject
{
    public int CraftId { get; set; }
}
