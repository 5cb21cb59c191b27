/*
 * Keeps one crew member's or android's tally for a battle. The constructor copies identity,
 * ability and collection from the crew record; the counters and flags it leaves alone start at
 * zero or false.
 */
using System.Globalization;

namespace Quorvane.Game;

public class CharacterReport
{
    public string? characterName;
    public int characterId;
    public int characterDesignId;
    /// <summary>Whether it has died, even if a room has revived it since.</summary>
    public bool isDead;
    public int teleports;
    public double damageHp;
    public double healedHp;
    public int collectionDesignId;
    public bool isInActiveCollection;
    public bool isAndroid;
    public bool abilityTriggered;
    public SpecialAbilityType specialAbilityType;
    public int originalRoomId;

    public CharacterReport() { }

    public CharacterReport(IReportedCrew crew, bool android)
    {
        isAndroid = android;
        // An android is labelled by its design's name, a crew member by its own, so id 42 gives
        // Name(42).
        characterName = string.Create(CultureInfo.InvariantCulture,
            $"{(android ? crew.CharacterDesignName : crew.CharacterName)}({crew.CharacterId})");
        characterId = crew.CharacterId;
        characterDesignId = crew.CharacterDesignId;
        specialAbilityType = crew.SpecialAbilityType;
        collectionDesignId = crew.CollectionDesignId;
        // Design id 0 forces false, whatever the crew record answers.
        isInActiveCollection = crew.CollectionDesignId != 0 && crew.IsInActiveCollection;
    }
}
