using System.Globalization;
using System.Numerics;

namespace Quorvane.Game;

/// <summary>One cell of a ship's inside.</summary>
public sealed partial class Grid
{
    /// <summary>The side of a cell in ship pixels.</summary>
    public const double GRID_WIDTH = 25;

    /// <param name="m">The cell's <see cref="mask"/>.</param>
    public Grid(ShipEntity ship, int id, int x, int y, int m, bool flip)
    {
        shipEntity = ship;
        ID = id;
        column = x;
        row = y;
        mask = m;
        var fromEdge = GRID_WIDTH * x + GRID_WIDTH / 2 - ship.Width / 2;
        localPos =
            new((float)(flip ? -fromEdge : fromEdge), (float)(ship.Height / 2 - (GRID_WIDTH / 2 + GRID_WIDTH * y)));
    }

    /// <summary>From 1, row by row from the top left.</summary>
    public int ID { get; }
    public int row { get; }
    public int column { get; }

    /// <summary>Bits of <see cref="GridType"/>; 0 outside the ship.</summary>
    public int mask { get; }

    /// <summary>The centre, seen from the ship's centre.</summary>
    public Vector2 localPos { get; }
    public ShipEntity shipEntity { get; }
    public bool IsActive { get; set; }

    /// <summary>The room that stands here.</summary>
    public RoomEntity? RoomEntity { get; set; }

    public Vector2Double LocalPosition => new(localPos);
    public Vector3 WorldPosition => shipEntity.Object.Position + new Vector3(localPos, 0);
    public string Name => string.Create(CultureInfo.InvariantCulture, $"Grid({column},{row})");
}
