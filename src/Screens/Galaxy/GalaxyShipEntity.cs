using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A ship on its way over the map: the player's own, or a marker's.
/// While it rests, its marker hangs at the star in its place.
/// </summary>
public sealed class GalaxyShipEntity : GalaxySystemIndicator
{
    private const int MaxFailures = 3;
    private const double WarpInterval = 0.1;

    public SceneObject notification = null!;
    public Image markerTypeIcon = null!;
    public Label timeText = null!;
    public SceneObject hpBarFrame = null!;
    public Image hpBar = null!;

    private GalaxyPath? journey;
    private int? shownSeconds;
    private int lastPassed, failedMarkerUpdates;
    private bool updatingData;

    /// <summary>Null for a marker's ship.</summary>
    [NotCopied] public QVShip? shipModel { get; private set; }

    /// <summary>The marker that stands for the ship at a star.</summary>
    [NotCopied] public GalaxyMarkerEntity ShipMarker { get; private set; } = null!;

    /// <summary>
    /// The map shows the ship on its way. A marker's ship that waits at a star before it leaves is shown there, though
    /// <see cref="Traveling"/> already counts the wait as a part of its journey.
    /// </summary>
    public bool IsTravelling { get; private set; }

    /// <summary>While the ship jumps to its star, it isn't moved along its way.</summary>
    public bool isWarping { get; set; }

    [NotCopied] public Action<GalaxyShipEntity>? onSystemTravelPass { get; set; }

    /// <summary>Runs when the ship has arrived, and each time a resting one is shown again.</summary>
    [NotCopied] public Action? arriveAction { get; set; }

    public ITraveler Traveler => shipModel ?? (ITraveler)ShipMarker.SystemMarker;

    /// <summary>The rest of the way, beginning with the star that was left last.</summary>
    public GalaxyPath currentPath
    {
        get
        {
            var now = Traveler;
            // The search for a way takes time, so the result is kept until another journey begins.
            if (journey == null || journey.ArrivalDate != now.NextStarSystemArrivalDate
                    || journey.End != now.DestinationStarSystemId)
                journey = new GalaxyPath(now);
            return journey;
        }
    }

    private bool IsOwn => shipModel != null;

    private bool IsWaiting => !IsOwn && ShipMarker.SystemMarker.IsWaitingForTravelCooldown;

    public void Init(QVShip? ship, GalaxyMarkerEntity marker, int priority)
    {
        shipModel = ship;
        ShipMarker = marker;
        displayPriority = priority;
        marker.displayPriority = priority + 1;
        UpdateUI();
    }

    public void UpdateUI(bool showHPBar = false)
    {
        picture.SetImageSprite(shipModel?.ShipDesign?.MiniShipSprite ?? ShipMarker.SystemMarker.IconSprite);
        markerTypeIcon.Object.Active = !IsOwn;
        if (!IsOwn)
            markerTypeIcon.SetImageSprite(GalaxyManager.GetDefaultMarkerSpriteByType(ShipMarker.MarkerType),
                nativeSize: false);
        hpBarFrame.Active = showHPBar;
        if (showHPBar) UpdateHPBar();
    }

    public void UpdateHPBar()
    {
        // "MaxHp" is in hundredths, the current value isn't.
        if (shipModel is { MaxHp: > 0 } ship) hpBar.Fill = (float)(ship.ShipCurrentHP * 100 / ship.MaxHp);
        else if (shipModel == null && ShipMarker.SystemMarker is
        {
            CompletionValueType: CompletionValueType.Hp,
            CompletionOriginalValue: > 0
        } marker)
            hpBar.Fill = (float)marker.CompletionValueRemaining / marker.CompletionOriginalValue;
    }

    /// <summary>Called when the ship has another record, or another journey.</summary>
    public void RefreshPath()
    {
        journey = null;
        ShowTravelStatus();
    }

    /// <summary>Moves a ship that is under way to where it is by now.</summary>
    public void UpdatePosition()
    {
        if (isWarping || !IsTravelling) return;
        var leg = currentPath.At(SharedManager.CurrentTime());
        var (from, to) = (Map.Node(leg.From), Map.Node(leg.To));
        Traveler.FromStarSystemId = leg.From;
        Traveler.NextStarSystemId = leg.To;
        if (from == null || to == null) return;
        Place = Vector2.Lerp(from.Place, to.Place, leg.Part);
        picture.FlipX = to.Place.X < from.Place.X;
        if (leg.From == lastPassed) return;
        lastPassed = leg.From;
        onSystemTravelPass?.Invoke(this);
    }

    /// <summary>
    /// Shows the ship or hides it. Other ships are seen only at explored stars, or on the way from or to one. The
    /// closer look at a star has signs of its own for the ships there.
    /// </summary>
    public void UpdateVisibility()
    {
        var isSeen = IsTravelling
            && (IsOwn || IsExplored(Traveler.DestinationStarSystemId) || IsExplored(Traveler.OriginStarSystemId));
        picture.Object.Active = isSeen;
        Object.Get<BoxCollider>()!.Enabled = isSeen;
        ShipMarker.Object.Active = !IsTravelling && Harbor is { Object.Active: true } node
            && (IsOwn || node.HasExplored);

        static bool IsExplored(int star) => Map.Node(star) is { HasExplored: true };
    }

