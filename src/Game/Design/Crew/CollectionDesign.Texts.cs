namespace Quorvane.Game;

public partial class CollectionDesign
{
    private const double FramesPerSecond = BattleFrameController.FRAME_SIZE;

    /// <summary>The factor for damage and health, which are counted in hundredths.</summary>
    private const double Hundredths = 100;

    /// <summary>With this many uses or more, no limit is mentioned.</summary>
    private const int Countless = 10000;

    /// <summary>
    /// Describes the ability: its effect, what sets it off, how often it can be used, and the pause after it.
    /// </summary>
    public string GetPassiveAbilityDescription(CollectionBonus collectionBonus) =>
        $"{AbilitySentence(collectionBonus)}\n{TriggerSentence()}{UsesSentence(collectionBonus.usesRemaining)}{CooldownSentence(collectionBonus.cooldownTime)}";

    private static string UsesSentence(int uses) => uses switch
    {
        1 => " " + "Can only be activated once.".Translate(),
        > 1 and < Countless => " " + "Can only be activated {0} times.".Filled(uses),
        _ => "",
    };

    private static string CooldownSentence(int frames) =>
        frames > 0 ? " " + "Has a {0:0.##} seconds cooldown.".Filled(frames / FramesPerSecond) : "";
}
