/*
 * Tells inbox notifications from task notifications, by fixed numbers.
 */
namespace Quorvane.Game;

public enum AlertType { Inbox = 0, Task = 1 }
