using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The card of a mission below its planet: closed, it shows the name; open, what it is about and the start button;
/// locked, the reason.
/// </summary>
public sealed class GSMissionLayerCanvas : Component
{
    public enum GSMISSION_PANEL_STATE
    {
        GSMISSION_PANEL_LOCK = 0, GSMISSION_PANEL_UNLOCK = 1, GSMISSION_PANEL_EXTEND = 2
    }

    private static readonly Color Quiet = Color.Of(143, 169, 201), Bright = Color.Of(244, 249, 255);

    /// <summary>How far the open card stands beside its planet.</summary>
    private const float Aside = 62, Gap = 4;

    public SceneObject closedCard = null!;
    public Label title = null!;
    public Label reason = null!;
    public SceneObject openCard = null!;
    public Label openTitle = null!;
    public Label description = null!;
    public MissionProgressBar progressBar = null!;
    public Button buttonStart = null!;
    public Label startText = null!;

    private MissionDesign? mission;

    /// <summary>A mission begins, and its scene is being loaded.</summary>
    private bool validating;

    [NotCopied] public GSMISSION_PANEL_STATE CurrentState { get; private set; }

    public bool IsOpen => CurrentState == GSMISSION_PANEL_STATE.GSMISSION_PANEL_EXTEND;

    public void StartWith(MissionDesign design)
    {
        mission = design;
        CurrentState = GSMISSION_PANEL_STATE.GSMISSION_PANEL_LOCK;
        openTitle.Text = design.MissionTitle.Translate();
        description.Text = design.MissionDescription.Translate();
        ShowAttempts();
        if (design.MissionDesignId == MissionDesign.First) TutorialObject.Mark(closedCard, TutorialStep.TapBootCamp);
        OnExplorationUpdated();
    }

    /// <summary>
    /// Shows today's attempts. A mission that is told on the map itself changes them while the card is in sight.
    /// </summary>
    public void ShowAttempts()
    {
        progressBar.SetProgress(mission?.MaxAttemptsPerDay ?? 0, mission?.Attempts ?? 0);
        var isOver = mission?.HasValidAttempts == false;
        buttonStart.Dress(isOver ? "button.grey" : "button.green");
        startText.Text = (isOver ? "Tomorrow" : "Start").Translate();
    }

    /// <summary>Locks the card or unlocks it. An open one stays open unless its mission is locked.</summary>
    public void OnExplorationUpdated()
    {
        if (mission == null) return;
        if (mission.IsLocked) SetMissionState(GSMISSION_PANEL_STATE.GSMISSION_PANEL_LOCK);
        else if (CurrentState == GSMISSION_PANEL_STATE.GSMISSION_PANEL_LOCK)
            SetMissionState(GSMISSION_PANEL_STATE.GSMISSION_PANEL_UNLOCK);
    }

    public void OnPanelClick()
    {
        if (mission == null) return;
        if (CurrentState == GSMISSION_PANEL_STATE.GSMISSION_PANEL_LOCK) SoundManager.Instance.PlaySound("locked.ogg");
        else if (TutorialManager.tutorialing) ValidateStartMission(mission);
        else Toggle();
    }

    /// <summary>Opens the card, away from the star, or closes it. One card is open at a time.</summary>
    public void Toggle()
    {
        var opens = CurrentState == GSMISSION_PANEL_STATE.GSMISSION_PANEL_UNLOCK;
        if (!opens && !IsOpen) return;
        SoundManager.Instance.PlaySound(opens ? "menuOpen.ogg" : "RoomSelection.ogg");
        if (opens) Object.GetAbove<GSMissionControllerCanvas>()?.CloseCards();
        SetMissionState(
            opens ? GSMISSION_PANEL_STATE.GSMISSION_PANEL_EXTEND : GSMISSION_PANEL_STATE.GSMISSION_PANEL_UNLOCK);
    }

    /// <summary>
    /// The open card stands on the planet's own side of the star, between its description and the list of events.
    /// </summary>
    public void Flip(bool isRight)
    {
        var place = openCard.LocalPosition;
        var x = isRight ? Aside : -Aside;
        if (GalaxySceneView.Instance.OrNull() is { } view)
        {
            var room = openCard.Width / 2 + Gap;
            x = MathF.Max(x, MathF.Ceiling(XOf(view.info.Object, view.info.Object.Rect.XMax) + room));
            if (view.hud.missionListPanel is { IsRunning: true, Object: var list })
                x = MathF.Min(x, MathF.Floor(XOf(list, list.Rect.X) - room));
        }
        if (place.X != x) openCard.LocalPosition = place with { X = x };
    }

