using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Places to go, the nearest first. The header offers the kinds, its grip puts the list away.</summary>
public sealed partial class MissionListPanel : Component, IListSource
{
    private const string LastFilter = "LastMissionListFilter";
    private const float CollapsedSize = 40, ExpandedSize = 85, Gap = 2, GrowTime = 0.15f;

    /// <summary>
    /// The height of a low window, and of the list in it: four whole lines, or an open one with two others.
    /// </summary>
    private const float LowWindow = 360, MinHeight = 4 * CollapsedSize + 3 * Gap,
        MinWithOpen = ExpandedSize + 2 * (Gap + CollapsedSize);

    public Label titleText = null!;
    public SceneObject selectionDropdownArrow = null!;
    public SceneObject hideArrow = null!;
    public MissionListFilterDropdownMenu selectionDropdownPanel = null!;
    public SceneObject missionListEmptyText = null!;
    public RecyclingList scroller = null!;
    public Template missionCellView = null!;

    private readonly List<GalaxyMapListData> rows = [];
    private readonly Dictionary<GalaxyMapListData, float> growing = [];

    /// <summary>The list is out of the way now.</summary>
    private bool hidePanel;

    /// <summary>
    /// The player's own choice. Without one the list is open beside a chosen star, and otherwise out of the way.
    /// </summary>
    [PerSession] private static partial bool? isPutAway { get; set; }

    [PerSession] public static partial MissionListType currentSelectedMissionListFilter { get; set; }

    /// <summary>The list will be filled again at the end of the frame, once for all changes.</summary>
    [NotCopied] public bool IsOutdated { get; set; }

    public int Count => rows.Count;
    public float HeightOf(int row)
    {
        if (growing.TryGetValue(rows[row], out var height)) return height;
        return rows[row].isExpanded ? ExpandedSize : CollapsedSize;
    }

    public SceneObject CellFor(RecyclingList list, int row)
    {
        var cell = list.Cell(missionCellView);
        var data = rows[row];
        cell.Get<MissionListSelection>()!.UpdateDisplay(data, () => Toggle(data));
        return cell;
    }

    public void RefreshMissions()
    {
        IsOutdated = false;
        var open = rows.Find(static row => row.isExpanded);
        rows.Clear();
        growing.Clear();
        rows.AddRange(Chosen());
        // All rows are new objects, but the line that was open stays open.
        if (open != null) rows.Find(row => IsSame(row, open))?.isExpanded = true;
        missionListEmptyText.Active = !hidePanel && rows.Count == 0;
        scroller.Reload();
        Fit();
        static bool IsSame(GalaxyMapListData one, GalaxyMapListData other) => one.SystemMarkerId == other.SystemMarkerId
            && one.StarSystemId == other.StarSystemId && one.Title == other.Title;
    }

    protected override void OnCreated()
    {
        currentSelectedMissionListFilter =
            (MissionListType)Preferences.Current.GetInt(LastFilter, (int)MissionListType.All);
        ShowTitle();
    }

    protected override void OnStart()
    {
        scroller.Source = this;
        selectionDropdownPanel.cellClickedDelegate = MissionFilterTypeSelected;
        selectionDropdownPanel.spriteAtIndexDelegate = static index => SpriteDesign.ByKey((MissionListType)index switch
        {
            MissionListType.Missions => "StoryMarker",
            MissionListType.Encounters => "CombatObjectiveMarker",
            MissionListType.Traders => "TraderMarker",
            MissionListType.Engagements => "EngagementMarker",
            MissionListType.StarSystems => "system.haven.small",
            _ => "MainObjectiveMarker",
        });
        RefreshMissions();
    }

    private static IEnumerable<GalaxyMapListData> Chosen()
    {
        return currentSelectedMissionListFilter switch
        {
            MissionListType.Missions =>
                Missions(static mission => mission.MissionType is MissionDesignType.Single or MissionDesignType.Hybrid),
            MissionListType.Operations => Missions(static mission => mission.MissionType == MissionDesignType.Instant),
            MissionListType.Encounters => Markers(static marker => marker.MarkerType == MarkerType.NPCShip),
            MissionListType.Traders => Markers(static marker => marker.MarkerType == MarkerType.MerchantShip),
            MissionListType.Engagements => Markers(static marker => marker.MarkerType == MarkerType.Engagement),
            MissionListType.StarSystems => GalaxyManager.GetAllUserStarSystems().Select(GalaxyMapListData.Of),
            _ => Missions(static _ => true)
                .Concat(Markers(static marker => marker.MarkerType != MarkerType.MissionObjective)),
        };

        static IEnumerable<GalaxyMapListData> Missions(Func<MissionDesign, bool> wanted) =>
            GalaxyManager.GetAllValidMissionsSortedByDistance(missionLimit: 0).Where(wanted)
                .Select(GalaxyMapListData.Of);
        static IEnumerable<GalaxyMapListData> Markers(Func<QVSystemMarker, bool> wanted) =>
            GalaxyManager.Instance.GetAllValidMarkersSortedByDistance(markerLimit: 0, includeInaccessible: false)
                .Where(marker => StarMap.Shows(marker) && wanted(marker)).Select(GalaxyMapListData.Of);
    }

