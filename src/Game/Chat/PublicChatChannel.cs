namespace Quorvane.Game;

/// <summary>The public chat that the player reads: in one language, or of all players.</summary>
public enum PublicChatChannel { Default = 0, Global = 1 }
