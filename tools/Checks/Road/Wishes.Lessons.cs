/*
 * Offers one more rule for each weapon room in normal state that has fewer than
 * Ship.MaximumAICommands. It gathers the pairs of condition and targeting action that the room's
 * choices allow, picks one by a formula instead of at random, and creates it when the offer is
 * carried out.
 */
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>A player who has a command room tells the guns what to aim at.</summary>
internal sealed partial class Wishes
{
    /// <summary>Gives each gun another rule, as long as there is room for one.</summary>
    private IEnumerable<Offer> Lessons()
    {
        foreach (var room in Ship.QVMainRooms.Where(static room =>
            room is { RoomStatus: RoomStatus.Normal, RoomDesign.CategoryType: CategoryType.Weapon }
            && room.RoomActions.Count < Ship.MaximumAICommands))
        {
            var (rules, choices) = (new RoomRules(room), new RuleChoices(new RoomRules(room)));
            var known = (from category in choices.Categories
                         from condition in choices.Conditions(category.Category, category.Parameter)
                         from action in choices.Actions(condition)
                         where action is { ActionTypeCategory: ActionTypeCategory.Target, RoomType: not RoomType.None }
                         select (Condition: condition, Action: action)).ToList();
            if (known.Count == 0) continue;
            // The pick can be repeated: on day 45, room 7 with 2 rules and 20 pairs gives 45 * (7
            // + 2) % 20 = 5, and once it has 3 rules, 450 % 20 = 10. The check above keeps the
            // divisor from being 0.
            var (when, what) = known[game.Now.DayOfYear * (room.RoomId + room.RoomActions.Count) % known.Count];
            yield return new(
                $"tells {room.RoomName}: {rules.GetConditionTypeName(when)}, {rules.GetActionTypeName(what)}",
                () => game.Call((Action<QVServerMessage?> done) =>
                    rules.Create(when.ConditionTypeId, what.ActionTypeId, done)),
                15);
        }
    }
}
