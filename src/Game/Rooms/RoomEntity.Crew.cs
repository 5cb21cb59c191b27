using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The crew members in a room, each in a slot of its own from the left.</summary>
public partial class RoomEntity
{
    /// <summary>What the crew adds to the stat that the room needs.</summary>
    public virtual double CharacterBonus => RoomDesign is not { } design ? 0
        : friendlyCharactersInRoom.Sum(member =>
            member.Character.currentStats.GetStatsFromEnhancementType(design.EnhancementType));

    public bool CharactersLevelsValidForPrestige => Pair is var (a, b)
        && a.Level == CharacterManager.MAX_CHARACTER_LEVEL && b.Level == CharacterManager.MAX_CHARACTER_LEVEL;
    public bool CharactersRarityNotSpecial =>
        Pair is var (a, b) && RarityOf(a) != Rarity.Special && RarityOf(b) != Rarity.Special;
    public bool CharactersRarityNotMaxRank =>
        Pair is var (a, b) && RarityOf(a) < Rarity.Legendary && RarityOf(b) < Rarity.Legendary;

    /// <summary>
    /// Whether both are equally rare. Crew that isn't available passes here, since it is refused for that alone.
    /// </summary>
    public bool CharactersRarityValidForPrestige =>
        Pair is var (a, b) && (RarityOf(a) == RarityOf(b) || !a.IsAvailable || !b.IsAvailable);
    public bool CanPrestigeCharacters => Pair != null && friendlyCharactersInRoom.TrueForAll(static member =>
        member.Character is { IsOwnedByPlayer: true, IsAvailable: true });

    /// <summary>Why the two here can't be merged.</summary>
    public string? MergeObstacle
    {
        get
        {
            if (!CharactersLevelsValidForPrestige) return CharacterManager.MergeNeedsLevels;
            if (!CharactersRarityNotSpecial) return "Special crew can't be merged.";
            if (!CharactersRarityNotMaxRank) return "Nobody is rarer than legendary crew.";
            return CharactersRarityValidForPrestige ? null : "Both must be equally rare.";
        }
    }

    /// <summary>In minerals.</summary>
    public int PrestigeCost => Pair is var (a, _) ? CrewPrices.Prestige(RarityOf(a)) : 0;

    /// <summary>Two, and only two, can be merged.</summary>
    private (QVCharacter, QVCharacter)? Pair =>
        friendlyCharactersInRoom is [var a, var b] ? (a.Character, b.Character) : null;

    public List<int> GetAvailableGridPositionNums()
    {
        List<int> free = [.. Enumerable.Range(0, Math.Max(0, RoomDesign?.Columns ?? 0))];
        foreach (var member in friendlyCharactersInRoom) free.Remove(member.currentGridPosition);
        return free;
    }

    /// <summary>Slots are in order of name; 0 for crew that isn't here.</summary>
    public int GetOrderedGridPositionOfCrew(int characterId) =>
        Math.Max(0, friendlyCharactersInRoom.Select(static member => member.Character)
            .OrderBy(static member => member.CharacterName, StringComparer.CurrentCulture)
            .ThenBy(static member => member.CharacterId)
            .ToList().FindIndex(member => member.CharacterId == characterId));

    /// <summary>Whether someone else has the crew member's slot, or it has none in this room.</summary>
    public bool CheckGridPositionOccupied(CharacterEntity crew) =>
        crew.currentGridPosition == CharacterEntity.NoSlot || crew.currentGridPosition >= (RoomDesign?.Columns ?? 0)
            || friendlyCharactersInRoom.Exists(other => other.Character.CharacterId != crew.Character.CharacterId
                && other.currentGridPosition == crew.currentGridPosition);

    public void ReorderCrewPositions()
    {
        foreach (var member in friendlyCharactersInRoom.ToArray())
            member.SetToAvailableGridPosition(doNotRandomize: true);
    }

    public void ResetCrewPositions()
    {
        if (shipEntity.OrNull() is not { } ship) return;
        foreach (var member in friendlyCharactersInRoom.ToArray())
            CharacterManager.Instance.ResetCrewPosition(member, ship, doNotRandomize: true);
    }

    /// <summary>A crew member died here.</summary>
    public virtual void CharacterDeath(CharacterEntity deadCharacterEntity) { }

    private static Rarity RarityOf(QVCharacter member) => member.CharacterDesign?.Rarity ?? Rarity.Common;
}
