/*
 * Offers real signals that nothing here raises, so callers can add handlers without null checks.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>No message ever comes.</summary>
internal sealed class NoCloudMessages : ICloudMessages
{
    public Signal<string> TokenReceived { get; } = new();
    public Signal<string> MessageReceived { get; } = new();
    public void Subscribe(string topic) { }
}
