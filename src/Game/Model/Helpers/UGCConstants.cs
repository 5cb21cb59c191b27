/*
 * Holds the fixed measures for content that players make, chiefly a table from room type to its
 * size in columns and rows, which Sizes builds once when the class is first initialized.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>Rules for things that players make themselves.</summary>
public static class UGCConstants
{
    /// <summary>The number of votes that makes a design popular.</summary>
    public const int POPULAR_VOTE_THRESHOLD = 1;

    /// <summary>The size of a grid cell in room pictures, in pixels.</summary>
    public const int roomChunkSize = 25;

    /// <summary>
    /// The indexer throws for a room type that isn't listed, so a new type needs an entry here.
    /// With cells of 25 pixels, the 4 by 2 Bridge measures 100 by 50.
    /// </summary>
    public static readonly FrozenDictionary<RoomType, (int Columns, int Rows)> RoomTypeSize = Sizes(
        ((0, 0), [RoomType.None]),
        ((3, 2), [
            RoomType.Laser, RoomType.Engine, RoomType.Bedroom, RoomType.Shield, RoomType.Storage, RoomType.Reactor,
            RoomType.Missile,
            RoomType.Teleport, RoomType.Command, RoomType.Research, RoomType.Council, RoomType.Stealth]),
        ((4, 2), [RoomType.Bridge]),
        ((5, 2), [RoomType.Carrier]),
        ((2, 2), [
            RoomType.Mineral, RoomType.Gas, RoomType.AntiCraft, RoomType.Medical, RoomType.Radar, RoomType.Training,
            RoomType.Android, RoomType.Printer, RoomType.Supply, RoomType.Recycling]),
        ((1, 1), [RoomType.Lift, RoomType.Wall, RoomType.Trap, RoomType.Corridor, RoomType.Hull]),
        ((3, 3), [RoomType.Cannon]),
        ((4, 3), [RoomType.StationMissile, RoomType.SuperWeapon]));

    /// <summary>
    /// Turns each group around, so that its size is repeated for each of its types. A type listed
    /// twice throws here, which makes the table unusable.
    /// </summary>
    private static FrozenDictionary<RoomType, (int, int)> Sizes(params ((int, int) Size, RoomType[] Types)[] groups) =>
        groups.SelectMany(g => g.Types.Select(t => (t, g.Size))).ToFrozenDictionary(p => p.t, p => p.Size);
}
