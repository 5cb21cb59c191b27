/*
 * Drives the panel where a player without a fleet founds one, and from which a member reaches the
 * own fleet or the search. It has three pages, main, creation and badges, and ShowPage keeps one
 * of them active at a time. ShowMenu redraws everything that depends on Fleet. On the way to a new
 * fleet, SetNewBadge stores the badge and returns to the creation page, ConfirmAllianceCreation
 * checks the input and sends the request, and AllianceCreated handles the answer.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The Fleet Office: founds a fleet, or leads to others.</summary>
public sealed class AllianceCouncilMenuPanel : MenuPanel
{
    public SceneObject mainPanel = null!;
    public SceneObject createPanel = null!;
    public SceneObject badgesPanel = null!;

    /// <summary>The room, and its walls that go on at both sides.</summary>
    public List<Image> roomImages = [];
    public List<SceneObject> seats = [];
    public Label descriptionText = null!;
    public Button createButton = null!;
    public Button infoButton = null!;
    public Label joinButtonText = null!;
    public Image badgeIcon = null!;
    public SceneObject founder = null!;
    public InputField nameField = null!;
    public Label errorText = null!;
    public Button confirmButton = null!;
    public Label costText = null!;
    public SceneObject badgesList = null!;
    public Template badgeTemplate = null!;

    /// <summary>
    /// Null until SetNewBadge runs, and ConfirmAllianceCreation sends nothing while it is null.
    /// </summary>
    private SpriteDesign? selectedBadgeSprite;

    /// <summary>
    /// Read from the manager at each use, so AllianceCreated sees the fleet that the manager holds
    /// by then, not the one from when the menu opened.
    /// </summary>
    private static QVAlliance? Fleet => AllianceManager.Instance.PlayerQvAlliance;

    public override void ShowMenu()
    {
        base.ShowMenu();
        // Starts on the main page, whichever page was active before.
        ShowPage(mainPanel);
        descriptionText.Text = (Fleet != null
            ? "Welcome to Fleet Command!"
            : "Don't fight alone. Join a Fleet today and fight together!").Translate();
        createButton.Object.Active = Fleet == null;
        infoButton.Object.Active = Fleet != null;
        joinButtonText.Text = (Fleet != null ? "Search" : "Join").Translate();
        // The label may show a rounded figure, while ConfirmAllianceCreation compares the exact
        // cost.
        costText.Text = AllianceManager.CreationCost.ToFormattedString(roundUp: true);
        foreach (var image in roomImages) image.SetImageSprite(SpriteDesign.ByKey("room.council"));
        // Captains, one for each collection, fill the seats at once. If the player has a fleet,
        // the download below replaces them with members when its answer arrives, and asks for no
        // more members than there are seats.
        FleetFigures.Stand(seats, Designs.All<CharacterDesign>().Where(static design => design.IsCaptain)
            .DistinctBy(static design => design.CollectionDesignId));
        FleetFigures.Stand([founder], [UserManager.Instance.user]);
        BadgeItem.List(badgesList, badgeTemplate, SetNewBadge);
        if (Fleet is { } fleet)
            AllianceManager.Instance.DownloadAllianceMembers((_, _, members) => FleetFigures.Stand(seats, members),
                fleet.AllianceId, skip: 0, seats.Count);
    }

    /// <summary>Goes back one page. The chosen badge and name stay.</summary>
    public override void BackButtonPressed()
    {
        // Deepest page first: badges lead to creation, creation to the main page, and only from
        // there does the base class take over.
        if (badgesPanel.Active) CloseBadgesPanel();
        else if (createPanel.Active) CloseCreatePanel();
        else base.BackButtonPressed();
    }

    public void OpenCreateAlliancePanel() => Turn(createPanel);
    public void CloseCreatePanel() => Turn(mainPanel);
    public void ChangeAllianceBadge() => Turn(badgesPanel);
    public void CloseBadgesPanel() => Turn(createPanel);

    public void OpenJoinAlliancePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<AllianceSearchMenuPanel>();
    }

    public void AllianceInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Fleet is { } fleet) AllianceMenuPanel.Open(fleet);
    }

    public void SetNewBadge(SpriteDesign sprite)
    {
        selectedBadgeSprite = sprite;
        badgeIcon.SetImageSprite(sprite);
        // Clears a complaint about a missing badge, which this choice has just settled.
        errorText.Text = "";
        ShowPage(createPanel);
    }

    /// <summary>
    /// Checks name, badge and credits in that order and stops at the first that fails, before
    /// anything is sent. A name of spaces only counts as empty, because it is trimmed both here and
    /// in the request.
    /// </summary>
    public void ConfirmAllianceCreation()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        errorText.Text = "";
        if (nameField.Text.Trim().Length == 0)
        {
            errorText.Text = "You must choose a name for your Fleet!".Translate();
            return;
        }
        if (selectedBadgeSprite is not { } badge)
        {
            errorText.Text = "You must choose a badge for your Fleet!".Translate();
            return;
        }
        // Credits equal to the cost are enough.
        if (UserManager.Instance.user.Credits < AllianceManager.CreationCost)
        {
            SharedManager.ShowInsufficientVorazirDialogue(AllianceManager.CreationCost.ToVorazirObject());
            return;
        }
        // Disabled before the request, so that a second press can't send another while the first
        // is pending. AllianceCreated enables it again after a failure.
        confirmButton.Interactable = false;
        AlertController.ToggleStaticLoadingIndicator(shouldShow: true, "Creating...".Translate());
        AllianceManager.Instance.CreateAlliance(AllianceCreated, nameField.Text.Trim(), badge.SpriteId,
            minTrophyRequired: 0, requiresApproval: false);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    public void AllianceCreated(string message, bool success, ErrorCode errorCode)
    {
        AlertController.ToggleStaticLoadingIndicator(shouldShow: false);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
        if (!success)
        {
            confirmButton.Interactable = true;
            // Only a critical error asks for a reload. After others the page stays open with its
            // name and badge, ready for another try.
            if (errorCode == ErrorCode.CriticalError) AlertController.ShowReloadAlert(message);
            else AlertController.ShowAlert("Oops".Translate(), message, isError: true);
            return;
        }
        AlertController.ShowAlert("Fleet".Translate(),
            "You are now the founder of \"{0}\". Congratulations!".Filled(Markup.Plain(Fleet?.AllianceName ?? "")));
        HandleClose();
    }

    private void Turn(SceneObject page)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowPage(page);
    }

    /// <summary>
    /// Expects one of the three pages; another object would hide them all. Creation and badges
    /// share a title, since choosing a badge is a step of founding.
    /// </summary>
    private void ShowPage(SceneObject page)
    {
        foreach (var other in (SceneObject[])[mainPanel, createPanel, badgesPanel]) other.Active = other == page;
        titleText.Text = (page == mainPanel ? "Fleet Command" : "Create a Fleet").Translate();
    }
}
