/*
 * Names the commands of a battle, numbered by position from SetPower.
 */
namespace Quorvane.Game;

public enum BattleCommandType
{
    SetPower, SetTarget, SetAIEnabled, SetCharacterAIEnabled, SetRoomAIEnabled, SetItem, Escape, UseSpecialPower,
    UseItem, SelectCharacter, SetTargetMode,
}
