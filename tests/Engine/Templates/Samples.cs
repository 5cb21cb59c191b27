using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Tests;

public enum SampleSize { Small, VeryLarge }

public class SampleBase : Component
{
    [NotCopied] public List<string> Calls = [];

    public SamplePart? Close { get; set; }

    private void HandleClose() => Calls.Add("close");
}

public sealed class SamplePanel : SampleBase
{
    public Label Title = null!;
    public SamplePart? Part { get; set; }
    public List<SamplePart> Tabs = [];
    public Template? Cell;
    public int Columns;

    public void Press(int number, string word = "") => Calls.Add($"press {number}{word}");
    public void Take(string value) => Calls.Add("take " + value);
    protected override void OnCreated() => Calls.Add($"created {Title.Text} {Tabs.Count}");
}

public sealed class SamplePart : Component
{
    private int limit = 10;
    private int value;

    public int Limit { get => limit; set => (limit, this.value) = (value, Math.Min(value, this.value)); }
    public int Value { get => value; set => this.value = Math.Min(value, Limit); }

    public Signal Clicked { get; } = new();
    [TemplateName("typed")] public Signal<string> Changed { get; } = new();
    public SamplePart? Partner { get; set; }
    public SamplePart[] Friends { get; set; } = [];
    public Vector2 Shift { get; set; }
}

public sealed class SampleValues : Component
{
    public double Number;
    public bool? Flag = true;
    public Color Color;
    public Edges Edges;
    public Rect Area;
    public SampleSize Kind;
    public Gradient? Gradient;
    public List<Vector2> Points = [];
    public int[] Counts = [];
    public IReadOnlyList<string> Words = [];
    public List<Template> Cells = [];
}
