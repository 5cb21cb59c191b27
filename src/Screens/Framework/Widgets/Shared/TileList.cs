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
    private int free;

    [NotCopied] public List<Tile> Tiles { get; } = [];

    public void Clear()
    {
        Tiles.Clear();
        Scroller.ContentObject.DestroyChildren();
        (current, free) = (null, 0);
        Scroller.Offset = default;
    }

    public void AddHeader(string key)
    {
        Templates.Current.Get("Widgets/SectionHeader").Make(Scroller.ContentObject).GetBelow<Label>()!.Text = key.Translate();
        free = 0;
    }

    /// <summary>A wide room takes two places.</summary>
    public Tile Add(RoomDesign design, Skin? skin, Action<Tile> choose)
    {
        var tile = Add(RoomPicture.Of(design, skin), design.RoomName, choose, (design.Columns + 1) / 2);
        tile.Get<ButtonData>()!.category = (int)design.CategoryType;
        return tile;
    }

    public Tile Add(SpriteDesign? picture, string name, Action<Tile> choose, int places = 1)
    {
        places = Math.Clamp(places, 1, PlacesInRow);
        if (free < places) (current, free) = (row.Make(Scroller.ContentObject), PlacesInRow);
        free -= places;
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
