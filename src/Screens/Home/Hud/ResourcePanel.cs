using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The column of counters for what the player owns. Tapping one opens a menu beside it.</summary>
public sealed partial class ResourcePanel : Component
{
    public delegate void UpdateResourcePanel();

    private static readonly SessionValue<Signal> Refreshed = new(static () => new Signal());

    /// <summary>Every counter that lives shows the present amounts.</summary>
    public static void UpdateAllResourcePanels() => Refreshed.Value.Raise();

    protected override void OnCreated() => Refreshed.Value.Add(this, UpdateUI);

    public void UpdateUI() => Later.Answer();
}
