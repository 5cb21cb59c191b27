using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The chosen star: how much of it is known, its owner and what is there; during a journey, where the ship is coming
/// from and going to.
/// </summary>
public sealed class SystemInfo : MapPart
{
    private const double UpdateInterval = 0.5, SwellTime = 0.6;
    private const float Swollen = 1.3f;

    /// <summary>
    /// The list of missions is refilled every so many per cent: some open before everything is known.
    /// </summary>
    private const int RefillPercent = 5;

    /// <summary>From this ship level on, a star's owner also matters to captains without a fleet.</summary>
    private const int MinLevelForOwners = 4;

    public Label title = null!;
    public SceneObject arrow = null!;
    public Label count = null!;
    public SceneObject progress = null!;
    public Image done = null!;
    public SceneObject more = null!;

    public Label sentence = null!;
    public SceneObject links = null!;
    public Button origin = null!;
    public Button destination = null!;
    public SceneObject ownerRow = null!;
    public Image ownerIcon = null!;
    public Label ownerName = null!;
    public Button ownerAction = null!;
    public SceneObject markerRows = null!;
    public Template markerRow = null!;

    private double untilUpdate;

    /// <summary>The star that became known last.</summary>
    private int currentExplorationAnimationTarget;

    /// <summary>How far the ship's star was explored when the list of missions was last asked for.</summary>
    private (int Star, int Step) listed;

    /// <summary>Stars that are known to be explored. The map changes only for a new one.</summary>
    private readonly HashSet<int> known = [];

    private static StarSystemDesign? Here => View.selection.Selected.OrNull()?.Design
        ?? GalaxyManager.GetStarSystemDesignById(Ship?.DestinationStarSystemId ?? 0);
    private static bool IsUnderWay => !View.selection.Selected.IsAlive() && Ship is { IsTraveling: true };

    public void RefreshSystemInfoPanel()
    {
        if (Here is not { } star || Ship is not { } ship) return;
        // The number may still swell for another star.
        if (star.StarSystemId != currentExplorationAnimationTarget) count.Object.ScaleTo(Vector3.One, seconds: 0);
        links.Active = IsUnderWay;
        if (IsUnderWay) ShowLinks(ship);
        title.Text = IsUnderWay ? "Traveling".Translate() + "..." : star.StarSystemTitle;
        sentence.Text = IsUnderWay ? Route(ship) : star.StarSystemDescription;
        SetSystemInfoDropdownPanelState(View.selection.Selected.IsAlive() || IsUnderWay);
        UpdateSystemInfoOwnershipUI(star.StarSystemId);
        UpdateSystemInfoPanelMarkerList(star.StarSystemId);
        UpdateProgress();
    }

    /// <summary>Refreshes the star's markers and its owner, without opening or closing anything.</summary>
    public void RefreshStar()
    {
        if (Here is not { } star) return;
        UpdateSystemInfoOwnershipUI(star.StarSystemId);
        UpdateSystemInfoPanelMarkerList(star.StarSystemId);
    }

    /// <summary>A ship has arrived, or flies on: the star's list may change.</summary>
    public void ShipCame(ITraveler ship)
    {
        if (Here is { StarSystemId: var star } && (ship.FromStarSystemId == star || ship.NextStarSystemId == star))
            RefreshStar();
    }

    /// <summary>Opens or closes the lower half, which takes the place of the counters.</summary>
    public void SetSystemInfoDropdownPanelState(bool isOpen)
    {
        more.Active = isOpen;
        arrow.LocalRotation = isOpen ? 0 : 180;
        View.hud.ShowCounters(!isOpen);
    }

