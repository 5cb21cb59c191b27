/*
 * Finds the display names of what conditions refer to, in loaded designs, fixed tables or enum
 * names. QVRequirement puts the results of Of and OfMarkers into its sentences and shows a general
 * text when Of gives null. OfSum serves calculations instead: it splits their text into terms, and
 * OfQuantity resolves each one through RequirementWord and then Of, with a fallback text where no
 * name is found.
 */
using Quorvane.Engine;
using Kind = Quorvane.Game.RequirementConditionType;

namespace Quorvane.Game;

/// <summary>The names of the things in conditions.</summary>
public static class RequirementNames
{
    /// <summary>
    /// The position is the faction id, so the order must not change: "originalraceid==1" is
    /// "Pirate". An id outside the table gives null.
    /// </summary>
    private static readonly string[] Factions = ["Unknown", "Pirate", "Federation", "Nomad"];

    /// <summary>
    /// The position is the marker type minus 1. The known argument of OfMarkers must not exceed the
    /// length of this table, or the lookup would fail.
    /// </summary>
    private static readonly string[] Markers =
        [
            "Mission Objective Markers", "Combat Objective Markers", "Mining Markers", "NPC Ship Markers",
            "Casino Markers", "Merchant Markers"
        ];

    /// <summary>The name of a thing; null if its data isn't loaded.</summary>
    public static string? Of(Kind kind, int id) => kind switch
    {
        Kind.Room or Kind.AllRooms => Designs.Find<RoomDesign>(id)?.RoomName,
        Kind.Item or Kind.AllItems => Designs.Find<ItemDesign>(id)?.ItemDesignName,
        Kind.Character or Kind.AllCharacters => Designs.Find<CharacterDesign>(id)?.CharacterDesignName,
        Kind.Mission => Designs.Find<MissionDesign>(id)?.MissionTitle,
        Kind.Research => Designs.Find<ResearchDesign>(id)?.ResearchName,
        Kind.Promotion => Designs.Find<QVPromotionDesign>(id)?.Title,
        Kind.Situation => Designs.Find<SituationDesign>(id)?.SituationName,
        Kind.SystemExploration => Designs.Find<StarSystemDesign>(id)?.StarSystemTitle,
        Kind.Division => Designs.Find<DivisionDesign>(id)?.DivisionName,
        // Players name the skin sets that they make.
        Kind.Skin => Designs.Find<SkinSet>(id)?.SkinSetName is { } typed ? Markup.Plain(typed) : null,
        Kind.Faction => Factions.ElementAtOrDefault(id)?.Translate(),
        Kind.CharactersOfRarity or Kind.AllCharactersOfRarity => Enum.GetName((Rarity)id)?.Translate(),
        Kind.Capacity => (id switch { 1 => "Mineral", 2 => "Gas", 5 => "Item", _ => null })?.Translate(),
        Kind.Vorazir => "Vorazir".Translate(),
        Kind.Divos => "Reward Points".Translate(),
        Kind.Trophies => "Trophies".Translate(),
        _ => null,
    };

    /// <param name="known">
    /// The number of kinds with a name. Lists know the first five; sentences also know merchants.
    /// </param>
    public static string OfMarkers(int markerType, int known) =>
        (markerType >= 1 && markerType <= known ? Markers[markerType - 1] : "Unknown Markers").Translate();

    /// <summary>The names of the quantities in a sum such as "item:12+gas".</summary>
    public static string OfSum(string sum)
    {
        // Only the names are kept, not the signs between them: "item:12+gas" becomes the names for
        // "item:12" and "gas".
        var names = sum.Split(['+', '-', '/', '*'],
            StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(OfQuantity).ToArray();
        // Two names give "A and B", three give "A, B, and C". A single name stands alone.
        var list = names.Length < 3
            ? string.Join(" and ".Translate(), names)
            : string.Join(", ".Translate(), names[..^1]) + ", and ".Translate() + names[^1];
        return "Combined {0}".Filled(list);
    }

    private static string OfQuantity(string text)
    {
        // A fixed argument goes before the id in the text, because IdIn gives 0 for words without
        // a colon. So "gas" is looked up as item 2, not item 0.
        if (RequirementWord.In(text) is not { } word
                || (word.Argument?.ToNullableInt() ?? word.IdIn(text)) is not { } id)
            return "Unknown Requirement".Translate();
        // These are noun phrases for a list, not sentences. Where a guard finds no name, the term
        // falls through to the last case.
        return word.Kind switch
        {
            Kind.Capacity => "{0} Capacity".Filled(Of(Kind.Capacity, id)),
            Kind.Membership => "Membership Subscription".Translate(),
            Kind.Faction => "Faction".Translate(),
            Kind.ShipLevel => "Ship Level".Translate(),
            Kind.CharactersOfLevel => "Crews of Level".Translate(),
            Kind.Event => "Mission Event Completion".Translate(),
            Kind.Skin => "Unlocked Skin".Translate(),
            Kind.Marker => OfMarkers(id, known: 5),
            Kind.Mission when Of(word.Kind, id) is { } title => "\"{0}\" Mission Completion".Filled(title),
            Kind.SystemExploration when Of(word.Kind, id) is { } title => "{0} Exploration".Filled(title),
            Kind.Research when Of(word.Kind, id) is { } name => "{0} Research".Filled(name),
            Kind.Room or Kind.AllRooms or Kind.Item or Kind.AllItems or Kind.Character or Kind.AllCharacters
                or Kind.Vorazir or Kind.Divos or Kind.Trophies
                when Of(word.Kind, id) is { } name => name,
            _ => "Unknown Requirement".Translate(),
        };
    }
}
