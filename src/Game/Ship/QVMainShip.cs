namespace Quorvane.Game;

/// <summary>The player's own ship.</summary>
[XmlName("Ship")]
public partial class QVMainShip : QVShip;
