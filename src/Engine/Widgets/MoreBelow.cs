namespace Quorvane.Engine;

/// <summary>Fades the lower border of the list that it is on, and disappears as the list reaches its end.</summary>
public sealed class MoreBelow : Component
{
    protected override void OnLateFrame()
    {
        if (Object.GetAbove<ScrollArea>() is { } list)
            Get<OpacityGroup>()!.Alpha = Math.Clamp((list.Range.Y - list.Offset.Y) / Object.Height, 0, 1);
    }
}
