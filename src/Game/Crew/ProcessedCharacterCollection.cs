namespace Quorvane.Game;

/// <summary>
/// The members of a collection that serve in one group. Copies and later designs of a crew member count once.
/// </summary>
public sealed class ProcessedCharacterCollection(string groupKey, CollectionDesign collectionDesign)
{
    public string groupKey { get; } = groupKey;
    public List<CharacterDesign> collectionCharactersDesigns { get; } = [];
    public CollectionDesign collectionDesign { get; } = collectionDesign;

    /// <summary>Enough members of the collection are aboard for its bonus.</summary>
    public bool IsActive => collectionCharactersDesigns.Count >= collectionDesign.MinCombo;
}
