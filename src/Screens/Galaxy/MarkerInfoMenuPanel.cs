using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A ship on the map: what it is, where it is flying, what a victory over it brings. It is shown beside the map, so
/// that its route stays visible.
/// </summary>
public sealed class MarkerInfoMenuPanel : MenuPanel
{
    /// <summary>Seconds; what stays longer shows no end.</summary>
    private const int Forever = 2_500_000;

    /// <summary>Units for a pixel of the picture.</summary>
    private const float SignScale = 3, HullScale = 0.5f;

    public Image titleIcon = null!;
    public Image markerImage = null!;
    public SceneObject expiryPanel = null!;
    public Countdown expiryTimer = null!;
    public SceneObject hpPanel = null!;
    public Label hpText = null!;
    public SceneObject shipQuantityPanel = null!;
    public Label shipQuantityText = null!;
    public Label descriptionText = null!;
    public Label travelText = null!;
    public SceneObject routeContainer = null!;
    public Template routeButtonPrefab = null!;
    public Template routeLinkPrefab = null!;
    public RequirementsPanel requirementsPanel = null!;
    public SceneObject rewardPanel = null!;
    public Label rewardTitleText = null!;
    public SceneObject rewardContainer = null!;
    public Template rewardPrefab = null!;
    public Button interactButton = null!;
    public Image interactIcon = null!;
    public Label interactButtonText = null!;

    private object? shownState;

    /// <summary>The panel's opener sets these.</summary>
    [NotCopied] public GalaxyShipEntity markerShipEntity { get; set; } = null!;
    [NotCopied] public Action? interactAction { get; set; }
    [NotCopied] public Action? closeAction { get; set; }

    private QVSystemMarker Marker => markerShipEntity.ShipMarker.SystemMarker;

    /// <summary>Values whose change means redrawing the whole panel, not only its countdown.</summary>
    private object State =>
        (Marker, markerShipEntity.IsTravelling, Marker.NextStarSystemId, ShipManager.Instance.PlayerShip?.IsTraveling);

    private bool IsPlayerThere => ShipManager.Instance.PlayerShip is { IsTraveling: false } own
        && own.DestinationStarSystemId == Marker.NextStarSystemId;

    public override void ShowMenu()
    {
        base.ShowMenu();
        rewardTitleText.Text = "Rewards".Translate().WithColon();
        UpdateUI();
    }

    public void UpdateUI()
    {
        var marker = Marker;
        shownState = State;
        titleText.Text = marker.Title.Translate().Capitals();
        ShowPicture(marker.IconSprite);
        descriptionText.Text = Description(marker);
        ShowStrength(marker);
        expiryPanel.Active = marker.ExpiryTimeRemaining <= Forever;
        if (expiryPanel.Active) expiryTimer.Run(marker.ExpiryDate);
        ShowTravel();
        ShowRoute();
        ShowOffer(marker);
        requirementsPanel.Object.Active = !string.IsNullOrWhiteSpace(marker.RequirementString);
        if (requirementsPanel.Object.Active) requirementsPanel.InitializeRequirementsDisplay(marker.RequirementSets);
        interactButton.Interactable = CurrentPlayer.Instance.Meets(marker.RequirementString);
    }

    /// <summary>
    /// The map itself asks the server for the next trip; if the ship is gone, or others have beaten it, the panel
    /// closes.
    /// </summary>
    public override void RefreshCurrentView()
    {
        if (!isShown) return;
        if (!markerShipEntity.IsAlive() || Marker.IsExpired || Marker.IsCompleted) HandleClose();
        else if (!State.Equals(shownState)) UpdateUI();
        else ShowTravel();
    }

    public override void CloseMenu() => CloseMenu(closeAction);

    internal static string Description(QVSystemMarker marker)
    {
        if (!string.IsNullOrWhiteSpace(marker.Description)) return marker.Description.Translate();
        var isFleet = marker.ShipIds.Count > 0
            || marker is { CompletionValueType: CompletionValueType.Wins, CompletionValueRemaining: > 1 };
        return (isFleet
            ? "An unknown fleet has been detected."
            : "An unknown ship has been detected.").Translate();
    }

