namespace Quorvane.Screens;

/// <summary>What the ladder shows: a tab, or a view within one.</summary>
public enum LadderMenuTab
{
    Starlog, TopCaptains, TopAlliances, Tasks, Achievements, CrewCategory, TopCaptainsSeasonal, TopAlliancesSeasonal,
    CollectionsCategory, BadgesCategory, SkinsCategory,
}
