namespace Quorvane.Game;

/// <summary>How a room reacts to enemies who beam aboard.</summary>
public enum AntiTeleportRoomVariant { Block = 0, Capture, Damage }
