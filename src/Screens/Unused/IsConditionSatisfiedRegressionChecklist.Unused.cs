/*
 * Checks by hand and by code how a running battle answers conditions. BuildLogMessage gives the
 * list for a person to work through, and TryRunSmoke puts its first three points to the battle's
 * frames. It needs a battle scene and a character in the current world, and builds its conditions
 * with HpOf, so that only the category differs between the questions.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Asks a running battle three questions whose answers are known.</summary>
public static class IsConditionSatisfiedRegressionChecklist
{
    /// <summary>
    /// Points 4 and 5 are not asked by TryRunSmoke and have to be tried by hand.
    /// </summary>
    public const string Checklist = """
        IsConditionSatisfied regression (run smoke during an active battle in play mode)
        1. None: returns a single marker id (baseline controller + entity wiring).
        2. YourShip + Hp Higher than -1: satisfied for a living ship (ProcessCondition + ship stats).
        3. EnemyCraft with ConditionCategoryArgument -1: iterates deployed enemy crafts without throwing (craft pathing filter matches all pathing types).
        4. AllFriendlyRoom + RoomType.None + Count Equal [N]: processCount must equal the number of friendly rooms matching the category filter (early exit must not change Count semantics).
        5. YourRoom + RoomCategory filter: only rooms with that CategoryType are evaluated (replaces FindAll; compare behavior vs. rooms of mixed categories on a large ship).

        """;

    public static string BuildLogMessage() => "[QA] IsConditionSatisfied regression checklist\n" + Checklist;

    /// <summary>Null when there is nothing to ask.</summary>
    public static bool? TryRunSmoke(out string report)
    {
        // Stays null without a battle scene, which the check below turns into a report instead of
        // an exception.
        var frames = World.Current.Find<BattleSceneController>() is { } scene ? scene.battle.frames : null;
        var member = World.Current.Find<CharacterBattleEntity>();
        if (frames == null || member == null)
        {
            // When both are missing, the report names the battle only.
            report = frames == null
                ? "BattleController or BattleFrameController not available (start a battle first)."
                : "No CharacterBattleEntity found in the scene.";
            return null;
        }
        // Copied to a list so that the pattern [1] can test it: exactly one id, and that id is 1.
        var none = frames.IsConditionSatisfied(HpOf(ConditionTypeCategory.None), member).ToList();
        var ship = frames.IsConditionSatisfied(HpOf(ConditionTypeCategory.YourShip), member).Count;
        var (crafts, error) = (0, "");
        // Only an InvalidOperationException counts as a failed question; any other exception goes
        // on to the caller. The number of crafts is reported but not judged, so a battle with 0
        // enemy crafts passes too.
        try
        {
            crafts = frames.IsConditionSatisfied(HpOf(ConditionTypeCategory.EnemyCraft), member).Count;
        }
        catch (InvalidOperationException thrown)
        {
            error = thrown.Message;
        }
        report = string.Join('\n', none is [1] ? "PASS: None -> [1]" : "FAIL: None condition expected [1].",
            ship > 0 ? "PASS: YourShip Hp Higher(-1)" : "FAIL: YourShip Hp > -1 expected at least one target id.",
            error.Length == 0
                ? $"PASS: EnemyCraft (path -1), returned {crafts} id(s)."
                : "FAIL: EnemyCraft threw: " + error);
        // True only if all three questions pass, by the same tests that chose the report's lines.
        return none is [1] && ship > 0 && error.Length == 0;
    }

    /// <summary>A condition met by anything that has hit points.</summary>
    private static ConditionTypeDesign HpOf(ConditionTypeCategory category) => new()
    {
        ConditionTypeCategory = category, ConditionCategoryArgument = -1,
        ConditionTypeParameter = ConditionTypeParameter.Hp, ConditionTypeComparison = ConditionTypeComparison.Higher,
        ConditionTypeParameterValue = -1, ConditionTypeKey = ConditionTypeParameter.MaxHp,
    };
}