    /// <summary>
    /// A fleet whose hulls all players shoot away together keeps its ships to the end; otherwise each victory takes
    /// one.
    /// </summary>
    private void ShowStrength(QVSystemMarker marker)
    {
        var ships = marker.CompletionValueType == CompletionValueType.Hp
            ? marker.ShipIds.Count
            : marker.CompletionValueRemaining;
        hpPanel.Active = marker.CompletionValueType == CompletionValueType.Hp;
        shipQuantityPanel.Active = ships > 1;
        hpText.Text = "HP".Translate().WithValue($"{marker.CompletionValueRemaining}/{marker.CompletionOriginalValue}");
        shipQuantityText.Text = "Fleet Size".Translate().WithValue(ships);
    }

    /// <summary>A ship's sign on the map is too small to look at, so its hull is shown here.</summary>
    private void ShowPicture(SpriteDesign? sign)
    {
        var hull = sign == null
            ? null
            : Designs.All<ShipDesign>()
                .FirstOrDefault(design => design.MiniShipSpriteId == sign.SpriteId)?.ExteriorSprite;
        markerImage.SetImageSprite(hull ?? sign);
        markerImage.Object.LocalScale = Vector3.One * (hull == null ? SignScale : HullScale);
    }

    private void ShowTravel()
    {
        var (from, to) = (Title(Marker.OriginStarSystemId), Title(Marker.DestinationStarSystemId));
        string text;
        if (markerShipEntity.IsTravelling)
        {
            var way = from == to
                ? "Currently travelling to {0}.".Filled(to)
                : "Currently travelling from {0} to {1}.".Filled(from, to);
            var left = (int)Math.Ceiling(Marker.NextStarSystemTravelTimeRemaining);
            text = $"{way} {"Arriving in: {0}".Filled(SharedManager.ConvertTimeToString(left))}";
        }
        else text = "Currently idle at {0}.".Filled(Marker.IsWaitingForTravelCooldown ? from : to);
        if (travelText.Text != text) travelText.Text = text;
    }

    private void ShowRoute()
    {
        routeContainer.DestroyChildren();
        var here = Marker.IsWaitingForTravelCooldown ? Marker.OriginStarSystemId : Marker.NextStarSystemId;
        foreach (var star in Marker.FullTravelPath)
        {
            if (star != Marker.OriginStarSystemId) routeLinkPrefab.Make(routeContainer);
            routeButtonPrefab.Make<MarkerInfoTravelRouteButton>(routeContainer)
                .InitializeButton(GalaxyManager.GetStarSystemDesignById(star)?.StarSystemTitle ?? "",
                    () => SystemLinkClicked(star), star == here);
        }
    }

    private void ShowOffer(QVSystemMarker marker)
    {
        var isShip = marker.MarkerType == MarkerType.NPCShip;
        titleIcon.SetImageSprite(GalaxyManager.GetDefaultMarkerSpriteByType(marker.MarkerType), nativeSize: false);
        interactIcon.Sprite = Sprites.Current.Find(isShip ? "icon.swords" : "icon.cart");
        var atShip = isShip ? "Engage" : "Visit";
        interactButtonText.Text = (IsPlayerThere ? atShip : "Intercept!").Translate().Capitals();
        rewardPanel.Active = isShip && marker.Rewards.Count > 0;
        rewardContainer.DestroyChildren();
        foreach (var reward in isShip ? marker.Rewards : [])
            rewardPrefab.Make<MarkerInfoReward>(rewardContainer).InitializeReward(reward);
    }

    private void SystemLinkClicked(int starSystemId)
    {
        GalaxySceneView.Instance.OrNull()?.SystemTextLinkClicked(starSystemId);
        CloseMenu();
    }

    private void InteractButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CloseMenu(interactAction);
    }

    private static string Title(int star) =>
        $"<color=yellow>{GalaxyManager.GetStarSystemDesignById(star)?.StarSystemTitle}</color>";
}
