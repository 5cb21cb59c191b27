namespace Quorvane.Server.Tests;

/// <summary>Values that make sense for the names of a call's fields.</summary>
/// <param name="known">The values by names, among them the ids of each kind of thing, as "RoomId".</param>
internal sealed class CallValues(Dictionary<string, string[]> known, params string[] others)
{
    /// <summary>
    /// Ids of what the player has and of all designs, numbers of enumerations, or one of some others.
    /// </summary>
    public string[] Of(string name)
    {
        if (!known.TryGetValue(name, out var values))
            known[name] = values = IdOf(name) is { } id ? known[id] : AnyCall.NumbersOf(name) ?? others;
        return values;
    }

    public string Any(string name, Random random) => random.GetItems(Of(name), 1)[0];

    /// <summary>"toRoomId" and "characterId1" mean a room and a crew member.</summary>
    public string? IdOf(string name) => known.Keys
        .Where(key => key.EndsWith("Id", StringComparison.Ordinal) && name.TrimEnd('1', '2', 's').EndsWith(key,
            StringComparison.OrdinalIgnoreCase)).MaxBy(static key => key.Length);
}
