using System.Collections.Immutable;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a room gains from the rooms around it.</summary>
public partial class RoomEntity
{
    /// <summary>What a booster is for. Any other number names the only type of room that it boosts.</summary>
    private const int ForAll = 0, ForWeapons = 1;

    private static readonly ImmutableArray<(int Right, int Down)> Around = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    /// <summary>Adds the armour and fire resistance of walls; one that touches two cells counts twice.</summary>
    public void CountTotalArmorBuff(ref int totalArmor, ref int totalFR)
    {
        foreach (var neighbor in Neighbors)
        {
            if (neighbor.Room?.RoomDesign is not { RoomType: RoomType.Wall } wall) continue;
            totalArmor += wall.Capacity;
            if (wall.EnhancementType == EnhancementType.FireResistance) totalFR += wall.ManufactureCapacity;
        }
    }

    /// <summary>Writes down how much faster boosters let the room reload; each counts once.</summary>
    public virtual void CalculateReloadModifier()
    {
        if (Room is not { } room) return;
        var sum = 0.0;
        var counted = new List<RoomEntity>();
        foreach (var booster in Neighbors)
        {
            if (booster.Room?.RoomDesign is not { RoomType: RoomType.Booster } design || booster.Id == Id
                    || counted.Exists(other => other.Id == booster.Id) || !booster.CanBoostRoomType(room.RoomType))
                continue;
            sum += (booster.CharacterBonus + 100) * design.Capacity / 100;
            counted.Add(booster);
        }
        room.ReloadModifier = sum / 100 + 1;
    }

    /// <summary>Whether this booster helps rooms of that type.</summary>
    public bool CanBoostRoomType(RoomType type) => RoomDesign?.RoomVariantType switch
    {
        null or ForAll => true,
        ForWeapons => type is RoomType.Laser or RoomType.Cannon,
        var only => (int)type == only,
    };

    /// <summary>The rooms left of, right of, above and below each of its cells, the room itself among them.</summary>
    protected NeighborWalk Neighbors => new(Cells, surroundingGrids);

    /// <summary>Battle steps walk it, too, so it allocates nothing.</summary>
    protected struct NeighborWalk(Grid[,] cells, List<Grid> own)
    {
        private int next;

        public RoomEntity Current { get; private set; } = null!;

        public readonly NeighborWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            while (next < own.Count * Around.Length)
            {
                var (cell, (right, down)) = (own[next / Around.Length], Around[next % Around.Length]);
                next++;
                if (CellAt(cells, cell.column + right, cell.row + down)?.RoomEntity.OrNull() is not { } neighbor)
                    continue;
                Current = neighbor;
                return true;
            }
            return false;
        }
    }
}
