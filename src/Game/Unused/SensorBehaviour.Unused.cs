/*
 * Turns a click on its object into a call of ClickCallback; other pointer kinds are declined, and
 * without a callback nothing happens.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports when its object is tapped.</summary>
public sealed class SensorBehaviour : Component, IPointerTarget
{
    [NotCopied]
    public Action? ClickCallback { private get; set; }

    public bool Takes(PointerKind kind) => kind == PointerKind.Click;

    public void Handle(PointerKind kind, PointerEvent pointer) => ClickCallback?.Invoke();
}
