using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A tab of the bank: which offers it shows, and how.</summary>
public partial class BankGroup
{
    [JsonPropertyName("a")] public string GroupName { get; set; } = "";
    [JsonPropertyName("b")] public int OrderIndex { get; set; }
    [JsonPropertyName("c")] public DisplayMode DisplayMode { get; set; }
    [JsonPropertyName("d")] public ButtonMode ButtonMode { get; set; }

    /// <summary>The filter for its offers; without one, all belong.</summary>
    [JsonPropertyName("e")] public string? FilterQueryString { get; set; }
    [JsonPropertyName("f")] public BackgroundMode BackgroundMode { get; set; }

    /// <summary>Names in other languages, such as "a_de".</summary>
    [JsonExtensionData] public Dictionary<string, JsonElement> Translations { get; set; } = [];

    /// <summary>Changes with the name: read it after the translation.</summary>
    [JsonIgnore] public string GroupId => $"{GroupName}_{OrderIndex}";

    public void SetGroupNameForLanguage(string? languageKey)
    {
        var key = "a_" + languageKey?.Trim();
        var found = Translations.FirstOrDefault(t => t.Key.Equals(key, StringComparison.OrdinalIgnoreCase)).Value;
        if (found.ValueKind == JsonValueKind.String && found.GetString() is { Length: > 0 } name) GroupName = name;
    }

    /// <summary>Empty for a text that can't be read: the bank then has no tabs.</summary>
    internal static List<BankGroup> ReadAll(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return [];
        try
        {
            return JsonSerializer.Deserialize<List<BankGroup>>(text, Json.Lenient) ?? [];
        }
        catch (JsonException e)
        {
            Log.Error("The bank's groups can't be read.", e);
            return [];
        }
    }
}
