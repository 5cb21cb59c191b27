/*
 * Answers questions about a ship in battle and switches the drawing of its interior on or off. The
 * engine totals all go through Engines, with IsActive or IsWorking choosing which engine rooms
 * count. The android and crew lists are gathered by a fresh pass over rooms or crew on each call.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class ShipBattleEntity
{
    public static bool CompareGrid(Grid start, Grid des) =>
        (start.ID, start.column, start.row) == (des.ID, des.column, des.row);

    public double TotalIndividualEvasion => Engines(IsActive, static e => e.IndividualEvasion);
    public int TotalActiveEngines => (int)Engines(IsActive, static _ => 1);
    public int TotalAvailableEngines => (int)Engines(IsWorking, static _ => 1);
    public int TotalEnginePower => (int)Engines(IsActive, static e => e.Room!.AssignedPower);

    private static bool IsWorking(EngineRoomEntity engine) =>
        engine.Room!.RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading;
    /// <summary>
    /// An engine can work without being active. With three Normal rooms powered 2, 0 and 3, three
    /// engines are available, two are active and the total power is 5.
    /// </summary>
    private static bool IsActive(EngineRoomEntity engine) => IsWorking(engine) && engine.Room!.AssignedPower > 0;

    public List<LiftBattleEntity> Lifts => battleLifts;

    /// <summary>Shows or hides the inside of the ship, which is expensive to draw.</summary>
    public void ToggleShipInteriorDisplay(bool show)
    {
        // Skips the walk over the graphics when nothing changes. A graphic added later therefore
        // keeps its own Enabled until the next real switch.
        if (show == shipInteriorRendering) return;
        shipInteriorRendering = show;
        foreach (var graphic in shipInterior.GetAll<Graphic>()) graphic.Enabled = show;
    }

    public List<CharacterBattleEntity> GetDeployedAndroidsFromShip(int rootCharacterDesignId)
    {
        var found = Frames.Lists.Crew.New();
        foreach (var room in GetRoomEntitiesByType(RoomType.Android))
        {
            if (room is not AndroidRoomEntity maker) continue;
            foreach (var android in maker.activeAndroids)
            {
                // An id of 0 matches every android. For any other id, an android without a design
                // is left out, since null never equals a number.
                if (rootCharacterDesignId == 0
                        || android.Character.CharacterDesign?.RootCharacterDesignId == rootCharacterDesignId)
                    found.Add(android);
            }
        }
        return found;
    }

    public int GetMaxAndroidsForShip() =>
        GetRoomEntitiesByType(RoomType.Android).OfType<AndroidRoomEntity>().Sum(static r => r.MaxDeploy);

    public List<CharacterBattleEntity> LivingCrew
    {
        get
        {
            var found = Frames.Lists.Crew.New();
            foreach (var member in Crew)
            {
                // The pattern also drops members without a design and those whose design has Flags
                // of 0.
                if (member.CurrentRoom != null && member.IsAlive
                        && member.Character.CharacterDesign is { Flags: not 0 })
                    found.Add(member);
            }
            return found;
        }
    }
}
