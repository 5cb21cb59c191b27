namespace Quorvane.Game;

/// <summary>The tabs of the chat menu, in their order.</summary>
public enum ChatMenuTab { Public = 0, Alliance = 1, Market = 2, Friends = 3, Inbox = 4, Settings = 5 }
