/*
 * Shows one building of a star and handles its single button, which either raises the building a
 * level or collects a member's daily share. InitializeInfrastructureUI must run first, as it sets
 * the record and the two rights that the rest relies on. UpdateInfrastructureUI then draws the row
 * from them and, while the building is producing, starts a timer that calls it again at the end. A
 * press of the button leads to Ask for those who may invest and to Collect for others; both send a
 * request whose answer ends in Done, which redraws the row.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A building of a star: what it brings, its level, and the one thing to do. It is built up from the starbase; every
/// member can collect from it.
/// </summary>
public sealed partial class SystemDetailInfrastructureSelection : Component
{
    private const int SecondsInDay = 86400;

    /// <summary>Seconds before the confirm button can be pressed, since the whole fleet's supplies are spent.</summary>
    private const float TimeToThink = 3;

    private static readonly Color Built = Color.Of(41, 199, 232), NotYet = Color.Of(11, 16, 32);

    public Image picture = null!;
    public Image bonusIcon = null!;
    public Label bonusText = null!;
    public Label perText = null!;
    public Label titleText = null!;
    public SceneObject levels = null!;
    public Template level = null!;
    public Label infoTitleText = null!;
    public Label infoTimerText = null!;
    public SceneObject progressFrame = null!;
    public Image progressBar = null!;
    public Button actionButton = null!;
    public Image actionIcon = null!;
    public Label actionText = null!;

    /// <summary>
    /// Replaced when an upgrade returns a new record, so read it afresh rather than keep hold of
    /// it.
    /// </summary>
    private StarSystemInfrastructure starSystemInfrastructure = null!;
    /// <summary>
    /// SystemDetailPanel grants investing only aboard the starbase and collecting only away from
    /// it, so the two are not both true.
    /// </summary>
    private bool canInvest, canCollect;

    private InfrastructureDesign Design =>
        starSystemInfrastructure.StarSystemInfrastructureDesign!.InfrastructureDesign!;
    private bool IsInvestment => Design.InfrastructureType == InfrastructureType.Investment;
    private int MaxLevel => starSystemInfrastructure.StarSystemInfrastructureDesign!.MaxInfrastructureLevel;
    private UserInfrastructureCollection Collection => AllianceManager.Instance.GetUserStarSystemInfrastructureById(
        starSystemInfrastructure.StarSystemInfrastructureId);
    /// <summary>
    /// Compares calendar days, not 24 hours: a share taken at 23:50 allows the next one at 00:00.
    /// </summary>
    private bool IsCollected => Collection.CollectionDate.Date >= SharedManager.CurrentTime().Date;

    /// <summary>New members wait a day for their first share.</summary>
    private static bool IsNew => UserManager.Instance.user.AllianceJoinDate > SharedManager.CurrentTime().AddDays(-1);

    /// <summary>
    /// May be called again on a row already in use; it then swaps in the new record and rights and
    /// redraws.
    /// </summary>
    public void InitializeInfrastructureUI(StarSystemInfrastructure infrastructure, bool investable, bool collectable)
    {
        starSystemInfrastructure = infrastructure;
        canInvest = investable;
        canCollect = collectable;
        picture.SetImageSprite(SpriteDesign.ByKey(IsInvestment ? "room.mineral" : Design.InfrastructureRewardType switch
        {
            InfrastructureRewardType.EngagementLives => "room.reviver",
            InfrastructureRewardType.EngagementAttacks => "room.missile",
            _ => "room.hangar",
        }));
        UpdateInfrastructureUI();
    }

    public void UpdateInfrastructureUI()
    {
        var reached = starSystemInfrastructure.ClientInvestmentLevel;
        titleText.Text = $"{Design.Name} <color=white>({reached}/{MaxLevel})</color>";
        // Cleared first, since each redraw makes the marks anew. At level 2 of 5 the marks 0 and 1
        // are coloured as built and 2 to 4 are not.
        levels.DestroyChildren();
        for (var i = 0; i < MaxLevel; i++) level.Make<Image>(levels).Color = i < reached ? Built : NotYet;
        bonusIcon.SetImageSprite(starSystemInfrastructure.RewardSprite, nativeSize: false);
        bonusText.Text = $"+{starSystemInfrastructure.CalculatedRewardQuantity}";
        perText.Text = IsInvestment ? "Per Day".Translate() : "";
        ShowAction(reached);
        var isLapsed = IsInvestment && canInvest && starSystemInfrastructure.InvestmentExpired;
        // Members who collect see it as producing once they have taken today's share.
        var isProducing = IsInvestment && !isLapsed && (canInvest || (canCollect && IsCollected));
        infoTitleText.Text = StateText(isProducing);
        infoTimerText.Text = isLapsed
            ? $"{"No Investment".Translate()} ({SharedManager.ConvertTimeToString(Design.RewardDuration * SecondsInDay)})"
            : "";
        progressFrame.Active = IsInvestment && (canInvest || canCollect);
        progressBar.Fill = 0;
        // The old timer has to stop before the early return, or it would go on writing into a row
        // that no longer produces.
        Object.StopTasks("Time");
        if (!isProducing) return;
        // Investors count down to the end of the investment, collectors to their next share. The
        // end is taken once, because NextShare read after midnight would already point a day
        // further.
        var end = canInvest ? starSystemInfrastructure.InvestmentEndDate : NextShare;
        Run(Timer(end, canInvest ? Design.RewardDuration * SecondsInDay : SecondsInDay), "Time");
    }

    /// <summary>A little after midnight: the server's day, which counts, may begin some seconds later.</summary>
    private static DateTime NextShare => SharedManager.CurrentTime().Date.AddDays(1).AddSeconds(5);

    private string StateText(bool isProducing)
    {
        if (!IsInvestment) return "Permanent".Translate();
        if (isProducing) return "Producing".Translate() + "...";
        return canCollect && !IsNew ? "Ready".Translate() : "";
    }

    private void ShowAction(int reached)
    {
        var cost = starSystemInfrastructure.CalculatedCost;
        var canUpgrade = canInvest && reached < MaxLevel;
        actionButton.Object.Active = canInvest || canCollect;
        // Pressable for an investor below the top level, or for a collector whose share is open
        // today. A permanent building gives a collector nothing to press.
        actionButton.Interactable = canUpgrade || (canCollect && IsInvestment && !IsCollected && !IsNew);
        actionIcon.Object.Active = canUpgrade && cost != null;
        if (canUpgrade && cost != null) actionIcon.SetImageSprite(cost.GetSpriteForReward(), nativeSize: false);
        actionText.Text = ActionText(canUpgrade, cost);
        actionButton.Dress(actionButton.Interactable ? "button.green" : "button.quiet");
    }

    /// <summary>
    /// The order of the checks matters: both cases without the right to invest come first, so the
    /// rest can speak of price. A new member reads the same word as one who has collected, and a
    /// missing cost reads as free.
    /// </summary>
    private string ActionText(bool canUpgrade, QVResourceGroup? cost)
    {
        if (!canInvest && !IsInvestment) return "Active".Translate();
        if (!canInvest) return (IsCollected || IsNew ? "Collected" : "Collect").Translate();
        if (!canUpgrade) return "MAX".Translate();
        var price = cost?.quantity.ToFormattedString(roundUp: true) ?? "FREE".Translate();
        return $"{(IsInvestment ? "Invest" : "Upgrade").Translate()} {price}";
    }

    /// <summary>
    /// The second argument is the full span in seconds. With 86400 and 21600 left the bar stands at
    /// 0.75; just after midnight 86404 may be left, which would go below zero without the clamp.
    /// The redraw at the end then shows the new state.
    /// </summary>
    private IEnumerator<Wait> Timer(DateTime end, double whole)
    {
        while (SharedManager.CurrentTime() < end)
        {
            var left = end - SharedManager.CurrentTime();
            var form = canInvest ? @"dd\:hh\:mm\:ss" : @"hh\:mm\:ss";
            infoTimerText.Text = left.ToString(form, CultureInfo.InvariantCulture);
            progressBar.Fill = (float)Math.Clamp(1 - left.TotalSeconds / whole, 0, 1);
            yield return Wait.Seconds(1);
        }
        UpdateInfrastructureUI();
    }

    private void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert(Design.Name, Design.Description);
    }

    private void ShowRewardInfo()
    {
        switch (Design.InfrastructureRewardType)
        {
            case InfrastructureRewardType.ShipCapacity:
                WarFacts.ExplainCapacity();
                break;
            case InfrastructureRewardType.EngagementLives:
                WarFacts.ExplainLives();
                break;
            case InfrastructureRewardType.EngagementAttacks:
                WarFacts.ExplainAttacks();
                break;
            default:
                SoundManager.Instance.PlaySound("Click.ogg");
                if (Design.BaseReward is { } reward) SharedManager.ShowInfoPanel(reward);
                break;
        }
    }

    private void ActionButtonClicked()
    {
        if (!canInvest)
        {
            // The share is a new group made from the base reward and given the calculated
            // quantity, so the design's own quantity is not overwritten.
            RewardHelper.CollectWithCare(Design.BaseReward is { } share
                ? [new QVResourceGroup(share) { quantity = starSystemInfrastructure.CalculatedRewardQuantity }]
                : [], Collect);
            return;
        }
        SoundManager.Instance.PlaySound("Click.ogg");
        if (starSystemInfrastructure.CalculatedCost is { } cost) CostCheck.Cover(Object, [cost], Ask);
        else Ask();
    }

    private void Collect()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Blocks a second request while the first is under way; Done redraws the row and sets the
        // button again.
        actionButton.Interactable = false;
        AllianceManager.Instance.CollectInfrastructureReward(starSystemInfrastructure.StarSystemInfrastructureId,
            error => Done(error, "infrastructure_reward_collection", "infrastructure_name"));
    }

    private void Ask()
    {
        var name = $"<color=yellow>{Design.Name}</color>";
        // A copy made through serialization, so that the trial level and date leave the shown
        // record untouched. If the bonus is 10 now and 15 on the copy, the text promises 5.
        var next = QVObject.Deserialize<StarSystemInfrastructure>(starSystemInfrastructure.Serialize());
        next.InvestmentLevel = starSystemInfrastructure.ClientInvestmentLevel + 1;
        // An investment that has run out brings nothing, so the next one must not have ended.
        next.InvestmentEndDate = SharedManager.CurrentTime().AddDays(1);
        var more = "This will increase the bonus by {0}.".Filled(
            $"<color=lime>{next.CalculatedRewardQuantity - starSystemInfrastructure.CalculatedRewardQuantity}</color>");
        var duration = SharedManager.ConvertTimeToString(Design.RewardDuration * SecondsInDay);
        var text = IsInvestment
            ? $"{"Are you sure you want to invest in {0}?".Filled(name)} {more} {"The effects of this investment will last for {0}.".Filled($"<color=yellow>{duration}</color>")}"
            : $"{"Are you sure you want to upgrade {0}?".Filled(name)} {more} {"The effects of this upgrade is permanent.".Translate()}";
        AlertController.ShowOptionPanel((IsInvestment ? "Invest Infrastructure" : "Upgrade Infrastructure").Translate(),
            text, yes =>
            {
                if (!yes) return;
                actionButton.Interactable = false;
                GalaxyManager.Instance.UpgradeInfrastructure(starSystemInfrastructure.StarSystemId,
                    starSystemInfrastructure.StarSystemInfrastructureId, (built, error) =>
                    {
                        // Must come before Done, which redraws from this field. If no record came
                        // back, the old one stays.
                        if (built != null) starSystemInfrastructure = built;
                        Done(error, "infrastructure_investment", "investment_name");
                    });
            }, countdownTime: TimeToThink);
    }

    /// <summary>
    /// Common end of both requests. Resources and row are redrawn after a refusal too, which is
    /// what sets the button free again.
    /// </summary>
    private void Done(QVServerMessage? error, string what, string nameKey)
    {
        if (error != null) AlertController.ShowRefusal(error);
        else AnalyticsHelper.LogEvent(what, (nameKey, Design.Name));
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        UpdateInfrastructureUI();
    }
}
