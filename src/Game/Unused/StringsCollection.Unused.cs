namespace Quorvane.Game;

/// <summary>Texts of which one is picked at random.</summary>
public sealed class StringsCollection
{
    public List<string> strings { get; set; } = [];

    public string GetRandomString() => strings.Count == 0 ? "" : strings[Random.Shared.Next(strings.Count)];
}
