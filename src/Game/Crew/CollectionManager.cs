namespace Quorvane.Game;

/// <summary>Groups of crew members that strengthen each other.</summary>
public partial class CollectionManager : SingletonManager<CollectionManager>
{
    private const int RaceCount = 3, FirstRaceCollection = 6;

    private readonly Dictionary<string, Dictionary<int, ProcessedCharacterCollection>> characterCollections = [];

    public static CollectionDesign? GetCollectionDesignById(int id) => DesignTables.CollectionDesigns.Find(id);
    public static List<CollectionDesign> GetCollectionDesignList() => [.. DesignTables.CollectionDesigns.All];

    /// <summary>Null if no crew of the collection serves in the group.</summary>
    public ProcessedCharacterCollection? GetCharacterCollection(int collectionDesignId, string groupKey) =>
        characterCollections.GetValueOrDefault(groupKey)?.GetValueOrDefault(collectionDesignId);

    /// <summary>Finds the collections whose crew serves together, and keeps them under the key.</summary>
    /// <param name="raceId">The people whose captains count once. Battles name their ship's people.</param>
    public void ProcessCharacterCollections(IEnumerable<QVCharacter> crew, string groupKey, int? raceId = null)
    {
        var found = new Dictionary<int, ProcessedCharacterCollection>();
        var people = raceId ?? CurrentPlayer.Instance.Ship?.OriginalRaceId ?? 0;
        // The peoples' collections are in the same order as the peoples.
        int? ownCollection = people is >= 1 and <= RaceCount ? FirstRaceCollection + people - 1 : null;
        foreach (var member in crew)
        {
            if (!member.IsAvailable || member.CharacterDesign is not
                {
                    CollectionDesignId: not 0,
                    CollectionDesign: { } collection
                } design)
                continue;
            if (!found.TryGetValue(collection.CollectionDesignId, out var together))
            {
                together = new(groupKey, collection);
                found[collection.CollectionDesignId] = together;
            }
            var members = together.collectionCharactersDesigns;
            if (members.Exists(other => other.RootCharacterDesignId == design.RootCharacterDesignId)) continue;
            if (collection.CollectionDesignId == ownCollection && design.IsCaptain
                    && members.Exists(static other => other.IsCaptain))
                continue;
            members.Add(design);
        }
        characterCollections[groupKey] = found;
    }
}
