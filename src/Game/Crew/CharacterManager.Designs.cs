namespace Quorvane.Game;

public sealed partial class CharacterManager
{
    public static CharacterDesign? GetCharacterDesignByID(int id) => DesignTables.CharacterDesigns.Find(id);
    public static DrawDesign? GetDrawDesignById(int id) => DesignTables.DrawDesigns.Find(id);

    public static List<CharacterDesign> ListCharacterDesignsInCollection(int id) => [.. DesignTables.CharacterDesigns.All.Where(d => d.CollectionDesignId == id)];

    /// <summary>In the order in which the rules are tried.</summary>
    public static List<CharacterDesignAction> GetCharacterDesignActionsByCharacterDesignId(int id) =>
        [.. DesignTables.CharacterDesignActions.All.Where(a => a.CharacterDesignId == id).OrderBy(static a => a.CharacterDesignActionIndex)];
}
