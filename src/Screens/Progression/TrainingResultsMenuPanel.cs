using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a training did to a crew member.</summary>
public sealed partial class TrainingResultsMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets them. The figure's record is the crew member as it was before.</summary>
    [PerSession] public static partial CharacterEntity? selectedCharacterEntity { get; set; }
    [PerSession] public static partial TrainingDesign? trainingDesign { get; set; }

    /// <summary>The player has paid to finish now, or wants to cancel.</summary>
    [PerSession] public static partial bool rushed { get; set; }
    [PerSession] public static partial bool canceled { get; set; }

    /// <summary>Opens with a result that is there already.</summary>
    /// <param name="xpOverride">Only experience was gained.</param>
    public static void OpenMenuWithResults(QVCharacter character, bool xpOverride, Action? endAction) => Later.Answer(endAction);
}
