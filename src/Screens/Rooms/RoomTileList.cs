/*
 * Fills rows of five places with room tiles and keeps the tiles in the order in which they were
 * added. Add goes on with the current row while enough places are free, and otherwise makes a new
 * one. Clear and AddHeader set the free places to 0, so the next room starts a new row.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Rooms in rows below headers.</summary>
public sealed class RoomTileList : Component
{
    private const int PlacesInRow = 5;

    public Template header = null!;
    public Template row = null!;
    public Template tile = null!;

    private ScrollArea Scroller => Get<ScrollArea>()!;
    private SceneObject? current;
    private int free;

    [NotCopied] public List<RoomTile> Tiles { get; } = [];

    public void Clear()
    {
        Tiles.Clear();
        Scroller.ContentObject.DestroyChildren();
        (current, free) = (null, 0);
        Scroller.Offset = default;
    }

    public void AddHeader(string key)
    {
        header.Make(Scroller.ContentObject).GetBelow<Label>()!.Text = key.Translate();
        free = 0;
    }

    public RoomTile Add(RoomDesign design, Skin? skin)
    {
        var places = Math.Min(PlacesInRow, RoomTile.Places(design));
        // A room isn't split between rows: with 1 place left, a room of 2 starts a new row and
        // that place stays empty.
        if (free < places) (current, free) = (row.Make(Scroller.ContentObject), PlacesInRow);
        free -= places;
        var made = tile.Make<RoomTile>(current!);
        var size = made.Object.Get<LayoutElement>()!;
        // The template's MinWidth is one place wide and is read before it is overwritten: 2 places
        // take two widths and one gap.
        size.MinWidth = size.PreferredWidth = size.MinWidth * places + (places - 1) * current!.Get<Row>()!.Gap;
        made.Show(design, skin, design.CategoryType, Tiles.Count);
        Tiles.Add(made);
        return made;
    }

    public void Mark(RoomTile? chosen)
    {
        foreach (var each in Tiles) each.chosenFrame.Active = each == chosen;
    }
}
