using Quorvane.Engine;

namespace Quorvane.Screens;

public enum LayoutFillUpSizeDirection { Left = 0, Right = 1, Top = 2, Bot = 3 }

/// <summary>Pushes a group so that a block fills the space that its siblings leave.</summary>
public sealed class LayoutFillUpSizeHelper : Component
{
    private Edges _originTargetFillUpOffsetPadding;
    private GameTask? refresh;

    /// <summary>The rectangle to fill, with the group inside it.</summary>
    public SceneObject targetFillUpRect = null!;
    public LayoutGroup targetFillUpRectLayoutGroup = null!;

    /// <summary>The group that is pushed.</summary>
    [TemplateName("targetLayoutGroup")] public LayoutGroup TargetLayoutGroup = null!;

    public LayoutFillUpSizeDirection direction;
    public int offset;

    public void Refresh()
    {
        refresh?.Stop();
        refresh = Run(ScheduleToRefresh());
    }

    public IEnumerator<Wait> ScheduleToRefresh()
    {
        yield return Wait.Frame;
        targetFillUpRectLayoutGroup.Padding = _originTargetFillUpOffsetPadding;
        TargetLayoutGroup.Padding = default;
        Push();
    }

    protected override void OnCreated() => _originTargetFillUpOffsetPadding = targetFillUpRectLayoutGroup.Padding;

    private void Push()
    {
        var isSideways = direction is LayoutFillUpSizeDirection.Left or LayoutFillUpSizeDirection.Right;
        var free = isSideways ? targetFillUpRect.Width : targetFillUpRect.Height;
        foreach (var child in targetFillUpRectLayoutGroup.Object.Children)
        {
            if (child.ActiveInScene) free -= isSideways ? child.Width : child.Height;
        }
        // Without free space there is nothing to fill up. The children's own group is moved by what they lack.
        var group = free > 0 ? TargetLayoutGroup : targetFillUpRectLayoutGroup;
        var space = free > 0 ? (int)(free + offset) : (int)MathF.Abs(free + offset);
        var padding = group.Padding;
        group.Padding = direction switch
        {
            LayoutFillUpSizeDirection.Left => padding with { Left = space },
            LayoutFillUpSizeDirection.Right => padding with { Right = space },
            LayoutFillUpSizeDirection.Top => padding with { Top = space },
            // Downwards it depends on where the children stand.
            _ => TargetLayoutGroup.Align switch
            {
                Alignment.UpperCenter => padding with { Bottom = space },
                Alignment.MiddleCenter => padding with { Top = space / 2, Bottom = space / 2 },
                _ => padding,
            },
        };
    }
}
