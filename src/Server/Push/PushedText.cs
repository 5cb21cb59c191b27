namespace Quorvane.Server;

/// <summary>One message to everybody who listens to a channel.</summary>
internal sealed record PushedText(string Channel, string Text, bool IsLast = false, bool EndsFleet = false);
