namespace Quorvane.Engine;

/// <summary>
/// One object's wishes for the group that places it. <see cref="None"/> leaves a value to the content.
/// </summary>
public sealed class LayoutElement : Component
{
    public const float None = -1;

    private float minWidth = None, minHeight = None;
    private float preferredWidth = None, preferredHeight = None;
    private float flexibleWidth = None, flexibleHeight = None;
    private float aspect;
    private bool ignore;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    /// <summary>The element's share of the space that is left.</summary>
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>Width divided by height: the width decides the height. 0 sets no ratio.</summary>
    public float Aspect { get => aspect; set => Set(ref aspect, value); }

    /// <summary>Groups leave it where it is.</summary>
    public bool Ignore
    {
        get => ignore;
        set
        {
            if (ignore == value) return;
            ignore = value;
            Object?.ContentChanged();
        }
    }

    /// <summary>Both flexible sizes.</summary>
    [NotCopied]
    public float Grow
    {
        get => flexibleWidth;
        set
        {
            FlexibleWidth = value;
            FlexibleHeight = value;
        }
    }

    /// <summary>Whether a value is a wish; otherwise it is <see cref="None"/>.</summary>
    internal static bool IsSet(float wish) => wish >= 0;

    internal float Min(bool horizontal) => horizontal ? minWidth : minHeight;

    internal float Preferred(bool horizontal) => horizontal ? preferredWidth : preferredHeight;

    internal float Flexible(bool horizontal) => horizontal ? flexibleWidth : flexibleHeight;

    internal override void OnSwitched() => Object.ContentChanged();

    private void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        Object?.ContentChanged();
    }
}
