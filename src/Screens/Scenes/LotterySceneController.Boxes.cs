/*
 * Fills the boxes of the scratch card and watches until enough of them are revealed.
 * CreateScratchBoxes picks the designs and downloads their files, then Fill deals out pictures and
 * numbers and starts CheckScratched. Fill puts the prize over three random boxes and keeps them in
 * requiredScratches, which IsAllScratched and the final shine both read. On a blank that array
 * stays empty, so every box has to be revealed.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the boxes hide: three of them the prize, the others anything.</summary>
public sealed partial class LotterySceneController
{
    private const int MatchesToWin = 3, MaxNumber = 99;
    private const double CheckTime = 0.5;

    private ScratchBoxGenerator[] requiredScratches = [];

    /// <summary>Whether enough is scratched: the boxes with the prize, or all of them if there is none.</summary>
    private bool IsAllScratched() =>
        (requiredScratches.Length > 0 ? requiredScratches : scratchBoxes).All(static box => box.revealed);

    private void CreateScratchBoxes()
    {
        var prize = lotteryRewardItem?.resourceType == CurrencyType.Item
            ? Designs.Find<ItemDesign>(lotteryRewardItem.resourceId)
            : null;
        // The prize's own design is left out, so that an item prize can't turn up in a fourth box
        // by chance.
        var others = ItemManager.GetItemDesignsList().Where(design => design != prize).ToArray();
        Random.Shared.Shuffle(others);
        var files = new HashSet<int>();
        foreach (var design in others.Take(scratchBoxes.Length)) AssetDownloadHelper.ExtractFileIds(files, design);
        if (prize != null) AssetDownloadHelper.ExtractFileIds(files, prize);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (this.IsAlive()) Fill(others, prize);
        });
    }

    private void Fill(ItemDesign[] others, ItemDesign? prize)
    {
        for (var i = 0; i < scratchBoxes.Length; i++)
        {
            scratchBoxes[i].itemIcon.SetImageSprite(others.ElementAtOrDefault(i)?.ImageSprite, nativeSize: false);
            scratchBoxes[i].itemText.Text =
                Random.Shared.Next(1, MaxNumber + 1).ToString(CultureInfo.InvariantCulture);
        }
        // An item prize whose design isn't found is treated like a blank here: no box shows it,
        // and all of them must be scratched.
        if (lotteryRewardItem is { } reward && (prize != null || reward.resourceType != CurrencyType.Item))
        {
            // Shuffles a copy, so that scratchBoxes keeps its order.
            var boxes = scratchBoxes.ToArray();
            Random.Shared.Shuffle(boxes);
            requiredScratches = boxes[..Math.Min(MatchesToWin, boxes.Length)];
            foreach (var box in requiredScratches)
            {
                box.itemIcon.SetImageSprite(reward.GetSpriteForReward(), nativeSize: false);
                box.itemText.Text = Math.Max(1, reward.quantity).ToFormattedString(roundUp: false);
            }
        }
        Run(CheckScratched());
    }

    private IEnumerator<Wait> CheckScratched()
    {
        while (!IsAllScratched()) yield return Wait.Seconds(CheckTime);
        // The player sees the last box before the prize shines.
        yield return Wait.Seconds(CheckTime);
        // Without a card the comparison with null is false, and the button stays off.
        scratchAgainButton.Interactable = LotteryQvItem?.QuantityAvailable > 0;
        returnButtonText.Text = "Return".Translate();
        returnButton.Interactable = true;
        if (lotteryRewardItem == null) yield break;
        foreach (var box in requiredScratches) box.AnimateShineEffect();
    }
}