    /// <summary>Opens a line and shows its place on the map; only one is open at a time.</summary>
    private void Toggle(GalaxyMapListData row)
    {
        if (!row.isExpanded)
        {
            ShowOnMap(row);
            if (rows.Find(static other => other.isExpanded) is { } open) Grow(open, isExpanding: false);
        }
        if (rows.Contains(row)) Grow(row, !row.isExpanded);
    }

    private void Grow(GalaxyMapListData row, bool isExpanding)
    {
        var (from, to) = (HeightOf(rows.IndexOf(row)), isExpanding ? ExpandedSize : CollapsedSize);
        row.isExpanded = isExpanding;
        growing[row] = from;
        scroller.Reload();
        // Several rows may grow at once, so each has a tween of its own.
        Tweens.Current.Animate(this, $"{row.GetHashCode()}", () => from, height =>
        {
            if (!rows.Contains(row)) return;
            growing[row] = height;
            var place = rows.IndexOf(row);
            scroller.Resize(place);
            Fit();
            // A row that opens below the list's edge scrolls into sight.
            if (isExpanding)
                scroller.Along = Math.Max(scroller.Along, scroller.TopOf(place) + height - scroller.Object.Height);
        }, to, GrowTime).With(Ease.QuadOut).Then(() => growing.Remove(row));
    }

    private static void ShowOnMap(GalaxyMapListData row)
    {
        var (map, view) = (GalaxySceneController.Instance!.map, GalaxySceneView.Instance!);
        var star = map.Node(row.StarSystemId);
        if (row.SystemMarkerId == 0)
        {
            if (star != null) view.SystemNodeClicked(star);
            else AlertController.ShowAlert(row.Title, "This star system does not exist!".Translate());
        }
        else if (map.systemMarkerEntitiesDictionary.TryGetValue(row.SystemMarkerId, out var marker))
        {
            view.markers.SystemMarkerClicked(marker);
            // The star is chosen as well, so that the player can fly there at once.
            if (star != null && view.selectedSystemNodeEntity != star
                    && ShipManager.Instance.PlayerShip?.HasValidPathToStarSystem(star.Id) == true)
                view.SystemNodeClicked(star);
        }
        else AlertController.ShowAlert(row.Title, "This encounter does not exist!".Translate());
    }

    /// <summary>Makes the list only as long as its lines: the free space belongs to the map.</summary>
    private void Fit()
    {
        var maxHeight = (rows.Exists(static row => row.isExpanded) ? MinWithOpen : MinHeight) + MoreHeight;
        scroller.Object.GetOrAdd<LayoutElement>().PreferredHeight =
            hidePanel ? 0 : Math.Min(Math.Min(maxHeight, scroller.TotalHeight), HeightAboveButtons);
    }

    /// <summary>A rank that takes two lines pushes the list down.</summary>
    private float HeightAboveButtons
    {
        get
        {
            var free = TopOf(scroller.Object) - TopOf(GalaxySceneView.Instance!.hud.returnToShipButton.Object);
            return Math.Max(0, free / Object.WorldScale.Y - Gap);

            static float TopOf(SceneObject thing) => thing.ToWorldPoint(new(0, thing.Rect.YMax, 0)).Y;
        }
    }

    /// <summary>The height of the further whole lines for which a taller window has room.</summary>
    private float MoreHeight =>
        Math.Max(0, MathF.Floor((Canvas.RootOf(Object)!.Object.Height - LowWindow) / (CollapsedSize + Gap)))
        * (CollapsedSize + Gap);

    private void ShowTitle() =>
        titleText.Text = currentSelectedMissionListFilter == MissionListType.All
            ? "All Events".Translate()
            : "Available {0}".Filled(currentSelectedMissionListFilter.ToString().Translate());

    private void ToggleDisplayAnimation()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        isPutAway = !hidePanel;
        selectionDropdownPanel.HideControlPanel();
    }

    protected override void OnFrame()
    {
        var isAway = isPutAway ?? !GalaxySceneView.Instance!.selectedSystemNodeEntity.IsAlive();
        if (isAway != hidePanel) PutAway(isAway);
    }

    protected override void OnLateFrame()
    {
        if (IsOutdated) RefreshMissions();
        // The window may have changed its size.
        else Fit();
    }

    private void PutAway(bool isAway)
    {
        hidePanel = isAway;
        hideArrow.LocalRotation = isAway ? 180 : 0;
        scroller.Object.Active = !isAway;
        missionListEmptyText.Active = !isAway && rows.Count == 0;
        Fit();
    }

    private void ToggleDropdown()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectionDropdownPanel.OpenPanel(selectionDropdownPanel.Object.Position, cellRect: default,
            (int)currentSelectedMissionListFilter, verticalModifier: 0);
    }

    private void MissionFilterTypeSelected(int index)
    {
        currentSelectedMissionListFilter = (MissionListType)index;
        // A player who chooses a kind wants to see the list, even if it was put away.
        if (hidePanel) isPutAway = false;
        ShowTitle();
        selectionDropdownPanel.HideControlPanel();
        Preferences.Current.SetInt(LastFilter, index);
        Preferences.Current.Save();
        RefreshMissions();
        GalaxyManager.Instance.galaxyMapVisibilityUpdateDelegate.Raise();
    }
}
