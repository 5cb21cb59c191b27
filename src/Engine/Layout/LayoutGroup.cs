namespace Quorvane.Engine;

/// <summary>
/// Places its object's children. Hidden and ignored ones are skipped, and bare ones that have neither content nor a
/// size. While it is off, everything stays where it is.
/// </summary>
public abstract class LayoutGroup : Component
{
    private Edges padding;
    private Alignment align;
    private bool keepsWidth;
    private readonly List<SceneObject> placed = [];

    public Edges Padding { get => padding; set => Set(ref padding, value); }
    public Alignment Align { get => align; set => Set(ref align, value); }

    /// <summary>
    /// The group keeps its width in a crowded row: its neighbours give way first, as texts do beside buttons.
    /// </summary>
    public bool KeepsWidth { get => keepsWidth; set => Set(ref keepsWidth, value); }

    /// <summary>Lays out again even if nothing seems to have changed.</summary>
    public void Rebuild() => Object?.ContentChanged();

    internal abstract float Preferred(bool horizontal);
    internal abstract void Arrange(bool horizontal);
    internal virtual float Minimum(bool horizontal, bool mayKeepWidth) => Preferred(horizontal);

    internal static bool Places(SceneObject child)
    {
        if (!child.Active || child.element is { Enabled: true, Ignore: true }) return false;
        return child.content != null || child.group != null || child.element != null
            || child.FixedLength(horizontal: true) != null || child.FixedLength(horizontal: false) != null;
    }

    protected List<SceneObject> Placed()
    {
        placed.Clear();
        for (var i = 0; i < Object.childCount; i++)
        {
            if (Places(Object.children[i])) placed.Add(Object.children[i]);
        }
        return placed;
    }

    /// <summary>0 at the start of a side, 0.5 in its middle, 1 at its end; heights count from the top.</summary>
    protected float AlignShare(bool horizontal) => horizontal ? align.Across() : align.Down();

    internal override void OnSwitched() => Object.ContentChanged();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Object?.ContentChanged();
    }
}
