namespace Quorvane.Game;

/// <summary>One with a version: design tables and players' collections.</summary>
public abstract class DesignAbstractContainer : RecordContainer
{
    [XmlName("version")] public int Version { get; set; }
}
