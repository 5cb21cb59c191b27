using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What a member can do for their fleet's starbase while looking at it: donate, follow and rush its construction, go
/// aboard.
/// </summary>
public sealed partial class StarbasePanel : Component
{
    public SceneObject supplyPanel = null!;
    public Label supplyText = null!;
    public Label vorazirText = null!;
    public Button editButton = null!;

    private QVShip ship = null!;
    private QVUser owner = new();

    private static QVUser Self => UserManager.Instance.user;
    private static QVAlliance? Fleet => AllianceManager.Instance.PlayerQvAlliance;

    /// <summary>Whether a ship is the starbase of any fleet.</summary>
    public static bool IsStarbase(QVShip shown, QVUser user) =>
        user.UserType != UserType.Mission && shown.ShipDesign?.ShipType == ShipType.Alliance;

    public static bool IsOwn(QVShip shown, QVUser user) =>
        IsStarbase(shown, user) && Self.AllianceId != 0 && user.AllianceId == Self.AllianceId;

    public void Show(QVShip starbase, QVUser starbaseUser)
    {
        // A starbase that is shown before a replay can only be looked at.
        Object.Active = BattleManager.replayId == 0 && IsOwn(starbase, starbaseUser);
        if (!Object.Active) return;
        ship = starbase;
        owner = starbaseUser;
        supplyPanel.Active = Self.AllianceMembership > AllianceMembership.Candidate;
        ShowFunds();
        editButton.Object.Active = !ship.IsUnderFirstConstruction && Self.AlliancePermissions.canView;
        constructionPanel.Active = ship.IsUnderFirstConstruction;
        if (ship.IsUnderFirstConstruction) StartShipConstructionTimer();
        InitializeDonationsPanel();
        if (InspectSceneUIManager.Instance.OrNull() is { } scene
            && scene.gameManager.matchmakingController.targetShipEntity.OrNull() is { } shown)
        {
            // Open rooms may be seen from nearer than a closed hull.
            scene.gameManager.view.seesHull = false;
            scene.gameManager.view.margins = new(150, 40, 20, 30);
            scene.gameManager.view.LookAt(shown);
            OpenCrates(shown);
        }
        TutorialTips.ShowTip(TutorialTip.Starbase);
    }

    /// <summary>Follows the fleet's funds and its starbase, which other members change, too.</summary>
    protected override void OnStart()
    {
        AllianceManager.Instance.allianceUpdateDelegate.Add(this, ShowFunds);
        AllianceManager.Instance.starbaseUpdateDelegate.Add(this, newest =>
        {
            if (owner.Id != newest.Id) return;
            owner.Credits = newest.Credits;
            ShowFunds();
            if (ship.IsUnderFirstConstruction) AskForProgress();
        });
    }

    private void ShowFunds()
    {
        supplyText.Text = owner.Credits.ToString("#,0", LocalizationStringExtension.NumberCulture);
        vorazirText.Text = (Fleet?.Credits ?? 0).ToString("#,0", LocalizationStringExtension.NumberCulture);
    }

    private void EditButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel("Starbase".Translate(),
            "Are you sure you want to view and edit your Starbase?".Translate(), () =>
            {
                AlertController.ShowWaitPanel("Please wait...".Translate());
                AllianceManager.Instance.GetCurrentStarbaseUser(Fleet?.AllianceShipUserId ?? 0, StarbaseCheckComplete);
            });
    }

    /// <summary>Only one member can be aboard at a time. One of a higher rank may take over.</summary>
    private static void StarbaseCheckComplete(QVServerMessage? error, QVUser? user)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true);
        else if (user == null) VisitStarbase();
        else if (user.AllianceMembership < Self.AllianceMembership)
            AlertController.ShowOptionPanel("Starbase".Translate(), Busy(user, "Do you want to kick him/her out?"),
                VisitStarbase);
        else AlertController.ShowAlert("Starbase".Translate(), Busy(user, "Please try again later."));
    }

    private static string Busy(QVUser user, string then) =>
        $"{Markup.Plain(user.ShownName)} {"is currently using the Starbase".Translate()}. {then.Translate()}";

    /// <summary>The game restarts, logged in as the starbase.</summary>
    private static void VisitStarbase()
    {
        // The way back would lead to a list or a map of the player's own ship, which the starbase doesn't have.
        HomeScene.noWarpAnimation = true;
        HomeScene.returnToGalaxyView = false;
        HomeScene.wayBack = null;
        // The guide can't go on: a starbase has no achievements to be led to.
        GuideController.Instance.EndGuide();
        GameController.ReloadGame(stationLogin: true);
    }
}
