using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Fills stores and collects from all rooms at once.</summary>
public sealed partial class ResourceActions : HomePart
{
    public void CollectAllResources(Action? endAction, bool animate, bool serverCall) => Later.Answer(endAction);

    /// <summary>Closes the counters' menu, alerts and panels.</summary>
    public void DeactivateAllMenus() => Later.Answer();
}
