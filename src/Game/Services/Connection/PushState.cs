/*
 * PushConnection moves through these states and reports each change to PusherManager.
 */
namespace Quorvane.Game;

public enum PushState { Disconnected, Connecting, Connected, WaitingToReconnect }
