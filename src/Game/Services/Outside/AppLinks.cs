using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Links of the game's own kind, by which other programs open it.</summary>
public sealed class AppLinks
{
    public const string Scheme = "qvs://";

    /// <summary>The one that the program was started with.</summary>
    public string Start { get; set; } = "";

    /// <summary>Raised for each that comes while it runs.</summary>
    public Signal<string> Opened { get; } = new();
}
