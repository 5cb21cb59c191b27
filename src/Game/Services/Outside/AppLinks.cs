using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Links of the game's own kind, by which other programs open it.</summary>
public sealed class AppLinks
{
    public const string Scheme = "qvs://";

    /// <summary>The link with which the program was started; empty without one.</summary>
    public string Start { get; set; } = "";

    /// <summary>Raised for each link that comes while the program runs.</summary>
    public Signal<string> Opened { get; } = new();
}
