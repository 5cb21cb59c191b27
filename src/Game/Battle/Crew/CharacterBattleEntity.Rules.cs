using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The rules by which a crew member chooses its target room.</summary>
public partial class CharacterBattleEntity
{
    /// <summary>The numbers of rules that are still to be skipped in this turn.</summary>
    private int skipTargetCommands, skipAbilityCommands;

    /// <summary>Rooms that the crew member was already sent to or couldn't reach, each once.</summary>
    public List<RoomBattleEntity> previousTargets { get; } = new(64);

    /// <summary>The target room may still fetch the crew member by its recall beacon.</summary>
    public bool checkTargetRoomForRecallBeaconUse { get; set; }

    /// <summary>
    /// The crew member prefers rooms with a recall beacon. True once one of its rules has aimed at rooms that its
    /// condition finds.
    /// </summary>
    public bool checkForRecallBeacons { get; set; }

    public void AICheck()
    {
        if (IsManualTargeting || isBoardingLift) return;
        TargetEventChoose();
        if (TargetRoom is { } target && targetGrid is { } cell && !IsIn(cell, target)) HeadForEntry(target);
    }

    /// <summary>Follows the first rule whose condition holds and that finds a room.</summary>
    public void TargetEventChoose()
    {
        foreach (var rule in Character.targetActionList)
        {
            if (skipTargetCommands > 0)
            {
                skipTargetCommands--;
                continue;
            }
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.SkipSetTarget)
                skipTargetCommands += action.ActionTypeParameterValue;
            else if (TargetEvent(action, Frames.conditionReturnArray)) break;
        }
        // Despite its name, this lets a beacon fetch the crew member.
        if (checkTargetRoomForRecallBeaconUse) TargetRoom?.CanTriggerRecallModule(this);
    }

    /// <summary>
    /// Whether later rules have no turn once this one's condition holds. If a rule above has led a crew member away,
    /// its own post may be full, or it may be in a lift, where it can't stay. Then the next rule has a turn, but too
    /// rarely to count on.
    /// </summary>
    public static bool EndsTurns(ActionTypeDesign action) =>
        action.ActionTypeCategory == ActionTypeCategory.UseSpecialPower ||
            action.ConditionTypeCategory is ConditionTypeCategory.OriginRoom or ConditionTypeCategory.CurrentRoom;

    public bool TargetEvent(ActionTypeDesign action, List<int> satisfied) =>
        TargetEvent(action.ActionTypeKey, action.ConditionTypeCategory, action.RoomCategoryType, action.RoomType,
            satisfied, forceTarget: false, allowSameTarget: true);

    /// <summary>Carries out a rule. True if it has chosen a room, or kept the present one.</summary>
    public bool TargetEvent(string actionTypeKey, ConditionTypeCategory conditionTypeCategory,
        CategoryType categoryType, RoomType roomType,
        List<int>? conditionReturn, bool forceTarget, bool allowSameTarget)
    {
        if (!forceTarget && Stamina <= 0 && QVBattleCharacter!.WalkSpeed < 1) return false;
        if (actionTypeKey == ActionKeys.TargetCurrentTarget)
        {
            if (!CanBeChosen(TargetRoom)) return false;
            CheckReturnTeleport();
            return true;
        }
        if (actionTypeKey == ActionKeys.TargetAnotherTarget && TargetRoom == null) return false;
        if (actionTypeKey == ActionKeys.TargetConditionRoom) checkForRecallBeacons = true;
        if (allowSameTarget && TargetRoom is { CanFunction: true } kept
            && IsStillTarget(kept, actionTypeKey, conditionTypeCategory, categoryType, roomType, conditionReturn))
        {
            checkTargetRoomForRecallBeaconUse = false;
            if (CheckReturnTeleport()) return Keep(kept);
        }

        var candidates = Candidates(actionTypeKey, conditionTypeCategory, categoryType, roomType, conditionReturn);
        // A condition may have found rooms of either ship. The last one shows which.
        if (actionTypeKey == ActionKeys.TargetConditionRoom && candidates is [.., var found])
            conditionTypeCategory = found.OwnerId == OwnerId
                ? ConditionTypeCategory.YourShip
                : ConditionTypeCategory.EnemyShip;
        if (!allowSameTarget && TargetRoom is { } current) RemoveFirst(candidates, current.Id);
        if (candidates.Count == 0) return false;
        candidates.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        checkTargetRoomForRecallBeaconUse = false;
        for (var i = candidates.Count - 1; i >= 0; i--)
        {
            if (!candidates[i].HasPlaceFor(this)) candidates.RemoveAt(i);
        }
        return Choose(candidates, actionTypeKey, conditionTypeCategory);
    }

    public bool TargetRoomDecided(RoomBattleEntity room, bool adjacent)
    {
        if (room.OwnerId != OwnerId && !CanTarget && EnemyStealthRoom is { } hidden)
        {
            ChangeTargetRoom(hidden, ignoreStun: false);
            // A boarder that already stands there in sight sets the modules off once more.
            if (CurrentRoom is { } here && here == TargetRoom
                    && here.GetEnemyCharacterEntitiesInRoom(getInvulnerable: false, getCloaked: false).Count > 0)
                here.TriggerModules(this);
            if (TargetRoom is { } target && target.OwnerId == OwnerId)
                checkTargetRoomForRecallBeaconUse = !target.CanTriggerRecallModule(this);
            return true;
        }
        if (room.OwnerId == OwnerId && Path.Count > 0 && !adjacent)
            checkTargetRoomForRecallBeaconUse = !room.CanTriggerRecallModule(this);
        GoToRoom(room);
        return true;
    }

    public void ChangeTargetRoom(RoomBattleEntity roomEntity, bool ignoreStun)
    {
        if (roomEntity.Id == TargetRoom?.Id) return;
        if (IsPaused && !ignoreStun)
        {
            preferredTargetRoom = roomEntity;
            return;
        }
        TargetRoom?.CharacterCancelTarget(this);
        roomEntity.CharacterTargeting(this);
    }

    public void AddRoomToPreviousTargetList(RoomBattleEntity room)
    {
        if (!Holds(previousTargets, room.Id)) previousTargets.Add(room);
    }

    /// <summary>Takes over the rules of its design, for a crew member that joins during a battle.</summary>
    public void TakeNewActions(List<CharacterDesignAction> designActions)
    {
        foreach (var rule in designActions)
        {
            var list = rule.ActionTypeDesign?.ActionTypeCategory switch
            {
                ActionTypeCategory.Target => Character.targetActionList,
                ActionTypeCategory.UseSpecialPower => Character.usePowerAICommands,
                _ => null,
            };
            list?.Add(new(rule.ConditionTypeDesign, rule.ActionTypeDesign));
        }
    }

    /// <summary>The room that hides the enemy's ship: the only one at which crew can aim then.</summary>
    [LivesWithOwner]
    private RoomBattleEntity? EnemyStealthRoom
    {
        get
        {
            foreach (var room in Facing.Rooms)
            {
                if (room.RoomDesign?.RoomType == RoomType.Stealth) return room;
            }
            return null;
        }
    }

    /// <summary>
    /// Whether the present target room is among the <see cref="Candidates"/>, without listing them. It must be able to
    /// function.
    /// </summary>
    private bool IsStillTarget(RoomBattleEntity target, string key, ConditionTypeCategory category,
        CategoryType roomCategory, RoomType roomType, List<int>? satisfied) => key switch
        {
            ActionKeys.TargetConditionRoom => satisfied?.Contains(target.Id) == true
                && Frames.FindRoomEntityByRoomId(target.Id) == target,
            ActionKeys.TargetAnotherTarget => false,
            _ => category switch
            {
                ConditionTypeCategory.OriginRoom => target == OriginRoom,
                ConditionTypeCategory.CurrentRoom => target == CurrentRoom && target.RoomDesign is { Rows: > 1 },
                _ => RuleTargets.IsStillTarget(target, ShipBattleEntity!, category, roomCategory, roomType),
            },
        };

    /// <summary>The rooms among which a rule can choose. The list is lent until the step ends.</summary>
    private List<RoomBattleEntity> Candidates(string key, ConditionTypeCategory category, CategoryType roomCategory,
        RoomType roomType, List<int>? satisfied)
    {
        var found = Frames.Lists.Rooms.New();
        if (key == ActionKeys.TargetConditionRoom)
        {
            for (var i = 0; i < satisfied?.Count; i++)
            {
                if (Frames.FindRoomEntityByRoomId(satisfied[i]) is { } room && CanBeChosen(room)) found.Add(room);
            }
        }
        else if (key == ActionKeys.TargetAnotherTarget)
        {
            var type = TargetRoom!.RoomDesign!.RoomType;
            var valid = Frames.GetValidRoomsOfSameRoomTargetType(this, TargetRoom, type, CategoryType.None,
                targetDestruction: true);
            foreach (var room in valid)
            {
                if (!Holds(previousTargets, room.Id)) found.Add(room);
            }
            if (found.Count > 0) return found;
            for (var i = previousTargets.Count - 1; i >= 0; i--)
            {
                if (previousTargets[i].RoomDesign?.RoomType == type) previousTargets.RemoveAt(i);
            }
            found.AddRange(valid);
        }
        else if (category == ConditionTypeCategory.OriginRoom)
        {
            if (CanBeChosen(OriginRoom)) found.Add(OriginRoom!);
        }
        else if (category == ConditionTypeCategory.CurrentRoom)
        {
            if (CurrentRoom is { RoomDesign.Rows: > 1 } here && CanBeChosen(here)) found.Add(here);
        }
        else found.AddRange(Frames.GetValidRoomsFromCharacterActionType(this, category, roomCategory, roomType,
            targetDestruction: false));
        return found;
    }

    private bool Keep(RoomBattleEntity room)
    {
        var isOwn = room.OwnerId == OwnerId;
        var targeting = isOwn ? room.friendlyTargetingCharacters : room.enemyTargetingCharacters;
        if (!targeting.Contains(Character.CharacterId))
        {
            if (!room.HasPlaceFor(this)) return false;
            checkTargetRoomForRecallBeaconUse = !room.CanTriggerRecallModule(this);
            return true;
        }
        if (isOwn) checkTargetRoomForRecallBeaconUse = !room.CanTriggerRecallModule(this);
        if (targetGrid is not { } cell || !IsIn(cell, room)) HeadForEntry(room);
        else if (Path.Count == 0 && currentGrid != cell) GoToPoint(cell, goToRoom: true, room);
        return true;
    }

    private void HeadForEntry(RoomBattleEntity room)
    {
        if (room.ShipBattleEntity?.GetGridForRoomEntry(room, this) is { } entry) GoToPoint(entry, goToRoom: true, room);
        else Path.Clear();
    }

    private bool CanBeChosen(RoomBattleEntity? room) =>
        room is { DisableCount: <= 0 } && (room.InvulnerableCount <= 0 || room.OwnerId == OwnerId);

    private static bool IsIn(Grid cell, RoomBattleEntity room) => cell.RoomEntity.OrNull()?.Id == room.Id;

    private static bool Holds(List<RoomBattleEntity> rooms, int id)
    {
        foreach (var room in rooms)
        {
            if (room.Id == id) return true;
        }
        return false;
    }

    private static void RemoveFirst(List<RoomBattleEntity> rooms, int id)
    {
        for (var i = 0; i < rooms.Count; i++)
        {
            if (rooms[i].Id != id) continue;
            rooms.RemoveAt(i);
            return;
        }
    }
}
