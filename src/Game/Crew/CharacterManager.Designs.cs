namespace Quorvane.Game;

/// <summary>All kinds of crew.</summary>
public sealed partial class CharacterManager
{
    public static CharacterDesign? GetCharacterDesignByID(int id) => DesignTables.CharacterDesigns.Find(id);

    public static DrawDesign? GetDrawDesignById(int id) => DesignTables.DrawDesigns.Find(id);

    /// <summary>The rules in the order in which they are tried.</summary>
    public static List<CharacterDesignAction> GetCharacterDesignActionsByCharacterDesignId(int id) =>
        [.. DesignTables.CharacterDesignActions.All.Where(a => a.CharacterDesignId == id)
            .OrderBy(static a => a.CharacterDesignActionIndex)];

    /// <summary>
    /// The designs that a list of crew shows. The later ones of a family replace the first once the player has a member
    /// of it.
    /// </summary>
    public static List<CharacterDesign> GetAllCharacterDesignsWithRootDesignCheck(bool excludeOtherCaptains) =>
        Shown(DesignTables.CharacterDesigns.All, excludeOtherCaptains,
            static (own, design) => own.RootCharacterDesignId == design.RootCharacterDesignId);

    /// <summary>
    /// The collection's designs. From a family it includes a later one only if the player has that very one.
    /// </summary>
    public static List<CharacterDesign> ListCharacterDesignsInCollection(int collectionDesignId) =>
        Shown(DesignTables.CharacterDesigns.All.Where(design => design.CollectionDesignId == collectionDesignId),
            onlyOwnCaptain: true, static (own, design) => own.CharacterDesignId == design.CharacterDesignId);

    private static List<CharacterDesign> Shown(IEnumerable<CharacterDesign> designs, bool onlyOwnCaptain,
        Func<CharacterDesign, CharacterDesign, bool> unlocks)
    {
        var own =
            (Ship?.Characters ?? []).Select(static member => member.CharacterDesign).OfType<CharacterDesign>().ToList();
        var captain = own.Find(static design => design.IsCaptain)?.CharacterDesignId;
        var shown = new List<CharacterDesign>();
        foreach (var design in designs)
        {
            if (onlyOwnCaptain && design.IsCaptain)
            {
                if (design.CharacterDesignId == captain) shown.Add(design);
            }
            else if (design.CharacterDesignId == design.RootCharacterDesignId) shown.Add(design);
            else if (own.Exists(held => unlocks(held, design)))
            {
                shown.RemoveAll(root => root.CharacterDesignId == design.RootCharacterDesignId);
                shown.Add(design);
            }
        }
        return shown;
    }
}
