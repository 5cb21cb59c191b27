using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room that hangs on the pointer: it shows where it could stand, and where it would stand now.</summary>
public sealed class RoomInHand : Component
{
    private const float Cell = (float)Grid.GRID_WIDTH, Lifted = 6, Dimmed = 0.55f;

    private static readonly (int, int) Beside = (-1, -1);

    private ShipMainEntity ship = null!;
    private readonly List<SceneObject> marks = [];
    private SceneObject picture = null!;
    private Image frame = null!;
    private (int Row, int Column) at = Beside;
    private (int Row, int Column, int CellRow, int CellColumn)? aim;
    private Vector3 grip;

    public RoomDesign Design { get; private set; } = null!;

    /// <summary>The room that is being moved; null for a new one.</summary>
    public QVRoom? Moving { get; private set; }

    /// <summary>What would happen if it were let go now.</summary>
    public RoomSpace.Verdict Verdict { get; private set; } = new(IsInvalid: true);

    /// <summary>What is wrong with this place. Outside the ship that needs no words.</summary>
    public string? Objection => RoomSpace.TouchesHull(ship.QVShip, Design, Row, Column) ? Verdict.Message : null;

    /// <summary>No free place is left for the room: without a word the player would go on looking for one.</summary>
    public bool FitsNowhere { get; private set; }

    public int Row => at.Row;
    public int Column => at.Column;

    public static RoomInHand Take(SceneObject layer, ShipMainEntity ship, RoomDesign design, QVRoom? moving)
    {
        var hand = new SceneObject("RoomInHand", layer) { Tag = "GhostRoom" }.Add<RoomInHand>();
        hand.ship = ship;
        hand.Design = design;
        hand.Moving = moving;
        hand.Build();
        return hand;
    }

    /// <summary>A room is held where it was picked up, not in its middle.</summary>
    public void HoldAt(Vector3 point, SceneObject room) =>
        grip = room.ToWorldPoint(new Vector3(room.Rect.Center, 0)) - point;

    /// <summary>
    /// Follows a point of the world. Where the room doesn't fit, it takes the nearest free place that has the cell
    /// below its middle.
    /// </summary>
    public void Follow(Vector3 point)
    {
        var local = ship.Object.ToLocalPoint(new Vector2(point.X + grip.X, point.Y + grip.Y));
        var x = (local.X + (float)ship.Width / 2) / Cell;
        var y = ((float)ship.Height / 2 - local.Y) / Cell;
        var (left, top) = (x - Design.Columns / 2f, y - Design.Rows / 2f);
        var (row, column) = ((int)MathF.Round(top), (int)MathF.Round(left));
        var (cellRow, cellColumn) = ((int)MathF.Floor(y), (int)MathF.Floor(x));
        var newest = (row, column, cellRow, cellColumn);
        if (aim == newest) return;
        aim = newest;
        Verdict = RoomSpace.Judge(ship.QVShip, Design, row, column, Moving);
        if (Verdict.IsInvalid)
        {
            var fitting = Fitting(cellRow, cellColumn)
                .OrderBy(place => MathF.Abs(place.Row - top) + MathF.Abs(place.Column - left)).ToList();
            if (fitting.Count > 0)
            {
                (row, column) = fitting[0];
                Verdict = new RoomSpace.Verdict(IsInvalid: false);
            }
        }
        at = (row, column);
        frame.Sprite = Sprites.Current.Find(Verdict.IsInvalid ? "hud.selection.bad" : "hud.selection.good");
        Object.Position = ship.Object.ToWorldPoint(new Vector3(
            (column + Design.Columns / 2f) * Cell - (float)ship.Width / 2,
            (float)ship.Height / 2 - (row + Design.Rows / 2f) * Cell, 0));
    }

    /// <summary>Free places that hold a cell.</summary>
    private IEnumerable<(int Row, int Column)> Fitting(int cellRow, int cellColumn) =>
        from row in Enumerable.Range(cellRow - Design.Rows + 1, Design.Rows)
        from column in Enumerable.Range(cellColumn - Design.Columns + 1, Design.Columns)
        where IsFree(row, column)
        select (row, column);

    /// <summary>Whether the room can stand there without taking another one's place.</summary>
    private bool IsFree(int row, int column) =>
        RoomSpace.Judge(ship.QVShip, Design, row, column, Moving) is { IsInvalid: false, Swap: null };

    /// <summary>Shakes the room: it can't stand here.</summary>
    public void Shake() => Run(Shaking());

    protected override void OnDestroyed()
    {
        marks.ForEach(static mark => mark.Destroy());
        Dim(1);
    }

    private void Build()
    {
        Mark();
        Dim(Dimmed);
        var made = RoomManager.Instance.CreateRoomPrefab(Design, ship.QVShip, ghostRoom: true, Moving?.CurrentSkin,
            isUI: false, useHsbMaterial: true);
        picture = made.container!;
        picture.SetParent(Object, keepPlace: false);
        picture.LocalPosition = new Vector3(Lifted, Lifted, 0);
        foreach (var graphic in picture.GetAll<Graphic>()) graphic.CatchesPointer = false;
        foreach (var box in picture.GetAll<BoxCollider>()) box.Enabled = false;
        Object.GetOrAdd<SortingGroup>().SortingLayer = SortingLayer.Outside;
        Object.Get<SortingGroup>()!.SortingOrder = 20;

        var around = new SceneObject("Frame", picture) { Size = picture.Size + new Vector2(6, 6) };
        frame = around.Add<Image>();
        frame.Kind = ImageKind.Sliced;
        frame.SortingLayer = SortingLayer.Outside;
        frame.CatchesPointer = false;
    }

    /// <summary>Every free cell says whether the room may stand there.</summary>
    private void Mark()
    {
        var good = new HashSet<(int, int)>();
        for (var row = 0; row < ship.QVShip.rows; row++)
        {
            for (var column = 0; column < ship.QVShip.columns; column++)
            {
                if (!IsFree(row, column)) continue;
                for (var i = 0; i < Design.Rows * Design.Columns; i++)
                    good.Add((row + i / Design.Columns, column + i % Design.Columns));
            }
        }
        FitsNowhere = good.Count == 0;
        foreach (var cell in ship.gridMap.grid.Cast<Grid>()
            .Where(cell => cell.IsActive && RoomSpace.RoomAt(ship.QVShip, cell.row, cell.column, Moving) == null))
        {
            var mark = new SceneObject(cell.Name, ship.overlayLayer)
            {
                Size = new Vector2(Cell - 2, Cell - 2), LocalPosition = new Vector3(cell.localPos, 0)
            };
            var image = mark.Add<Image>();
            var fits = good.Contains((cell.row, cell.column));
            image.Sprite = Sprites.Current.Find(fits ? "hud.cell.good" : "hud.cell.bad");
            image.SortingLayer = SortingLayer.RoomOuter;
            image.SortingOrder = 6;
            image.CatchesPointer = false;
            marks.Add(mark);
        }
    }

    private void Dim(float alpha)
    {
        if (!ship.IsAlive()) return;
        foreach (var layer in (SceneObject[])[ship.roomLayer, ship.frameLayer])
            layer.GetOrAdd<OpacityGroup>().FadeTo(alpha, 0.15);
    }

    private IEnumerator<Wait> Shaking()
    {
        for (var i = 0; i < 6; i++)
        {
            picture.DrawOffset.Place = new Vector2(i % 2 == 0 ? 3 : -3, 0);
            yield return Wait.Seconds(0.033);
        }
        picture.DrawOffset.Place = default;
    }
}
