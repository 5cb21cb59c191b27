/*
 * Fills the reward store once the assets of its offers have been dealt with. OnStart collects
 * their file ids and starts the download, whose end builds the cells, while OnFrame keeps the
 * displayed points current.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the points of tournaments and purchases buy, on a page of any panel.</summary>
public sealed class TournamentRewardShopTab : Component
{
    public DynamicStoreLayoutGroup gridContentContainer = null!;
    public SceneObject loadingText = null!;
    public Label rewardPointsText = null!;

    /// <summary>
    /// Filtered anew on each read, so the cells follow the requirements as they stand after the
    /// download.
    /// </summary>
    private static List<RewardDesign> Offers => RewardManager.GetRewardDesignList()
        .FindAll(static reward => !reward.IsBattlePassReward && reward.EvaluateRequirementStringExpression());

    protected override void OnStart()
    {
        var files = new HashSet<int>();
        foreach (var reward in Offers) AssetDownloadHelper.ExtractFileIds(files, reward);
        AlertController.StartAssetDownload(files, endAction: _ => AssetDownloadFinished());
    }

    private void AssetDownloadFinished()
    {
        // The tab may have been destroyed during the download.
        if (!this.IsAlive()) return;
        loadingText.Active = false;
        gridContentContainer.Object.DestroyChildren();
        foreach (var offer in Offers)
            Templates.Current.Get("Cells/StoreReward").Make<TournamentRewardShopCell>(gridContentContainer.Object)
                .Show(offer);
        // Needs the cells in place, so it follows the loop.
        gridContentContainer.ForceUpdateLayout();
    }

    protected override void OnFrame() =>
        rewardPointsText.Text = UserManager.Instance.user.Points.ToString(CultureInfo.InvariantCulture);
}
