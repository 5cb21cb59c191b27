/*
 * Keeps a count for each name and returns it as a line of text; nothing is written here, so the
 * caller has to log it.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Counts calls by name, to find what is called too often.</summary>
public static partial class DebugMethodCall
{
    [PerSession(From = nameof(None))] private static partial Dictionary<string, int> _funcCallDictionary { get; }

    public static string DoMethodCallingCount(string methodName)
    {
        // A name not seen since the last Clear counts as 0, so its first call reports 1.
        var count = _funcCallDictionary.GetValueOrDefault(methodName) + 1;
        _funcCallDictionary[methodName] = count;
        return $"DebugMethodCall: --{methodName}: --called: {count}";
    }

    public static void Clear() => _funcCallDictionary.Clear();

    private static Dictionary<string, int> None() => [];
}
