/*
 * Lists how crew can attack; Default is zero, so unset properties hold it.
 */
namespace Quorvane.Game;

public enum CharacterAttackType
{
    Default, Melee, Ranged,
}
