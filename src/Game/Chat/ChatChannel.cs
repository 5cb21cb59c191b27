namespace Quorvane.Game;

/// <summary>The parts of the chat that are loaded once, when it is first opened.</summary>
public enum ChatChannel { Public = 0, Alliance = 1, Private = 2, Market = 3, Inbox = 4 }