    /// <summary>Lets the ship jump to its destination.</summary>
    public void Warp()
    {
        isWarping = true;
        notification.Active = false;
        SoundManager.Instance.PlaySound("warp_transition.ogg");
        var end = Map.Node(Traveler.DestinationStarSystemId)?.Place ?? Place;
        PlayWarpAnimation(Object, () =>
        {
            Place = end;
            Motion.After(this, WarpInterval, () =>
            {
                // The closer look at the star now covers the ship, and has a sign for it.
                var look = GalaxySceneView.Instance!.selection.Chosen.OrNull();
                if (look?.panel.gsShipIconContainer.Object is { Active: true } sign) PlayWarpAnimation(sign);
                PlayWarpAnimation(Object, () =>
                {
                    isWarping = false;
                    RefreshPath();
                });
            });
        });
    }

    private static void PlayWarpAnimation(SceneObject ship, Action? endAction = null) =>
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("WarpAnimation"),
            "AnimationObjectNew", ship.Position, ship, endAction: endAction);

    protected override void OnFrame()
    {
        if (updatingData || isWarping) return;
        CheckTravelStatus();
        if (!IsTravelling) return;
        UpdatePosition();
        notification.Active = Map.IsNear && picture.Object.Active
            && !GalaxySceneView.Instance!.voyage.HasOpenOrders(this);
        var left = (int)Math.Ceiling(Traveler.NextStarSystemTravelTimeRemaining);
        if (left == shownSeconds) return;
        shownSeconds = left;
        timeText.Text = SharedManager.ConvertTimeToString(left);
        if (hpBarFrame.Active) UpdateHPBar();
    }

    private static StarMap Map => GalaxySceneController.Instance!.map;

    /// <summary>The star where the ship rests.</summary>
    private SystemNodeEntity? Harbor =>
        Map.Node(IsWaiting ? Traveler.OriginStarSystemId : Traveler.DestinationStarSystemId);

    private bool Flies => Traveler.IsTraveling && !IsWaiting;

    private void CheckTravelStatus()
    {
        if (Flies != IsTravelling) ShowTravelStatus();
    }

    private void ShowTravelStatus()
    {
        IsTravelling = Flies;
        notification.Active = false;
        if (IsTravelling) Leave();
        else Rest();
    }

    private void Leave()
    {
        foreach (var node in Map.systemNodeEntitiesDictionary.Values) node.UnattachObject(ShipMarker);
        UpdateVisibility();
        UpdatePosition();
    }

    /// <summary>Hangs the ship at its star, if the map has that star.</summary>
    private void Rest()
    {
        if (!IsWaiting)
        {
            Traveler.FromStarSystemId = Traveler.DestinationStarSystemId;
            Traveler.NextStarSystemId = Traveler.DestinationStarSystemId;
        }
        // The sign of the player's ship belongs to this star now, and is hidden together with it.
        if (IsOwn)
        {
            ShipMarker.SystemMarker.DestinationStarSystemId = Traveler.DestinationStarSystemId;
            ShipMarker.SystemMarker.NextStarSystemId = Traveler.DestinationStarSystemId;
        }
        if (Harbor.OrNull() is { } node)
        {
            Place = node.Place;
            node.AttachObject(ShipMarker);
            if (!node.Explorable) Map.Wakeup(node);
        }
        UpdateVisibility();
        arriveAction?.Invoke();
        if (!IsOwn) GetUpdatedMarkerDataFromServer();
    }

    /// <summary>A ship that has arrived gets the next trip from the server.</summary>
    public void GetUpdatedMarkerDataFromServer()
    {
        var marker = ShipMarker.SystemMarker;
        var fliesOn = marker is { MovementType: MovementType.TwoWay or MovementType.Wander, IsCompleted: false };
        if (updatingData || IsWaiting || !fliesOn || marker.IsTraveling
                || marker.LastUpdateDate >= marker.NextStarSystemArrivalDate)
            return;
        updatingData = true;
        GalaxyManager.Instance.UpdateMarkerMovement(marker.StarSystemMarkerId, MarkerDataUpdated);
    }

    private void MarkerDataUpdated(QVServerMessage? error, QVSystemMarker? marker)
    {
        updatingData = false;
        if (error != null)
        {
            failedMarkerUpdates++;
            if (failedMarkerUpdates > MaxFailures) AlertController.ShowReloadAlert(error.Message);
            // Each try waits a second longer than the one before.
            else Motion.After(this, seconds: failedMarkerUpdates, GetUpdatedMarkerDataFromServer);
            return;
        }
        if (marker == null) return;
        ShipMarker.SetQVMarker(marker);
        RefreshPath();
    }
}
