/*
 * Builds the sentence that tells the player what a condition asks for. GetTranslatedString first
 * handles the kinds that need no name, then looks up the name of the condition's subject and picks
 * a sentence from the tables by kind. Say chooses among three wordings by the comparison, and
 * Number shifts the goal so that "at least" and "less than" stay exact. It relies on type,
 * argument, goal and requirementOperator being set together, as RequirementReader does. Without a
 * name or a sentence, the player sees the general text in Special.
 */
using System.Collections.Frozen;
using System.Globalization;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Game;

public sealed partial class QVRequirement
{
    internal const string Special = "Special requirements not met to unlock this ship.";

    /// <summary>Sentences about quantities: {0} is the number, {1} the thing that is counted.</summary>
    private sealed record Sentences(string AtLeast, string LessThan, string Plain);

    /// <summary>
    /// LessThan excludes its number in these wordings, so "at most 3" has to be passed as 4. Number
    /// does that.
    /// </summary>
    private static readonly Sentences OnShip = new("Your ship must contain at least {0} {1}.",
        "Your ship must contain less than {0} {1}.", "Your ship must contain {0} {1}.");
    private static readonly Sentences Owned =
        new("You must own at least {0} {1}.", "You must own less than {0} {1}.", "You must own {0} {1}.");
    private static readonly Sentences Held =
        new("You require at least {0} {1}.", "You need to have less than {0} {1}.", "You require {0} {1}.");

    /// <summary>
    /// The number comes first and the name second in each of these, because GetTranslatedString
    /// passes the values in that order for the whole table.
    /// </summary>
    private static readonly FrozenDictionary<Kind, Sentences> OfQuantities = new Dictionary<Kind, Sentences>
    {
        [Kind.Room] = OnShip, [Kind.Character] = OnShip, [Kind.AllRooms] = Owned, [Kind.AllCharacters] = Owned,
        [Kind.AllItems] = Owned, [Kind.Item] = Held, [Kind.Vorazir] = Held, [Kind.Divos] = Held, [Kind.Trophies] = Held,
        [Kind.Capacity] = new("You require at least {0} {1} storage capacity.",
            "You need to have less than {0} {1} storage capacity.", "You require {0} {1} storage capacity."),
        [Kind.Marker] = new("Galaxy Map must have at least {0} {1}.", "Galaxy Map must have less than {0} {1}.",
            "Galaxy Map must have {0} {1}."),
        [Kind.CharactersOfLevel] = new("Your ship must contain at least {0} level {1} crews.",
            "Your ship must contain less than {0} level {1} crews.", "Your ship must contain {0} level {1} crews."),
        [Kind.AllCharactersOfLevel] = new("You must own at least {0} level {1} crews.",
            "You must own less than {0} level {1} crews.", "You must own {0} level {1} crews."),
        [Kind.CharactersOfRarity] = new("Your ship must contain at least {0} {1} crews.",
            "Your ship must contain less than {0} {1} crews.", "Your ship must contain {0} {1} crews."),
        [Kind.AllCharactersOfRarity] = new("You must own at least {0} {1} crews.",
            "You must own less than {0} {1} crews.", "You must own {0} {1} crews."),
    }.ToFrozenDictionary();

    /// <summary>
    /// The order is reversed here: {0} is the star system and {1} the percentage. That is why the
    /// kind has its own branch instead of an entry in OfQuantities.
    /// </summary>
    private static readonly Sentences Explored =
        new("You must have explored {0} by at least {1}%.", "You must have explored {0} by less than {1}%.",
            "You must have explored {0} by {1}%.");

    /// <summary>
    /// {0} is a duration that is already written out as text, not a count of seconds.
    /// </summary>
    private static readonly Sentences Purchased = new("You must have made a bank purchase at least {0} ago.",
        "You must have made a bank purchase less than {0} ago.", "You must have made a bank purchase {0} ago.");

    /// <summary>
    /// "Or lower" includes the level it names, unlike "less than" elsewhere, so GetTranslatedString
    /// works out the level separately.
    /// </summary>
    private static readonly Sentences Commanded =
        new("You must command a Level {0} or higher ship.", "You must command a Level {0} or lower ship.",
            "You must command a Level {0} ship.");

