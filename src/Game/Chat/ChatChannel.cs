namespace Quorvane.Game;

/// <summary>The parts of the chat whose earlier messages are fetched once, and again after a lost connection.</summary>
public enum ChatChannel { Public = 0, Alliance = 1, Private = 2, Market = 3, Inbox = 4 }
