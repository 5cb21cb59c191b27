using System.Globalization;
using Quorvane.Game;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Screens;

public sealed partial class RequirementsConditionElement
{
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
    public static string TextOf(QVRequirement requirement)
    {
        var kind = requirement.type;
        var sign = requirement.requirementOperator;
        var goal = requirement.goal;
        var id = requirement.ArgumentId;
        var amount = GetCombinedGoalString(goal, sign);
        var isNone = sign == RequirementOperator.Equals && goal == 0;

        switch (kind)
        {
            case Kind.Mixed:
                return Fill("{0} {1} {2}", RequirementNames.OfSum(requirement.argument), GetOperatorSymbol(sign), goal);
            case Kind.Vorazir or Kind.Divos or Kind.Trophies: return " " + amount;
            case Kind.Membership: return "Membership Subscription".Translate();
            case Kind.ShipLevel:
                return $"{"Ship Level".Translate()} {(sign == RequirementOperator.Equals ? goal : amount)}";
            case Kind.Capacity:
                return $"{amount} {Fill("{0} Capacity", RequirementNames.Of(kind, id) ?? "Unknown".Translate())}";
            case Kind.Marker: return $"{amount} {RequirementNames.OfMarkers(id, 5)}";
            case Kind.UserType: return AccountName(goal).Translate();
            case Kind.Division:
                return Fill("{0} Qualifications", RequirementNames.Of(kind, goal) ?? "Unknown".Translate());
            case Kind.LastPurchase:
                return $"{"Last Bank Purchase Time".Translate()} {GetOperatorSymbol(sign)} {SharedManager.ConvertTimeToString(goal)}";
        }

        // A faction is named by the goal, all other things by the argument. Missions and research have the
        // same id in both.
        var name = kind is Kind.CharactersOfLevel or Kind.AllCharactersOfLevel ? Fill("Lv.{0}", id)
            : RequirementNames.Of(kind, kind == Kind.Faction ? goal : id);
        return name == null ? "Unknown Requirements".Translate() : kind switch
        {
            Kind.Room => isNone ? Fill("Do not have {0} On Ship", name) : Fill("{0} On Ship", $"{name} {amount}"),
            Kind.AllRooms or Kind.Item or Kind.Character => $"{amount} {name}",
            Kind.AllItems => Fill("{0} items related to {1}", amount, name),
            Kind.AllCharacters => Fill("{0} crews related to {1}", amount, name),
            Kind.CharactersOfLevel or Kind.CharactersOfRarity => isNone
                ? Fill("Do not have {0} On Ship", Fill("{0} Crews", name))
                : $"{amount} {Fill("{0} Crews On Ship", name)}",
            Kind.AllCharactersOfLevel or Kind.AllCharactersOfRarity => $"{amount} {Fill("{0} Crews", name)}",
            Kind.Faction => Fill("{0} Faction", name),
            Kind.Mission => Fill("\"{0}\" Mission Completion", name),
            Kind.Research => Fill("{0} Research", name),
            Kind.SystemExploration =>
                $"{(sign == RequirementOperator.Equals ? goal : amount)}% {Fill("{0} Exploration", name)}",
            _ => name,
        };
    }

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

    private static string Fill(string text, params object[] values) =>
        string.Format(CultureInfo.InvariantCulture, text.Translate(), values);
}
