namespace Quorvane.Sounds;

/// <summary>
/// A loop written in steps of the scale: one chord a bar, one figure of eight notes over every chord, and a melody of
/// eight notes a bar. A dot rests, a dash holds, an apostrophe lifts the note before it by an octave.
/// </summary>
public sealed record Song(string Name, int Tempo, double Root, int[] Scale, string Chords, string Figure, string Melody, string Drums = "")
{
    public static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11], Minor = [0, 2, 3, 5, 7, 8, 10], Dorian = [0, 2, 3, 5, 7, 9, 10], Lydian = [0, 2, 4, 6, 7, 9, 11];

    /// <summary>Colours of the melody and of the figure.</summary>
    public (Wave Lead, Wave Pluck) Sound { get; init; } = (Wave.Soft, Wave.Bell);

    /// <summary>What follows before it all begins anew: each verse as long and as lively as it likes.</summary>
    public Verse[] Verses { get; init; } = [];

    private double Eighth => 30.0 / Tempo;

    private double Pitch(int step) =>
        Root * Math.Pow(2, (Scale[(step % 7 + 7) % 7] + 12 * Math.Floor(step / 7.0)) / 12);

    private int Beats => Chords.Length * 8;

    public float[] Render()
    {
        Song[] parts = [this, .. Verses.Select(verse => this with { Chords = verse.Chords, Figure = verse.Figure ?? Figure, Melody = verse.Melody, Drums = verse.Drums ?? Drums })];
        var track = new float[(int)(parts.Sum(part => part.Beats) * Eighth * Track.Rate)];
        Play(track, parts, (part, start) => part.Tune(start));
        Track.Echo(track, Eighth * 3, 0.32f);
        Play(track, parts, (part, start) => part.Beat(start));
        return track;
    }

    private void Play(float[] track, Song[] parts, Func<Song, double, IEnumerable<Voice>> voices)
    {
        int beat = 0;
        foreach (var part in parts)
        {
            foreach (var voice in voices(part, beat * Eighth))
                voice.Play(track, loops: true);
            beat += part.Beats;
        }
    }

    private List<Voice> Tune(double begin)
    {
        var voices = new List<Voice>();
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            int chord = Chords[bar] - '1';
            double start = begin + bar * 8 * Eighth, length = 8 * Eighth;
            foreach (int step in new[] { 0, 2, 4 })
                foreach (double detune in new[] { 0.997, 1.003 })
                    voices.Add(new(Wave.Soft, Pitch(chord + step) * detune, Pitch(chord + step) * detune, length * 1.35, 0.075, start) { Attack = length * 0.35, Decay = 0.9 });
            voices.Add(new(Wave.Soft, Pitch(chord) / 2, Pitch(chord) / 2, length * 0.62, 0.24, start) { Attack = 0.02, Decay = 1.2 });
            voices.Add(new(Wave.Soft, Pitch(chord) / 2, Pitch(chord) / 2, length * 0.36, 0.18, start + 5 * Eighth) { Attack = 0.02, Decay = 1.2 });
            for (int beat = 0; beat < 8; beat++)
                if (Figure[beat % Figure.Length] is >= '1' and <= '9' and var note)
                    voices.Add(new(Sound.Pluck, Pitch(chord + note - '1') * 2, Pitch(chord + note - '1') * 2, Eighth * 2.4, 0.085, start + beat * Eighth) { Decay = 3 });
        }
        AddMelody(voices, begin);
        return voices;
    }

    private void AddMelody(List<Voice> voices, double begin)
    {
        int beat = 0;
        string tune = Melody.Replace(" ", "");
        for (int at = 0; at < tune.Length; at++)
        {
            if (tune[at] is >= '1' and <= '9' and var note)
            {
                bool high = at + 1 < tune.Length && tune[at + 1] == '\'';
                int hold = 1, next = at + (high ? 2 : 1);
                while (next < tune.Length && tune[next++] == '-') hold++;
                int step = note - '1' + (high ? 7 : 0);
                if (beat % 4 == 0 || hold > 2) step = Settle(step, Chords[beat / 8] - '1');
                double pitch = Pitch(step) * 2;
                voices.Add(new(Sound.Lead, pitch, pitch, Eighth * (hold + 0.6), 0.17, begin + beat * Eighth) { Attack = 0.02, Decay = 1.1, Vibrato = (5, hold > 2 ? 0.004 : 0) });
            }
            if (tune[at] != '\'') beat++;
        }
        if (beat != Beats) throw new InvalidOperationException($"The melody of {Name} has {beat} beats for {Chords.Length} bars.");
    }

    /// <summary>Notes that the ear rests on belong to the chord; every other step lies beside one that does.</summary>
    private static int Settle(int step, int chord) => (((step - chord) % 7 + 7) % 7) switch
    {
        0 or 2 or 4 => step,
        6 => step + 1,
        _ => step - 1,
    };

    private IEnumerable<Voice> Beat(double begin) =>
        Drums == "" ? [] : Enumerable.Range(0, Beats).Select(beat => Drum(Drums[beat % Drums.Length], begin + beat * Eighth)).OfType<Voice>();

    private static Voice? Drum(char kind, double start) => kind switch
    {
        'k' => new(Wave.Sine, 120, 42, 0.2, 0.42, start) { Decay = 2 },
        's' => new(Wave.Noise, 5000, 2500, 0.12, 0.16, start) { Decay = 2.5 },
        'h' => new(Wave.Noise, 11000, 11000, 0.04, 0.07, start) { Decay = 2 },
        _ => null,
    };
}

/// <summary>A part of a longer song. What it doesn't say stays as it was at the song's beginning.</summary>
public sealed record Verse(string Chords, string Melody, string? Figure = null, string? Drums = null);
