namespace Quorvane.Game;

/// <summary>One battle as the server keeps it.</summary>
[XmlName("Battle")]
public partial class QVBattle : QVObject
{
    public int BattleId { get; set; }
}
