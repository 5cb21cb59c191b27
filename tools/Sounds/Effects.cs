/*
 * Holds the catalogue of sound effects and the small helpers that build their voices. Each list
 * pairs names with voices, and All chains the lists for Program, which mixes the voices with
 * Track.Effect and asks Loudness by name how loud to save the result. An entry needs at least one
 * voice, because Track.Effect takes the latest end among them as the track's length.
 */
using static Quorvane.Sounds.Wave;

namespace Quorvane.Sounds;

/// <summary>Short, dry noises: clicks for the hand, bells for good news, beams and thuds for the battle.</summary>
public static partial class Effects
{
    /// <summary>
    /// Pitches in hertz of one octave, tuned to A = 880. Other octaves come from doubling or
    /// halving: C * 2 is 1046.5, C / 2 about 261.6.
    /// </summary>
    private const double C = 523.25, D = 587.33, E = 659.25, F = 698.46, G = 783.99, A = 880, B = 987.77;

    /// <summary>Notes one after the other.</summary>
    private static Voice[] Run(Wave wave, double step, double length, params double[] pitches) =>
        [.. pitches.Select((pitch, at) => new Voice(wave, pitch, pitch, length, 0.5, at * step) { Decay = 3 })];

    /// <summary>
    /// Sounds all pitches at once. Length comes before start here, whereas Run takes its step
    /// before the length. Chord(Bell, 0.6, 0.26, C * 2, E * 2) gives two voices that both end at
    /// 0.86.
    /// </summary>
    private static Voice[] Chord(Wave wave, double length, double start, params double[] pitches) =>
        [.. pitches.Select(pitch => new Voice(wave, pitch, pitch, length, 0.35, start) { Decay = 2.5 })];

    /// <summary>
    /// Sets neither Attack nor Decay, so callers add these using "with". Volume comes before start:
    /// a delayed hiss must give both or name the start.
    /// </summary>
    private static Voice Hiss(double from, double to, double length, double volume = 0.4, double start = 0) =>
        new(Noise, from, to, length, volume, start);

    /// <summary>
    /// Drops two octaves over its length: from 260 it ends at 65.
    /// </summary>
    private static Voice Thud(double from, double length, double volume = 0.9, double start = 0) =>
        new(Sine, from, from / 4, length, volume, start) { Decay = 3 };

    /// <summary>What a story or a fight repeats all the time stays below the rest.</summary>
    public static float Loudness(string name) => name switch
    {
        "text" => 0.05f,
        "PowerDrill" => 0.06f,
        "laserHit" or "shotHit" => 0.1f,
        _ => 0.15f,
    };

    /// <summary>
    /// Adds energy0 to energy12, whose pitches rise with the power: the upper voice sweeps from 180
    /// to 260 at 0 and from 720 to 980 at 12.
    /// </summary>
    public static IEnumerable<(string Name, Voice[] Voices)> All =>
        Interface.Concat(Rewards).Concat(Work).Concat(Fight).Concat(Travel)
            .Concat(Enumerable.Range(0, 13).Select(power => ($"energy{power}", new Voice[]
            {
                new(Soft, 180 + power * 45, 260 + power * 60, 0.16, 0.5),
                new(Sine, 90 + power * 22, 130 + power * 30, 0.2, 0.4),
            })));

