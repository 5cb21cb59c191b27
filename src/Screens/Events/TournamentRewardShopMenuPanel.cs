using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the points of tournaments and purchases buy.</summary>
public sealed class TournamentRewardShopMenuPanel : MenuPanel
{
    private const int Transfers = 20;

    public DynamicStoreLayoutGroup gridContentContainer = null!;
    public SceneObject loadingText = null!;
    public Label rewardPointsText = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        var files = new HashSet<int>();
        foreach (var reward in Offers) AssetDownloadHelper.ExtractFileIds(files, reward);
        AlertController.StartAssetDownload(files, Transfers, null, _ => AssetDownloadFinished(), true);
    }

    private static List<RewardDesign> Offers => RewardManager.GetRewardDesignList().FindAll(static reward => !reward.IsBattlePassReward && reward.EvaluateRequirementStringExpression());

    private void AssetDownloadFinished()
    {
        if (!this.IsAlive()) return;
        loadingText.Active = false;
        gridContentContainer.Object.DestroyChildren();
        foreach (var offer in Offers) Templates.Current.Get("Cells/StoreReward").Make<TournamentRewardShopCell>(gridContentContainer.Object).Show(offer);
        gridContentContainer.ForceUpdateLayout();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        rewardPointsText.Text = UserManager.Instance.user.Points.ToFormattedString(true, true, false);
    }
}
