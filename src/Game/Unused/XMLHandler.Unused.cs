using System.Xml;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public sealed class XMLHandler : DataHandler
{
    /// <summary>Reads the first element of that name; null if there is none.</summary>
    public static T? DeserializeXML<T>(string xmlText, string xmlTag) where T : QVObject
    {
        using var reader = XmlReading.Open(xmlText);
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.Element && reader.LocalName == xmlTag) return QVObject.Read<T>(reader);
        }
        return null;
    }
}
