/*
 * Describes the sounds of work, battle and travel as data: each entry pairs a name with the voices
 * that Track.Effect mixes into one mono track. All joins these three lists to the others, and
 * Program makes each name the name of an .ogg file, so two entries with one name would write to
 * the same file. Reading a property builds its voices afresh; nothing is kept. Volumes chiefly
 * balance the voices within an entry, because Track.Save scales the finished mix as a whole.
 */
using static Quorvane.Sounds.Wave;

namespace Quorvane.Sounds;

public static partial class Effects
{
    /// <summary>
    /// Chemistry scatters its nine blips by remainders instead of chance, so each render gives the
    /// same pitches: i = 4 begins at 380 + 388 = 768, i = 5 wraps round to 380 + 65 = 445. They
    /// start 0.065 apart and last 0.07, so neighbours just overlap. Cloaking and CloakingRiser run
    /// the same sweeps in opposite directions; change them together. PowerDrill has its own case in
    /// Effects.Loudness, which looks for exactly this name.
    /// </summary>
    private static IEnumerable<(string, Voice[])> Work =>
    [
        ("constructionComplete",
            [Thud(260, 0.1, 0.6), Hiss(3000, 1500, 0.08, 0.3, 0.09), .. Chord(Bell, 0.6, 0.18, G, C * 2, E * 2)]),
        ("Arm", [Hiss(2500, 1200, 0.05, 0.4), Thud(180, 0.1, 0.6, 0.05), Hiss(3500, 2000, 0.05, 0.4, 0.16)]),
        ("weld", [
            Hiss(7000, 9000, 0.16, 0.35) with { Decay = 0.4 }, Hiss(8000, 6000, 0.22, 0.4, 0.2) with { Decay = 0.6 },
            new(Pulse, 120, 118, 0.42, 0.12) { Decay = 0.5 }
        ]),
        ("Blend", [new(Saw, 110, 190, 0.7,
            0.35) { Vibrato = (19, 0.09), Decay = 0.6 }, new(Rumble, 900, 1400, 0.7, 0.5) { Decay = 0.7 }]),
        ("chemistry", [.. Enumerable.Range(0, 9).Select(i => new Voice(Sine, 380 + i * 97 % 420, 760 + i * 131 % 600,
            0.07, 0.45, i * 0.065) { Decay = 1 })]),
        ("PowerDown", [new(Saw, 420, 45, 0.8, 0.4) { Decay = 0.8 }, new(Soft, 210, 30, 0.9, 0.5)]),
        ("PowerDrill", [new(Saw, 150, 175, 0.5,
            0.35) { Vibrato = (31, 0.06), Decay = 0.4 }, Hiss(4000, 5000, 0.5, 0.14) with { Decay = 0.4 }]),
        ("FireExtinguisher", [Hiss(5000, 3500, 0.75, 0.5) with { Attack = 0.03, Decay = 0.8 }]),
        ("Healing", [.. Run(Soft, 0.08, 0.35, C, E, G, B, C * 2).Select(v => v with { Attack = 0.03 })]),
        ("Radar",
            [new(Sine, 1400, 1380, 0.5, 0.5) { Decay = 3 }, new(Sine, 1400, 1380, 0.4, 0.15, 0.28) { Decay = 3 }]),
        ("Cloaking", [new(Soft, 900, 120, 0.7, 0.4) { Vibrato = (11, 0.05) }, Hiss(8000, 900, 0.7, 0.18)]),
        ("CloakingRiser", [
            new(Soft, 120, 900, 0.7, 0.4) { Vibrato = (11, 0.05), Attack = 0.3, Decay = 0.5 },
            Hiss(900, 8000, 0.7, 0.18) with { Attack = 0.4, Decay = 0.5 }
        ]),
    ];

