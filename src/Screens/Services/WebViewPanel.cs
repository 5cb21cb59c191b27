using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a web page.</summary>
public sealed partial class WebViewPanel : MenuPanel
{
    /// <summary>What it opens next.</summary>
    [PerSession] public static partial string? urlLink { get; set; }
}
