namespace Quorvane.Game;

/// <summary>What went wrong with a server operation. None means success; any message, also an empty one, is a failure.</summary>
public sealed class QVServerMessage(string message = QVServerMessage.Default) : QVObject
{
    public const string Default = "An error has occurred.";
    public const string TimedOut = "Connection has timed out.";
    public const string ReplyUnreadable = "An error has occurred during XML parsing.";
    public const string ContentUnreadable = "An XML Parse error has occurred. Please try again.";
    public const string FileUnreadable = "Encountered an error while trying to load XML.";

    public QVServerMessage() : this(Default) { }

    /// <summary>Shown to the player, already translated.</summary>
    public string Message { get; set; } = message;

    public ErrorCode ErrorCode { get; set; }
}
