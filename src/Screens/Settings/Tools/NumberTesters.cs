/*
 * Holds small components that each pass their own fields to one calculation or service. Three
 * write the outcome to the log, and the last plays a sound instead. They share no state, so each
 * can be run alone.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a ship's dodge comes to.</summary>
public sealed class DodgeTester : Component
{
    public List<double> dodgeValue = [];
    public double modifier { get; set; } = 0.9;

    /// <summary>
    /// The listed values are added up first, and the formula gets 1 - modifier, so 0.9 arrives as
    /// about 0.1.
    /// </summary>
    public void TestDodge() => Log.Warning(
        Math.Floor(BattleManager.DodgeFormula(dodgeValue.Sum(), 1 - modifier)).ToString(CultureInfo.InvariantCulture));
}

public sealed class FloatingPointTester : Component
{
    public decimal value { get; set; }

    /// <summary>
    /// A decimal holds 28 to 29 digits and a double about 15 to 17, so long values can come out
    /// changed.
    /// </summary>
    public void TestFloatingPointConversion() =>
        Log.Warning(string.Create(CultureInfo.InvariantCulture, $"Floating Point Result for {value}: {(double)value}"));
}

/// <summary>How short a number is written.</summary>
public sealed class NumStringTester : Component
{
    public int conversion;
    public bool roundUp { get; set; } = true;
    public bool truncateMillions { get; set; } = true;
    public bool showAll { get; set; }
    public string format { get; set; } = "g";

    public void TestNumStringConversion() =>
        Log.Warning($"Conversion Result for {conversion}: {((long)conversion).ToFormattedString(roundUp, truncateMillions, showAll, format)}");
}

/// <summary>The asset host's sound for a text.</summary>
public sealed class StreamedAudioTester : Component
{
    public string textToSpeech = "";

    public void TestTextToSpeech() => SoundManager.Instance.PlaySoundForText(textToSpeech);
}
