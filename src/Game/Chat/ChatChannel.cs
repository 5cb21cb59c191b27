namespace Quorvane.Game;

/// <summary>What the chat loads once, when it is first opened.</summary>
public enum ChatChannel { Public = 0, Alliance = 1, Private = 2, Market = 3, Inbox = 4 }
