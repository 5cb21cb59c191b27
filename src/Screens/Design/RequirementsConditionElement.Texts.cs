/*
 * Puts a requirement into a short, translated text. TextOf works in two stages: the first switch
 * returns at once for kinds that need no name from the general lookup, and the rest are named
 * through RequirementNames and worded by the second switch. Most amounts come from
 * GetCombinedGoalString, while a few kinds show the operator as a symbol from GetOperatorSymbol.
 */
using System.Globalization;
using Quorvane.Game;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Screens;

public sealed partial class RequirementsConditionElement
{
    /// <summary>
    /// Equality and any operator not listed give "==".
    /// </summary>
    public static string GetOperatorSymbol(RequirementOperator requirementOperator) => requirementOperator switch
    {
        RequirementOperator.Greater => ">",
        RequirementOperator.Less => "<",
        RequirementOperator.GreaterOrEquals => ">=",
        RequirementOperator.LessOrEquals => "≤",
        _ => "==",
    };

    /// <summary>"5+" for at least 5, "3-" for at most 3, "4x" for exactly 4.</summary>
    public static string GetCombinedGoalString(int goal, RequirementOperator requirementOperator)
    {
        // Strict comparisons become inclusive ones, as goals are whole numbers: greater than 5 is
        // "6+", less than 4 is "3-". The 1L makes the sum a long, so the largest int goal doesn't
        // overflow.
        var (number, mark) = requirementOperator switch
        {
            RequirementOperator.Greater => (goal + 1L, '+'),
            RequirementOperator.GreaterOrEquals => (goal, '+'),
            RequirementOperator.Less => (goal - 1L, '-'),
            RequirementOperator.LessOrEquals => (goal, '-'),
            _ => (goal, 'x'),
        };
        return string.Create(CultureInfo.InvariantCulture, $"{number}{mark}");
    }

    /// <summary>The condition in a few words.</summary>
    public static string TextOf(QVRequirement condition)
    {
        var kind = condition.type;
        var sign = condition.requirementOperator;
        var goal = condition.goal;
        var id = condition.ArgumentId;
        var amount = GetCombinedGoalString(goal, sign);
        // Exactly zero means that the thing must be absent. Rooms and the crew counts on the ship
        // word this as not having it; other kinds that show the amount print "0x".
        var isNone = sign == RequirementOperator.Equals && goal == 0;

        // These kinds return before the name lookup below, so a missing name there can't turn them
        // into unknown requirements.
        switch (kind)
        {
            case Kind.Mixed:
                return "{0} {1} {2}".Filled(RequirementNames.OfSum(condition.argument), GetOperatorSymbol(sign),
                    goal);
            case Kind.Vorazir or Kind.Divos or Kind.Trophies: return " " + amount;
            case Kind.Membership: return "Membership Subscription".Translate();
            // An exact level stands alone, as "7" and not "7x"; other operators keep their mark,
            // as in "7+".
            case Kind.ShipLevel:
                return $"{"Ship Level".Translate()} {(sign == RequirementOperator.Equals ? goal : amount)}";
            case Kind.Capacity:
                return $"{amount} {"{0} Capacity".Filled(RequirementNames.Of(kind, id) ?? "Unknown".Translate())}";
            case Kind.Marker: return $"{amount} {RequirementNames.OfMarkers(id, known: 5)}";
            // The goal is the number of a user type here, not an amount, and the operator isn't
            // shown.
            case Kind.UserType: return AccountName(goal).Translate();
            // The goal is the division's id, so it goes to the name lookup in place of the
            // argument.
            case Kind.Division:
                return "{0} Qualifications".Filled(RequirementNames.Of(kind, goal) ?? "Unknown".Translate());
            // The goal is a time, so it is converted to text and the operator is written as a
            // symbol before it.
            case Kind.LastPurchase:
                return $"{"Last Bank Purchase Time".Translate()} {GetOperatorSymbol(sign)} {SharedManager.ConvertTimeToString(goal)}";
        }

        // A faction is named by the goal, all other things by the argument. Missions and research have the
        // same id in both.
        var name = kind is Kind.CharactersOfLevel or Kind.AllCharactersOfLevel
            ? "Lv.{0}".Filled(id)
            : RequirementNames.Of(kind, kind == Kind.Faction ? goal : id);
        // Stops here because each wording below is built around the name.
        if (name == null) return "Unknown Requirements".Translate();
        // A room named Bedroom with a goal of at least 2 gives "Bedroom 2+" inside the translated
        // phrase. Factions, missions and research show the name without goal or operator, and a
        // kind not listed shows the bare name.
        return kind switch
        {
            Kind.Room => isNone ? "Do not have {0} On Ship".Filled(name) : "{0} On Ship".Filled($"{name} {amount}"),
            Kind.AllRooms or Kind.Item or Kind.Character => $"{amount} {name}",
            Kind.AllItems => "{0} items related to {1}".Filled(amount, name),
            Kind.AllCharacters => "{0} crews related to {1}".Filled(amount, name),
            Kind.CharactersOfLevel or Kind.CharactersOfRarity => isNone
                ? "Do not have {0} On Ship".Filled("{0} Crews".Filled(name))
                : $"{amount} {"{0} Crews On Ship".Filled(name)}",
            Kind.AllCharactersOfLevel or Kind.AllCharactersOfRarity => $"{amount} {"{0} Crews".Filled(name)}",
            Kind.Faction => "{0} Faction".Filled(name),
            Kind.Mission => "\"{0}\" Mission Completion".Filled(name),
            Kind.Research => "{0} Research".Filled(name),
            Kind.SystemExploration =>
                $"{(sign == RequirementOperator.Equals ? goal : amount)}% {"{0} Exploration".Filled(name)}",
            _ => name,
        };
    }

    /// <summary>
    /// Returns the untranslated key, which TextOf translates. A number that matches no listed type
    /// still gets a text, from the last arm.
    /// </summary>
    private static string AccountName(int userType) => (UserType)userType switch
    {
        UserType.Unverified => "Unverified User",
        UserType.Verified => "Verified User",
        UserType.Administrator => "Admin User",
        UserType.Banned => "Banned User",
        UserType.Backer => "Backer User",
        UserType.UserTypePaying => "Premium User",
        UserType.UserTypeAlliance => "Starbase User",
        UserType.UserTypeModerator => "Moderator User",
        UserType.UserTypeCommunityManager => "Community Manager User",
        _ => "Special Account User",
    };
}
