/*
 * Sets a bank tab's ButtonMode; Default, being zero, holds when the JSON lacks "d".
 */
namespace Quorvane.Game;

public enum ButtonMode { Default, Rainbow }
