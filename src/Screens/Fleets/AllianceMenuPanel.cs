using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One fleet and its members. Players look after their own fleet here, too.</summary>
public sealed partial class AllianceMenuPanel : MenuPanel
{
    private const double SecondsPerStat = 3;

    public SceneObject loadingPanel = null!;
    public SceneObject mainPanel = null!;
    public Image logo = null!;

    /// <summary>The places of members in the picture of their fleet.</summary>
    public List<SceneObject> photographed = [];
    public Label nameText = null!;
    public Label totalMembersText = null!;
    public Label descriptionText = null!;
    public Label rankingText = null!;
    public Label trophyText = null!;
    public Label typeText = null!;
    public Label minTrophyText = null!;
    public Label minScoreText = null!;
    public Label vorazirText = null!;
    public Button stationButton = null!;
    public Button joinButton = null!;
    public Button editButton = null!;
    public Button reportButton = null!;
    public SceneObject ownButtons = null!;

    /// <summary>The fleet that is shown; null until it is loaded, if only its id was known.</summary>
    public QVAlliance? QvAlliance { get; private set; }
    public int searchAllianceId { get; private set; }

    /// <summary>The local player, who keeps their own rank aboard the starbase.</summary>
    private static QVUser Self => UserManager.OriginalQvUser ?? UserManager.Instance.user;

    private static QVAlliance? Own => AllianceManager.Instance.PlayerQvAlliance;
    private bool IsOwn => Own != null && Own.AllianceId == QvAlliance?.AllianceId;
    private static bool IsAdmiral =>
        Self.AllianceMembership is AllianceMembership.ViceAdmiral or AllianceMembership.FleetAdmiral;

    private bool showsScore, isOutdated;

    public override Action WayBack
    {
        get
        {
            var id = searchAllianceId;
            var fleet = QvAlliance;
            return () => Open(id, fleet);
        }
    }

    public static void Open(QVAlliance fleet) => Open(fleet.AllianceId, fleet);

    /// <summary>Opens over other panels, so that players can go from their own fleet to others, and back.</summary>
    public static void Open(int allianceId, QVAlliance? known = null)
    {
        if (MenuPanelController.GetVisibleMenuPanel() is AllianceMenuPanel top && top.searchAllianceId == allianceId)
            return;
        MenuPanelController.Open<AllianceMenuPanel>(panel =>
        {
            panel.QvAlliance = known;
            panel.searchAllianceId = allianceId;
        });
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        MessageManager.newMessageDelegate.Add(this, news => NewMessage(news.Message, news.IsPusher));
        AllianceManager.Instance.allianceUpdateDelegate.Add(this, () =>
        {
            if (!IsOwn) return;
            QvAlliance = Own;
            UpdateAllianceInfo();
        });
        AllianceManager.Instance.memberUpdateDelegate.Add(this, UpdateMember);
        // An officer may dismiss the player while the menu is open.
        AllianceManager.Instance.leaveAllianceDelegate.Add(this, MenuPanelController.CloseAllMenuPanels);
        InitializeAllianceMenu();
        if (TournamentManager.IsLastTournamentPhase) Run(AlternateStat());
    }

    public override void CloseMenu(Action? endAction)
    {
        CheckIfNeedUpdateMembership();
        mateMenu.OrNull()?.Close();
        base.CloseMenu(endAction);
    }

    public override void BackButtonPressed()
    {
        if (mainPanel.Active || loadingPanel.Active) base.BackButtonPressed();
        else ShowMainPanel();
    }

    public void InitializeAllianceMenu()
    {
        isOutdated = false;
        mateMenu.OrNull()?.Close();
        // Members that are already known stay in sight until the new list has arrived.
        if (allianceMembers.Count == 0) ShowPage(loadingPanel, "Fleet");
        else ShowMainPanel(playClickSound: false);
        if (searchAllianceId != 0)
            AllianceManager.Instance.DownloadAllianceMembers(DisplayAllianceMenu, searchAllianceId, skip: 0,
                QVAlliance.MaxMembers);
        else Fail("Error", "An error has occurred.".Translate());
    }

    public void DisplayAllianceMenu(QVServerMessage? error, QVAlliance? returnedQvAlliance,
        List<QVUser> returnedMembers)
    {
        if (error != null || returnedQvAlliance == null)
        {
            Fail(error == null ? "Error" : "Oops", error?.Message ?? "An error has occurred.".Translate());
            return;
        }
        // The server gives a fleet's place only in lists of fleets, so the known one is kept.
        if (QvAlliance?.AllianceId == returnedQvAlliance.AllianceId && returnedQvAlliance.Ranking <= 0)
            returnedQvAlliance.Ranking = QvAlliance.Ranking;
        QvAlliance = returnedQvAlliance;
        if (IsOwn) AllianceManager.Instance.PlayerQvAlliance = returnedQvAlliance;
        mateMenu.OrNull()?.Close();
        ShowMembers(returnedMembers);
        // The player may have opened a form since then, which must not close.
        if (loadingPanel.Active) ShowMainPanel(playClickSound: false);
        else UpdateAllianceInfo();
    }

    public void ShowMainPanel() => ShowMainPanel(playClickSound: true);

    public void ShowMainPanel(bool playClickSound)
    {
        if (playClickSound) SoundManager.Instance.PlaySound("Click.ogg");
        ShowPage(mainPanel, "Fleet");
        UpdateAllianceInfo();
    }

