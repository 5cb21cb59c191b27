/*
 * Gathers enumerations for backgrounds, battles and behavior, numbered by position except for
 * BehaviorFlags.
 */
namespace Quorvane.Game;

public enum BackgroundEffectType
{
    Normal, Lightning, Nebula, Asteroid, Mirror, Solar,
}

public enum BackgroundType
{
    Main, Battle, Both, Special,
}

/// <summary>
/// SelectCharacter ends the list here at 9.
/// </summary>
public enum BattleCommandType
{
    SetPower, SetTarget, SetAIEnabled, SetCharacterAIEnabled, SetRoomAIEnabled, SetItem, Escape, UseSpecialPower, UseItem,
    SelectCharacter,
}

public enum BattleSyncEntity
{
    None, Ship, Room, Character, Lift, Missile, Craft,
}

public enum BattleType
{
    Unknown, PVP, PVPRevenge, PVPLocked, Mission, Alliance, Friendly, Raid, PVE, Engagement,
}

/// <summary>
/// Bits are tested one by one, so 3 means the first two options.
/// </summary>
[Flags]
public enum BehaviorFlags
{
    None = 0, AllowMultiplePurchasesForSlot = 1, DoNotRefreshItems = 2, DoNotAllowVorazirConversion = 4,
}
