using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the ship can do about the chosen star: fly there, wait, or hurry the scanners.</summary>
public sealed class GSMissionPanelCanvas : Component
{
    private const float ExploredAbove = 24;

    public Button travelButton = null!;
    public Label gsTravelEstimateTime = null!;
    public Button rushButton = null!;
    public SceneObject gsShipTravel = null!;
    public Countdown gsTravelTime = null!;
    public SceneObject exploring = null!;
    public Button explorationButton = null!;
    public Label gsExlorationTimer = null!;

    /// <summary>The sign of the player's ship, shown while it is here.</summary>
    public GalaxyMarkerEntity gsShipIconContainer = null!;

    /// <summary>Its words rise over the planets and their names.</summary>
    public Template exploredText = null!;

    /// <summary>The material that the chosen star can wear.</summary>
    public Material? gsMatterialHologram { get; set; }

    private SystemNodeEntity? currentSystemNode;
    private double untilUpdate;

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;
    private static Voyage Voyage => GalaxySceneView.Instance!.voyage;

    public void OnSystemNodeSelected(SystemNodeEntity node)
    {
        currentSystemNode = node;
        gsShipIconContainer.Initialise(Ship?.ShipDesign?.MiniShipSprite, Color.Of(0, 183, 255), destroyAction: null);
        gsShipIconContainer.arrow.Object.Active = false;
        Show(isNew: true);
        if (travelButton.Object.Active)
            GalaxySceneView.Instance!.selection.ShowTip(TutorialTip.FirstTravel, travelButton.Object);
        else if (exploring.Active) GalaxySceneView.Instance!.selection.ShowTip(TutorialTip.FirstExploration, exploring);
    }

    public void Refresh() => Show(isNew: false);

    private void Show(bool isNew)
    {
        if (currentSystemNode.OrNull() is not { } node || Ship is not { } ship) return;
        var isTarget = ship.DestinationStarSystemId == node.Id;
        var isHere = isTarget && !ship.IsTraveling;
        var isKnown = GalaxyManager.GetStarSystemExploredPercentage(node.Id) >= 100;
        // A player aboard the starbase looks after its stars, but flies nowhere.
        travelButton.Object.Active = !isTarget && !UserManager.stationLogin;
        rushButton.Object.Active = isTarget && !isHere
            && (Voyage.CanShowRushTravel(ship) || UserManager.Instance.user.UserType == UserType.Administrator);
        gsShipTravel.Active = isTarget && !isHere;
        exploring.Active = isHere && !isKnown;
        explorationButton.Interactable = Voyage.MayRushExploration(ship);
        gsShipIconContainer.Object.Active = isHere;
        // The way to another star takes the same time as long as the ship rests, so it isn't searched for again.
        if (travelButton.Object.Active && (isNew || ship.IsTraveling))
            Write(gsTravelEstimateTime, GalaxyManager.GetEstimateTravelTime(node.Id));
        else if (gsShipTravel.Active)
            gsTravelTime.Run(ship.NextStarSystemArrivalDate, TimeSpan.FromSeconds(ship.StarSystemTravelTime));
        else if (exploring.Active)
            Write(gsExlorationTimer, GalaxyManager.GetStarSystemExplorationTimeRemaining(node.Id), blinks: true);
    }

    /// <summary>Lets words rise over the star, which the ship has just explored.</summary>
    public void ShowExplorationAnimation()
    {
        if (!gsShipIconContainer.Object.Active) return;
        var words = exploredText.Make<GalaxyAstrayEvaluateText>(Object.Parent);
        words.Object.LocalPosition = new(0, ExploredAbove, 0);
        words.SetTextWithColor("Exploration Completed".Translate() + "!", Color.Of(255, 235, 4));
    }

    public void TurnOnMaterial()
    {
        if (gsMatterialHologram != null && Object.GetAbove<GSMissionControllerCanvas>() is { } system)
            system.star.Material = gsMatterialHologram;
    }

    protected override void OnFrame()
    {
        untilUpdate -= Clock.Current.Delta;
        if (untilUpdate > 0) return;
        untilUpdate = 1;
        Refresh();
    }

    /// <param name="blinks">A dot blinks after the time, which keeps its place.</param>
    private static void Write(Label label, double seconds, bool blinks = false)
    {
        var left = (int)Math.Max(0, Math.Ceiling(seconds));
        var text = SharedManager.ConvertTimeToString(left);
        if (blinks) text += left % 2 == 0 ? " ." : "<color=#00000000> .</color>";
        if (label.Text != text) label.Text = text;
    }

    private void SystemTravelButtonClicked() => Voyage.StartRequestToTravel();

    private void RushTravelClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Voyage.RushTravelRequested();
    }

    private void ExploreClicked() => Voyage.RushExplorationClicked();

    private void OnGSTravelingButtonClicked() =>
        AlertController.ShowAlert(currentSystemNode.OrNull()?.Design.StarSystemTitle,
            "You are currently in hyperspace travel to this star system. You can still participate in PVP during hyperspace.".Translate());
}
