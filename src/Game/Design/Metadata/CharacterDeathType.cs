/*
 * Lists how crew can die; None is zero, though CharacterDesignMetadata starts from Explode.
 */
namespace Quorvane.Game;

public enum CharacterDeathType
{
    None, Explode, Flip,
}
