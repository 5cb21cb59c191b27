/*
 * Puts screens of the season, the pass and the promotions into a prepared state. Most of the
 * scenarios derive from PassShown, which sets up the player's season, opens the pass and then
 * calls Look, where a subclass goes on to a page or a further panel. SeasonBegins and
 * PromoSelection open their panel on the canvas they are given. The ids have to exist among the
 * game's designs, since several lookups assume a result.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed class PromotionShown : HomeOfACaptain
{
    private const int LongWeekend = 24003;

    /// <summary>
    /// Opening by design clears goToBankMenuOnClose, so the button of this promotion doesn't lead
    /// on to the bank.
    /// </summary>
    protected override void Play() => PromoMenuPanel.Open(Designs.Find<QVPromotionDesign>(LongWeekend)!);
}

/// <summary>In the middle of a season, some cards taken.</summary>
public abstract class PassShown(bool hasPass = false) : HomeOfACaptain
{
    public override int Frames => 220;

    protected override void Play()
    {
        var season = SeasonManager.CurrentActiveSeasonDesign!;
        // Set before the pass opens, so that the panel finds points, taken cards and pass status
        // in place.
        UserManager.Instance.user.UserSeason = new UserSeason
        {
            SeasonDesignId = season.SeasonDesignId, Points = 460, UnlockedRewardDesignIds = "24301,24302,24303",
            PurchaseVIPStatus = hasPass ? PurchaseVIPStatus.VIP : PurchaseVIPStatus.None,
        };
        Look(MenuPanelController.OpenMenuPanel("BattlePass/BattlePassUI", Home.GetMenuPanel())!
            .Get<BPPanelController>()!);
    }

    /// <summary>
    /// Called once the pass is open. Without an override the pass stays as it opened.
    /// </summary>
    protected virtual void Look(BPPanelController pass) { }
}

public sealed class PassCards : PassShown;
public sealed class PassCardsOfAHolder() : PassShown(hasPass: true);

/// <summary>After a battle: new cards turn while the line grows.</summary>
public sealed class PassPointsWon : HomeOfACaptain
{
    public override int Frames => 130;

    protected override void Play()
    {
        UserManager.Instance.user.UserSeason =
            new UserSeason { SeasonDesignId = SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId, Points = 560 };
        // The points last seen are 300 and the season now has 560, so the line grows between the
        // two. The 300 must reach at least one card, or the panel closes without showing anything.
        Preferences.Current.SetInt(SeasonManager.USER_BATTLE_PASS_POINT_KEY, 300);
        BPProgressTimelineUpdateController.Open(static () => { });
    }
}

public sealed class PassStory : PassShown
{
    protected override void Look(BPPanelController pass) => pass.ShowProloguePanel();
}

/// <summary>One of them is done.</summary>
public sealed class PassTasksShown : PassShown
{
    protected override void Look(BPPanelController pass)
    {
        // Needs at least one daily task. Its progress is raised to the full objective and it is
        // marked as collected before the page opens, so its card is made from the finished state.
        var done = TaskManager.GetAllTasks()
            .Find(static task => task.TaskDesign?.TaskCategory == TaskCategory.BattlePassDaily)!;
        done.ProgressValue = done.TaskDesign!.ObjectiveAmount;
        done.Collected = true;
        pass.ShowTaskPanel();
    }
}

public sealed class PassTaskInFull : PassShown
{
    protected override void Look(BPPanelController pass)
    {
        pass.ShowTaskPanel();
        // The page makes its cards when it is enabled, so it has to be shown before one can be
        // found and clicked.
        pass.Object.GetBelow<BPTaskCard>()!.Get<Button>()!.Click();
    }
}

public sealed class PassCrewInFull : PassShown
{
    private const int Boilerplate = 18;

    protected override void Look(BPPanelController pass) => MenuPanelController.Open<BPCrewInfoPanel>(
        static panel => panel.Fill(Designs.Find<CharacterDesign>(Boilerplate)!, static () => { },
            "Get Premium".Translate(), "Get Premium Pass to unlock this reward!".Translate()),
        "BattlePass/BPCrewInfoPanel");
}

public sealed class PassOffered : PassShown
{
    /// <summary>
    /// PassShown gives no pass by default, so the purchase button can be pressed here.
    /// </summary>
    protected override void Look(BPPanelController pass) => BPVIPInfoPanel.Open();
}

public sealed class PassRushRefused : PassShown
{
    protected override void Look(BPPanelController pass) =>
        MenuPanelController.Open<BPPremiumRushPanel>(static _ => { }, "BattlePass/BPPremiumRushPanel");
}

public sealed class PassTaken : PassShown
{
    /// <summary>
    /// Not among the cards that PassShown marks as taken.
    /// </summary>
    private const int MirrorPolisher = 24306;

    public override int Frames => 150;

    protected override void Look(BPPanelController pass) =>
        pass.EnableRewardPanelUI(RewardManager.GetRewardDesignById(MirrorPolisher));
}

public sealed class SeasonBegins : Scenario
{
    public override int Frames => 80;

    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel("BattlePass/BPIntroMenuPanel", canvas);
}

/// <summary>
/// Offers the purchasable promotions of two types for a made-up payment. The callback is empty, so
/// choosing one just closes the panel.
/// </summary>
public sealed class PromoSelection : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel(nameof(PromoSelectionPopupPanel), canvas)!.Get<PromoSelectionPopupPanel>()!
            .UpdatePromotionSelections(new StoreProduct("offer.1", StoreProductType.Consumable, "$4.99"),
                PromotionManager.GetPromotionDesigns()
                    .FindAll(static design => design.PromotionType is PromotionType.Offer or PromotionType.ValueOffer),
                static (_, _) => { });
}
