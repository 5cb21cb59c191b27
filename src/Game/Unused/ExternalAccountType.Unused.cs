/*
 * Tells a normal account, the default, from those of two outside services.
 */
namespace Quorvane.Game;

public enum ExternalAccountType
{
    Normal, QQ, Wechat,
}
