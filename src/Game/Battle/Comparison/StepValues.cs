using System.Globalization;

namespace Quorvane.Game;

/// <summary>All values of a state by their names, to find out what differs.</summary>
public sealed class StepValues : StepSink
{
    private readonly List<(string Name, string Value)> values = [];
    private string owner = "";

    public static StepValues Of(BattleFrameController frames)
    {
        var values = new StepValues();
        StepState.Read(frames, values);
        return values;
    }

    public override void Begin(string kind, int id) =>
        owner = string.Create(CultureInfo.InvariantCulture, $"{kind} {id}");
    public override void Add(string name, long value) =>
        values.Add(($"{owner}.{name}", value.ToString(CultureInfo.InvariantCulture)));
    // 0 and −0 are the same to every step.
    public override void Add(string name, double value) =>
        values.Add(($"{owner}.{name}", (value == 0 ? 0 : value).ToString("R", CultureInfo.InvariantCulture)));
    public override void Add(string name, decimal value) =>
        values.Add(($"{owner}.{name}", value.ToString("0.############", CultureInfo.InvariantCulture)));

    /// <summary>The first differences, each with both values.</summary>
    public List<string> Against(StepValues other, int max)
    {
        var different = new List<string>();
        for (var i = 0; i < Math.Max(values.Count, other.values.Count) && different.Count < max; i++)
        {
            var (mine, theirs) = (values.ElementAtOrDefault(i), other.values.ElementAtOrDefault(i));
            if (mine == theirs) continue;
            // After the first difference in names all later values are shifted.
            if (mine.Name != theirs.Name)
            {
                different.Add($"{mine.Name ?? "nothing"} = {mine.Value} | {theirs.Name ?? "nothing"} = {theirs.Value}");
                break;
            }
            different.Add($"{mine.Name}: {mine.Value} | {theirs.Value}");
        }
        return different;
    }
}
