/*
 * Sets up a battle's participants and keeps them in lists whose order is the order of turns.
 * InitFrameController stores the battle and the ships, then PreloadBattle takes back pauses and
 * commands and has InitializeRunningObjects refill the lists, attacker before defender.
 * UpdateAllBattleObjectsFrames later walks them by index. Random numbers of the counter depend on
 * who draws first, so a changed order can change how a battle ends.
 */
namespace Quorvane.Game;

/// <summary>All participants, in the order of their turns.</summary>
public sealed partial class BattleFrameController
{
    public readonly List<BattleEntityInterface> shipObjects = [], roomObjects = [], characterObjects = [],
        liftObjects = [];
    public readonly List<BattleEntityInterface> otherObjects = [], craftObjects = new(64), missileObjects = new(128);

    /// <summary>
    /// Keyed by RoomId and filled only with rooms that take turns, so the attacker's walls and
    /// corridors aren't found here.
    /// </summary>
    public readonly Dictionary<int, RoomBattleEntity> allRoomEntities = [];

    /// <summary>
    /// The last frame that still runs: once currentFrame is greater, UpdateNextFrame calls
    /// Ending.TimeoutEvent instead of a step.
    /// </summary>
    private int _timeLimit;

    /// <summary>
    /// The fields are set first, as PreloadBattle reads the ships and the battle's seed and
    /// background.
    /// </summary>
    public void InitFrameController(QVBattle battle, ShipBattleEntity attackingShip, ShipBattleEntity defendingShip,
        StationEntity? supportStation)
    {
        CurrentBattle = battle;
        attackingShipEntity = attackingShip;
        defendingShipEntity = defendingShip;
        supportStationShipEntity = supportStation;
        _timeLimit = battle.TimeLimit;
        PreloadBattle();
    }

    /// <summary>
    /// Leaves battleRunning as it is; SetupFrameHandler sets it when the steps are to begin.
    /// </summary>
    public void PreloadBattle()
    {
        Ending.escapeFrame = BattleEnding.NoEscape;
        forwardFrameByFrameFlag = false;
        replayPause = false;
        battlePause = false;
        StopManualCommandUpdate();
        InitializeRunningObjects();
        ClearCommands();
        ArrangeReplayCommand();
        SetHazardIntervals();
    }

    public void InitializeRunningObjects()
    {
        // Lets this run again for another battle: allRoomEntities.Add below throws on a RoomId
        // that is already there.
        ClearAllBattleObjects();
        ShipBattleEntity[] ships = [attackingShipEntity, defendingShipEntity];
        foreach (var ship in ships) AddBattleObject(ship, shipObjects);
        // Comes before the walk over Rooms, since their order becomes the order of turns.
        foreach (var ship in ships) ship.SortRooms();
        foreach (var ship in ships)
        {
            foreach (var room in ship.Rooms)
            {
                if (room.Room is not { } record || record.RoomStatus == RoomStatus.Inventory) continue;
                // The attacker's walls and corridors take no turns; lifts always do.
                if (ship == attackingShipEntity
                        && room.RoomDesign is { IsSingleGrid: true, RoomType: not RoomType.Lift })
                    continue;
                AddBattleObject(room, roomObjects);
                allRoomEntities.Add(record.RoomId, room);
            }
        }
        foreach (var ship in ships)
        {
            foreach (var member in ship.Crew)
            {
                // Crew whose RoomId is 0 are not entered and keep wandering.
                if (member.Character.RoomId == 0) continue;
                member.StopWander();
                AddBattleObject(member, characterObjects);
            }
        }
        foreach (var ship in ships)
        {
            foreach (var lift in ship.battleLifts) AddBattleObject(lift, liftObjects);
        }
        if (supportStationShipEntity is { } station) AddBattleObject(station, otherObjects);
    }

    /// <summary>
    /// Doesn't look for duplicates: an entity that is added twice acts twice in a step.
    /// </summary>
    public static void AddBattleObject(BattleEntityInterface entity, List<BattleEntityInterface> list)
    {
        Join(entity);
        list.Add(entity);
    }

    /// <summary>
    /// Puts an android into the order of turns. The defender's act last. The attacker's act right after the attacking
    /// crew if at least two others follow, from the second frame on; otherwise they act last, too.
    /// </summary>
    public void AddAndroidObject(CharacterBattleEntity crew)
    {
        Join(crew);
        var place = characterObjects.Count;
        if (currentFrame >= 2 && crew.OwnerId != defendingShipEntity.OwnerId)
        {
            var own = 0;
            foreach (var entity in characterObjects)
            {
                // Androids of the attacker that joined earlier count too, so a new one stands
                // behind them.
                if (entity is CharacterBattleEntity member && member.OwnerId == attackingShipEntity.OwnerId) own++;
            }
            // The count serves as an index, which relies on the attacker's crew standing first.
            // With 3 of 6 theirs, 3 + 1 < 6 puts the android at index 3; with 5 of 6 it goes to
            // the end.
            if (own > 0 && own + 1 < characterObjects.Count) place = own;
        }
        characterObjects.Insert(place, crew);
    }

    /// <summary>
    /// Null for an unknown id and for rooms that were left out of the turns.
    /// </summary>
    public RoomBattleEntity? FindRoomEntityByRoomId(int roomId) => allRoomEntities.GetValueOrDefault(roomId);

    /// <summary>The squadrons of a ship that are out, sorted by their ids.</summary>
    public List<CraftEntity> GetCandidateTargetCraftOfTargetShip(ShipBattleEntity targetShip)
    {
        var crafts = targetShip.GetDeployedCraftsFromShip();
        crafts.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        return crafts;
    }

    public void ClearAllBattleObjects()
    {
        foreach (var list in (List<BattleEntityInterface>[])
            [
                shipObjects, roomObjects, characterObjects, liftObjects, otherObjects, craftObjects, missileObjects
            ])
            list.Clear();
        allRoomEntities.Clear();
        dicRoomBattleEntityListFromRoom.Clear();
    }

    private static void Join(BattleEntityInterface entity)
    {
        entity.IsManualTargeting = false;
        entity.IsManualPower = false;
        entity.IsManualItem = false;
        entity.InBattle = true;
    }
}
