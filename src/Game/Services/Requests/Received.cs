using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// News that the server sends along with an answer, or unasked: progress of tasks, markers, situations. A manager that
/// keeps such records says so once, in a method that <see cref="UserManager"/> calls when it is created; a manager that
/// doesn't exist yet hears nothing.
/// </summary>
public static partial class Received
{
    [PerSession(From = nameof(Nobody))]
    private static partial Dictionary<string, (Action<string> Take, bool IsPushedOnly)> Takers { get; }

    /// <summary>
    /// Takes each element of this name, as XML text: from every reply whose call doesn't read it itself, and when it is
    /// pushed.
    /// </summary>
    public static void Take(string element, Action<string> take) => Takers[element] = (take, IsPushedOnly: false);

    /// <summary>
    /// Takes an element only when it is pushed. In a reply, a player, ship or room is for the call that asked, and may
    /// lack parts.
    /// </summary>
    public static void TakePushed(string element, Action<string> take) => Takers[element] = (take, IsPushedOnly: true);

    /// <summary>The number of the latest news that was noted.</summary>
    [PerSession] internal static partial int Latest { get; private set; }

    /// <summary>
    /// For the answer that is being applied, the number of the latest news when its call was sent. Null if none is
    /// being applied.
    /// </summary>
    [PerSession] private static partial int? Known { get; set; }

    /// <summary>Notes that the server has sent news. The number is for <see cref="IsNewer"/>.</summary>
    public static int Note()
    {
        Latest++;
        return Latest;
    }

    /// <summary>
    /// Whether the news has come since the call whose answer is being applied. On a slow connection that answer may be
    /// the older of the two: then it changes nothing, and the record is asked for again.
    /// </summary>
    public static bool IsNewer(int news) => news > Known;

    /// <summary>Applies an answer.</summary>
    /// <param name="known">The latest news when its call was sent.</param>
    internal static T TakeAnswer<T>(int known, Func<T> take)
    {
        var outer = Known;
        Known = known;
        try
        {
            return take();
        }
        finally
        {
            Known = outer;
        }
    }

    /// <summary>Applies what the server has pushed.</summary>
    internal static void Apply(string xml)
    {
        try
        {
            using var reader = XmlReading.Open(xml);
            while (!reader.EOF)
            {
                // Reading an element moves on to what follows it.
                if (reader.NodeType == XmlNodeType.Element && Takers.TryGetValue(reader.LocalName, out var taker))
                    Guard(taker.Take, reader.ReadOuterXml());
                else reader.Read();
            }
        }
        catch (XmlException e)
        {
            SharedManager.LogException("pushed", e);
        }
    }

    /// <summary>The change that a reply's element asks for. Null if no manager takes it.</summary>
    internal static Action? InReply(XmlReader reader)
    {
        if (!Takers.TryGetValue(reader.LocalName, out var taker) || taker.IsPushedOnly) return null;
        var text = reader.WholeText();
        return () => Guard(taker.Take, text);
    }

    /// <summary>
    /// Hands news on. A failure is only logged, since the call that brought the news has succeeded all the same.
    /// </summary>
    private static void Guard(Action<string> take, string xml)
    {
        try
        {
            take(xml);
        }
        catch (Exception e)
        {
            Log.Error($"News from the server can't be applied: {e.Message}", e);
            SharedManager.LogException(nameof(Received), e);
        }
    }

    private static Dictionary<string, (Action<string> Take, bool IsPushedOnly)> Nobody() => [];
}
