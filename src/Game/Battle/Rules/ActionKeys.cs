namespace Quorvane.Game;

/// <summary>The keys by which the table of actions names what a rule does.</summary>
public static class ActionKeys
{
    public const string SetNoTarget = "SetNoTarget", TargetCurrentTarget = "TargetCurrentTarget",
        TargetConditionRoom = "TargetConditionRoom", TargetAnotherTarget = "TargetAnotherTarget",
        TargetRandomEnemyRoom = "TargetRandomEnemyRoom", SetTargetMode = "SetTargetMode";
    public const string KeepCurrentItem = "KeepCurrentItem", KeepCurrentPower = "KeepCurrentPower";

    /// <summary>These pass over as many of the next rules as their value says.</summary>
    public const string SkipSetTarget = "SkipSetTarget", SkipSetItem = "SkipSetItem", SkipSetPower = "SkipSetPower",
        SkipSpecialPower = "SkipSpecialPower";
}
