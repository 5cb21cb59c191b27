namespace Quorvane.Screens;

/// <summary>Words during a live battle.</summary>
public sealed class BattleChatCell : ChatCell;
