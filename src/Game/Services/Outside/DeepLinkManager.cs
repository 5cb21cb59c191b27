using System.Web;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Takes the links that the game is opened with. Anyone can write
/// one: they only open panels and claim what the server grants.
/// </summary>
public sealed class DeepLinkManager : SingletonManager<DeepLinkManager>
{
    private const string NoLink = "[none]", EntitlementHost = "cloudstore_entitlement";

    /// <summary>The last link with which the game was opened.</summary>
    public string deeplinkURL = NoLink;

    /// <summary>Whether a link came while the game was loading. It waits for the main scene.</summary>
    public bool checkDeepLink;

    public void OnDeepLinkActivated(string url)
    {
        if (url.Length == 0) return;
        deeplinkURL = url;
        if (GameController.CurrentScene == GameSceneName.LoadingScene) checkDeepLink = true;
        // The display of the home scene is inactive while the map is open.
        else if (GameController.CurrentScene == GameSceneName.MainScene)
            World.Current.Find<ILinkedScene>(includeInactive: true)?.CheckDeepLink();
        ProcessCloudStoreDeepLink(url);
    }

    public void ProcessCloudStoreDeepLink(string url)
    {
        if (EntitlementOf(url) is { Length: > 0 } id) StartCoroutine(ClaimEntitlementRewards(id));
    }

    /// <summary>The id of a purchase that was made in the outside store; null in any other link.</summary>
    private static string? EntitlementOf(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var link) || link.Host != EntitlementHost) return null;
        var query = HttpUtility.ParseQueryString(link.Query);
        return query.Count > 0 && query.GetKey(0) != null ? query[0] : null;
    }

    protected override void OnCreated()
    {
        var links = OutsideServices.Links;
        links.Opened.Add(this, OnDeepLinkActivated);
        OnDeepLinkActivated(links.Start);
    }

    private IEnumerator<Wait> ClaimEntitlementRewards(string id)
    {
        while (GameController.CurrentScene is GameSceneName.LoadingScene or GameSceneName.IntroScene)
            yield return Wait.RealSeconds(1);
        Configuration.cloudStoreEntitlementId = id;
        UserManager.Instance.ClaimCloudStorePurchase(id, (failure, rewards) =>
        {
            if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message);
            else AlertController.StartAssetDownload(MissingPictures(rewards),
                endAction: success => AssetsLoaded(success, rewards));
        });
    }

    private static HashSet<int> MissingPictures(List<QVResourceGroup> rewards) =>
        [.. rewards.Select(static reward => reward.GetSpriteForReward()?.ImageQvFile).OfType<QVFile>()
            .Where(static file => !file.DoesFileExist()).Select(static file => file.Id)];

    /// <summary>Rewards whose pictures couldn't be downloaded are shown without them.</summary>
    private static void AssetsLoaded(bool success, List<QVResourceGroup> rewards)
    {
        AlertController.ShowRewardsAlert("Rewards Claimed!".Translate(),
            "You have received the following rewards:".Translate(), rewards);
        if (GameController.CurrentScene == GameSceneName.MainScene)
            GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }
}
