using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room that shoots at enemy rooms.</summary>
public partial class WeaponRoomEntity : RoomBattleEntity
{
    /// <summary>The part of its damage that a weakened room still does.</summary>
    public const double WEAKEN_MODIFIER = 0.25;

    /// <summary>Rooms at which the weapon has already aimed, each once.</summary>
    private readonly List<RoomBattleEntity> previousTargets = new(64);

    [LivesWithOwner] private RoomBattleEntity? _targetRoom;
    private bool forceManualTarget;

    /// <summary>The targets of the present volley, in the order of its shots.</summary>
    [LivesWithOwner] public List<GameEntity> targetedEntities { get; } = new(64);

    /// <summary>The target of the present volley, even if the room now aims elsewhere.</summary>
    [LivesWithOwner] public RoomBattleEntity? CurrentAttackedRoom { get; protected set; }

    [LivesWithOwner]
    protected ShipBattleEntity EnemyShip =>
        Frames.defendingShipEntity.OwnerId == OwnerId ? Frames.attackingShipEntity : Frames.defendingShipEntity;
    protected bool RequiresTarget => RoomDesign?.HasFlag(RoomFlags.RequireTarget) == true;

    public override bool BlockedByCloak => ShipBattleEntity is { Cloaking: true } || EnemyShip.Cloaking;
    public bool CanTarget => EnemyShip.CanBeAimedAt;
    public bool IsAbleToTarget =>
        QVBattleRoom is { } record && (record.MissileDesign != null || record.CraftDesign != null) && !IsMidVolley;

    private bool IsMidVolley => volley > 0 && QVBattleRoom?.MissileDesign is { } missile && volley < missile.Volley;

    /// <summary>
    /// The target room. In the middle of a volley of missiles the room can give it up, but doesn't take another one.
    /// </summary>
    [LivesWithOwner, NotCopied]
    public override RoomBattleEntity? TargetRoom
    {
        get => _targetRoom;
        set
        {
            if (value != null && RequiresTarget && IsMidVolley) return;
            if (_targetRoom is { } old) old.NumberOfTargetingRooms--;
            _targetRoom = value;
            if (Room is { } record) record.TargetRoomId = value?.Id ?? 0;
            if (value == null) return;
            value.NumberOfTargetingRooms++;
            if (!previousTargets.Contains(value)) previousTargets.Add(value);
        }
    }

    /// <summary>Whether the player has already given the order to aim at this room.</summary>
    public bool IsToldToAimAt(RoomBattleEntity? room) =>
        IsManualTargeting && (forceManualTarget ? DesiredTargetRoom : TargetRoom) == room;

    public override void AICheck()
    {
        base.AICheck();
        if (Room == null || IsManualTargeting)
        {
            if (!forceManualTarget && (DesiredTargetRoom == null || !IsAbleToTarget)) return;
            TargetRoom = DesiredTargetRoom;
            // A room refuses a new target in the middle of a volley. The order waits for the volley's end.
            if (TargetRoom == DesiredTargetRoom)
            {
                DesiredTargetRoom = null;
                forceManualTarget = false;
            }
        }
        else if (!Frames.IsLesson) TargetEventChoose();
    }

    /// <summary>Carries out an order. While the room is waiting to fire, orders are lost.</summary>
    public override void RunCommand(QVCommand command)
    {
        if (_isActivating) return;
        switch (command.CommandType)
        {
            case BattleCommandType.SetItem:
                ManualSetAmmo(OrderedItem(command));
                IsManualItem = true;
                break;
            case BattleCommandType.SetTarget:
                var target = command.target as RoomBattleEntity;
                IsManualTargeting = true;
                if (target == null || CanTarget || target.Room?.RoomType == RoomType.Stealth)
                {
                    forceManualTarget = true;
                    DesiredTargetRoom = target;
                }
                break;
            default: base.RunCommand(command); break;
        }
    }

    public virtual void ManualSetAmmo(QVBattleItem? item) { }