    /// <summary>
    /// An entry here also tells GetTranslatedString to read the id from goal instead of argument.
    /// The sentences have no wording for other comparisons, since RequirementReader describes these
    /// kinds only with Equals.
    /// </summary>
    private static readonly FrozenDictionary<Kind, string> OfNames = new Dictionary<Kind, string>
    {
        [Kind.Faction] = "You must be part of the {0} Faction.", [Kind.Division] = "You must qualify in {0}.",
        [Kind.Mission] = "You must have successfully completed {0}.", [Kind.Research] = "You must have researched {0}.",
        [Kind.Promotion] = "You must have purchased {0}.", [Kind.Situation] = "{0} must be active.",
        [Kind.Skin] = "You must have unlocked {0} to use this skin.",
    }.ToFrozenDictionary();

    /// <summary>The condition as a sentence for the player.</summary>
    public string GetTranslatedString()
    {
        // RequirementNames has no names for these kinds, so they must be handled before the
        // lookup, which would end in the special text.
        switch (type)
        {
            case Kind.ShipLevel:
                // "Or lower" says the highest level that is still allowed.
                var level = requirementOperator switch
                {
                    RequirementOperator.Less => goal - 1L,
                    RequirementOperator.LessOrEquals => goal,
                    _ => Number,
                };
                // "shiplevel<5" gives "Level 4 or lower", "shiplevel<=5" gives "Level 5 or lower"
                // and "shiplevel>5" gives "Level 6 or higher".
                return Say(level, Commanded, static n => [Yellow(n)]);
            case Kind.LastPurchase:
                // Number can be one above the largest int. Without the cap, the cast would turn it
                // into a negative time.
                return Say(Number, Purchased,
                    static n => [Yellow(SharedManager.ConvertTimeToString((int)Math.Min(n, int.MaxValue)))]);
            case Kind.Membership:
                // The goal is 1 for "isvip" and 0 for "isvip==0", because RequirementReader
                // reduces a yes or no to the wanted value.
                return (goal != 0
                    ? "You must have a Membership Subscription."
                    : "You must not have a Membership Subscription.").Translate();
        }

        // For crews of a level the argument is itself the text to show. Unknown marker types still
        // get a name, so only the last case can give null.
        var name = type switch
        {
            Kind.Marker => RequirementNames.OfMarkers(ArgumentId, known: 6),
            Kind.CharactersOfLevel or Kind.AllCharactersOfLevel => argument,
            _ => RequirementNames.Of(type, OfNames.ContainsKey(type) ? goal : ArgumentId),
        };
        // This covers data that isn't loaded as well as kinds without names, such as Unknown,
        // Mixed, Event and UserType.
        if (name == null) return Special.Translate();
        if (type == Kind.SystemExploration) return Say(Number, Explored, n => [Yellow(name), n]);
        if (OfQuantities.TryGetValue(type, out var sentences)) return Say(Number, sentences, n => [n, Yellow(name)]);
        if (!OfNames.TryGetValue(type, out var sentence)) return Special.Translate();
        // Player-made skin names and factions stay uncoloured, divisions are coloured, and the
        // other names are coloured and quoted.
        return sentence.Filled(type switch
        {
            Kind.Faction or Kind.Skin => name,
            Kind.Division => Yellow(name),
            _ => $"\"{Yellow(name)}\"",
        });
    }

    /// <summary>
    /// The number in "at least" or "less than". It is one higher where the condition says "more than" or "at most".
    /// </summary>
    private long Number =>
        requirementOperator is RequirementOperator.Greater or RequirementOperator.LessOrEquals ? goal + 1L : goal;

    /// <summary>
    /// The number must already suit the wording: "item:12&gt;3" passes 4 to "at least", and
    /// "item:12&lt;=3" passes 4 to "less than". The function lets each caller decide the order and
    /// colour of the values.
    /// </summary>
    private string Say(long number, Sentences sentences, Func<long, object[]> values) => (requirementOperator switch
    {
        RequirementOperator.Greater or RequirementOperator.GreaterOrEquals => sentences.AtLeast,
        RequirementOperator.Less or RequirementOperator.LessOrEquals => sentences.LessThan,
        _ => sentences.Plain,
    }).Filled(values(number));
    private static string Yellow(object text) =>
        string.Create(CultureInfo.InvariantCulture, $"<color=yellow>{text}</color>");
}
