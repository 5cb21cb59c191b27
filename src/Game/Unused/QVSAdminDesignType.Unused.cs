/*
 * Tells three kinds of design apart; an unset value reads None.
 */
namespace Quorvane.Game;

public enum QVSAdminDesignType
{
    None, ItemDesign, RoomDesign, CharacterDesign,
}
