using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scratch card. The server has decided already what it hides.</summary>
public sealed partial class LotterySceneController : TempSingleton<LotterySceneController>
{
    /// <summary>The cards that are left.</summary>
    [PerSession] public static partial QVMainItem? LotteryQvItem { get; set; }

    /// <summary>None for a blank.</summary>
    [PerSession] public static partial QVResourceGroup? lotteryRewardItem { get; set; }

    public static void Open(QVMainItem card, QVResourceGroup? prize) => Later.Answer();
}
