using static Quorvane.Sounds.Wave;

namespace Quorvane.Sounds;

/// <summary>What the guide speaks: syllables that mean nothing, and so the same in every language.</summary>
public static class Babble
{
    private const double High = 225, Low = 180, Length = 0.17, Pause = 0.09;

    /// <summary>A question rises at its end; a comma is a pause for breath.</summary>
    private static readonly string[] Lines =
    [
        "ba lo mi", "me do na lu", "no ba, lu mi do", "me no li?", "do na me ba lo", "mi lu, ba do ne", "na lo mi do?",
        "lu me, no ba li do na", "ba mi do", "ne lo, do lu mi ba", "do li na, me lo", "no mi ba do lu?",
    ];

    /// <summary>The two pitches at which the mouth makes a tone louder.</summary>
    private static (double First, double Second) Mouth(char vowel) => vowel switch
    {
        'a' => (800, 1250),
        'e' => (480, 1900),
        'i' => (300, 2300),
        'o' => (480, 880),
        _ => (330, 760),
    };

    public static IEnumerable<(string Name, Voice[] Voices)> All =>
        Lines.Select(static (line, i) => ($"babble{i + 1}", Speak(line)));

    private static Voice[] Speak(string line)
    {
        var words = line.Split(' ');
        var voices = new List<Voice>();
        double start = 0;
        for (int i = 0; i < words.Length; i++)
        {
            bool isLast = i == words.Length - 1, asks = words[i].EndsWith('?');
            // Every other syllable is said a little higher.
            double pitch = High - (High - Low) * i / words.Length + (i % 2 == 0 ? 0 : 9),
                length = Length * (isLast ? 1.7 : 1);
            voices.AddRange(Syllable(words[i], pitch, pitch * (asks ? 1.35 : isLast ? 0.82 : 0.96), length, start));
            start += length * 0.92 + (words[i].EndsWith(',') ? Pause : 0);
        }
        return [.. voices];
    }

    private static IEnumerable<Voice> Syllable(string sounds, double from, double to, double length, double start)
    {
        const double highest = 3000, hum = 0.045;
        var (first, second) = Mouth(sounds[1]);
        bool isHummed = sounds[0] is 'm' or 'n' or 'l';
        if (isHummed) yield return new(Sine, from, from, hum * 2, 0.35, start) { Attack = hum / 2, Decay = 1 };
        for (int n = 1; n * from < highest; n++)
        {
            double volume = 0.1 / n + 0.5 * Near(n * from, first, 130) + 0.22 * Near(n * from, second, 200);
            yield return new(Sine, n * from, n * to, length, volume,
                start + (isHummed ? hum : 0))
            { Attack = isHummed ? 0.03 : 0.012, Decay = 0.7 };
        }
    }

    private static double Near(double pitch, double middle, double width) =>
        1 / (1 + Math.Pow((pitch - middle) / width, 2));
}
