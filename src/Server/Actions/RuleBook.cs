/*
 * Keeps ordered lists of automatic rules and answers the calls that read and change them, for
 * whichever kind of owner the constructor's delegates describe. Create, DeleteAll and Copy look
 * their owner up by the id in the call, while Edit, Delete and Move go through Change, which
 * searches the ship's owners for the rule's id. Each change ends in Save, which numbers the rules
 * by their position in the list. So the list's order decides, and a stored place is only its copy.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The rules by which rooms and crew act on their own. They are kept with their room or crew member, and changed alike.
/// </summary>
/// <param name="kind">What the call's fields begin with: "room" or "character".</param>
internal sealed class RuleBook<TOwner, TRule>(string kind, Func<QVMainShip, IEnumerable<TOwner>> owners,
    Func<Ask, string, TOwner> named,
    Func<TOwner, List<TRule>> rulesOf, Func<Ask, TOwner, TRule> make, Func<TRule, int> idOf,
    Action<TRule, int> setPlace)
    where TOwner : QVObject where TRule : QVAIAction
{
    public Reply List(Ask ask)
    {
        Ships.CheckNamed(ask);
        return new Reply().Add(owners(ask.Ship).SelectMany(rulesOf));
    }

    public Reply Create(Ask ask)
    {
        var owner = named(ask, $"{kind}Id");
        // Counts the new rule in, and comes before make, which for rooms draws a new id from the
        // world.
        CheckCount(ask, rulesOf(owner).Count + 1);
        var rule = Fill(ask, make(ask, owner));
        Put(rulesOf(owner), rule, ask.Int($"{kind}ActionIndex"));
        Save(ask, owner);
        return new Reply { rule };
    }

    public Reply Edit(Ask ask) => Change(ask, (_, rule) => Fill(ask, rule));
    public Reply Delete(Ask ask) => Change(ask, static (rules, rule) => rules.Remove(rule));

    public Reply Move(Ask ask) => Change(ask, (rules, rule) =>
    {
        // The rule leaves first, so the new index counts the others only: moving A to 1 in A, B, C
        // gives B, A, C.
        rules.Remove(rule);
        Put(rules, rule, ask.Int("newIndex"));
    });

    public Reply DeleteAll(Ask ask)
    {
        var owner = named(ask, $"{kind}Id");
        rulesOf(owner).Clear();
        Save(ask, owner);
        return [];
    }

    public Reply Copy(Ask ask)
    {
        var from = named(ask, $"{kind}Id");
        // For "room" this reads "toRoomId".
        var to = named(ask, $"to{char.ToUpperInvariant(kind[0])}{kind[1..]}Id");
        return new Reply()
            .Add(Write(ask, to, rulesOf(from).ConvertAll(static rule => (rule.ConditionTypeId, rule.ActionTypeId))));
    }

    /// <summary>Replaces all rules with new ones.</summary>
    public List<TRule> Write(Ask ask, TOwner owner, List<(int ConditionTypeId, int ActionTypeId)> from)
    {
        // The count is checked and the new rules are made before the old ones are cleared, so a
        // refusal leaves the owner's rules as they were.
        CheckCount(ask, from.Count);
        var rules = from.ConvertAll(pair =>
        {
            var rule = make(ask, owner);
            (rule.ConditionTypeId, rule.ActionTypeId) = pair;
            return rule;
        });
        rulesOf(owner).Clear();
        rulesOf(owner).AddRange(rules);
        Save(ask, owner);
        return rules;
    }

    /// <summary>Saves the rules in the order in which they are tried.</summary>
    public void Save(Ask ask, TOwner owner)
    {
        var rules = rulesOf(owner);
        for (var i = 0; i < rules.Count; i++) setPlace(rules[i], i);
        ask.Save(owner);
    }

    private Reply Change(Ask ask, Action<List<TRule>, TRule> change)
    {
        // Only owners on the asking ship are searched, so a rule's id from elsewhere ends in the
        // refusal below.
        var id = ask.Int($"{kind}ActionId");
        foreach (var owner in owners(ask.Ship))
        {
            if (rulesOf(owner).Find(rule => idOf(rule) == id) is not { } rule) continue;
            change(rulesOf(owner), rule);
            Save(ask, owner);
            return [];
        }
        throw new Refusal("This isn't yours.");
    }

    /// <summary>
    /// Places outside the list move to its nearest end: in a list of three, -1 becomes 0 and 99
    /// becomes 3, which appends.
    /// </summary>
    private static void Put(List<TRule> rules, TRule rule, int place) =>
        rules.Insert(Math.Clamp(place, 0, rules.Count), rule);

    private static TRule Fill(Ask ask, TRule rule)
    {
        rule.ActionTypeId = ask.Int("actionTypeId");
        rule.ConditionTypeId = ask.Int("conditionTypeId");
        // The action must be available, and the condition must exist and suit the kind of owner,
        // which the rule's type tells.
        var isKnown = AIManager.GetActionTypeByID(rule.ActionTypeId)?.IsAvailable == true
            && AIManager.GetConditionTypeByID(rule.ConditionTypeId) is { } condition
            && AIManager.IsFor(condition,
                typeof(TRule) == typeof(QVRoomAction) ? AIEntityType.Room : AIEntityType.Character);
        if (!isKnown) throw new Refusal("This command is unknown.");
        return rule;
    }

    private static void CheckCount(Ask ask, int count) => Refusal.If(ask.Ship.RulesObstacle(count));
}
