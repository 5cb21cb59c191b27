/*
 * Says where a background belongs; Both is its own value, 2.
 */
namespace Quorvane.Game;

public enum BackgroundType
{
    Main, Battle, Both, Special,
}
