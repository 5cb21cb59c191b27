namespace Quorvane.Game;

public interface IReportedCrew
{
    int CharacterId { get; }
    int CharacterDesignId { get; }
    string CharacterName { get; }
    string CharacterDesignName { get; }
    SpecialAbilityType SpecialAbilityType { get; }
    int CollectionDesignId { get; }

    /// <summary>Whether enough members of the crew member's collection are aboard.</summary>
    bool IsInActiveCollection { get; }
    IEnumerable<IReportedItem> EquippedItems { get; }
}
