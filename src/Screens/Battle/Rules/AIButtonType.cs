/*
 * Sorts conditions and actions by the ship they concern, which gives the editor's choices their
 * colours.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which ship a condition or an aim is about.</summary>
public enum AIButtonType { Default = 0, Other = 1, YourShip = 2, EnemyShip = 3 }

internal static class AIButtonTypes
{
    /// <summary>
    /// Categories that name a room without naming its side, such as TargetRoom, become Other. One
    /// that isn't listed falls through to Default.
    /// </summary>
    public static AIButtonType Of(ConditionTypeCategory category) => category switch
    {
        ConditionTypeCategory.YourShip or ConditionTypeCategory.YourRoom or ConditionTypeCategory.YourCharacter
            or ConditionTypeCategory.YourCraft
            or ConditionTypeCategory.AllFriendlyRoom or ConditionTypeCategory.YourMissiles => AIButtonType.YourShip,
        ConditionTypeCategory.EnemyShip or ConditionTypeCategory.EnemyRoom or ConditionTypeCategory.EnemyCharacter
            or ConditionTypeCategory.EnemyCraft
            or ConditionTypeCategory.AllEnemyRoom or ConditionTypeCategory.EnemyMissiles => AIButtonType.EnemyShip,
        ConditionTypeCategory.Current or ConditionTypeCategory.TargetRoom or ConditionTypeCategory.CurrentRoom
            or ConditionTypeCategory.OriginRoom => AIButtonType.Other,
        _ => AIButtonType.Default,
    };

    /// <summary>
    /// An action's condition category counts only if the action picks a target: Target with
    /// EnemyRoom gives EnemyShip, while SetPower gives Default whatever its condition category is.
    /// </summary>
    public static AIButtonType Of(ActionTypeDesign action) => action.ActionTypeCategory == ActionTypeCategory.Target
        ? Of(action.ConditionTypeCategory)
        : AIButtonType.Default;
}