    public virtual void TargetEventChoose()
    {
        foreach (var rule in Room!.targetActionList)
        {
            if (skipTargetCommands >= 1)
            {
                skipTargetCommands--;
                continue;
            }
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.SkipSetTarget)
                skipTargetCommands += action.ActionTypeParameterValue;
            else if (TargetEvent(action.ActionTypeKey, action.ConditionTypeCategory, action.RoomCategoryType,
                    action.RoomType, Frames.conditionReturnArray))
                return;
        }
    }

    /// <summary>Carries out a rule about targets. True if later rules get no turn.</summary>
    public bool TargetEvent(string actionTypeKey, ConditionTypeCategory conditionTypeCategory,
        CategoryType categoryType, RoomType roomType, List<int>? conditionReturn)
    {
        if (actionTypeKey == ActionKeys.SetNoTarget)
        {
            TargetRoom = null;
            return true;
        }
        if (actionTypeKey == ActionKeys.TargetCurrentTarget) return TargetRoom is { CanFunction: true };
        var isStillTarget = TargetRoom is { } current && actionTypeKey switch
        {
            ActionKeys.TargetConditionRoom => conditionReturn?.Contains(current.Id) == true
                && Found(current.Id) == current,
            ActionKeys.TargetAnotherTarget => false,
            _ => RuleTargets.IsStillTarget(current, ShipBattleEntity!, conditionTypeCategory, categoryType, roomType),
        };
        if (isStillTarget) return true;
        var candidates = actionTypeKey switch
        {
            ActionKeys.TargetConditionRoom => Found(conditionReturn),
            ActionKeys.TargetAnotherTarget => FindUntargetedRooms(),
            _ => Frames.GetValidRoomsFromRoomActionType(this, conditionTypeCategory, categoryType, roomType,
                targetDestruction: false),
        };
        if (candidates.Count == 0) return false;
        var pick = BattleFrameController.At(candidates, Frames.GetRandomNumber(Frames.currentFrame,
            Frames.CurrentBattle!.RandomSeed, candidates.Count, useCount: false))!;
        if (pick.Room?.ShipId == Room?.ShipId) return false;
        if (CanTarget || pick.OwnerId == OwnerId)
        {
            TargetRoom = pick;
            return true;
        }
        // On a ship that can't be aimed at, only the room that hides it can be a target.
        foreach (var room in EnemyShip.Rooms)
        {
            if (room.Room?.RoomType == RoomType.Stealth) TargetRoom = room;
        }
        return true;
    }

    /// <summary>
    /// Whether the action always finds a target. Rooms of one kind may all be gone, or never have existed, but one room
    /// of any kind is left until the end.
    /// </summary>
    public static bool AlwaysAims(ActionTypeDesign action) => action.ActionTypeKey == ActionKeys.SetNoTarget ||
        action is
        {
            ConditionTypeCategory: ConditionTypeCategory.EnemyShip, RoomType: RoomType.None,
            RoomCategoryType: CategoryType.None
        }
        && action.ActionTypeKey is not (ActionKeys.TargetCurrentTarget or ActionKeys.TargetConditionRoom
            or ActionKeys.TargetAnotherTarget);

    private List<RoomBattleEntity> Found(List<int>? ids)
    {
        var found = Frames.Lists.Rooms.New();
        foreach (var id in ids ?? [])
        {
            if (Found(id) is { } room) found.Add(room);
        }
        return found;
    }

    private RoomBattleEntity? Found(int id) =>
        Frames.FindRoomEntityByRoomId(id) is { CanFunction: true } room && room.OwnerId != OwnerId ? room : null;

    /// <summary>
    /// Rooms of the target's kind at which the weapon hasn't aimed yet. Once all have had their turn, it starts over.
    /// </summary>
    private List<RoomBattleEntity> FindUntargetedRooms()
    {
        var left = Frames.Lists.Rooms.New();
        if (TargetRoom is not { Room: { } record } target) return left;
        var all = Frames.GetValidRoomsOfSameRoomTargetType(this, target, record.RoomType, CategoryType.None,
            targetDestruction: true);
        foreach (var room in all)
        {
            if (!previousTargets.Contains(room)) left.Add(room);
        }
        if (left.Count > 0) return left;
        for (var i = previousTargets.Count - 1; i >= 0; i--)
        {
            if (previousTargets[i].Room?.RoomType == record.RoomType) previousTargets.RemoveAt(i);
        }
        return all;
    }
}
