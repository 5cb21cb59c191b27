namespace Quorvane.Game;

/// <summary>The base of the lists that travel as one document with a version: design tables and players' collections.</summary>
public abstract class DesignAbstractContainer : QVObject
{
    [XmlName("version")] public int Version { get; set; }
}
