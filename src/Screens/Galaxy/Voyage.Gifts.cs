using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The map office pays for explored stars: automatically, or after a tap on a box.</summary>
public sealed partial class Voyage
{
    private const double GiftInterval = 3;

    public Template explorationGiftOpenUI = null!;
    public Template explorationGiftDetailUI = null!;

    /// <summary>The layer for celebrations, above everything but menus.</summary>
    private static SceneObject flashPanelLayer => MainSceneUIManager.Instance!.foreLayer;

    private bool _skipExplorationGiftScheduler;

    /// <summary>Gifts of a star that the player hasn't got yet.</summary>
    internal static List<MissionDesign> Gifts(int starSystemId) => MissionManager.Instance.GetValidMissionsFromList(
        MissionManager.GetAllMissionDesigns().FindAll(mission => mission.StarSystemId == starSystemId
            && mission.MissionType == MissionDesignType.Exploration), revert: false);

    public void ExplorationGiftClicked(SceneObject gift)
    {
        if (gift.Get<GSExplorationGift>()?.currentMissionDesign is not { } mission) return;
        SoundManager.Instance.PlaySound("vorazir.ogg");
        GalaxyManager.Instance.CollectExplorationReward(mission.MissionDesignId, (step, error) =>
        {
            gift.OrNull()?.Active = false;
            if (error != null) AlertController.ShowRefusal(error);
            else if (step != null)
            {
                Complete(step);
                SoundManager.Instance.PlaySound("BoxOpen.ogg");
                explorationGiftOpenUI.Make<GSExplorationGiftOpenPanel>(flashPanelLayer)
                    .UpdateRewardInfo(GalaxyManager.GetStarSystemDesignById(mission.StarSystemId), step.RewardItems);
            }
        });
    }

    /// <summary>Collects gifts by itself, one at a time, and only while nothing else asks for attention.</summary>
    private IEnumerator<Wait> ScheduleAutoCollectExplorationGift()
    {
        _skipExplorationGiftScheduler = false;
        while (FeatureManager.enableAutoCollectExplorationGift)
        {
            yield return Wait.Seconds(GiftInterval);
            if (_skipExplorationGiftScheduler || View.matches.IsUnderWay || MenuPanelController.IsMenuPanelOpen
                    || flashPanelLayer.Children.Count > 0 || TutorialTips.showingTip
                    || Ship is not { IsTraveling: false } ship)
                continue;
            var explored = GalaxyManager.GetStarSystemExploredPercentage(ship.DestinationStarSystemId);
            if (Gifts(ship.DestinationStarSystemId).Find(mission => mission.ExplorationPercentage <= explored)
                    is { } gift)
                Collect(gift);
        }
    }

    private void Collect(MissionDesign gift)
    {
        _skipExplorationGiftScheduler = true;
        GalaxyManager.Instance.CollectExplorationReward(gift.MissionDesignId, (step, error) =>
        {
            _skipExplorationGiftScheduler = false;
            if (error != null || step == null)
            {
                Log.Warning($"ScheduleAutoCollectExplorationGift: --{error?.Message}");
                // The server may have given the gift although its answer got lost. Without a new login it would be
                // asked for and refused for ever.
                if (error is { HasNoAnswer: true }) AlertController.ShowRefusal(error);
                return;
            }
            Complete(step);
            GalaxyAdminPanel.testExplorationRewards = step.RewardItems;
            explorationGiftDetailUI.Make<GSGiftBoxDetailPanel>(flashPanelLayer)
                .UpdateRewardInfo(GalaxyManager.GetStarSystemDesignById(gift.StarSystemId), step.RewardItems);
        });
    }

    private static void Complete(QVMissionEvent step)
    {
        MissionManager.Instance.CompleteMissionEvent(step);
        View.RefreshMissionPanel();
        View.RefreshMissionList();
    }
}
