using System.Xml;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class ItemManager
{
    private static readonly ItemSubType[] SubTypes = [.. Enum.GetValues<ItemSubType>().Order()];

    public static List<ItemDesign> GetItemDesignListSortedByRarity() =>
        [.. DesignTables.ItemDesigns.All.OrderBy(static d => d.Rarity)];
    public static List<ItemDesign> GetItemDesignsOfItemSubType(ItemSubType subType) =>
        [.. DesignTables.ItemDesigns.All.Where(d => d.ItemSubType == subType)];

    public static ItemDesign? GetItemDesignByKey(string key) =>
        DesignTables.ItemDesigns.All.FirstOrDefault(d => d.ItemDesignKey == key);

    public static ItemDesign? GetItemDesignByCraftDesignId(int id) =>
        DesignTables.ItemDesigns.All.FirstOrDefault(d => d.CraftDesignId == id);

    /// <summary>Reads all items in a text, wherever they are, such as a ship's.</summary>
    public static List<T> ReadItems<T>(string xml) where T : QVItem
    {
        var items = new List<T>();
        using var reader = XmlReading.Open(xml);
        while (reader.Read())
        {
            if (reader is { NodeType: XmlNodeType.Element, LocalName: "Item" }) items.Add(QVObject.Read<T>(reader));
        }
        return items;
    }

    public static T ParseItem<T>(string xml) where T : QVItem => QVObject.Deserialize<T>(xml);

    public static int GetHighestItemReloadModifierByRootItemDesignId(int root) =>
        LineOf(root).Select(static design => design.ReloadModifier).Append(0).Max();

    /// <summary>The space of the smallest item that a room builds; 0 if it builds none.</summary>
    public static int GetLowestAmountOfSpaceRequiredForRoom(RoomDesign roomDesign) =>
        DesignTables.ItemDesigns.All.Where(roomDesign.Builds)
            .Aggregate(0, static (min, design) => min == 0 ? design.ItemSpace : Math.Min(min, design.ItemSpace));

    /// <summary>The kind at an index, which leaves out the gaps between the kinds' own numbers; 0 is none.</summary>
    public static ItemSubType SubTypeEnumForIndex(int index) => SubTypes.ElementAtOrDefault(index);

    public static int SequentialIndexForSubType(ItemSubType subType) => Math.Max(0, Array.IndexOf(SubTypes, subType));
}
