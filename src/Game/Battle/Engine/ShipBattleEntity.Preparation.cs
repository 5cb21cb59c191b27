using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Readies the ship for the first step of a battle.</summary>
public partial class ShipBattleEntity
{
    /// <summary>All rooms, by priority and id. In this order they act, take power and are searched.</summary>
    public List<RoomBattleEntity> Rooms { get; private set; } = [];

    /// <summary>The crew, sorted by name.</summary>
    public List<CharacterBattleEntity> Crew { get; } = [];

    /// <summary>Rooms that can hold power and use it.</summary>
    public List<RoomBattleEntity> battleRooms { get; private set; } = [];

    private readonly Dictionary<RoomType, List<RoomBattleEntity>> allRoomsInBattleByTypeDictionary = [];

    public double StartingHp { get; private set; }

    /// <summary>Sorts the rooms, and rebuilds the list of crew. All of them must be battle entities.</summary>
    public void SortRooms()
    {
        Rooms = [.. roomEntities.Cast<RoomBattleEntity>().OrderBy(static r => r.Room?.Priority ?? 0)
            .ThenBy(static r => r.Id)];
        roomEntities.Clear();
        roomEntities.AddRange(Rooms);
        Crew.Clear();
        Crew.AddRange(characterEntities.Cast<CharacterBattleEntity>());
    }

    /// <summary>
    /// Makes the crew that has a room here. Others are made only if there is an <paramref name="inventory"/> for them.
    /// </summary>
    public override void InitializeCrew(Action<SceneObject, PointerKind, PointerEvent>? del, SceneObject? inventory,
        Action<ShipEntity>? endDel)
    {
        foreach (var member in QVShip.Characters)
        {
            if (member.RoomId != 0 && member.ShipId == QVShip.ShipId)
            {
                if (roomEntities.Find(r => r.Id == member.RoomId) is { } room)
                    CharacterManager.Instance.CreateCrew(EntityCategory.Battle, this, room, member, del,
                        showsStats: false);
            }
            else if (inventory != null)
                CharacterManager.Instance.CreateNonStandardCrew(this, inventory, member, del, showsStats: false);
        }
        endDel?.Invoke(this);
    }

    public void PrepareForBattle()
    {
        Position = new(Object.LocalPosition);
        oriY = Position.y;
        Object.DrawOffset.Place = new(0, (float)Rise);
        overchargedShields = 0;
        StartingHp = QVShip.ConvertedHp;
        // MaxPower is worked out when it is first read. A display may read it before the first step does.
        _ = QVShip.MaxPower;
        EnemyCrewMoveSpeedModifier = 1;
        SetBattleRooms();
        Shield = ShieldCapacity;
        AvailableEvasion = StartingEvasion;
        PrepareCharacters();
        thrustAnimation.OrNull()?.Active = false;
        RecoverShield();
        CheckShieldStatus();
        missilesHit = 0;
        missilesEvaded = 0;
        cumulativeExpectedEvasions = 0;
    }

    private void SetBattleRooms()
    {
        battleRooms.Clear();
        allRoomsInBattleByTypeDictionary.Clear();
        SortRooms();
        foreach (var room in Rooms)
        {
            if (room.Room is not { } record) continue;
            var (armor, fireResistance) = (0, 0);
            room.CountTotalArmorBuff(ref armor, ref fireResistance);
            record.defenceEnhance = armor;
            record.fireResistance = fireResistance;
            record.Hp = record.MaxHp;
            room.ArrangeOccupiedGrids();
            room.RefreshImage(customColorEnabled: true);
            if (record.RoomStatus == RoomStatus.Normal && room.RoomDesign is { IsBattleRoom: true })
            {
                room.AssignPower(0);
                battleRooms.Add(room);
            }
            if (!allRoomsInBattleByTypeDictionary.TryGetValue(record.RoomType, out var ofType))
            {
                ofType = [];
                allRoomsInBattleByTypeDictionary[record.RoomType] = ofType;
            }
            ofType.Add(room);
            room.PrepareForBattle();
        }
    }

    /// <summary>The key under which the crew of a ship is kept, to find out which members serve together.</summary>
    public static string CrewGroup(int shipId) => string.Create(CultureInfo.InvariantCulture, $"BattleScene-{shipId}");

    private void PrepareCharacters()
    {
        var group = CrewGroup(QVShip.ShipId);
        foreach (var member in Crew)
        {
            if (member.Character.RoomId == 0 || member.CurrentRoom is not { } room) continue;
            member.StopWander();
            member.touchAble = TakesOrders;
            PutIntoRoom(member, room);
            member.SetLevelUpIconState(false);
            if (!member.Character.IsAvailable) member.SetMergeState(true);
            if (member.Character.Level < CharacterManager.SuperPowerLevel) member.DestroySuperPowerIcon();
            member.CheckCollections(group);
        }
    }

    /// <summary>Puts a crew member into its first room, at the start or when it joins during a battle.</summary>
    internal void PutIntoRoom(CharacterBattleEntity member, RoomBattleEntity room)
    {
        var cell = room.GetGridByPositionNum(Math.Max(0, room.GetCharacterPositionFromRoom(member, getTrue: false)),
            isTargetingAnotherShip: member.OwnerId != room.OwnerId);
        room.CharacterEnter(member);
        room.CharacterTargeting(member);
        member.InBattle = true;
        member.SwitchFacing(isFlipped);
        if (cell != null) member.Position = cell.LocalPosition;
        member.targetGrid = cell;
        member.currentGrid = cell;
        member.PreviousRoom = room;
        member.OriginRoom = room;
        member.TargetRoom = room;
        member.ShipBattleEntity!.ShowSide(member);
        member.Status = CharacterStatus.Stand;
        member.Hp = member.MaxHp;
        member.Stamina = member.MaxStamina;
        member.ResizeGameObject();
        member.UpdateUI();
        member.SetFlashyBorderSpriteColour(CharacterBattleEntity.Green);
    }
}
