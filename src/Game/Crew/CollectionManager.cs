using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Groups of crew members that strengthen each other.</summary>
public partial class CollectionManager : SingletonManager<CollectionManager>
{
    public static CollectionDesign? GetCollectionDesignById(int id) => DesignTables.CollectionDesigns.Find(id);

    /// <summary>Finds the collections of which enough members are aboard, and keeps them under the key.</summary>
    public void ProcessCollections(IEnumerable<QVCharacter> crew, string groupKey) => Later.Answer();

    /// <summary>Whether enough members of a collection serve together.</summary>
    public static bool IsActive(QVCharacter crew, CollectionDesign collection) => Later.Answer<bool>();
}
