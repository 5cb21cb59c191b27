using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The cards of a season in a row, and how far the player has come along them.</summary>
public sealed class BPCardScrollViewController : Component
{
    /// <summary>From one card to the next.</summary>
    internal const float CardSize = 124;

    private const double Opening = 0.75, RestTime = 1, Rush = 1, RushEnd = 1.5;

    public ScrollArea scrollRect = null!;
    public SceneObject cards = null!;
    [TemplateName("progressRenderer")] public BPProgressRenderer ProgressRenderer = null!;

    /// <summary>The line is moved from outside, and the cards are only for show.</summary>
    public bool skipUpdateProgress;

    private readonly List<BPCardCellViewController> cells = [];
    private bool isRushing;
    private int? held;

    /// <summary>
    /// The points that the cards show: the player's, or those that were seen before, until the line reaches new cards
    /// and turns them.
    /// </summary>
    public int PointsShown => held ?? SeasonManager.Points;

    private IEnumerable<RewardDesign> Rewards => cells.Select(static cell => cell.Reward);

    /// <param name="seen">The points that the player has seen; null for all.</param>
    public void Fill(SeasonDesign season, int? seen = null)
    {
        held = seen;
        cards.DestroyChildren();
        cells.Clear();
        foreach (var reward in RewardManager.GetAllRewardDesignsForSeason(season.SeasonDesignId))
        {
            var cell = Templates.Current.Get("Cells/PassCard").Make<BPCardCellViewController>(cards);
            cells.Add(cell);
            cell.Fill(reward, cells.Count - 1, this);
        }
        scrollRect.ContentObject.Width = cells.Count * CardSize;
        ProgressRenderer.UpdateUI(cells.Count);
        ProgressRenderer.OnCardPassThroughDelegate.Add(this, CardPassed);
        if (skipUpdateProgress) return;
        scrollRect.Enabled = false;
        Motion.After(this, RestTime, () => scrollRect.Enabled = true);
        var reached = Reached(SeasonManager.Points);
        // Near the end the view stays further back: there the last card reached is on the right, otherwise on the left.
        var whole = (int)reached;
        if (whole > cells.Count - 3) JumpTo(whole - 2, at: 0.7f);
        else JumpTo(whole - 1, at: 0.3f);
        var first = (int)(scrollRect.Offset.X / CardSize);
        for (var card = first; card < cells.Count
                && (card - first) * CardSize < scrollRect.Object.Width + CardSize; card++)
            cells[card].Appear(card - first);
        // The line grows from the first card in view, or from its own beginning if that is near.
        ProgressRenderer.SetProgress(first >= 2 ? first : 0);
        ProgressRenderer.SetProgress(reached, Opening);
    }

    /// <summary>How many cards this many points reach, plus a share of the way to the next.</summary>
    public float Reached(int points)
    {
        var whole = Rewards.TakeWhile(reward => reward.PassPoints <= points).Count();
        if (whole == cells.Count) return whole;
        var from = whole == 0 ? 0 : cells[whole - 1].Reward.PassPoints;
        var to = cells[whole].Reward.PassPoints;
        return whole + (float)(points - from) / (to - from);
    }

    /// <param name="at">Where it then stands in the window: 0 left, 1 right.</param>
    public void JumpTo(int card, float at)
    {
        var end = cells.Count * CardSize - scrollRect.Object.Width;
        var x = Math.Max(0, card) * CardSize - at * (scrollRect.Object.Width - CardSize);
        scrollRect.Offset = new(Math.Clamp(x, 0, Math.Max(0, end)), 0);
    }

    /// <summary>The line runs on to the bought card, and then the next one can be bought.</summary>
    public void RushToNextTierCompletion()
    {
        isRushing = true;
        BPPanelController.instance.OrNull()?.BlockTouchUIContainer(enable: true);
        ProgressRenderer.SetProgress(Reached(SeasonManager.Points), Rush);
        Motion.After(this, RushEnd, () =>
        {
            isRushing = false;
            Refresh();
            BPPanelController.instance.OrNull()?.StartBloomEffect();
            BPPanelController.instance.OrNull()?.BlockTouchUIContainer(enable: false);
        });
    }

    /// <summary>Refreshes all cards, also after the pass has been bought.</summary>
    public void Refresh() => cells.ForEach(static cell => cell.UpdateUI());

    private void CardPassed(int card)
    {
        cells[card].PlayUnlockPointEffect();
        if (!isRushing && !skipUpdateProgress) return;
        if (held < cells[card].Reward.PassPoints) held = cells[card].Reward.PassPoints;
        cells[card].PlayUnlockAnimation();
    }
}
