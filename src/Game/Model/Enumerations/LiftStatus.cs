/*
 * Lists the states of a lift, with Stand as the default.
 */
namespace Quorvane.Game;

public enum LiftStatus
{
    Stand, Moving, CarryingCharacter, WaitingForCharacterToGoIn, WaitingForCharacterToGoOut,
}
