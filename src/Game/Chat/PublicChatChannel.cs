namespace Quorvane.Game;

/// <summary>Where the player reads and speaks in public: among those of a language, or among all.</summary>
public enum PublicChatChannel { Default = 0, Global = 1 }
