namespace Quorvane.Engine;

/// <summary>Shows a share, such as health or progress. More than 1 is full, NaN is empty.</summary>
public sealed class Bar : Component
{
    private float value;

    /// <summary>The part that is stretched from the start to the value.</summary>
    public SceneObject Fill { get; set; } = null!;

    public float Value
    {
        get => value;
        set
        {
            this.value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (Fill.IsAlive()) ShowValue();
        }
    }

    protected override void OnCreated() => ShowValue();

    private void ShowValue()
    {
        if (!Fill.IsAlive()) return;
        Fill.AnchorMax = Fill.AnchorMax with { X = value };
        // An empty bar hides its fill: the sprite's own borders would still show as a sliver.
        Fill.Active = value > 0;
    }
}
