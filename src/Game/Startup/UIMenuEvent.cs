/*
 * Tells whether a menu opened or closed; None is the default value.
 */
namespace Quorvane.Game;

public enum UIMenuEvent { None = 0, Opened = 1, Closed = 2 }
