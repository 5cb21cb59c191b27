using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The values of a player and the player's ship that requirements ask for. The code that knows a value adds it once,
/// under its word: <c>RequirementValues.Current.AddForShip("gas", (ship, _) => ship.TotalGas)</c>. What a word counts
/// mustn't change, even where it is odd: the tables of all worlds rely on it.
/// </summary>
public sealed class RequirementValues
{
    /// <summary>Finds a value; null if there is none, because the design doesn't exist or data isn't loaded.</summary>
    public delegate double? Ask(QVShip? ship, QVUser? user, int id);

    private static readonly SessionValue<RequirementValues> Shared = new(static () => new RequirementValues());

    private readonly Dictionary<string, Ask> known = [];

    public RequirementValues()
    {
        AddForUser("isvip", static (user, _) => user.IsVIP ? 1 : 0);
        AddForUser("vorazir", static (user, _) => user.Credits);
        AddForUser("purchaserewardpoints", static (user, _) => user.PurchaseRewardPoints);
        AddForUser("trophy", static (user, _) => user.Trophy);
        AddForUser("alliancequalifydivisiondesignid", static (user, _) => user.AllianceQualifyDivisionDesignId);
        AddForUser("usertype", static (user, _) => (int)user.UserType);
        AddForUser("secondssincelastpurchase",
            static (user, _) => Math.Max(0, (SharedManager.CurrentTime() - user.LastPurchaseDate).TotalSeconds));
        AddForUser("mission:", static (user, id) => user.CompletedMissionDesignIds.Contains(id) ? 1 : 0);
        AddForUser("event:", static (user, id) => user.CompletedMissionEventIds.Contains(id) ? 1 : 0);
        AddForUser("promotion:", static (user, id) => user.UserHasActivatedPromotion(id) ? 1 : 0);
        AddForUser("skin:", static (_, id) => CurrentPlayer.Instance.HasSkin(id) ? 1 : 0);
        AddForShip("originalraceid", static (ship, _) => ship.OriginalRaceId);
        AddForShip("shiplevel", static (ship, _) => ship.ShipDesign?.ShipLevel);
        AddForShip("gas", static (ship, _) => ship.TotalGas);
        AddForShip("mineral", static (ship, _) => ship.TotalMinerals);
        AddForShip("gascapacity", static (ship, _) => ship.GasCapacity);
        AddForShip("mineralcapacity", static (ship, _) => ship.MineralCapacity);
        AddForShip("system:", static (ship, id) =>
            ship.UserStarSystems?.Find(system => system.StarSystemId == id)?.ExplorationPercentage ?? 0);
        // Only the first stack counts, though gear with a bonus has one for each piece: "allitems:" counts them all.
        AddForShip("item:",
            static (ship, id) => Array.Find(ship.Items, item => item.ItemDesignId == id)?.Quantity ?? 0);
        AddForShip("allitems:", static (ship, id) => Designs.Find<ItemDesign>(id) is { } design
            ? ship.Items.Where(item => item.ItemDesign?.RootItemDesignId == design.RootItemDesignId)
                    .Sum(static item => item.Quantity)
            : null);
        AddForShip("room:", static (ship, id) => Rooms(ship, id, includeInventory: false));
        AddForShip("allrooms:", static (ship, id) => Rooms(ship, id, includeInventory: true));
        // Both count all crew members of the design, whether or not they have a place aboard.
        AddForShip("character:", static (ship, id) => ship.CountCharactersByCharacterDesign(id));
        AddForShip("allcharacters:", static (ship, id) => ship.CountCharactersByCharacterDesign(id));
        AddForShip("charactersoflevel:",
            static (ship, id) => ship.CharactersOnShip.Count(member => member.Level >= id));
        AddForShip("allcharactersoflevel:", static (ship, id) => ship.Characters.Count(member => member.Level >= id));
        AddForShip("charactersofrarity:",
            static (ship, id) => ship.CharactersOnShip.Count(member => (int?)member.CharacterDesign?.Rarity >= id));
        AddForShip("allcharactersofrarity:",
            static (ship, id) => ship.Characters.Count(member => (int?)member.CharacterDesign?.Rarity >= id));
        Add("research:",
            static (_, _, id) => Designs.Find<QVResearch>(id)?.ResearchState == ResearchState.Completed ? 1 : 0);
        Add("situation:", static (_, _, id) =>
        {
            if (Designs.Find<SituationDesign>(id) is not { } situation) return null;
            return IsActive(situation) ? 1 : 0;
        });
        Add("marker:", static (_, _, type) =>
            Designs.All<QVSystemMarker>().Count(marker => (int)marker.MarkerType == type && !marker.IsCollected));
        // Always 0, even for players who have the season pass: no table can ask for that so far.
        Add("vipseasonpass:", static (_, _, _) => 0);
    }

    public static RequirementValues Current => Shared.Value;

    /// <summary>
    /// Adds a value, or replaces an earlier one with the same word. The id is 0 for words without one.
    /// </summary>
    public void Add(string word, Ask value)
    {
        if (RequirementWord.In(word)?.Text != word)
            throw new ArgumentException($"Requirement texts have no word \"{word}\".", nameof(word));
        known[word] = value;
    }

    public void AddForShip(string word, Func<QVShip, int, double?> value) =>
        Add(word, (ship, _, id) => ship == null ? null : value(ship, id));
    public void AddForUser(string word, Func<QVUser, int, double?> value) =>
        Add(word, (_, user, id) => user == null ? null : value(user, id));

    /// <summary>
    /// The value of a variable. If there is none, this is an error, and the requirement isn't met,
    /// whatever else it says.
    /// </summary>
    internal double Of(string variable, QVShip? ship, QVUser? user) =>
        RequirementWord.In(variable) is { } word && word.IdIn(variable) is { } id
        && known.GetValueOrDefault(word.Text)?.Invoke(ship, user, id) is { } value
            ? value : throw new InvalidOperationException($"Nothing is known about \"{variable}\".");

    /// <summary>The number of rooms of the same chain that have at least this level.</summary>
    private static double? Rooms(QVShip ship, int id, bool includeInventory) =>
        Designs.Find<RoomDesign>(id) is { } design
            ? ship.CountRoomsByRootRoomDesignAndLevel(design.RootRoomDesignId, design.Level, includeInventory)
            : null;

    private static bool IsActive(SituationDesign situation)
    {
        var now = SharedManager.CurrentTime();
        return now > situation.FromDate && now < situation.EndDate;
    }
}
