namespace Quorvane.Game;

/// <summary>Another player's ship with its owner, as an inspection shows them.</summary>
public sealed class InspectData
{
    public QVUser? user { get; set; }
    public QVShip? ship { get; set; }

    /// <summary>The ship's element, from which rooms, crew and items can be read again.</summary>
    public string shipXML { get; set; } = "";
}
