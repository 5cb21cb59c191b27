/*
 * Shows a star's owner, buildings and defenders, the last two in tabs. Open hands over the star's
 * record, which ShowMenu needs; ShowMenu draws the contents through UpdateUI and then opens the
 * building tab. UpdateUI fetches the newest record into starSystemDetail, from which
 * ShowBuildings, ShowGarrison and ShowActions draw. The static RefreshUI and EngagementCreated let
 * other panels bring about a redraw without holding a reference to this one. What the player may
 * do depends on fleet membership, rights and whether they are aboard the starbase.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A star as fleets see it: its owner, its buildings and its defenders. From the starbase it can be
/// attacked or built up.
/// </summary>
public sealed partial class SystemDetailPanel : MenuPanel
{
    public Image star = null!;
    public Image allianceIcon = null!;
    public Label ownerText = null!;
    public Label descriptionText = null!;
    public Button infrastructureTab = null!;
    public Button defenceTab = null!;
    public SceneObject infrastructureContainer = null!;
    public Template infrastructure = null!;
    public SceneObject garrisonContainer = null!;
    public Label nothing = null!;
    public Template garrison = null!;
    public SceneObject capacityPanel = null!;
    public Label capacityText = null!;
    public Label livesText = null!;
    public Label attacksText = null!;
    public Label powerText = null!;
    public Button invadeButton = null!;
    public Button raidButton = null!;
    public Button starbaseButton = null!;
    public Label bottomText = null!;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public StarSystemDetail starSystemDetail { get; set; } = null!;

    /// <summary>
    /// Null without a user. Callers compare with true, so missing rights count as refused.
    /// </summary>
    private static AlliancePermissions? Rights => UserManager.OriginalQvUser?.AlliancePermissions;
    private static Setting Settings => SettingsManager.Instance.settings;

    private StarSystemDesign? Star => GalaxyManager.GetStarSystemDesignById(starSystemDetail.StarSystemId);
    private bool IsOwnedByFleet =>
        starSystemDetail is { OwnerType: StarSystemOwnerType.Alliance, OwnerId: not (null or 0) };
    /// <summary>
    /// Ownership is checked first so that an id of 0 on a star without an owner cannot match a
    /// player whose AllianceId is 0.
    /// </summary>
    private bool IsFleetMember => IsOwnedByFleet && starSystemDetail.OwnerId == CurrentPlayer.Instance.AllianceId;
    private bool HasInvestPermission =>
        IsFleetMember && UserManager.stationLogin && Rights?.canEditInfrastructure == true;

    public static void Open(StarSystemDetail detail) =>
        MenuPanelController.Open<SystemDetailPanel>(panel => panel.starSystemDetail = detail,
            "FleetWar/SystemDetailPanel");

    /// <summary>Called when a war has begun: for a while there can be no other over the star.</summary>
    public static void EngagementCreated(EngagementType type)
    {
        if (MenuPanelController.GetOpenMenuPanelOfType<SystemDetailPanel>() is not { } panel) return;
        var duration = Engagement.SecondsOf(type);
        // The added 1 covers the war itself, the modifier the rest that follows. With a modifier
        // of 2 and a war of 3600 seconds the star is closed for 10800. Without a duration the date
        // stays as it was.
        if (duration > 0)
            panel.starSystemDetail.EngagementCooldownEndDate =
                SharedManager.CurrentTime().AddSeconds((Settings.StarSystemCooldownModifier + 1) * duration);
        panel.UpdateUI();
    }

    public static void RefreshUI() => MenuPanelController.GetOpenMenuPanelOfType<SystemDetailPanel>()?.UpdateUI();

    public override void ShowMenu()
    {
        base.ShowMenu();
        titleText.Text = Star?.StarSystemTitle ?? "System Management".Translate();
        star.SetImageSprite(SystemNodeEntity.PictureOf(Star));
        // Comes before the tab is shown, because the tab's empty notice counts entries in the
        // record that UpdateUI fetches.
        UpdateUI();
        ShowInfrastructurePanel();
    }

    /// <summary>Shows the newest record: other members build, and enemies attack, while the panel is open.</summary>
    public void UpdateUI()
    {
        // If the manager has no record of the star, the one already held is kept, so the property
        // does not become null.
        starSystemDetail =
            GalaxyManager.Instance.GetStarSystemDetailByStarSystemId(starSystemDetail.StarSystemId) ?? starSystemDetail;
        allianceIcon.Object.Active = IsOwnedByFleet;
        allianceIcon.ShowBadge(starSystemDetail.OwnerIconSprite);
        ownerText.Text =
            starSystemDetail.OwnerName.Length > 0 ? Markup.Plain(starSystemDetail.OwnerName) : "Neutral".Translate();
        ShowBuildings();
        ShowGarrison();
        ShowActions();
    }

    /// <summary>Rows of buildings are reused, since one may be waiting for an answer.</summary>
    private void ShowBuildings()
    {
        var rows = infrastructureContainer.Children;
        for (var i = 0; i < starSystemDetail.StarSystemInfrastructures.Count; i++)
        {
            // Row i takes building i, and a new row is made only when there are more buildings
            // than rows.
            var row = i < rows.Count
                ? rows[i].Get<SystemDetailInfrastructureSelection>()!
                : infrastructure.Make<SystemDetailInfrastructureSelection>(infrastructureContainer);
            // Investing applies aboard the starbase and collecting away from it, so a row gets at
            // most one of the two rights; players outside the owning fleet get neither.
            row.InitializeInfrastructureUI(starSystemDetail.StarSystemInfrastructures[i], HasInvestPermission,
                IsFleetMember && !UserManager.stationLogin);
        }
    }

    private void ShowInfrastructurePanel() =>
        ShowTab(isInfrastructure: true, InfrastructureText, TutorialTip.SystemInfrastructure);

    /// <summary>
    /// Only members who may build aboard the starbase are told where that is done. All others are invited to invest.
    /// </summary>
    private string InfrastructureText
    {
        get
        {
            // Players outside the owning fleet get a plain description, with no invitation to
            // invest.
            if (!IsFleetMember)
                return "Infrastructure grants temporary or permanent rewards over time to the owning fleet.";
            return HasInvestPermission
                ? "Infrastructure grants temporary or permanent rewards over time to the owning fleet. This can only be upgraded via the Starbase."
                : "Invest in Infrastructure to gain temporary or permanent rewards over time for the fleet.";
        }
    }

    private void ShowSystemDefensePanel() =>
        ShowTab(isInfrastructure: false,
            IsFleetMember ? "Build or station Defense forces to protect the system from attacks"
                : "System Defense forces will automatically join any Engagements initiated on this star system",
            TutorialTip.SystemDefenses);

    /// <summary>
    /// One flag drives both halves, so that one container and its tab are open and the other pair
    /// closed. The click sounds here, which includes the first showing from ShowMenu.
    /// </summary>
    private void ShowTab(bool isInfrastructure, string description, TutorialTip tip)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        infrastructureContainer.Active = isInfrastructure;
        garrisonContainer.Active = !isInfrastructure;
        TabbedMenuPanel.SetOpen(infrastructureTab.Object, isInfrastructure);
        TabbedMenuPanel.SetOpen(defenceTab.Object, !isInfrastructure);
        infrastructureTab.Get<Image>()!.Sprite = TabSprite(isInfrastructure);
        defenceTab.Get<Image>()!.Sprite = TabSprite(!isInfrastructure);
        descriptionText.Text = description.Translate();
        nothing.Object.Active = isInfrastructure
            ? starSystemDetail.StarSystemInfrastructures.Count == 0
            : starSystemDetail.ShipGarrisonList.Count == 0;
        nothing.Text = (isInfrastructure ? "Nothing can be built here." : "No ship guards this star.").Translate();
        TutorialTips.ShowTip(tip);

        static Sprite? TabSprite(bool isOpen) => Sprites.Current.Find(isOpen ? "tab.active" : "tab.inactive");
    }

    private void ShowGarrison()
    {
        // Unlike the building rows these are made anew each time, as they send no request whose
        // answer could come back to them.
        garrisonContainer.DestroyChildren();
        var ships = 0;
        var lives = 0;
        var attacks = 0;
        var power = 0;
        foreach (var entry in starSystemDetail.ShipGarrisonList)
        {
            garrison.Make<SystemDetailGarrisonSelection>(garrisonContainer).InitializeShipGarrisonInfo(entry);
            // Totals weigh each entry by its quantity: three ships of power 200 and one of 500
            // give 4 ships and 1100 power. A missing design adds no lives or attacks but still
            // counts towards ships and power.
            ships += entry.Quantity;
            power += entry.Quantity * entry.PowerScore;
            lives += entry.Quantity * (entry.ShipDesign?.Lives ?? 0);
            attacks += entry.Quantity * (entry.ShipDesign?.Attacks ?? 0);
        }
        capacityPanel.Active = IsOwnedByFleet;
        capacityText.Text = $"{ships}/{starSystemDetail.GetStarSystemShipCapacity()}";
        livesText.Text = $"{lives}";
        attacksText.Text = $"{attacks}";
        powerText.Text = $"{power}";
    }

    private void AllianceButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A star without an owner id has no fleet to open, so only the click is heard.
        if (starSystemDetail.OwnerId is { } owner) AllianceMenuPanel.Open(owner);
    }

    private void ShowAttacksInfo() => WarFacts.ExplainAttacks();
    private void ShowLivesInfo() => WarFacts.ExplainLives();
    private void ShowPowerScoreInfo() => WarFacts.ExplainPower();
    private void ShowGarrisonInfo() => WarFacts.ExplainGarrison();
}