    public void UpdateAllianceInfo()
    {
        if (QvAlliance is not { } fleet) return;
        logo.SetImageSprite(Designs.Find<SpriteDesign>(fleet.AllianceSpriteId));
        nameText.Text = fleet.AllianceName;
        descriptionText.Text = fleet.AllianceDescription.Translate();
        totalMembersText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{fleet.NumberOfMembers}/{QVAlliance.MaxMembers}");
        Tell(vorazirText, "Vorazir", Number(fleet.Credits));
        Tell(rankingText, "Ranking", Number(fleet.Ranking));
        rankingText.Object.Active = fleet.Ranking > 0;
        ShowStat(fleet);
        Tell(minTrophyText, "Min Trophy", Number(fleet.MinTrophyRequired));
        Tell(minScoreText, "Min Score For Reward", Number(fleet.MinScoreContribution));
        Tell(typeText, "Type", (fleet.RequiresApproval ? "Private" : "Public").Translate());

        joinButton.Object.Active = !IsOwn;
        reportButton.Object.Active = !IsOwn;
        editButton.Object.Active = IsOwn && IsAdmiral && !fleet.IsOfCaptains;
        ownButtons.Active = IsOwn && !UserManager.stationLogin;
        var mayVisit = Self.AllianceMembership > AllianceMembership.Candidate && fleet.AllianceShipUserId != 0;
        var mayBuild = Self.AllianceMembership == AllianceMembership.FleetAdmiral;
        stationButton.Object.Active = IsOwn && !UserManager.stationLogin && (mayVisit || mayBuild);
        ShowAnnouncement(fleet);
    }

    /// <summary>Shows the fleet's score and its trophies by turns, during a tournament's finals.</summary>
    private IEnumerator<Wait> AlternateStat()
    {
        while (true)
        {
            showsScore = !showsScore;
            if (QvAlliance is { } fleet) ShowStat(fleet);
            yield return Wait.Seconds(SecondsPerStat);
        }
    }

    private void ShowStat(QVAlliance fleet)
    {
        if (showsScore) Tell(trophyText, "Score", Number(fleet.Score));
        else Tell(trophyText, "Trophy", Number(fleet.Trophy));
    }

    private static void Tell(Label label, string title, string value) =>
        label.Text = title.Translate().WithValue(value);

    /// <summary>
    /// Refreshes the fleet when its record may have changed. Only pushed messages change the members: the results of
    /// older ones come with the list.
    /// </summary>
    private void NewMessage(QVMessage message, bool isPusher)
    {
        if (message is
            {
                MessageType: MessageType.Alliance,
                ActivityType: ActivityType.AllianceSettingsUpdated or ActivityType.ModelUpdate
                    or ActivityType.AllianceAnnouncement
            })
            UpdateAllianceInfo();
        if (isPusher && isShown && message.MessageType == MessageType.Alliance
                && message.AllianceId == QvAlliance?.AllianceId)
            TakeNews(message);
    }

    private void TakeNews(QVMessage message)
    {
        if (message.ActivityType == ActivityType.MembershipChanged)
        {
            var rank = AllianceManager.MembershipStringToEnum(message.ActivityArgument);
            if (message.ToUserId != Self.Id)
            {
                if (allianceMembers.Find(member => member.Id == message.ToUserId) is { } other) TakeRank(other, rank);
            }
            else if (rank == AllianceMembership.None)
            {
                // The player was dismissed. An answer that is still awaited no longer matters.
                AlertController.HideWaitPanel();
                HandleClose();
            }
            // An open form stays if the player's new rank still allows it.
            else if (IsWriting && rank >= AllianceMembership.ViceAdmiral)
            {
                isOutdated = true;
                ShowEdited();
            }
            // The player's rank decides what the whole menu offers.
            else InitializeAllianceMenu();
        }
        else if (message.ActivityType is ActivityType.Joined or ActivityType.Application
                    or ActivityType.AllianceSettingsUpdated
                && message.UserId != Self.Id)
            isOutdated = true;
    }

    /// <summary>New members, and what others have set, can wait until nothing is being done here.</summary>
    public override void RefreshCurrentView()
    {
        if (isOutdated && mainPanel.Active && !mateMenu.IsAlive()) InitializeAllianceMenu();
    }

    private (Vector2 Min, Vector2 Max, Vector2 Size)? whole;

    private void ShowPage(SceneObject page, string title)
    {
        foreach (var other in (SceneObject[])
            [
                loadingPanel, mainPanel, editPanel, badgesPanel, announcementEditPanel, memberProfilePanel.Object
            ])
            other.Active = other == page;
        whole ??= (Object.AnchorMin, Object.AnchorMax, Object.SizeDelta);
        // Forms are small. Only pages with lists need the height of the window.
        Vector2? own = null;
        if (page == announcementEditPanel) own = new(318, 144);
        else if (page == editPanel) own = new(584, 230);
        var (min, max, size) = own is { } form ? (new Vector2(0.5f), new Vector2(0.5f), form) : whole.Value;
        Object.SetAnchors(min, max);
        Object.SizeDelta = size;
        titleText.Text = title.Translate();
        backButton!.Active = page != mainPanel && page != loadingPanel;
    }

    private void Fail(string title, string message) =>
        AlertController.ShowAlert(title.Translate(), message, isError: true, closeAction: () =>
        {
            if (this.IsAlive()) HandleClose();
        });

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
