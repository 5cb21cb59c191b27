using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A victory away from the ship, in a story or by crew alone: who fought stands on the band with the gains.</summary>
public sealed class VictoryPanel : Component
{
    public ResultBand result = null!;
    public ResultCrew crew = null!;

    public Image victoryImage => result.emblem;
    public Button victoryRewardsVIPJoinButton => result.victoryRewardsVIPJoinButton;
    public SceneObject victoryRewardsVIPBlocker => result.victoryRewardsVIPBlocker;

    public void ShowVictory(IReadOnlyList<QVCharacter> surviving, IReadOnlyList<QVCharacter> fallen, string word = "VICTORY")
    {
        Object.Active = true;
        SoundManager.Instance.PlayMusic("Win");
        // News of tasks would hang over the ribbon.
        AlertController.HoldNotifications(true);
        result.Show(word, "victory", ResultBand.Gold, "");
        crew.Celebrate(surviving, fallen);
    }

    public void AnimateVictoryRewards(VictoryRewards rewards) => result.ShowGains(rewards);

    /// <summary>Also when the scene is left.</summary>
    protected override void OnDisabled() => AlertController.HoldNotifications(false);

    private void FinishCounting() => result.FinishCounting();
}
