using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Works something out from sizes: before its first frame and whenever its own rectangle has another size.
/// </summary>
public abstract class SizeFollower : Component
{
    public abstract void Refresh();

    protected override void OnStart() => Refresh();
    protected override void OnResized() => Refresh();
}
