using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which star is chosen: the map moves to it, and its missions circle it.</summary>
public sealed class SystemSelection : MapPart
{
    private const float PanTime = 0.25f, MinShownScale = 0.5f, Reach = 500;
    private const double FirstPause = 0.75, Pause = 0.2;

    public Template starNodeSelectedBackgroundPreb = null!;

    /// <summary>Where the chosen star is shown: behind the display.</summary>
    public SceneObject starLayer = null!;

    private GSMissionControllerCanvas? chosen;
    private bool wasOpenedBefore;
    private double openedAt;

    /// <summary>Where the view stood when the closer look opened.</summary>
    private Vector2 lastCameraPosition;

    /// <summary>The chosen star.</summary>
    [NotCopied] public SystemNodeEntity? Selected { get; private set; }

    /// <summary>The closer look at it; null until the map stands still.</summary>
    public GSMissionControllerCanvas? Chosen => chosen.OrNull();

    /// <summary>
    /// Chooses an explored star, one to which a link leads from there, or the one where the ship is or flies to. For
    /// others it says why they can't be chosen.
    /// </summary>
    public void SystemNodeClicked(SystemNodeEntity node)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Ship?.HasValidPathToStarSystem(node.Id) != true) ExplainWhyNot(node);
        else if (IsReachable(node.Id)) SystemNodeSelected(node);
        else
        {
            AlertController.ShowAlert("Unknown {0}".Filled("Star System".Translate()),
                "You must first fully explore an adjacent system before you can inspect this system!".Translate(),
                sprite: node.Design.IconSprite);
        }
    }

    public void SystemTextLinkClicked(int starSystemId)
    {
        if (Map.map.Node(starSystemId) is not { } node) return;
        if (Ship?.HasValidPathToStarSystem(starSystemId) == true) SystemNodeSelected(node);
        else ExplainWhyNot(node);
    }

    public void SystemNodeSelected(SystemNodeEntity node)
    {
        if (View.matches.IsUnderWay) return;
        View.voyage.DeselectSelectionMenu();
        if (Selected.IsAlive()) SystemNodeDeselected();
        Selected = node;
        View.info.RefreshSystemInfoPanel();
        Map.view.PanTo(node.Place, PanTime);
    }

    /// <summary>Shows at most one tip at each visit: a first journey would bring three in eleven seconds.</summary>
    public void ShowTip(TutorialTip tip, SceneObject? about = null)
    {
        if (TutorialTips.LastTipTime < openedAt) TutorialTips.ShowTip(tip, about);
    }

    public void SystemNodeDeselected()
    {
        HideGalaxyMissionPanelUI();
        Selected = null;
        View.info.RefreshSystemInfoPanel();
    }

    public void ResetUIToDefault()
    {
        SystemNodeDeselected();
        View.voyage.DeselectSelectionMenu();
    }

    /// <summary>A tap that hits no star.</summary>
    public void OnFakeSpaceClicked()
    {
        if (TutorialManager.ScreenLock || IsLessonComing) return;
        View.voyage.DeselectSelectionMenu();
        if (!Selected.IsAlive()) return;
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        SystemNodeDeselected();
    }

    /// <summary>
    /// A lesson is about to point at the first mission. An earlier tap would close the star below the mission, or begin
    /// a fight with a captain before any lesson.
    /// </summary>
    public bool IsLessonComing => TutorialManager.tutorialing
        && TutorialManager.currentStep == TutorialStep.TapMissionButton && Ship is { IsTraveling: false }
        && Selected.OrNull()?.Id == Designs.Find<MissionDesign>(MissionDesign.First)?.StarSystemId;

    public void HideGalaxyMissionPanelUI()
    {
        if (Selected.IsAlive()) SetShown(Selected, isShown: true);
        chosen.OrNull()?.Close();
        chosen = null;
    }

    /// <summary>Called when the missions or markers of the chosen star have changed.</summary>
    public void RefreshMissionPanel()
    {
        if (Selected.OrNull() is { } node) chosen.OrNull()?.StartWithStarsystem(node);
        View.info.RefreshSystemInfoPanel();
    }

    /// <summary>A ship's orders close, and the closer look makes way when the map is dragged away from it.</summary>
    private void OnCameraPan()
    {
        View.voyage.DeselectSelectionMenu();
        if (chosen.OrNull() is not { } shown) return;
        var away = Vector2.Distance(Map.view.Eye, lastCameraPosition);
        var scale = 1 - away / Reach;
        if (scale > MinShownScale) shown.Follow(scale);
        else SystemNodeDeselected();
    }

    protected override void OnStart() => Map.view.Panned.Add(this, OnCameraPan);

    /// <summary>
    /// The closer look comes once the map stands still, even if the player stopped it on its way there.
    /// </summary>
    protected override void OnFrame()
    {
        if (Selected.IsAlive() && !chosen.IsAlive() && !Map.view.IsMoving) ShowGalaxyMissionPanelUI(Selected);
    }

    /// <summary>The player comes back to where the ship is.</summary>
    protected override void OnEnabled()
    {
        openedAt = Clock.Current.Steady;
        Run(SelectCurrentStarSystem());
    }

    public void ChooseStarOfShip()
    {
        if (!Selected.IsAlive() && Ship is { } ship && Map.map.Node(ship.DestinationStarSystemId) is { } node)
            SystemNodeSelected(node);
    }

    protected override void OnDisabled()
    {
        if (Selected.IsAlive()) SystemNodeDeselected();
    }

    private IEnumerator<Wait> SelectCurrentStarSystem()
    {
        yield return Wait.Seconds(wasOpenedBefore ? Pause : FirstPause);
        wasOpenedBefore = true;
        while (Map.view.IsMoving) yield return Wait.Frame;
        ChooseStarOfShip();
    }

    private void ShowGalaxyMissionPanelUI(SystemNodeEntity node)
    {
        lastCameraPosition = Map.view.Eye;
        // The tip is about missions, which a starbase can't fly.
        if (!UserManager.stationLogin) ShowTip(TutorialTip.WelcomeGalaxyMap);
        chosen = starNodeSelectedBackgroundPreb.Make<GSMissionControllerCanvas>(starLayer);
        chosen.StartWithStarsystem(node);
        chosen.Follow(scale: 1);
        SetShown(node, isShown: false);
    }

    /// <summary>The closer look takes the place of the star and of what hangs there.</summary>
    private static void SetShown(SystemNodeEntity node, bool isShown)
    {
        node.Object.Active = isShown;
        foreach (var marker in Map.map.systemMarkerEntitiesDictionary.Values)
        {
            if (marker.isAttachedToNode && marker.SystemMarker.NextStarSystemId == node.Id)
                marker.Object.Active = isShown;
        }
        foreach (var ship in Map.map.markerShipEntitiesDictionary.Values) ship.UpdateVisibility();
    }

    private static bool IsReachable(int id)
    {
        return id == Ship?.DestinationStarSystemId || IsKnown(id)
            || DesignTables.StarSystemLinks.All.Any(link => LeadsHere(link) || LeadsBackHere(link));
        bool LeadsHere(StarSystemLinkDesign link) => link.ToStarSystemId == id && IsKnown(link.FromStarSystemId);
        bool LeadsBackHere(StarSystemLinkDesign link) =>
            link.IsTwoWay && link.FromStarSystemId == id && IsKnown(link.ToStarSystemId);
    }

    private static bool IsKnown(int star) => GalaxyManager.GetStarSystemExploredPercentage(star) >= 100;

    private static void ExplainWhyNot(SystemNodeEntity node)
    {
        if (CurrentPlayer.Instance.Meets(node.Design.RequirementString))
        {
            AlertController.ShowAlert("System out of range".Translate(),
                "We can't access {0} at the moment! Hopefully we can visit here soon.".Filled(
                    $"<color=lime>{node.Design.StarSystemTitle}</color>"),
                sprite: node.Design.IconSprite);
        }
        else ShowRequirements(node.Design);
    }

    internal static void ShowRequirements(StarSystemDesign star)
    {
        if (star.RequirementSets.Count == 0) return;
        AlertController.ShowAlert(new AlertContent
        {
            Title = "System Requirements".Translate(), Message =
                "You cannot access this star system until the following requirements have been fulfilled:".Translate(),
            IsError = true, Requirements = star.RequirementSets,
        });
    }
}
