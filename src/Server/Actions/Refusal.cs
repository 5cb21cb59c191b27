using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ends an action with a message for the player. Nothing that it changed stays.</summary>
internal sealed class Refusal(string message, ErrorCode code = ErrorCode.NoError) : Exception(message)
{
    public ErrorCode Code { get; } = code;

    /// <summary>
    /// Refuses with the sentence of a rule that the game's panels show, too; does nothing if it is null.
    /// </summary>
    public static void If(string? obstacle, params object[] filling)
    {
        if (obstacle != null) throw new Refusal(obstacle, ErrorCode.Warning) { Filling = filling };
    }

    /// <summary>Values for {0}, {1} and so on, in the player's language.</summary>
    public object[] Filling { get; init; } = [];

    /// <summary>The whole message, from its own sentence or a translated one.</summary>
    public string Fill(string sentence) =>
        Filling.Length == 0 ? sentence : string.Format(CultureInfo.InvariantCulture, sentence, Filling);

    /// <summary>The message is for the player alone and stays out of the log.</summary>
    public bool IsPersonal { get; init; }

    /// <summary>Further attributes of the reply.</summary>
    public List<(string Name, object Value)> Values { get; } = [];
}
