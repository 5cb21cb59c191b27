using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of several rewards; a tap explains it.</summary>
public sealed class RewardCell : Component
{
    private static readonly Color Plain = Color.Of(74, 106, 148);

    private QVResourceGroup? reward;

    public SceneObject taken = null!;

    /// <summary>Fills a list with one cell for each.</summary>
    /// <param name="taken">Those that were collected already, after the others.</param>
    public static void Fill(SceneObject list, IEnumerable<QVResourceGroup> rewards, IEnumerable<QVResourceGroup>? taken = null)
    {
        list.DestroyChildren();
        foreach (var reward in rewards) Templates.Current.Get("Cells/RewardCell").Make<RewardCell>(list).Show(reward);
        foreach (var reward in taken ?? []) Templates.Current.Get("Cells/RewardCell").Make<RewardCell>(list).Show(reward, isTaken: true);
    }

    public void Show(QVResourceGroup reward, bool isTaken = false)
    {
        this.reward = reward;
        var rarity = reward.GetRarityColor();
        Get<Slot>()!.Show(reward.GetSpriteForReward(), rarity == Color.White ? Plain : rarity, reward.quantity > 1 ? "x" + reward.quantity.ToFormattedString(roundUp: false, truncateMillions: true, showAll: false) : "");
        taken.Active = isTaken;
    }

    private void Explain()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
