using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A victory away from the ship, in a story or by crew alone: the crew that fought stands on the band with the gains.
/// </summary>
public sealed class VictoryPanel : Component
{
    /// <summary>The gains are shown for at least this many seconds, even to a player in a hurry.</summary>
    private const double MinShowTime = 0.7;

    /// <summary>The time of the tap that ended the counting.</summary>
    private double hurried = double.NegativeInfinity;

    public ResultBand result = null!;
    public ResultCrew crew = null!;

    /// <summary>What a tap does once the gains have been seen.</summary>
    [NotCopied] public Action? GoOn { get; set; }

    public Image victoryImage => result.emblem;
    public Button victoryRewardsVIPJoinButton => result.victoryRewardsVIPJoinButton;
    public SceneObject victoryRewardsVIPBlocker => result.victoryRewardsVIPBlocker;

    public void ShowVictory(IReadOnlyList<QVCharacter> surviving, IReadOnlyList<QVCharacter> fallen,
        string word = "VICTORY")
    {
        Object.Active = true;
        SoundManager.Instance.PlayMusic("Win");
        // Notices of finished tasks would hang over the ribbon.
        AlertController.HoldNotifications(hold: true);
        result.Show(word, "victory", ResultBand.Gold, sentence: "");
        crew.Celebrate(surviving, fallen);
    }

    public void AnimateVictoryRewards(VictoryRewards rewards) => result.ShowGains(rewards);

    /// <summary>Notices may appear again, even when the scene is left.</summary>
    protected override void OnDisabled() => AlertController.HoldNotifications(hold: false);

    /// <summary>A tap outside the gains ends the counting. Once they have been seen, the next one goes on.</summary>
    private void Hurry()
    {
        if (result.FinishCounting()) hurried = Clock.Current.Now;
        else if (Clock.Current.Now - hurried > MinShowTime) GoOn?.Invoke();
    }
}
