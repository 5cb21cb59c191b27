/*
 * Lets the player borrow crew lent to the fleet and extend the loans of their own. ShowMenu starts
 * a download, AllianceCharactersDownloaded joins the answer with the player's own lent crew, and
 * ShowSorted makes a button for each. SelectCharacter keeps the chosen button in selectedButton,
 * from which the display, the timer and BorrowCharacter take their crew member. A request swaps
 * the main panel for the wait panel, and its completion then shows the list again, reloads it or
 * closes the panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Borrows crew that others lend to the fleet, and prolongs what the player has lent.</summary>
public sealed class AllianceRequestMenuPanel : MenuPanel
{
    /// <summary>
    /// Shown in this order. The gap before the speed in UpdateDisplayedCharacter relies on the
    /// number of entries, so adding one would move the speed to another column.
    /// </summary>
    private static readonly (string Icon, SortType Value)[] Stats =
    [
        ("Training_HP_icon", SortType.HP), ("Training_PILOT_icon", SortType.PLT), ("Training_ATK_icon", SortType.ATK),
        ("Training_ENGINE_icon", SortType.ENG), ("Training_REPAIR_icon", SortType.RPR),
        ("Training_SCI_icon", SortType.SCI), ("Training_ABILITY_icon", SortType.ABL),
        ("Training_WEAPON_icon", SortType.WPN), ("Training_STA_icon", SortType.STA),
        ("Training_RST_icon", SortType.RST),
    ];

    public SceneObject mainPanel = null!;
    public SceneObject waitPanel = null!;
    public SceneObject spinner = null!;
    public Label waitText = null!;
    public DropDown sortDropdown = null!;
    public SceneObject charactersList = null!;
    public SceneObject characterDisplayPanel = null!;
    public Label crewOwnerNameText = null!;
    public Face ownerFace = null!;
    public RarityStars crewRarityBadgePanel = null!;
    public Image crewCollectionIcon = null!;
    public Image crewAbilityIcon = null!;
    public Label crewAbilityNameText = null!;
    public SceneObject statsPanel = null!;
    public Button borrowButton = null!;
    public Label borrowButtonText = null!;
    public Label crewDonationTimerText = null!;
    public Template cell = null!;
    public Template stat = null!;

    private List<QVMainCharacter> allianceCharacters = [];
    /// <summary>
    /// ShowSorted destroys the buttons, so this can point to one that is gone until another is
    /// chosen. It is therefore read through OrNull or IsAlive.
    /// </summary>
    private AllianceRequestMenuCharacterButton? selectedButton;
    /// <summary>
    /// Set by a completed loan and kept while the panel lives. It makes an empty list a reason to
    /// leave and not an error.
    /// </summary>
    private bool hasBorrowed;

    /// <summary>
    /// How the list is sorted. An order that only the inventory has is replaced by the order by level.
    /// </summary>
    public SortType CurrentSort
    {
        get;
        // The dropdown offers all names of SortType, so values outside this range do arrive here.
        private set => field = value is >= SortType.ID and <= SortType.RST ? value : SortType.LVL;
    } = SortType.LVL;

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    public override void ShowMenu()
    {
        base.ShowMenu();
        // An option's index is cast to SortType when it is chosen, and back in the next line. This
        // works only while the values of SortType count up from 0 without gaps.
        sortDropdown.Options = [.. Enum.GetNames<SortType>().Select(static name => name.Translate())];
        sortDropdown.SetSilently((int)CurrentSort);
        RefreshMenu();
        Run(DonationTimer());
    }

    public void RefreshMenu()
    {
        var isCandidate = (UserManager.OriginalQvUser ?? UserManager.Instance.user).AllianceMembership
            == AllianceMembership.Candidate;
        ShowWait(isCandidate ? "Pending Membership Approval..." : "Retrieving Data...");
        // A candidate gets no download, so the message stands without a spinner until the panel is
        // closed.
        spinner.Active = !isCandidate;
        // Taking 0 requests all of them.
        if (!isCandidate)
            AllianceManager.Instance.DownloadAllianceDonatedCharacters(AllianceCharactersDownloaded,
                UserManager.Instance.user.AllianceId, skip: 0, take: 0);
    }

    public void AllianceCharactersDownloaded(QVServerMessage? failure, List<QVMainCharacter> crew)
    {
        // A player who has closed the panel is busy elsewhere by now.
        if (!isShown || ShowIfRefused(failure)) return;
        // The player's own lent crew come from their ship, and those the server has already listed
        // are skipped by id. If the server sends 5 and 8 and the ship has lent 8 and 9, the list
        // is 5, 8, 9. Without a ship, only the server's list is shown.
        allianceCharacters = [.. crew, .. (Ship?.QVMainCharacters ?? []).Where(own => own.IsOwnedByPlayer
            && own.IsOwnCrewDonatedToFleet && !crew.Exists(other => other.CharacterId == own.CharacterId))];
        if (allianceCharacters.Count == 0)
        {
            // A player who has just borrowed the last one has got what they came for.
            if (hasBorrowed) Leave();
            else AlertController.ShowAlert("Fleet".Translate(),
                "There are no donated crews currently available in this Fleet.".Translate(), isError: true,
                closeAction: Leave);
            return;
        }
        // Guests bring their gear, and wear it in their pictures.
        foreach (var guest in allianceCharacters.Where(static member => !member.IsOwnedByPlayer))
            guest.EquippedItems = [.. guest.QVMainItems];
        mainPanel.Active = true;
        waitPanel.Active = false;
        UpdateCharactersList();
    }

    /// <summary>Sorts the list in another order. The chosen crew member stays chosen.</summary>
    public void CrewSortFilterButtonPressed(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CurrentSort = (SortType)index;
        // Shows the order that was really taken, which is LVL if the chosen one does not apply
        // here.
        sortDropdown.SetSilently((int)CurrentSort);
        // Passes the crew member and not the button, since the button is destroyed when the list
        // is rebuilt.
        ShowSorted(selectedButton.OrNull()?.Member);
    }

    public void UpdateCharactersList()
    {
        // Later orders sort this list further, and "ID" leaves it as it is.
        allianceCharacters = [.. LentOrder.SortCharactersList(allianceCharacters, CurrentSort)];
        // Chooses the first of the list, whoever was chosen before; an empty list gives null and
        // chooses nobody.
        ShowSorted(allianceCharacters.FirstOrDefault());
    }

    public void SelectCharacter(AllianceRequestMenuCharacterButton button)
    {
        // After a rebuild the former button is gone, and there is nothing to enable again.
        if (selectedButton.IsAlive()) selectedButton.IsChosen = false;
        selectedButton = button;
        button.IsChosen = true;
        UpdateDisplayedCharacter();
    }

    public void UpdateDisplayedCharacter()
    {
        // With no live button, or a crew member without a design, the former display stays.
        if (selectedButton.OrNull()?.Member is not { CharacterDesign: { } design } member) return;
        AllianceRequestMenuCharacterButton.Stand(characterDisplayPanel, member);
        titleText.Text = member.ShownName;
        titleText.Color = design.Rarity.RarityColor();
        crewOwnerNameText.Text = member.OwnerUsername;
        ownerFace.Show(
            member.IsOwnedByPlayer ? UserManager.Instance.user.Face : Designs.Find<SpriteDesign>(member.OwnerSpriteId));
        var action = member.IsOwnedByPlayer ? "Extend" : "Borrow";
        borrowButtonText.Text = (UserManager.stationLogin ? "Deploy" : action).Translate();
        // A loan can be prolonged once an hour of it has passed.
        var canExtend = !UserManager.stationLogin
            && SharedManager.CurrentTime() - member.DeploymentDate > TimeSpan.FromHours(1);
        // Guests can always be asked for. The player's own crew lent 40 minutes ago cannot be
        // extended yet, those lent 61 minutes ago can, and exactly one hour is still too soon.
        // Aboard the starbase, the player's own cannot be extended at all.
        borrowButton.Interactable = !member.IsOwnedByPlayer || canExtend;
        crewRarityBadgePanel.Show(design.Rarity);
        crewCollectionIcon.Object.Active = design.CollectionDesign != null;
        crewCollectionIcon.SetImageSprite(design.CollectionDesign?.IconSprite, nativeSize: false);
        crewAbilityIcon.Object.Active = design.SpecialAbilityType != SpecialAbilityType.None;
        crewAbilityIcon.SetImageSprite(CharacterManager.SkillSprite(design.SpecialAbilityType), nativeSize: false);
        crewAbilityNameText.Text = design.SpecialAbilityType.ToNameString();
        // Emptied first, because each choice fills it again.
        statsPanel.DestroyChildren();
        foreach (var (icon, value) in Stats)
            CreateCrewStat(SpriteDesign.ByKey(icon), value.ToString(), LentOrder.ValueOf(member, value));
        // The speed is in the second column.
        new SceneObject("Gap", statsPanel).Add<LayoutElement>();
        // Speeds are rounded to whole numbers: 1.2 and 2.6 are shown as "1-3".
        CreateCrewStat(SpriteDesign.ByKey("RunSpeed_Icon"), "SPD",
            string.Create(CultureInfo.InvariantCulture, $"{design.WalkingSpeed:0}-{design.RunSpeed:0}"));
    }

    public void BorrowCharacter()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The permission is needed for extending as well as for borrowing, and is checked only
        // once a crew member is chosen.
        if (selectedButton.OrNull()?.Member is not { } member
                || !UserManager.RequirePermission(static may => may.canDeployCrew))
            return;
        // Extending brings nobody aboard, so only the branch for guests asks the ship for an
        // obstacle. If there is one, no request is sent and the main panel stays.
        if (member.IsOwnedByPlayer)
        {
            ShowWait("Sending request...");
            AllianceManager.Instance.ExtendDonatedCharacterDuration(member.CharacterId, ExtendCrewDonationComplete);
        }
        else if (Ship?.BorrowObstacle is { } reason)
            AlertController.ShowAlert("Error".Translate(), reason.Translate(), isError: true);
        else
        {
            ShowWait("Sending request...");
            AllianceManager.Instance.BorrowCharacter(member.CharacterId, CharacterBorrowComplete);
        }
    }

    /// <summary>The guest comes, whether or not the player is still waiting here.</summary>
    public static void CharacterBorrowComplete(QVServerMessage? error, QVMainCharacter? borrowed)
    {
        if (ShowIfRefused(error) || borrowed == null) return;
        // The guest's figure is made only if the home scene, the player's ship and its fleet room
        // are all there. Otherwise only the message and the reload below follow.
        if (MainSceneController.Instance.OrNull() is { } home && home.playerShipEntity.OrNull() is { } ship
            && ship.AllianceRoom.OrNull() is { } office)
        {
            CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, office, borrowed, home.CrewInputEvent,
                showsStats: true)
                .Get<CharacterEntity>()!.StartDonationTimer();
            // Both calls come after CreateCrew, so that the guest is already aboard when they run.
            home.CheckCharacterCollections();
            MainSceneUIManager.Instance.OrNull()?.UpdatePowerText();
        }
        AlertController.ShowAlert("Request Successful".Translate(),
            "Your requested Fleet crew has arrived on your ship!".Translate());
        // The answer may come when the panel is closed or has been opened anew, so the one that is
        // open now is looked up.
        if (MenuPanelController.GetOpenMenuPanelOfType<AllianceRequestMenuPanel>() is not { } panel) return;
        // Set before the reload, whose answer reads it if no crew are left.
        panel.hasBorrowed = true;
        panel.RefreshMenu();
    }

    public void ExtendCrewDonationComplete(QVServerMessage? error, QVMainCharacter? returned)
    {
        if (ShowIfRefused(error) || returned == null) return;
        // No download follows here, so the main panel that BorrowCharacter has hidden must be
        // brought back.
        mainPanel.Active = true;
        waitPanel.Active = false;
        // The crew member's timer still counts down to the old date, and would send them home then.
        IHomeScene.Current?.playerShipEntity.OrNull()?.GetCharacterEntityByCharacterId(returned.CharacterId).OrNull()
            ?.StartDonationTimer();
        AlertController.ShowAlert("Request Successful".Translate(),
            "You have successfully extended the donation period for this crew!".Translate());
        // Sorts the list already held and makes its buttons anew, which also chooses the first
        // one.
        UpdateCharactersList();
    }

    public void CharacterAbilityInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedButton.OrNull()?.Member is { } member) CrewSheet.ExplainAbility(member);
    }

    private void ShowSorted(QVMainCharacter? chosen)
    {
        // Every button is made anew, so the choice is carried over by finding the crew member
        // again in the loop below.
        charactersList.DestroyChildren();
        foreach (var member in LentOrder.SortCharactersList(allianceCharacters, CurrentSort))
        {
            var button = cell.Make<AllianceRequestMenuCharacterButton>(charactersList);
            button.Show(member);
            button.ShowSorted(CurrentSort);
            // The variable belongs to this round of the loop, so each button selects itself and
            // not the last one.
            button.selectAction = () => SelectCharacter(button);
            // Comes after Show, because the display reads the button's Member.
            if (member == chosen) SelectCharacter(button);
        }
    }

    /// <summary>
    /// Whoever receives the answer must switch the two panels back, or leave.
    /// </summary>
    private void ShowWait(string text)
    {
        mainPanel.Active = false;
        waitPanel.Active = true;
        waitText.Text = text.Translate();
    }

    /// <summary>Reports an error, if there is one.</summary>
    /// <returns>Whether there is one.</returns>
    private static bool ShowIfRefused(QVServerMessage? error)
    {
        // Leave is handed to the alert, so that a refused request does not leave the player on the
        // wait panel.
        if (error != null) AlertController.ShowRefusal(error, Leave);
        return error != null;
    }

    /// <summary>
    /// Static, so that answers can use it without a panel of their own; it does nothing if none is
    /// open.
    /// </summary>
    private static void Leave() =>
        MenuPanelController.GetOpenMenuPanelOfType<AllianceRequestMenuPanel>()?.HandleClose();

    private void CreateCrewStat(SpriteDesign? icon, string name, string value) =>
        stat.Make<AllianceRequestSelectionStat>(statsPanel).InitializeUI(icon, name, value);

    private IEnumerator<Wait> DonationTimer()
    {
        while (true)
        {
            // The selection is read again each second, so the time follows a new choice within a
            // second and is blank while no button is chosen.
            crewDonationTimerText.Text = selectedButton.IsAlive()
                ? SharedManager.ConvertTimeToString((int)selectedButton.Member.DeploymentTimeRemaining)
                : "";
            yield return Wait.Seconds(1);
        }
    }
}
