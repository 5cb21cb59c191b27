/*
 * Tells where a translation belongs; Both is 0 and so the default.
 */
namespace Quorvane.Game;

public enum TranslationType
{
    Both, Server, Client, Others,
}
