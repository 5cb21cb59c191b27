/*
 * Lets a player choose how many supplies to spend on a raid or invasion of one star, and sends the
 * order. The opener sets starSystemDetail and selectedEngagementType, which ShowMenu needs;
 * UpdateAttackPanel then sets the slider's range, writes the texts and starts the timers.
 * UpdateResourceTexts turns the slider's value into allocatedSupplies, the amount that
 * ConfirmAttack checks and sends. The answer arrives in AttackConfirmed, which closes the panel
 * after a refusal, or reports the war and opens its panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How much a fleet spends on a war over a star: the more supplies, the stronger the force may be.</summary>
public sealed class SystemAttackPanel : MenuPanel
{
    public Image star = null!;
    public List<Image> ships = [];
    public Label descriptionText = null!;
    public Slider supplySlider = null!;
    public Label allocatedPowerText = null!;
    public Label defenceText = null!;
    public Label pointsText = null!;
    public Label pauseText = null!;
    public Label costPenaltyText = null!;
    public CostButton confirmButton = null!;

    /// <summary>
    /// Whole number taken from the slider by UpdateResourceTexts. The price on the button, the cost
    /// check and the order use it, so it must be refreshed after each change of the slider.
    /// </summary>
    private int allocatedSupplies;

    /// <summary>The panel's opener sets these.</summary>
    [NotCopied] public StarSystemDetail starSystemDetail { get; set; } = null!;
    [NotCopied] public EngagementType selectedEngagementType { get; set; }

    private static Setting Settings => SettingsManager.Instance.settings;
    private StarSystemDesign? Star => GalaxyManager.GetStarSystemDesignById(starSystemDetail.StarSystemId);
    private bool IsRaid => selectedEngagementType == EngagementType.Raid;

    public override void ShowMenu()
    {
        base.ShowMenu();
        star.SetImageSprite(SystemNodeEntity.PictureOf(Star));
        UpdateAttackPanel();
    }

    /// <summary>
    /// Runs on opening and again when a cost penalty ends, because the slider's range comes from
    /// the star's record. The range has to be set before UpdateResourceTexts reads the slider.
    /// </summary>
    public void UpdateAttackPanel()
    {
        var penalty = starSystemDetail.CostPenalty;
        (supplySlider.Min, supplySlider.Max) = starSystemDetail.SuppliesFor(selectedEngagementType);
        titleText.Text =
            (IsRaid ? "Raid {0}?" : "Invade {0}?").Filled($"<color=yellow>{Star?.StarSystemTitle}</color>");
        descriptionText.Text = (IsRaid
            ? "Organise a Raider force to damage infrastructure and steal resources from this system. Rewards gained will depend on the system's available infrastructure."
            : "Organise an Invasion force to take control of this system.").Translate()
            + "\n" + "Expend supplies to increase maximum power of the attack force:".Translate();
        costPenaltyText.Object.Active = penalty != null;
        if (penalty != null) Run(PenaltyTimer(penalty), "Penalty");
        UpdateResourceTexts();
        Run(PauseTimer(), "Pause");
    }

    /// <summary>A player may have to wait after the last war, and is told so before paying for another one.</summary>
    private IEnumerator<Wait> PauseTimer()
    {
        // User and obstacle are looked up again on each pass, so the wait ends as soon as no
        // reason remains.
        while (UserManager.OriginalQvUser is { } self && Engagement.PauseObstacle(self) is { } reason)
        {
            pauseText.Text = $"{reason.Translate()} {SharedManager.ConvertTimeToString((int)(self.EngagementCooldownEndDate - SharedManager.CurrentTime()).TotalSeconds)}";
            yield return Wait.Seconds(1);
        }
        pauseText.Object.Active = false;
    }

    private void UpdateResourceTexts()
    {
        // The cast drops any fraction, so 12.7 on the slider counts as 12 supplies in the power,
        // the price and the order.
        allocatedSupplies = (int)supplySlider.Value;
        var power = allocatedSupplies * Settings.EngagementPowerPerSupplyCost;
        // The defense is asked for with the attack's power, so it is worked out again whenever the
        // supplies change.
        var defensePower = starSystemDetail.DefenseAgainst(power);
        allocatedPowerText.Text = $"{power}";
        defenceText.Text = $"{defensePower}";
        // The panel of the war counts the points in the same way.
        pointsText.Text =
            "A ship's power counts once for each of its lives: the defense begins with {0} points.".Filled(
                defensePower * StarSystemDetail.GuardLives);
        confirmButton.ShowCost(new QVResourceGroup(CurrencyType.Supply, allocatedSupplies),
            UserManager.Supplies >= allocatedSupplies, (IsRaid ? "Raid" : "Invade").Translate());
        // The more supplies are chosen, the more ships stand beside the slider.
        var part = supplySlider.Max > supplySlider.Min ? supplySlider.Share : 1;
        // Equality is included, so the first ship shows even at the lowest value. With five ships
        // and half the range chosen, i <= 2.5 shows three; a range without width counts as full
        // and shows all.
        for (var i = 0; i < ships.Count; i++) ships[i].Object.Active = i <= part * ships.Count;
    }

    /// <summary>
    /// Writes the penalty each second while it is active; an argument of 0.5 stands for 50 percent.
    /// When it ends, the panel is set up again with the range that then applies.
    /// </summary>
    private IEnumerator<Wait> PenaltyTimer(FleetStarSystemPenalty penalty)
    {
        while (penalty.IsActive)
        {
            costPenaltyText.Text = "Attack Min Cost Penalty".Translate().WithValue(
                string.Create(CultureInfo.InvariantCulture, $"+<color=red>{penalty.PenaltyArgument * 100}</color>%"))
                + "\n" + "Penalty Time Remaining".Translate().WithColon() + "\n" + SharedManager.ConvertTimeToString(
                    (int)(penalty.PenaltyEndDate - SharedManager.CurrentTime()).TotalSeconds);
            yield return Wait.Seconds(1);
        }
        UpdateAttackPanel();
    }

    private void ResourceModifierClicked(int mod)
    {
        // The step may be negative. Clamping keeps the result in range, so 10 added to 95 stops at
        // a maximum of 100.
        supplySlider.Value = Math.Clamp(supplySlider.Value + mod, supplySlider.Min, supplySlider.Max);
        UpdateResourceTexts();
    }

    private void ConfirmAttack()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CostCheck.Cover(Object, [new QVResourceGroup(CurrencyType.Supply, allocatedSupplies)], () =>
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            GalaxyManager.Instance.CreateEngagementMarker(starSystemDetail.StarSystemId, selectedEngagementType,
                allocatedSupplies, AttackConfirmed);
        });
    }

    private void AttackConfirmed(QVServerMessage? error, List<QVSystemMarker> returnedMarkers)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            SystemDetailPanel.RefreshUI();
            AlertController.ShowRefusal(error);
            CloseMenu();
            return;
        }
        GalaxySceneView.Instance.OrNull()?.markers.MarkersUpdated(error: null, returnedMarkers);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        SystemDetailPanel.EngagementCreated(selectedEngagementType);
        AnalyticsHelper.LogEvent("engagement_created", ("engagement_type", selectedEngagementType.ToString()));
        AlertController.ShowAlert((IsRaid ? "Raid Engagement" : "Invasion Engagement").Translate(), (IsRaid
                ? "A Raid engagement has successfully started on {0}!"
                : "An Invasion engagement has successfully started on {0}!").Filled(Star?.StarSystemTitle ?? "")
            + " " + "Members can join by flying there in their own ships.".Translate());
        // The first marker leads to the new war. With an id other than zero this panel stays until
        // the engagement has been fetched, then closes even if none came back; otherwise it closes
        // at once.
        if (returnedMarkers.FirstOrDefault() is { EngagementId: not 0 and var war })
            BattleManager.Instance.GetEngagement(war, (engagement, _) =>
            {
                CloseMenu();
                if (engagement != null) EngagementPanel.Open(engagement);
            });
        else CloseMenu();
    }
}
