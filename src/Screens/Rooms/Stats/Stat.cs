namespace Quorvane.Screens;

/// <summary>One line of a list of values.</summary>
/// <param name="Bar">How far it has come, 0 to 1; null for a line without a bar.</param>
/// <param name="Change">What an upgrade, a level or a training changes.</param>
public sealed record Stat(string Title, string Value, float? Bar = null, StatChange? Change = null)
{
    /// <summary>
    /// A word in place of a number, yellow when an upgrade changes it, green when it is only gained by it.
    /// </summary>
    public static Stat Word(string title, string now, string next, bool isGain = false)
    {
        if (isGain) return new(title, $"<color=lime>{next}</color>");
        return new(title, now == next ? next : $"<color=yellow>{next}</color>");
    }
}

/// <param name="Bar">
/// The longer of the bars before and after the change: the excess is gained or lost. 0 if only the text shows it.
/// </param>
public sealed record StatChange(bool IsBetter, string Text, float Bar)
{
    /// <summary>Whether the number grows, be that good or bad.</summary>
    public bool Grows { get; init; }
}
