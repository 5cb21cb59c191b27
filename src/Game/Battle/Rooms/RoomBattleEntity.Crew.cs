using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Crew in the room, on its way there, or waiting. What shots and fire do to it is in <c>Damage.cs</c> and
/// <c>Hits.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    private const int NoPlace = -1;

    /// <summary>The threshold for short lists, which are searched without an index.</summary>
    private const int WithoutIndex = -1;

    private bool? isLinkToTeleport;

    [LivesWithOwner] public new List<CharacterBattleEntity> friendlyCharactersInRoom { get; } = new(8);
    [LivesWithOwner] public List<CharacterBattleEntity> enemyCharactersInRoom { get; } = new(8);

    /// <summary>
    /// Crew of the room's own side, in the order in which it chose the room. The index is a crew member's place.
    /// </summary>
    public GenericKeyedCollection<int, CharacterBattleEntity> friendlyTargetingCharacters { get; } =
        new(static c => c.Character.CharacterId, threshold: WithoutIndex, capacity: 8);
    public GenericKeyedCollection<int, CharacterBattleEntity> enemyTargetingCharacters { get; } =
        new(static c => c.Character.CharacterId, threshold: WithoutIndex, capacity: 8);
    public List<CharacterBattleEntity> characterQueue { get; } = new(8);

    public bool HasAvailableCrewSlots => friendlyTargetingCharacters.Count < (RoomDesign?.Columns ?? 0);

    /// <summary>The weight of a bridge in an escape.</summary>
    public float EscapePoint
    {
        get
        {
            if (Room is not { RoomStatus: RoomStatus.Normal } || RoomDesign is not { } design) return 0;
            var sum = 0f;
            foreach (var member in friendlyCharactersInRoom)
            {
                if (member.IsAlive && member.TargetRoom == this) sum += (float)member.Character.currentStats.PLT;
            }
            return (sum + 100) * 0.01f * design.Capacity;
        }
    }

    public virtual void CharacterEnter(CharacterBattleEntity crew)
    {
        if (IsOwnCrew(crew)) Join(friendlyCharactersInRoom, crew);
        else
        {
            TriggerModules(crew);
            Join(enemyCharactersInRoom, crew);
        }
    }

    public virtual void CharacterLeave(CharacterBattleEntity crew)
    {
        if (IsOwnCrew(crew))
        {
            Leave(friendlyCharactersInRoom, crew);
            return;
        }
        Leave(enemyCharactersInRoom, crew);
        foreach (var enemy in enemyCharactersInRoom)
        {
            if (!enemy.IsAlive || enemy.IsInvulnerable || enemy.Cloaking) continue;
            // An enemy that leaves others behind sets the modules off again.
            TriggerModules(crew);
            return;
        }
    }

    public virtual void CharacterIsKilled(CharacterBattleEntity crew) { }

    public void CharacterAskForQueue(CharacterBattleEntity crew)
    {
        if (!characterQueue.Contains(crew)) characterQueue.Add(crew);
    }

    public void CharacterLeaveQueue(CharacterBattleEntity crew)
    {
        if (characterQueue.Remove(crew)) QVSDebug.LogWarning($"{crew.Object.Name} removed from {Object.Name} Queue");
    }

    public void CharacterTargeting(CharacterBattleEntity crew)
    {
        var bound = CrewBoundHere(IsOwnCrew(crew));
        if (!bound.Contains(crew.Character.CharacterId)) bound.Add(crew);
        crew.TargetRoom = this;
    }

    /// <summary>Frees the crew member's place in the room. Its target room stays until it gets another one.</summary>
    public void CharacterCancelTarget(CharacterBattleEntity crew)
    {
        CrewBoundHere(IsOwnCrew(crew)).Remove(crew.Character.CharacterId);
        AdjustCharacterPosition();
    }

    /// <summary>
    /// The index of a crew member's place in the room; after all others if it has none yet. <paramref name="getTrue"/>
    /// isn't used.
    /// </summary>
    public int GetCharacterEntryPositionFromRoom(CharacterBattleEntity crew, bool getTrue)
    {
        var bound = CrewBoundHere(IsOwnCrew(crew));
        for (var i = 0; i < bound.Count; i++)
        {
            if (bound.At(i).Character.CharacterId == crew.Character.CharacterId) return i;
        }
        return bound.Count;
    }

    /// <summary>
    /// The index of a crew member's place in the room, or <see cref="NoPlace"/> if the room is full.
    /// <paramref name="getTrue"/> isn't used.
    /// </summary>
    public int GetCharacterPositionFromRoom(CharacterBattleEntity crew, bool getTrue)
    {
        var place = GetCharacterEntryPositionFromRoom(crew, getTrue);
        return place < (RoomDesign?.Columns ?? 0) || CrewBoundHere(IsOwnCrew(crew)).Contains(crew.Character.CharacterId)
            ? place
            : NoPlace;
    }

    public bool HasPlaceFor(CharacterBattleEntity crew) =>
        GetCharacterPositionFromRoom(crew, getTrue: false) != NoPlace;

    /// <summary>
    /// A crew member that has arrived and can be attacked. Only steps may call this: it removes the dead from a list.
    /// </summary>
    public CharacterBattleEntity? GetAttackableCharacter(bool sameSideWithRoom)
    {
        var bound = CrewBoundHere(sameSideWithRoom);
        for (var i = 0; i < bound.Count; i++)
        {
            var member = bound.At(i);
            if (member.TargetRoom == null || member.TargetRoom != member.CurrentRoom || member.IsInvulnerable
                    || member.Cloaking)
                continue;
            if (member.Hp > 0) return member;
            if (member.IsResurrecting) continue;
            bound.RemoveAt(i);
            i--;
        }
        return null;
    }

    /// <summary>The living enemies in the room. The list is lent until the step ends.</summary>
    public List<CharacterBattleEntity> GetEnemyCharacterEntitiesInRoom(bool getInvulnerable, bool getCloaked) =>
        Living(enemyCharactersInRoom, getInvulnerable, getCloaked);
    public List<CharacterBattleEntity> GetFriendlyCharacterEntitiesInRoom(bool getInvulnerable, bool getCloaked) =>
        Living(friendlyCharactersInRoom, getInvulnerable, getCloaked);

    /// <summary>
    /// Whether a crew member can come here. Only for a boarder on its way home does it depend on a path from a
    /// teleporter.
    /// </summary>
    public bool CheckLinkFromCharacterEntity(CharacterBattleEntity crew)
    {
        if (!IsOwnCrew(crew) || !crew.IsOnAnotherShip) return true;
        isLinkToTeleport ??= ShipBattleEntity?.IsRoomLinkedToTeleport(this) == true;
        return isLinkToTeleport.Value;
    }

    /// <summary>Uses the crew member's current path. For one without a target every room is next door.</summary>
    public bool IsCharacterInAdjacentRoom(CharacterBattleEntity crew) =>
        crew.TargetRoom == null || IsCharacterInAdjacentRoom(crew, crew.Path);

    /// <summary>
    /// Whether this is the first other room on the crew member's path, or the one where it stands, if the path leads no
    /// further than next door.
    /// </summary>
    public bool IsCharacterInAdjacentRoom(CharacterBattleEntity crew, List<Grid> path)
    {
        var current = crew.CurrentRoom;
        var leadsOut = path.Count > 1
            || path.Count == 1 && path[0].RoomEntity.OrNull() != crew.currentGrid?.RoomEntity.OrNull();
        if (leadsOut)
        {
            RoomEntity? first = null;
            foreach (var cell in path)
            {
                if (cell.RoomEntity.OrNull() is not { } room || room == current || room == first) continue;
                if (first != null) return false;
                if (room == this) return true;
                first = room;
            }
        }
        return current == this;
    }

    public void AffectedByMedicalSkill(CharacterBattleEntity healer, int medical, bool percentBased)
    {
        CharacterBattleEntity? weakest = null;
        foreach (var member in IsOwnCrew(healer) ? friendlyCharactersInRoom : enemyCharactersInRoom)
        {
            if (member != healer && member.IsAlive && member.Hp < member.MaxHp
                    && (weakest == null || member.Hp < weakest.Hp))
                weakest = member;
        }
        if (weakest == null) return;
        weakest.ReceiveHealing(percentBased ? weakest.MaxHp * medical / 100 : medical, healer);
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("Healing.ogg", healer.Object.Position, isGlobal: false);
        weakest.HealAnimation();
    }

    public void DamageEnemyCrewsOfCrewInRoom(CharacterBattleEntity crew, double damage)
    {
        foreach (var enemy in SpecialAbilities.EnemiesAround(crew, this)) enemy.TakeDamage(crew, damage);
    }

    /// <summary>Lets the crew of this room move up when a place has become free.</summary>
    private void AdjustCharacterPosition()
    {
        for (var i = 0; i < friendlyTargetingCharacters.Count; i++)
        {
            var member = friendlyTargetingCharacters.At(i);
            if (member.TargetRoom == this && GetGridByPositionNum(i, isTargetingAnotherShip: false) is { } cell
                && cell.RoomEntity.IsAlive())
                member.preferredTargetGrid = cell;
        }
        for (var i = 0; i < enemyTargetingCharacters.Count; i++)
        {
            var member = enemyTargetingCharacters.At(i);
            if (member.TargetRoom != this || GetGridByPositionNum(i, isTargetingAnotherShip: true) is not { } cell
                    || !cell.RoomEntity.IsAlive())
                continue;
            if (member.IsOnAnotherShip) member.preferredTargetGrid = cell;
            else member.targetGrid = cell;
        }
    }

    private bool IsOwnCrew(CharacterBattleEntity crew) => crew.OwnerId == OwnerId;

    private GenericKeyedCollection<int, CharacterBattleEntity> CrewBoundHere(bool isOwnSide) =>
        isOwnSide ? friendlyTargetingCharacters : enemyTargetingCharacters;

    private List<CharacterBattleEntity> Living(List<CharacterBattleEntity> crew, bool getInvulnerable, bool getCloaked)
    {
        var living = Frames.Lists.Crew.New();
        foreach (var member in crew)
        {
            if (member.IsAlive && (getInvulnerable || !member.IsInvulnerable) && (getCloaked || !member.Cloaking))
                living.Add(member);
        }
        return living;
    }

    private static void Join(List<CharacterBattleEntity> list, CharacterBattleEntity crew)
    {
        foreach (var member in list)
        {
            if (member.Character.CharacterId == crew.Character.CharacterId) return;
        }
        list.Add(crew);
    }

    private static void Leave(List<CharacterBattleEntity> list, CharacterBattleEntity crew)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (list[i].Character.CharacterId == crew.Character.CharacterId) list.RemoveAt(i);
        }
    }
}
