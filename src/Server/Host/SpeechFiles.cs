using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvane.Server;

/// <summary>
/// The guide's speech. A line is asked for by its digest; without a recording she babbles, each line in its own way.
/// </summary>
internal sealed partial class SpeechFiles
{
    private readonly Dictionary<string, string> recorded = [];
    private readonly List<string> babble = [];

    public SpeechFiles(IEnumerable<string> files)
    {
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            if (Name().IsMatch(Path.GetFileName(file))) recorded[Path.GetFileName(file)] = file;
            else babble.Add(file);
        }
    }

    public string? Find(string name)
    {
        if (!Name().IsMatch(name)) return null;
        if (recorded.GetValueOrDefault(name) is { } file) return file;
        if (babble.Count == 0) return null;
        var digest = uint.Parse(name.AsSpan(0, 8), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return babble[(int)(digest % babble.Count)];
    }

    [GeneratedRegex(@"\A[0-9a-f]{32}\.ogg\z")] private static partial Regex Name();
}
