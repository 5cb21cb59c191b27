using System.Globalization;
using System.Xml;

namespace Quorvane.Game;

/// <summary>
/// What went wrong with a server operation. Null means success; any message, even an empty one, is a failure.
/// </summary>
public class QVServerMessage(string message) : QVObject
{
    // Each text is its own translation key: a changed one needs new translations.
    public const string Unknown = "An error has occurred.";
    public const string TimedOut = "Connection has timed out.";
    public const string Untrusted =
        "This server can't prove that it is the right one. Ask whoever runs it for its address, and copy all of it.";
    public const string BrokenReply = "An error has occurred during XML parsing.";
    public const string BrokenContent = "An XML Parse error has occurred. Please try again.";
    public const string BrokenOnTheWay = "XML Parse Error. Please check your Internet connection.";

    private const string Offline = "Connection error. Please check that you have internet access and it is enabled.";
    private const string Stopped = "The game's server on this computer has stopped. It will start again by itself.";
    private const string Silent =
        "This server isn't answering. Ask whoever runs it whether it is on, and for its current address.";

    public QVServerMessage() : this(Unknown) { }

    /// <summary>
    /// The internet is only to blame if the server is public: the game's own doesn't need it, and a friend's is often
    /// off, or no longer at the old address.
    /// </summary>
    public static string NoConnection
    {
        get
        {
            if (ServerAddress.Start != null) return Stopped;
            return ServerAddress.Pinned != null ? Silent : Offline;
        }
    }

    /// <summary>What the player reads, already translated.</summary>
    public string Message { get; set; } = message;

    public ErrorCode ErrorCode { get; set; }

    /// <summary>
    /// No answer came, or only an HTTP failure, or one that couldn't be read and applied as a whole: the server
    /// may have done what it was asked. Never give anything back then; reload.
    /// </summary>
    [NotXml] public bool HasNoAnswer { get; private init; }

    /// <summary>Whether the server has answered, and hasn't done what it was asked.</summary>
    public bool IsRefusal => !HasNoAnswer;

    /// <summary>A failure on the way, described by a translation key.</summary>
    public static QVServerMessage Unanswered(string key) => new(key.Translate()) { HasNoAnswer = true };

    /// <summary>What the element that the reader is on reports; null if it reports no failure.</summary>
    public static QVServerMessage? In(XmlReader reply)
    {
        var text = reply.GetAttribute("errorMessage");
        int.TryParse(reply.GetAttribute("errorCode"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var code);
        return text == null && code == 0
            ? null
            : new QVServerMessage(text ?? Unknown.Translate()) { ErrorCode = (ErrorCode)code };
    }
}
