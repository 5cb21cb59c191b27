using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A dark block. A tap on it means that the guide's words were read.</summary>
public sealed class TutorialMaskBehavior : Component
{
    /// <summary>The block was tapped.</summary>
    public void PointerIn() => Object.GetAbove<TutorialBlocker>()?.ChildTouched();

    protected override void OnCreated()
    {
        var pointer = Object.GetOrAdd<PointerEvents>();
        // The first half of a double click shows the whole line. The second one would send it away unread.
        pointer.On(PointerKind.Click).Add(this, click =>
        {
            if (!click.IsDouble) PointerIn();
        });
        // Things on the pointer can also be dragged into the light. The drag then begins on the dark, which has to take
        // it to hear of its end.
        pointer.On(PointerKind.Drag).Add(this, static _ => { });
        pointer.On(PointerKind.EndDrag).Add(this, static drag =>
        {
            if (drag.Over.OrNull() is { } lit && lit.Get<TutorialMaskBehavior>() == null)
                lit.Get<PointerEvents>()?.Handle(PointerKind.EndDrag, drag);
        });
    }
}
