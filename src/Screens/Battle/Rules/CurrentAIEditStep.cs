namespace Quorvane.Screens;

/// <summary>Where the player is with a rule.</summary>
public enum CurrentAIEditStep { Condition = 0, Action = 1, Confirm = 2 }