    /// <summary>The place of an edge, seen from here.</summary>
    private float XOf(SceneObject frame, float edge)
    {
        var point = frame.ToWorldPoint(new Vector3(edge, 0, 0));
        return Object.ToLocalPoint(new Vector2(point.X, point.Y)).X;
    }

    protected override void OnFrame() => Flip(Object.GetAbove<GSPlanetRotate>()?.IsOnRight ?? true);

    private void OnButtonCloseClick()
    {
        if (IsOpen) Toggle();
    }

    private void OnButtonStartClick()
    {
        if (mission != null) ValidateStartMission(mission);
    }

    private void SetMissionState(GSMISSION_PANEL_STATE state)
    {
        CurrentState = state;
        var isLocked = state == GSMISSION_PANEL_STATE.GSMISSION_PANEL_LOCK;
        var isOpen = state == GSMISSION_PANEL_STATE.GSMISSION_PANEL_EXTEND;
        closedCard.Active = !isOpen;
        openCard.Active = isOpen;
        var (name, why) = isLocked ? TextsWhenLocked() : (mission!.MissionTitle.Translate(), "");
        var kind = mission!.IsForMembers ? "SpecialMissionFrame"
            : mission.IsSinglePlay ? "pveMissionFrame"
            : "pvpMissionFrame";
        closedCard.SetImageSprite(SpriteDesign.ByKey(isLocked ? "LockedMissionFrame" : kind), nativeSize: false,
            ImageKind.Sliced);
        openCard.SetImageSprite(SpriteDesign.ByKey(kind + "Extend"), nativeSize: false, ImageKind.Sliced);
        title.Text = name;
        title.Color = isLocked ? Quiet : Bright;
        reason.Object.Active = why.Length > 0;
        reason.Text = why;
    }

    /// <summary>A mission whose star isn't explored has no name yet.</summary>
    private (string Name, string Why) TextsWhenLocked()
    {
        var level = CurrentPlayer.Instance.ShipLevel;
        var name = mission!.MissionTitle.Translate();
        if (level < mission.MinShipLevel || level > mission.MaxShipLevel)
            return (name, "Requires ship level {0}-{1}.".Filled(mission.MinShipLevel, mission.MaxShipLevel));
        if (!MissionManager.MissionConditionsCheck(mission.Condition))
            return (name, "Requirements Not Met".Translate());
        return ("????".Translate(), "Requires exploration {0}%.".Filled(mission.ExplorationPercentage));
    }

    /// <summary>Begins a mission, or says why not. Until that is done, a second tap does nothing.</summary>
    private void ValidateStartMission(MissionDesign design)
    {
        if (validating) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Obstacle(design) is { } obstacle)
        {
            AlertController.ShowAlert(obstacle.Title.Translate(), obstacle.Text.Translate(), isError: true);
            return;
        }
        if (!design.RequireHPCheck) Begin(design);
        else ShipReadiness.Ask(ShipManager.Instance.PlayerShip, () => Begin(design));
    }

    private static (string Title, string Text)? Obstacle(MissionDesign design)
    {
        if (GalaxyManager.GetStarSystemExploredPercentage(design.StarSystemId) < design.ExplorationPercentage)
            return ("Insufficient Exploration",
                "You must explore more of this system before you can attempt this mission.");
        if (design.ArrivalObstacle(ShipManager.Instance.PlayerShip) is { } far) return ("You are too far away", far);
        return design.AttemptsObstacle is { } limit ? ("Daily Limit Reached", limit) : null;
    }

    private void Begin(MissionDesign design)
    {
        if (design.MissionType == MissionDesignType.Instant)
        {
            MissionStart.DisplayInstantMissionDialog(design, static () =>
            {
                IGalaxyScene.Current?.CreateAndUpdateMarkers(GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers());
                IGalaxyScene.Current?.RefreshMissionPanel();
                GalaxySceneView.Instance.OrNull()?.hud.RefreshMissionList();
            });
            return;
        }
        validating = true;
        MissionStart.StartStorySceneForMission(design);
    }
}
