using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The keys of one action, in two slots. All keys of a slot have to be held together.</summary>
public sealed record QVSKeyInput(string Action, Key[] Primary, Key[] Secondary)
{
    public QVSKeyInput(string action, Key[] primary) : this(action, primary, []) { }
    public QVSKeyInput(string action, Key primary, Key secondary = Key.None)
        : this(action, Chord(primary), Chord(secondary)) { }

    internal string Write() =>
        JsonSerializer.Serialize(new { Action, Primary = Codes(Primary), Secondary = Codes(Secondary) });

    /// <summary>Null for a text that isn't one.</summary>
    internal static QVSKeyInput? Read(string text)
    {
        try
        {
            var stored = JsonSerializer.Deserialize<Stored>(text);
            return stored == null
                ? null
                : new QVSKeyInput(stored.Action ?? "", Keys(stored.Primary), Keys(stored.Secondary));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Stored(string? Action, int[]? Primary, int[]? Secondary);

    private static Key[] Chord(Key key) => key == Key.None ? [] : [key];
    private static int[] Codes(Key[] keys) => Array.ConvertAll(keys, static key => (int)key);
    private static Key[] Keys(int[]? codes) => Array.ConvertAll(codes ?? [], static code => (Key)code);
}
