using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ends an action with a message for the player. Nothing that it changed stays.</summary>
internal sealed class Refusal(string message, ErrorCode code = ErrorCode.NoError) : Exception(message)
{
    public ErrorCode Code { get; } = code;

    /// <summary>Further attributes of the reply.</summary>
    public List<(string Name, object Value)> Values { get; } = [];
}
