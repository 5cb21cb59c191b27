namespace Quorvane.Sounds;

/// <summary>
/// A loop written in steps of the scale: one chord a bar, one figure of eight notes over every chord, and a melody of
/// eight notes a bar. A dot rests, a dash holds, an apostrophe lifts the note before it by an octave.
/// </summary>
public sealed record Song(string Name, int Tempo, double Root, int[] Scale, string Chords, string Figure, string Melody,
    string Drums = "")
{
    public static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11], Minor = [0, 2, 3, 5, 7, 8, 10],
        Dorian = [0, 2, 3, 5, 7, 9, 10], Lydian = [0, 2, 4, 6, 7, 9, 11];

    /// <summary>The instruments of the melody and of the figure.</summary>
    public (Instrument Lead, Instrument Pluck) Sound { get; init; } = (Instrument.Violin, Instrument.Bell);

    /// <summary>Eight notes a bar over the chord's lowest one; ">" leads to the next bar's.</summary>
    public string Bass { get; init; } = "1---1->-";

    /// <summary>The parts that follow before the song starts again: each as long and as lively as it likes.</summary>
    public Verse[] Verses { get; init; } = [];

    private double Eighth => 30.0 / Tempo;

    private double Pitch(int step) =>
        Root * Math.Pow(2, (Scale[(step % 7 + 7) % 7] + 12 * Math.Floor(step / 7.0)) / 12);

    private int Beats => Chords.Length * 8;

    public Stage Render()
    {
        const float echo = 0.4f, tuneReverb = 0.16f, rhythmReverb = 0.03f;
        const double seconds = 1.5;
        Song[] parts = [this, .. Verses.Select(verse => this with
        {
            Chords = verse.Chords, Figure = verse.Figure ?? Figure, Melody = verse.Melody, Drums = verse.Drums ?? Drums,
        })];
        int length = (int)(parts.Sum(part => part.Beats) * Eighth * Stage.Rate);
        Stage tune = new(length), chords = new(length), rhythm = new(length);
        double begin = 0;
        for (int i = 0; i < parts.Length; i++)
        {
            parts[i].PlayTune(tune, begin);
            parts[i].PlayChords(chords, begin);
            parts[i].PlayRhythm(rhythm, begin, parts[(i + 1) % parts.Length].Chords[0]);
            begin += parts[i].Beats * Eighth;
        }
        tune.Echo(Eighth * 3, echo);
        tune.Add(chords, 1);
        tune.Add(tune.Reverb(seconds), tuneReverb);
        tune.Add(rhythm, 1);
        tune.Add(rhythm.Reverb(seconds / 2), rhythmReverb);
        return tune;
    }

    /// <summary>All chords lie within the same octave, so that few of their notes move from one to the next.</summary>
    private void PlayChords(Stage stage, double begin)
    {
        const double lowest = 174;
        for (int bar = 0; bar < Chords.Length; bar++)
            foreach (int step in new[] { 0, 2, 4 })
            {
                double pitch = Within(lowest, Pitch(Chords[bar] - '1' + step));
                Instrument.Strings.Play(stage, pitch, begin + bar * 8 * Eighth, 8 * Eighth);
            }
    }

    /// <summary>Bass and drums.</summary>
    private void PlayRhythm(Stage stage, double begin, char after)
    {
        const double lowest = 54;
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            int chord = Chords[bar] - '1', next = (bar + 1 < Chords.Length ? Chords[bar + 1] : after) - '1';
            double root = Within(lowest, Pitch(chord)), target = Within(lowest, Pitch(next));
            foreach (var (beat, note, hold) in Notes(Bass))
            {
                int beside = next - target.CompareTo(root);
                double pitch = note == '>' - '1'
                    ? target * Pitch(beside) / Pitch(next) : root * Pitch(chord + note) / Pitch(chord);
                Instrument.Bass.Play(stage, pitch, begin + (bar * 8 + beat) * Eighth, hold * Eighth * 0.9);
            }
        }
        foreach (string line in Drums.Split(' '))
            for (int beat = 0; line != "" && beat < Beats; beat++)
                DrumSet.Play(stage, line[beat % line.Length], begin + beat * Eighth, beat % 2 == 0 ? 1 : 0.7);
    }

    private void PlayTune(Stage stage, double begin)
    {
        if (Melody.Count(letter => letter is not (' ' or '\'')) is var beats && beats != Beats)
            throw new InvalidOperationException($"The melody of {Name} has {beats} beats for {Chords.Length} bars.");
        for (int beat = 0; beat < Beats; beat++)
            if (Figure[beat % 8 % Figure.Length] is >= '1' and <= '9' and var note)
                Sound.Pluck.Play(stage, Pitch(Chords[beat / 8] - '1' + note - '1') * 2, begin + beat * Eighth, Eighth);
        foreach (var (beat, note, hold) in Notes(Melody))
        {
            int step = beat % 4 == 0 || hold > 2 ? Settle(note, Chords[beat / 8] - '1') : note;
            Sound.Lead.Play(stage, Pitch(step) * 2, begin + beat * Eighth, hold * Eighth);
        }
    }

    private static IEnumerable<(int Beat, int Note, int Hold)> Notes(string line)
    {
        int beat = 0;
        line = line.Replace(" ", "");
        for (int at = 0; at < line.Length; at++)
        {
            if (line[at] is not ('.' or '-' or '\''))
            {
                bool high = at + 1 < line.Length && line[at + 1] == '\'';
                int next = at + (high ? 2 : 1), hold = 1;
                while (next < line.Length && line[next++] == '-') hold++;
                yield return (beat, line[at] - '1' + (high ? 7 : 0), hold);
            }
            if (line[at] != '\'') beat++;
        }
    }

    private static double Within(double lowest, double pitch) =>
        pitch * Math.Pow(2, -Math.Floor(Math.Log2(pitch / lowest)));

    /// <summary>Notes that the ear rests on belong to the chord; any other step is next to one that does.</summary>
    private static int Settle(int step, int chord) => (((step - chord) % 7 + 7) % 7) switch
    {
        0 or 2 or 4 => step,
        6 => step + 1,
        _ => step - 1,
    };
}

/// <summary>A part of a longer song. What it leaves out is the same as at the song's beginning.</summary>
public sealed record Verse(string Chords, string Melody, string? Figure = null, string? Drums = null);
