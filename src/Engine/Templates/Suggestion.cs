namespace Quorvane.Engine;

/// <summary>Finds the name that was meant by a mistyped one.</summary>
public static class Suggestion
{
    /// <summary>" Did you mean "title"?"; empty if no known name is close.</summary>
    public static string For(string wrong, IEnumerable<string> known)
    {
        var best = "";
        var maxSlips = wrong.Length < 4 ? wrong.Length / 2 : Math.Max(2, wrong.Length / 3);
        var bestDistance = maxSlips + 1;
        foreach (var name in known)
        {
            if (Math.Abs(name.Length - wrong.Length) >= bestDistance) continue;
            var distance = Distance(wrong, name);
            if (distance >= bestDistance) continue;
            best = name;
            bestDistance = distance;
        }
        return best.Length == 0 ? "" : $" Did you mean \"{best}\"?";
    }

    /// <summary>Letters to add, drop or change, without regard to case.</summary>
    private static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var corner = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var changed = corner + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                corner = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
