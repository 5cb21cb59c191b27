using Quorvane.Engine;

namespace Quorvane.Game;

public partial class QVResourceGroup
{
    /// <summary>Asks whether the player pays for what is missing.</summary>
    public static string GetRewardVorazirCostString(QVResourceGroup leftoverCost, QVResourceGroup vorazirCost) => Later.Answer<string>();
}
