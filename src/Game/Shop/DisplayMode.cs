/*
 * Names the display choices; Default is zero, so unset fields hold it.
 */
namespace Quorvane.Game;

public enum DisplayMode { Default, Fullscreen, VIP }
