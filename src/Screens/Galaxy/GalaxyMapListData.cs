using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A line of the list beside the map: a mission, a marker or a star.</summary>
public sealed class GalaxyMapListData
{
    public int StarSystemId { get; private init; }

    /// <summary>0 for what isn't a marker.</summary>
    public int SystemMarkerId { get; private init; }
    public string Title { get; private init; } = "";

    /// <summary>The name with its star, as the list shows it.</summary>
    public string Name { get; private init; } = "";
    public string Description { get; private init; } = "";
    public SpriteDesign? Icon { get; private init; }

    /// <summary>Shown in yellow: what comes once, what all players share, and stars not wholly explored.</summary>
    public bool IsSpecial { get; private init; }

    /// <summary>The mission whose attempts of the day the line shows; null if they aren't counted.</summary>
    public MissionDesign? Mission { get; private init; }

    /// <summary>The owner of a star, as far as the player knows; null for a line that isn't about a star.</summary>
    public (string Name, SpriteDesign? Badge)? Owner { get; private init; }

    public bool isExpanded { get; set; }

    public static GalaxyMapListData Of(MissionDesign mission)
    {
        var isFirst = mission.MissionDesignId == MissionDesign.First;
        // The first mission is offered at every star that has missions, so the player needn't fly to another one.
        var star = isFirst && ShipManager.Instance.PlayerShip?.NextStarSystemId is { } here
                && MissionManager.GetAllMissionDesignsForSystem(here).Count > 0
            ? here
            : mission.StarSystemId;
        var isKnown = isFirst || GalaxyManager.GetStarSystemExploredPercentage(star) >= mission.ExplorationPercentage;
        return new GalaxyMapListData
        {
            StarSystemId = star, Title = mission.MissionTitle,
            Name = isKnown ? At(star, mission.MissionTitle) : "Unexplored System".Translate(),
            Description = isKnown ? mission.MissionDescription : "????",
            IsSpecial = mission.IsSinglePlay,
            Icon = SpriteDesign.ByKey(mission.IsSinglePlay ? "StoryMarker" : "MainObjectiveMarker"),
            Mission = mission.MaxAttemptsPerDay > 0 ? mission : null,
        };
    }

    public static GalaxyMapListData Of(QVSystemMarker marker)
    {
        var title = marker.MarkerType == MarkerType.MissionObjective && string.IsNullOrWhiteSpace(marker.Title)
            ? marker.MissionDesign?.MissionTitle ?? ""
            : marker.Title.Translate();
        return new GalaxyMapListData
        {
            StarSystemId = marker.NextStarSystemId, SystemMarkerId = marker.StarSystemMarkerId, Title = title,
            Name = At(marker.NextStarSystemId, title), IsSpecial = marker.IsGlobalMarker,
            Icon = GalaxyManager.GetDefaultMarkerSpriteByType(marker.MarkerType),
            Description = DescriptionOf(marker),
        };
    }

    public static GalaxyMapListData Of(QVUserStarSystem known)
    {
        var star = GalaxyManager.GetStarSystemDesignById(known.StarSystemId);
        var detail = GalaxyManager.Instance.GetStarSystemDetailByStarSystemId(known.StarSystemId);
        var title = star?.StarSystemTitle ?? "Unknown {0}".Filled("Star System".Translate());
        return new GalaxyMapListData
        {
            StarSystemId = known.StarSystemId, Title = title, Name = title, Icon = star?.IconSprite,
            IsSpecial = GalaxyManager.GetStarSystemExploredPercentage(known.StarSystemId) < 100,
            Description = star?.StarSystemDescription ?? "", Owner = (detail?.OwnerName ?? "", detail?.OwnerIconSprite),
        };
    }

    private static string DescriptionOf(QVSystemMarker marker)
    {
        if (marker is { MarkerType: MarkerType.Engagement, Description.Length: 0 })
            return (marker.IsCompleted
                ? Engagement.EndObstacle
                : "There is an ongoing engagement in this system.").Translate();
        return marker.MarkerType == MarkerType.MissionObjective
            ? marker.MissionDesign?.MissionDescription ?? ""
            : MarkerInfoMenuPanel.Description(marker);
    }

    private static string At(int star, string title) =>
        $"{GalaxyManager.GetStarSystemDesignById(star)?.StarSystemTitle} - {title}";
}