    /// <summary>
    /// Start times put the parts of a sound in order: ionCannon4 charges for 0.28 seconds, and its
    /// beam and thud both begin at 0.26, so no gap opens before the shot. LimitBreak likewise
    /// brings in its blast and chord at 0.5, while the rise lasts until 0.55. A volume may exceed
    /// 1, as the mix is in floats and Track.Save limits the peak. Renaming laserHit or shotHit
    /// would lose their lower loudness.
    /// </summary>
    private static IEnumerable<(string, Voice[])> Fight =>
    [
        ("laser", [new(Saw, 1500, 170, 0.26, 0.45), new(Sine, 760, 90, 0.28, 0.5)]),
        ("laserHit", [Hiss(8000, 1800, 0.13, 0.5), new(Soft, 980, 190, 0.12, 0.4), Thud(230, 0.1, 0.5, 0.01)]),
        ("shotHit", [Hiss(6000, 3500, 0.035, 0.5), Thud(520, 0.07, 0.7)]),
        ("crewLaser", [new(Pulse, 2100, 500, 0.11, 0.4)]),
        ("ionCannon4", [new(Saw, 90, 420, 0.28,
            0.3) { Attack = 0.2, Decay = 0.3 }, new(Saw, 1100, 60, 0.5, 0.45, 0.26), Thud(240, 0.5, 0.8, 0.26)]),
        ("missileLaunch",
            [new(Rumble, 1500, 5000, 0.65, 0.8) { Attack = 0.03, Decay = 1.2 }, new(Saw, 90, 260, 0.5, 0.2)]),
        ("craftLaunch",
            [Thud(140, 0.12), new(Saw, 130, 620, 0.5, 0.28, 0.08) { Attack = 0.06 }, Hiss(1500, 6000, 0.5, 0.2, 0.08)]),
        ("woosh", [Hiss(900, 7000, 0.26, 0.5) with { Attack = 0.12, Decay = 1.5 }]),
        ("largeExplosion",
            [new(Rumble, 5000, 350, 1.3, 1.1) { Decay = 2.4 }, Thud(150, 0.7, 1), Hiss(6000, 900, 0.25, 0.5)]),
        ("CharacterExplosion", [new(Rumble, 5000, 700, 0.45, 1) { Decay = 2.2 }, Thud(260, 0.25, 0.8)]),
        ("Grenade", [
            Hiss(3000, 1500, 0.03, 0.3), new(Rumble, 4500, 500, 0.7, 1, 0.1) { Decay = 2.4 }, Thud(190, 0.4, 0.9, 0.1)
        ]),
        ("ShieldImpact", [new(Bell, 330, 240, 0.45, 0.5) { Vibrato = (23, 0.04) }, new(Soft, 1300, 500, 0.14, 0.35)]),
        ("EnergyBlade", [
            new(Saw, 110, 180, 0.3, 0.4) { Attack = 0.05, Vibrato = (27, 0.05), Decay = 1 }, Hiss(2000, 8000, 0.2, 0.14)
        ]),
        ("slap", [Hiss(6000, 1800, 0.06, 0.7), Thud(320, 0.08, 0.7)]),
        ("CriticalHit",
            [Hiss(8000, 1500, 0.1, 0.6), Thud(280, 0.2, 0.9), new(Bell, 1760, 1760, 0.35, 0.25, 0.03) { Decay = 3 }]),
        ("LimitBreak", [new(Saw, 160, 1280, 0.55, 0.32) { Attack = 0.2, Decay = 0.4 }, new(Rumble, 4000, 700, 0.5, 0.8,
            0.5), .. Chord(Bell, 0.7, 0.5, E, B, E * 2)]),
    ];

    /// <summary>
    /// Voices that belong together share their length, Attack and Decay, so that they swell and
    /// fade as one; change these values in pairs. In warp_warmup both voices climb three octaves,
    /// 60 to 480 and 120 to 960, which leaves the second an octave above the first at both ends.
    /// </summary>
    private static IEnumerable<(string, Voice[])> Travel =>
    [
        ("engine", [new(Rumble, 500, 620, 1.1,
            0.9) { Attack = 0.2, Decay = 0.7 }, new(Saw, 52, 66, 1.1, 0.3) { Attack = 0.2, Decay = 0.7 }]),
        ("warp_warmup", [new(Saw, 60, 480, 1.5,
            0.3) { Attack = 0.7, Decay = 0.3 }, new(Sine, 120, 960, 1.5, 0.35) { Attack = 0.7, Decay = 0.3 }]),
        ("warp_transition",
            [Thud(300, 0.5, 0.9), Hiss(700, 9000, 0.7, 0.45) with { Attack = 0.1 }, new(Soft, 1900, 200, 0.8, 0.3)]),
        ("warp_travel", [new(Rumble, 1400, 1500, 2.4, 0.6) { Attack = 0.4, Decay = 0.6 }, new(Sine, 220, 224, 2.4,
            0.3) { Attack = 0.4, Vibrato = (3, 0.03), Decay = 0.6 }]),
        ("warp_cooldown", [new(Saw, 460, 55, 1.3, 0.3), Hiss(5000, 500, 1.1, 0.25)]),
    ];
}
