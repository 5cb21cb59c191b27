namespace Quorvane.Server;

/// <summary>One message to all who listen to a channel.</summary>
internal sealed record PushedText(string Channel, string Text, bool IsLast = false, bool EndsFleet = false);
