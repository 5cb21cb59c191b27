using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's task to win several battles in a row.</summary>
internal static class WinStreak
{
    public static QVTask? Task => TaskManager.GetAvailableTasks()?.Find(static task => task.TaskDesign is { ObjectiveType: ObjectiveType.WinPVPBattlesInARow, RewardItems.Count: > 0 });

    public static QVResourceGroup? Reward(QVTask task) => task.TaskDesign?.RewardItems.FirstOrDefault();
}
