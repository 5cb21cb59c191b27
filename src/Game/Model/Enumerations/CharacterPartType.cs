/*
 * Names the three body parts of a character, starting with Head.
 */
namespace Quorvane.Game;

public enum CharacterPartType
{
    Head, Body, Leg,
}
