using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The rules by which crew acts on its own; they are kept with the crew member.</summary>
internal static class CrewRuleActions
{
    [Action("/CharacterService/ListCharacterActionsByShipId")]
    public static Reply List(Ask ask)
    {
        Ships.Named(ask);
        var reply = new Reply();
        foreach (var rule in ask.Ship.QVMainCharacters.SelectMany(static member => member.CharacterActions)) reply.Add(rule);
        return reply;
    }

    [Action("/CharacterService/CreateCharacterAction")]
    public static Reply Create(Ask ask)
    {
        var member = Crews.Named(ask);
        CheckCount(ask, member.CharacterActions.Count + 1);
        var rule = new QVCharacterAction { CharacterId = member.CharacterId, CharacterActionId = ask.World.NextId<QVCharacterAction>() };
        Fill(ask, rule);
        member.CharacterActions.Insert(Math.Clamp(ask.Int("characterActionIndex"), 0, member.CharacterActions.Count), rule);
        Save(ask, member);
        return new Reply { rule };
    }

    [Action("/CharacterService/EditCharacterAction")]
    public static Reply Edit(Ask ask) => Change(ask, (_, rule) => Fill(ask, rule));

    [Action("/CharacterService/MoveCharacterAction")]
    public static Reply Move(Ask ask) => Change(ask, (rules, rule) =>
    {
        rules.Remove(rule);
        rules.Insert(Math.Clamp(ask.Int("newIndex"), 0, rules.Count), rule);
    });

    [Action("/CharacterService/DeleteCharacterAction")]
    public static Reply Delete(Ask ask) => Change(ask, static (rules, rule) => rules.Remove(rule));

    [Action("/CharacterService/DeleteCharacterActions")]
    public static Reply DeleteAll(Ask ask)
    {
        var member = Crews.Named(ask);
        member.CharacterActions.Clear();
        Save(ask, member);
        return [];
    }

    [Action("/CharacterService/CopyCharacterActions")]
    public static Reply Copy(Ask ask)
    {
        var (from, to) = (Crews.Named(ask), Crews.Named(ask, "toCharacterId"));
        CheckCount(ask, from.CharacterActions.Count);
        to.CharacterActions = from.CharacterActions.ConvertAll(rule => new QVCharacterAction
        {
            CharacterId = to.CharacterId, CharacterActionId = ask.World.NextId<QVCharacterAction>(), ActionTypeId = rule.ActionTypeId, ConditionTypeId = rule.ConditionTypeId,
        });
        Save(ask, to);
        var reply = new Reply();
        to.CharacterActions.ForEach(reply.Add);
        return reply;
    }

    private static Reply Change(Ask ask, Action<List<QVCharacterAction>, QVCharacterAction> change)
    {
        var id = ask.Int("characterActionId");
        var owner = ask.Ship.QVMainCharacters.FirstOrDefault(member => member.CharacterActions.Exists(rule => rule.CharacterActionId == id)) ?? throw new Refusal("This isn't yours.");
        change(owner.CharacterActions, owner.CharacterActions.First(rule => rule.CharacterActionId == id));
        Save(ask, owner);
        return [];
    }

    private static void Fill(Ask ask, QVCharacterAction rule)
    {
        (rule.ActionTypeId, rule.ConditionTypeId) = (ask.Int("actionTypeId"), ask.Int("conditionTypeId"));
        if (AIManager.GetActionTypeByID(rule.ActionTypeId) == null || AIManager.GetConditionTypeByID(rule.ConditionTypeId) == null) throw new Refusal("This rule is unknown.");
    }

    private static void CheckCount(Ask ask, int count)
    {
        if (count > ask.Ship.MaximumAICommands) throw new Refusal("You have reached the limit of AI commands.");
    }

    private static void Save(Ask ask, QVMainCharacter member)
    {
        for (var i = 0; i < member.CharacterActions.Count; i++) member.CharacterActions[i].CharacterActionIndex = i;
        ask.Save(member);
    }
}
