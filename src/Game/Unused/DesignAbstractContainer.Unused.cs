namespace Quorvane.Game;

/// <summary>A container with a version: a design table, or a collection of the player's.</summary>
public abstract class DesignAbstractContainer : RecordContainer
{
    [XmlName("version")] public int Version { get; set; }
}
