/*
 * Names a default and an action sprite for head, body and legs each, with None as the zero value.
 */
namespace Quorvane.Game;

public enum CrewSpriteType
{
    None, HeadDefault, BodyDefault, LegDefault, HeadAction, BodyAction, LegAction,
}
