using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Rooms and crew on the ship.</summary>
public partial class ShipEntity
{
    /// <summary>In whole units. Only battles set it; elsewhere a reactor gives as much as it has hit points.</summary>
    public virtual int TotalPowerGenerated
    {
        get => roomEntities.Where(static room =>
            room.Room is { RoomType: RoomType.Reactor, RoomStatus: RoomStatus.Normal or RoomStatus.Upgrading })
            .Sum(static room => (int)Math.Floor(room.Room!.Hp / 100));
        set { }
    }

    /// <summary>The fleet's meeting room.</summary>
    public RoomEntity? AllianceRoom => roomEntities.Find(static room => room.Room is { RoomType: RoomType.Council } own
        && own.RoomStatus != RoomStatus.Inventory);
    public List<RoomEntity> RoomsWithExterior => roomEntities.FindAll(static room => room.exterior.IsAlive());

    /// <summary>Called once the rooms are there.</summary>
    public virtual void InitializeShip() => BuildLift();

    public virtual void CharacterDie(CharacterEntity characterEntity) { }

    /// <summary>Puts the crew into its rooms, and the others into the inventory list if there is one.</summary>
    public virtual void InitializeCrew(Action<SceneObject, PointerKind, PointerEvent>? del, SceneObject? inventory,
        Action<ShipEntity>? endDel)
    {
        foreach (var member in QVShip.Characters)
        {
            // Loans may have ended while no scene showed the crew. Guests have left then, and the player's
            // own crew is free.
            if (member.IsBorrowedCrew && member.DeploymentExpired) continue;
            if (member is { IsOwnedByPlayer: true, DeploymentExpired: true } && !UserManager.stationLogin
                    && AllianceRoom.OrNull()?.Room?.RoomId == member.RoomId)
                member.RoomId = 0;
            if (member.RoomId != 0 && member.ShipId == QVShip.ShipId)
            {
                foreach (var room in roomEntities.Where(room => room.Room?.RoomId == member.RoomId).ToList())
                {
                    var figure = CharacterManager.Instance.CreateCrew(EntityCategory.Main, this, room, member, del,
                        showsStats: false);
                    if (member.IsBorrowedCrew || member.IsOwnCrewDonatedToFleet)
                        figure.Get<CharacterEntity>()?.StartDonationTimer();
                }
            }
            else if (inventory != null && !UserManager.stationLogin)
                CharacterManager.Instance.CreateNonStandardCrew(this, inventory, member, del, showsStats: false);
        }
        endDel?.Invoke(this);
    }

    /// <summary>Shows the built ship, with or without its hull; it may grow into its place.</summary>
    public virtual void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        shipExterior.Active = showExterior;
        if (animateScale)
        {
            var scale = Object.LocalScale;
            Object.LocalScale = Vector3.Zero;
            Object.ScaleTo(scale, scaleTime).With(Ease.Linear);
        }
        ActivateAllCrews();
        ActivateAllModules();
    }

    public void ActivateAllCrews()
    {
        foreach (var crew in characterEntities) crew.container.Active = true;
    }

    public void ActivateAllModules()
    {
        foreach (var module in roomEntities.SelectMany(static room => room.modules)) module.Object.Active = true;
    }

    public RoomEntity? GetFirstRoomEntityOfType(RoomType type) =>
        roomEntities.Find(room => room.Room?.RoomType == type);

    public void UpdateAllCharacterEntities()
    {
        foreach (var crew in characterEntities) crew.UpdateUI();
    }

    /// <summary>Outer parts of the rooms: the leftmost is drawn last, over its neighbours.</summary>
    public void SortRoomsSiblingOrder()
    {
        foreach (var room in roomEntities.Where(static room => room.exterior.IsAlive() && room.Room != null)
            .OrderByDescending(static room => room.Room!.Column))
            room.exterior.OrNull()?.SetLast();
    }
}
