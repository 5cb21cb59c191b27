using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Brings messages to the device while the game is closed.</summary>
public interface ICloudMessages
{
    /// <summary>
    /// The name that messages for this device are sent to. It is all that a sender needs: never log it.
    /// </summary>
    Signal<string> TokenReceived { get; }

    /// <summary>Raised for each message, with its sender.</summary>
    Signal<string> MessageReceived { get; }

    void Subscribe(string topic);
}
