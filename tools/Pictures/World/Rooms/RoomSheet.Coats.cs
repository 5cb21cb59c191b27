/*
 * Changes a room's colours for its upgrades by swapping single inks. InWhite and InGold compare
 * each ink with the plain ones and pass on unchanged what they don't know.
 */
using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>Rooms that are upgraded get new coats: white at the second level, gold at the fourth.</summary>
    private static readonly string[] Upgraded =
        [
            "bridge", "reactor", "shield", "engine", "missile", "laser", "bedroom", "mineral", "gas", "mineralStore",
            "gasStore", "medical", "lab", "training", "teleport", "hangar", "cannon", "command"
        ];

    /// <summary>
    /// Matched by equality, so walls must be painted with exactly these mixes. The idle pictures of
    /// "printer" and "training" repeat the Wall mix.
    /// </summary>
    private static readonly Ink Wall = Dusk.Toward(Hull, 48), Seam = Dusk.Toward(Hull, 15);

    /// <summary>
    /// Each ink is swapped once: Steel becomes Plate and does not go on to Frost.
    /// </summary>
    private static Ink InWhite(Ink ink) => ink == Steel ? Plate
        : ink == Plate ? Frost
        : ink == Frost ? White
        : ink == Hull ? Steel
        : ink == Wall ? Deep.Toward(Navy, 55)
        : ink == Seam ? Deep.Toward(Navy, 70)
        : ink;

    private static Ink InGold(Ink ink) => ink == Steel ? Rust.Toward(Orange, 50)
        : ink == Plate ? Amber
        : ink == Frost ? Straw
        : ink == Wall ? Plum.Toward(Navy, 55)
        : ink == Seam ? Plum.Toward(Navy, 70)
        : ink;
}
