using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Keys, and what each of them would do. Only a table: nothing reads it yet.</summary>
public sealed class KeyActionController : Component
{
    public sealed record KeyAction(Key key, Signal action);

    public List<KeyAction> keyActions { get; } = [];
}
