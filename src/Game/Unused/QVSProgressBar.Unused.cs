using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A bar of equal blocks inside its own picture.</summary>
public sealed class QVSProgressBar : Component
{
    /// <summary>One block: an object with an image.</summary>
    public Template block = null!;

    /// <summary>How many blocks there are.</summary>
    public int value;

    public float marginLeft;
    public float marginRight;
    public float marginTop;
    public float marginBottom;
    public float spacing;

    /// <summary>The filled share from 0 to 1, or with <see cref="count"/> the number of lost blocks.</summary>
    public float percent;

    /// <summary>Makes <see cref="percent"/> a number of blocks.</summary>
    public bool count;
    public Color LossColor;
    public Color ShowColor = Color.White;

    [NotCopied]
    public List<Image> blocks { get; private set; } = [];

    protected override void OnStart()
    {
        if (value > 0) Refresh();
    }

    public void Refresh()
    {
        blocks.Clear();
        Object.DestroyChildren();
        var size = Object.Size;
        var width = value > 0 ? (size.X - (marginLeft + marginRight + spacing * (value - 1))) / value : 0;
        for (var i = 0; i < value; i++)
        {
            var made = block.Make<Image>(Object);
            made.Object.Size = new Vector2(width, size.Y - (marginBottom + marginTop));
            made.Object.LocalScale = Vector3.One;
            made.Object.LocalPosition = new Vector3(marginLeft - size.X / 2 + width / 2 + i * (width + spacing), 0, 0);
            made.SortingOrder = (Get<Image>()?.SortingOrder ?? 0) + 1;
            made.Color = ShowColor;
            blocks.Add(made);
        }
        if (count) SetCount((int)percent);
        else SetPercentage(percent);
    }

    public void UpdateProgressBar() => Refresh();

    public void UpdateWithValue(int value)
    {
        this.value = value;
        Refresh();
    }

    /// <summary>Colours this many blocks from the left as lost.</summary>
    public void SetCount(int count)
    {
        percent = count;
        foreach (var lost in blocks.Take(count)) lost.Color = LossColor;
    }

    /// <summary>Fills this share of the blocks. The last one is filled in part, by its alpha.</summary>
    public void SetPercentage(float percent)
    {
        this.percent = percent;
        var filled = Math.Clamp(percent, 0, 1) * value;
        var whole = (int)filled;
        for (var i = 0; i < blocks.Count; i++)
        {
            if (i < whole) blocks[i].Color = ShowColor;
            else if (i == whole) blocks[i].Color = ShowColor.WithAlpha(filled - whole);
            else blocks[i].Color = LossColor;
        }
    }
}
