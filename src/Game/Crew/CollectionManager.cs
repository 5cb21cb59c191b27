namespace Quorvane.Game;

/// <summary>Groups of crew members that strengthen each other.</summary>
public partial class CollectionManager : SingletonManager<CollectionManager>
{
    public static CollectionDesign? GetCollectionDesignById(int id) => DesignTables.CollectionDesigns.Find(id);
}
