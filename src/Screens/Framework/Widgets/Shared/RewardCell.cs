using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of several rewards; a tap explains it.</summary>
public sealed class RewardCell : Component
{
    private const float Faint = 0.3f;

    private QVResourceGroup? reward;

    public SceneObject taken = null!;

    /// <summary>Over the rim, for rewards of an offer that has a frame of its own.</summary>
    public Image? ownFrame;

    /// <summary>How many times as large the picture may be drawn at most.</summary>
    public int largest = 1;

    /// <summary>Fills a list with one cell for each.</summary>
    /// <param name="collected">Those already collected, after the others.</param>
    /// <param name="frame">Null for the rim alone.</param>
    /// <param name="isNews">The player hears only now what was taken, so it is as bright as the others.</param>
    public static void Fill(SceneObject list, IEnumerable<QVResourceGroup> rewards,
        IEnumerable<QVResourceGroup>? collected = null, string cell = "Cells/RewardCell", SpriteDesign? frame = null,
        bool isNews = false)
    {
        list.DestroyChildren();
        var template = Templates.Current.Get(cell);
        foreach (var each in rewards) template.Make<RewardCell>(list).Show(each, frame: frame);
        foreach (var each in collected ?? []) template.Make<RewardCell>(list).Show(each, isTaken: true, isNews: isNews);
    }

    public void Show(QVResourceGroup shown, bool isTaken = false, SpriteDesign? frame = null, bool isNews = false)
    {
        reward = shown;
        var (slot, picture) = (Get<Slot>()!, reward.GetSpriteForReward());
        slot.Show(reward, picture, reward.quantity > 1
            ? "x" + reward.quantity.ToFormattedString(roundUp: false)
            : "");
        // The picture of a crew member is only the small head from aboard, so it is always enlarged.
        var maxScale = reward.resourceType is CurrencyType.Character or CurrencyType.CharacterId ? 3 : largest;
        if (maxScale > 1) slot.picture.ShowLarge(picture, Object.Width, Object.Height, maxScale);
        taken.Active = isTaken;
        // The picture and the number turn pale, but not the tick.
        foreach (var part in (Graphic[])[slot.picture, slot.count])
            part.Color = part.Color.WithAlpha(isTaken && !isNews ? Faint : 1);
        if (frame == null || ownFrame.OrNull() is not { } corners) return;
        corners.Object.Active = true;
        corners.Wear(frame);
    }

    private void Explain()
    {
        // A reward in a notice can be tapped beside an open alert, but its explanation would open behind that.
        if (!AlertController.IsInputAvailable) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
