using Quorvane.Engine;

namespace Quorvane.Game;

public partial class ItemManager
{
    /// <summary>Whether the player's items have been downloaded.</summary>
    [PerSession] public static partial bool downloaded { get; set; }

    /// <summary>
    /// Fetches the items of the player's ship, and the player's wishes for crates. No item is put into a ship here.
    /// </summary>
    public void DownloadItems<T>(DownloadDelegate<List<T>>? done) where T : QVItem
    {
        var items = new List<T>();
        Call("/ItemService/ListItemsOfAShip", "ListItemsOfAShip").Token()
            .With("clientDateTime", SharedManager.CurrentTime())
            .Read<T>("Item", items.Add).ReadText("UserWishlists", ParseUserWishlists)
            .Then(static () => downloaded = true)
            .Send((message, success, code) => done?.Invoke(items, message, success, code));
    }
}
