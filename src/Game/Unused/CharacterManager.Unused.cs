using System.Xml.Linq;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class CharacterManager
{
    /// <summary>The crew that this device has kept; false when there is none.</summary>
    public bool LoadCharacters() => ListCrew().Load();

    /// <summary>
    /// Reads the crew members that a reply names into records of their own. The player's crew stays as it is.
    /// </summary>
    public static void ReadCharacterXML(string url, QVSDownloadObjectCompletionHandler<Stack<QVMainCharacter>>? handler,
        QVSWebRequest webRequest, string name)
    {
        var crew = new Stack<QVMainCharacter>();
        try
        {
            using var reader = XmlReading.Open(webRequest.xmlText);
            foreach (var element in XElement.Load(reader).DescendantsAndSelf(name))
                crew.Push(ParseCharacter<QVMainCharacter>(element.ToString())!);
            handler?.Invoke(crew, "ReadCharacterXML Success", success: true);
        }
        catch (XmlException e)
        {
            Log.Warning($"The crew in the reply to {url} can't be read: {e.Message}");
            handler?.Invoke(crew, QVServerMessage.BrokenContent.Translate(), success: false);
        }
    }

    public static List<CharacterDesign> GetAllCharacterDesigns() => [.. DesignTables.CharacterDesigns.All];

    public static List<DrawDesign> GetAllDrawDesigns() =>
        [.. DesignTables.DrawDesigns.All.OrderBy(static draw => draw.OrderIndex)];

    /// <summary>A random kind of crew: any but the last of the table.</summary>
    public static CharacterDesign? GetRandomCharacterDesign()
    {
        var all = DesignTables.CharacterDesigns.All.OrderBy(static design => design.CharacterDesignId).ToList();
        return all.Count == 0 ? null : all[Random.Shared.Next(Math.Max(1, all.Count - 1))];
    }

    /// <summary>Whether the player has fewer of them than the limit.</summary>
    public static bool CanPurchaseCharacter(int characterDesignId, int maxQuantity) =>
        (Ship?.Characters.Count(member => member.CharacterDesignId == characterDesignId) ?? 0) < maxQuantity;

    public SceneObject CreateUICrew(ShipEntity? ship, RoomEntity? room, QVCharacter crew,
        Action<SceneObject, PointerKind, PointerEvent>? del, bool showsStats)
    {
        var figure = CreateUICharacter(ship, room, crew, del);
        figure.showsStats = showsStats;
        return figure.Object;
    }

    public void ClearCharacterCollection()
    {
        Ship?.QVMainCharacters.Clear();
        downloaded = false;
    }

    public static T? ParseCharacter<T>(string xml) where T : QVCharacter
    {
        var read = QVObject.Deserialize<T>(xml);
        read?.InitializeCharacter();
        return read;
    }
}
