using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a training would give, as a part of other panels.</summary>
public sealed partial class TrainingResultsPanel : Component
{
    /// <param name="charRef">None shows what it gives on the whole.</param>
    public void ShowTrainingResultsPanel(TrainingDesign trainingDesignNew, QVCharacter? charRef) => Later.Answer();

    /// <summary>For what only gives experience.</summary>
    public void ShowTrainingResultsPanelXPOnly(int xp) => Later.Answer();
}
