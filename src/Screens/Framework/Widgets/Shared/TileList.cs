using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tiles in rows below headers.</summary>
public sealed class TileList : Component
{
    private const int PlacesInRow = 5;

    public Template row = null!;

    private ScrollArea Scroller => Get<ScrollArea>()!;
    private SceneObject? current;

    /// <summary>Places that are free in the last row, and the most that are taken in one.</summary>
    private int free, taken;

    [NotCopied] public List<Tile> Tiles { get; } = [];

    /// <summary>
    /// Makes the list, which has room for five in a row, and its frame only as wide as the longest row needs.
    /// </summary>
    public void Narrow(SceneObject frame)
    {
        const float tile = 63, border = 16;
        var spare = Object.Width - Math.Max(2, taken) * tile - border;
        Object.Width -= spare;
        frame.Width -= spare;
    }

    public void Clear()
    {
        Tiles.Clear();
        Scroller.ContentObject.DestroyChildren();
        current = null;
        free = 0;
        taken = 0;
        Scroller.Offset = default;
    }

    public void AddHeader(string key)
    {
        Templates.Current.Get("Widgets/SectionHeader").Make(Scroller.ContentObject).GetBelow<Label>()!.Text =
            key.Translate();
        free = 0;
    }

    /// <summary>A wide room takes two places.</summary>
    public Tile Add(RoomDesign design, Skin? skin, Action<Tile> choose)
    {
        var tile = Add(RoomPicture.Of(design, skin), design.RoomName, choose, places: (design.Columns + 1) / 2);
        tile.Get<ButtonData>()!.category = (int)design.CategoryType;
        return tile;
    }

    public Tile Add(SpriteDesign? picture, string name, Action<Tile> choose, int places = 1)
    {
        places = Math.Clamp(places, 1, PlacesInRow);
        if (free < places)
        {
            current = row.Make(Scroller.ContentObject);
            free = PlacesInRow;
        }
        free -= places;
        taken = Math.Max(taken, PlacesInRow - free);
        var tile = Templates.Current.Get("Widgets/Tile").Make<Tile>(current!);
        tile.Object.Width = tile.Object.Width * places + (places - 1) * current!.Get<Row>()!.Gap;
        tile.Show(picture, name);
        tile.Object.Add<ButtonData>().index = Tiles.Count;
        tile.Get<Button>()!.Clicked.Add(this, () => choose(tile));
        Tiles.Add(tile);
        return tile;
    }

    public void Mark(Tile chosen)
    {
        foreach (var each in Tiles) each.IsChosen = each == chosen;
    }
}
