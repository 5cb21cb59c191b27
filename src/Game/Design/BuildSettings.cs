/*
 * Reads the settings file at the first Get and answers later calls from the frozen dictionary, so
 * edits to the file need a restart.
 */
using System.Collections.Frozen;
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Texts that whoever ships the game sets in content/settings.json, the same for game and server.</summary>
public static class BuildSettings
{
    /// <summary>
    /// With PublicationOnly a failed read isn't remembered: the next Get tries again. Threads may
    /// read at once, but one result is kept.
    /// </summary>
    private static readonly Lazy<FrozenDictionary<string, string>> Values = new(Read, LazyThreadSafetyMode.PublicationOnly);

    private static string File => Path.Combine(AppFiles.Folder("content"), "settings.json");

    public static string Get(string name) =>
        Values.Value.TryGetValue(name, out var value) ? value : throw new InvalidOperationException($"{File} lacks the setting {name}.");

    private static FrozenDictionary<string, string> Read() =>
        JsonSerializer.Deserialize<Dictionary<string, string>>(System.IO.File.ReadAllText(File), Json.Lenient)!.ToFrozenDictionary();
}
