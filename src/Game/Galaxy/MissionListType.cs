namespace Quorvane.Game;

/// <summary>The kinds of entries in the list beside the galaxy map.</summary>
public enum MissionListType
{
    All, Missions, Operations, Encounters, Traders, StarSystems, Engagements,
}
