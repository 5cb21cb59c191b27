/*
 * Tells kinds of channel apart; Public is 0 and so the default.
 */
namespace Quorvane.Game;

public enum ChannelType
{
    Public, User, Alliance, System,
}
