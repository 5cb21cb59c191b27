using System.Globalization;

namespace Quorvane.Game;

public partial class CollectionDesign
{
    private const double FramesPerSecond = 40;

    /// <summary>Damage and health are counted in them.</summary>
    private const double Hundredths = 100;

    /// <summary>From this many uses on there is no limit worth a word.</summary>
    private const int Countless = 10000;

    /// <summary>What the ability does, what fires it, how often it can, and how long it then rests.</summary>
    public string GetPassiveAbilityDescription(CollectionBonus collectionBonus) =>
        $"{AbilitySentence(collectionBonus)}\n{TriggerSentence()}{UsesSentence(collectionBonus.usesRemaining)}{CooldownSentence(collectionBonus.cooldownTime)}";

    private static string UsesSentence(int uses) => uses switch
    {
        1 => " " + Say("Can only be activated once."),
        > 1 and < Countless => " " + Say("Can only be activated {0} times.", uses),
        _ => "",
    };

    private static string CooldownSentence(int frames) => frames > 0 ? " " + Say("Has a {0:0.##} seconds cooldown.", frames / FramesPerSecond) : "";

    private static string Say(string sentence, params object[] values) => string.Format(LocalizationStringExtension.NumberCulture, sentence.Translate(), values);
}
