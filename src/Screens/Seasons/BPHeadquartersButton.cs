using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads to the season's pass and shows how much is waiting there.</summary>
public sealed class BPHeadquartersButton : Component
{
    public Image icon = null!;
    public CountBadge collectableRewardsIcon = null!;

    /// <summary>Whether there is a season, and the player's ship is ready for it.</summary>
    public static bool LeadsAnywhere => !UserManager.stationLogin && SeasonManager.CurrentActiveSeasonDesign != null
        && ShipManager.Instance.PlayerShip?.ShipDesign?.ShipLevel >= Constant.MinShipLevelForSeason;

    protected override void OnEnabled()
    {
        UpdateCollectibleCounter();
        UserManager.Instance.Refreshed.Add(this, UpdateCollectibleCounter);
    }

    protected override void OnDisabled()
    {
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    private void Open() => MainSceneUIManager.Instance.OrNull()?.HeadquartersButtonClicked();

    /// <summary>
    /// Shows how many rewards can be collected, and the season's icon: another season may have begun in the meantime.
    /// </summary>
    public void UpdateCollectibleCounter()
    {
        icon.SetImageSprite(SeasonManager.CurrentActiveSeasonDesign?.IconSprite);
        collectableRewardsIcon.Show(RewardManager.GetCurrentCollectableRewardDesignsForActiveSeason().Count);
    }
}
