namespace Quorvane.Game;

/// <summary>What the list beside the galaxy map shows.</summary>
public enum MissionListType
{
    All, Missions, Operations, Encounters, Traders, StarSystems, Engagements,
}