    /// <summary>
    /// Whether notes ring into each other depends on length against step: TaskNotification holds
    /// each for 0.3 and starts the next after 0.09, while AlertNotification stops after 0.11 of
    /// 0.13 and so leaves short gaps.
    /// </summary>
    private static IEnumerable<(string, Voice[])> Interface =>
    [
        ("Click", [new(Soft, 1250, 900, 0.045, 0.5) { Decay = 4 }, Hiss(9000, 4000, 0.012, 0.25)]),
        ("UISelect", Run(Soft, 0.045, 0.08, E, A)),
        ("RoomSelection", [new(Soft, 420, 620, 0.09, 0.5), new(Bell, 1240, 1240, 0.16, 0.16, 0.03) { Decay = 3 }]),
        ("menuOpen", [new(Soft, 300, 720, 0.13, 0.4) { Attack = 0.02 }, Hiss(2500, 9000, 0.12, 0.12)]),
        ("error", [new(Pulse, 190, 180, 0.1, 0.4) { Decay = 1 }, new(Pulse, 145, 135, 0.16, 0.4, 0.12) { Decay = 1 }]),
        ("locked", [new(Pulse, 240, 200, 0.05, 0.35), Thud(160, 0.12, 0.7, 0.04)]),
        ("text", [new(Soft, 880, 840, 0.03, 0.4) { Decay = 3 }]),
        ("Beep", [new(Soft, 1046, 1046, 0.09, 0.5) { Decay = 0.5 }]),
        ("found", Run(Bell, 0.07, 0.25, G, C * 2)),
        ("TaskNotification", Run(Bell, 0.09, 0.3, E, G, C * 2)),
        ("AlertNotification", [.. Run(Pulse, 0.13, 0.11, A, E, A, E)]),
        ("TaskProgression", Run(Bell, 0.06, 0.18, C, E)),
        ("TaskCompleted", [.. Run(Bell, 0.08, 0.3, C, E, G), .. Chord(Bell, 0.6, 0.26, C * 2, E * 2)]),
    ];

    /// <summary>
    /// Run begins at 0, so SpeedUp moves its notes by 0.3 to meet the end of the sweep. Hallelujah
    /// starts its second chord at 0.7 while the first lasts until 1.1. The highest hisses, at
    /// 11000, lie just below half of Track.Rate, 11025.
    /// </summary>
    private static IEnumerable<(string, Voice[])> Rewards =>
    [
        ("collect", Run(Bell, 0.05, 0.2, G, B, D * 2)),
        ("vorazir", [.. Run(Bell, 0.045, 0.35, E * 2, G * 2, B * 2, E * 4), Hiss(9000, 11000, 0.2, 0.05)]),
        ("SpeedUp", [
            new(Saw, 200, 1600, 0.35, 0.3) { Attack = 0.05, Decay = 1 },
            .. Run(Bell, 0.05, 0.2, G * 2, C * 4).Select(v => v with { Start = v.Start + 0.3 })
        ]),
        ("RewardReveal",
            [new(Soft, 260, 1040, 0.4, 0.35) { Attack = 0.2 }, .. Chord(Bell, 0.8, 0.38, C * 2, E * 2, G * 2)]),
        ("RewardCollect", Run(Bell, 0.055, 0.28, C, E, G, C * 2, E * 2)),
        ("RewardUnlock", [Thud(220, 0.12), .. Chord(Bell, 0.5, 0.1, E, B, E * 2)]),
        ("BoxOpen", [Hiss(1200, 3000, 0.09,
            0.4), Thud(200, 0.14, 0.6), new(Soft, 400, 1200, 0.25, 0.35, 0.1), .. Chord(Bell, 0.5, 0.3, G, C * 2)]),
        ("Shine", [.. Run(Bell, 0.035, 0.4, C * 4, G * 4, E * 4, B * 4), Hiss(11000, 11000, 0.3, 0.04)]),
        ("newCharacter", [.. Run(Pulse, 0.1, 0.14, G, G, C * 2), .. Chord(Soft, 0.7, 0.3, C, E, G, C * 2)]),
        ("Victory", [.. Run(Pulse, 0.12, 0.16, C, E, G), .. Chord(Pulse, 1.1, 0.38, C, E, G, C * 2)]),
        ("Qualify", [.. Run(Pulse, 0.11, 0.16, F, A), .. Chord(Soft, 0.9, 0.22, F, A, C * 2)]),
        ("League", [.. Run(Soft, 0.16, 0.3, C / 2, G / 2, C), .. Chord(Soft, 1.2, 0.48, C, E, G)]),
        ("Hallelujah", [
            .. Chord(Soft, 1.1, 0, F, A, C * 2).Select(v => v with { Attack = 0.12, Vibrato = (5, 0.006) }),
            .. Chord(Soft, 1.4, 0.7, E, G, C * 2).Select(v => v with { Attack = 0.12, Vibrato = (5, 0.006) })
        ]),
    ];
}
