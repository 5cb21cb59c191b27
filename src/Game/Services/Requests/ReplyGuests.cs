using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Elements that travel along with replies of other calls, such as progress of tasks. Their owners say once which they want
/// and get them before the caller's own callback.
/// </summary>
public sealed class ReplyGuests
{
    private static readonly SessionValue<ReplyGuests> Shared = new(static () => new ReplyGuests());

    private readonly Dictionary<string, Action<string>> takers = [];

    public static ReplyGuests Current => Shared.Value;

    /// <summary>From now on each such element of a reply goes to <paramref name="take"/>, as XML text.</summary>
    public void Take(string element, Action<string> take) => takers[element] = take;

    internal void Serve(string reply)
    {
        if (!takers.Keys.Any(name => reply.Contains($"<{name}", StringComparison.Ordinal))) return;
        using var reader = XmlReading.Open(reply);
        reader.MoveToContent();
        // The reply's own root is the caller's, whatever its name.
        for (var more = reader.Read(); more;)
        {
            if (reader.NodeType == XmlNodeType.Element && takers.TryGetValue(reader.LocalName, out var take))
            {
                var element = reader.ReadOuterXml();
                Log.Guard(() => take(element));
                more = !reader.EOF;
            }
            else more = reader.Read();
        }
    }
}