    private void SystemInfoPanelDropdownToggle()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SetSystemInfoDropdownPanelState(!more.Active);
    }

    /// <summary>
    /// Shows how far the star is explored, or how much of the journey is done. A star that has just become known opens
    /// new routes.
    /// </summary>
    public void UpdateProgress()
    {
        if (Here is not { } star || Ship is not { } ship) return;
        if (IsUnderWay)
        {
            var whole = ship.StarSystemTravelTime;
            RefreshProgressUI(whole <= 0 ? 0 : 100 * ship.StarSystemTravelElapsedTime / whole, "Progress");
            return;
        }
        var explored = GalaxyManager.GetStarSystemExploredPercentage(star.StarSystemId);
        // Starbases know all stars, so there is no progress to show.
        progress.Active = !UserManager.stationLogin;
        RefreshProgressUI(explored, "Explored");
        View.selection.Chosen.OrNull()?.OnExplorationUpdated();
        if (explored < 100) Map.map.Node(star.StarSystemId)?.UpdateDisplayFromExplorationProgress(explored);
        else if (known.Add(star.StarSystemId))
        {
            Map.map.Refresh();
            ShowExplorationAnimation(star.StarSystemId);
        }
        var step = (int)explored / RefillPercent;
        if (star.StarSystemId != ship.DestinationStarSystemId || (star.StarSystemId, step) == listed) return;
        listed = (star.StarSystemId, step);
        View.RefreshMissionList();
    }

    protected override void OnStart()
    {
        foreach (var star in DesignTables.StarSystems.All)
        {
            if (GalaxyManager.GetStarSystemExploredPercentage(star.StarSystemId) >= 100) known.Add(star.StarSystemId);
        }
        RefreshSystemInfoPanel();
    }

    protected override void OnFrame()
    {
        untilUpdate -= Clock.Current.Delta;
        if (untilUpdate > 0) return;
        untilUpdate = UpdateInterval;
        UpdateProgress();
    }

    private void RefreshProgressUI(double percent, string word)
    {
        var shown = (int)Math.Clamp(Math.Ceiling(percent), 0, 100);
        var text = word.Translate().WithValue(string.Create(CultureInfo.InvariantCulture, $"{shown}%"));
        if (count.Text != text) count.Text = text;
        done.Fill = (float)Math.Clamp(percent / 100, 0, 1);
    }

    /// <summary>The star has just become known: its line swells, and the words rise over the star.</summary>
    private void ShowExplorationAnimation(int star)
    {
        currentExplorationAnimationTarget = star;
        count.Object.LocalScale = new(Swollen, Swollen, 1);
        count.Object.ScaleTo(Vector3.One, SwellTime, delay: SwellTime);
        View.selection.Chosen.OrNull()?.panel.ShowExplorationAnimation();
    }

    /// <summary>Lets the buttons lead to both ends of the journey.</summary>
    private void ShowLinks(QVMainShip ship)
    {
        var (from, to) = EndsOf(ship);
        Link(origin, from);
        Link(destination, to);
        origin.Object.Active = from != null && from != to;
    }

    private static (StarSystemDesign? From, StarSystemDesign? To) EndsOf(QVMainShip ship) =>
        (GalaxyManager.GetStarSystemDesignById(ship.OriginStarSystemId),
            GalaxyManager.GetStarSystemDesignById(ship.DestinationStarSystemId));

    private static string Route(QVMainShip ship)
    {
        var (from, to) = EndsOf(ship);
        return from == to
            ? "Currently travelling to {0}.".Filled(Yellow(to))
            : "Currently travelling from {0} to {1}.".Filled(Yellow(from), Yellow(to));
    }

    private void Link(Button button, StarSystemDesign? star)
    {
        button.Object.GetBelow<Label>()!.Text = star?.StarSystemTitle ?? "";
        button.Clicked.Clear();
        button.Clicked.Add(this, () => View.SystemTextLinkClicked(star?.StarSystemId ?? 0));
    }

    private static string Yellow(StarSystemDesign? star) => $"<color=yellow>{star?.StarSystemTitle}</color>";

    private void UpdateSystemInfoOwnershipUI(int starSystemId)
    {
        var detail = GalaxyManager.Instance.GetStarSystemDetailByStarSystemId(starSystemId);
        ownerRow.Active = !IsUnderWay && detail != null
            && (CurrentPlayer.Instance.AllianceId != 0 || CurrentPlayer.Instance.ShipLevel >= MinLevelForOwners);
        if (!ownerRow.Active) return;
        var isOwnedByFleet = detail!.OwnerType == StarSystemOwnerType.Alliance && detail.OwnerId != 0;
        var isOwn = isOwnedByFleet && detail.OwnerId == CurrentPlayer.Instance.AllianceId;
        ownerIcon.ShowBadge(detail.OwnerIconSprite);
        ownerName.Text = detail.OwnerName.Length > 0
            ? Markup.Plain(detail.OwnerName)
            : (isOwnedByFleet ? "Unknown" : "Neutral").Translate();
        ownerName.Color = ColorHelper.GetColor(
            isOwn ? ColorHelper.ColorPresets.FleetFriendly : ColorHelper.ColorPresets.FleetEnemy);
        ownerAction.Object.GetBelow<Label>()!.Text = (isOwn ? "Manage" : "Inspect").Translate();
    }

    private void SystemActionButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Here is { } star) View.markers.OpenSystemDetail(star.StarSystemId);
    }

    private void UpdateSystemInfoPanelMarkerList(int starSystemId)
    {
        markerRows.DestroyChildren();
        markerRows.Active = false;
        if (IsUnderWay) return;
        foreach (var marker in GalaxyManager.Instance.GetAllSystemMarkersForStarSystem(starSystemId))
        {
            if (marker is not { ShowOnSystemInfo: true, IsStillThere: true } || !StarMap.Shows(marker)) continue;
            // A ship on its way is listed at its next star, or where it waits for its departure.
            var fliesOn = marker.DestinationStarSystemId != marker.NextStarSystemId;
            var waitsHere = marker.IsWaitingForTravelCooldown && marker.OriginStarSystemId == starSystemId;
            if (fliesOn && marker.NextStarSystemId != starSystemId && !waitsHere) continue;
            markerRows.Active = true;
            var row = markerRow.Make<GalaxyMapInfoMarkerPanel>(markerRows);
            var (word, action) = Offer(marker);
            row.InitializeMarkerPanel(marker, word.Translate(), () => action?.Invoke(marker, row.ReenableButton));
        }
    }

    /// <summary>The word on a marker's button, and what a press does; empty if there is no button.</summary>
    private static (string Word, Action<QVSystemMarker, Action>? Action) Offer(QVSystemMarker marker) =>
        marker.MarkerType switch
        {
            MarkerType.Engagement => ("View", View.markers.ViewMarker),
            // Other players have beaten this ship, and the player gets nothing for it.
            MarkerType.NPCShip when marker is { IsCompleted: true, IsGlobalMarker: true, IsCollectable: false } =>
                ("", null),
            MarkerType.Mining or MarkerType.NPCShip or MarkerType.MerchantShip when marker.IsCompleted =>
                ("Collect", View.markers.CollectMarker),
            MarkerType.Mining => ("Rush", View.markers.RushMarker),
            MarkerType.NPCShip or MarkerType.MerchantShip => ("Inspect", View.markers.InspectMarker),
            _ => ("", null),
        };
}
