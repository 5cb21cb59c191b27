/*
 * Sets a bank tab's BackgroundMode; Pack, being zero, holds when the JSON lacks "f".
 */
namespace Quorvane.Game;

public enum BackgroundMode { Pack, Daily, Vorazir, VIP, Offer }
