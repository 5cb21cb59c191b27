using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The rooms that the player commands, ten on a page, with their
/// keys; above the selected one what it can be loaded with.
/// </summary>
public sealed class WeaponListManager : BattlePart
{
    private const int PageSize = 10, MaxBroadCells = 6, BroadGap = 4, NarrowGap = 2, Laser = 6, Engine = 4;

    /// <summary>
    /// Seconds in which units go from room to room, and missiles into launchers, by themselves. A lack that is over by
    /// then isn't shown.
    /// </summary>
    public const double PowerSettleTime = 0.2;

    private static readonly string[] Keys = [.. Enumerable.Range(1, PageSize)
        .Select(static number => $"Weapon {number}")];

    private readonly List<WeaponCell> cells = [];

    public SceneObject list = null!;
    public AmmoChoice ammunition = null!;
    public SceneObject pageButton = null!;
    public SceneObject freePower = null!;
    public Label freePowerText = null!;
    public Template cell = null!;

    private List<RoomBattleEntity> rooms = [];
    private int page;
    private int? shownFree, lastFree;
    private double freeSince;

    /// <summary>The step until which lacks are counted.</summary>
    private int countedFrame;

    /// <summary>Seconds in which a loaded weapon waited for a target.</summary>
    public double SecondsWithoutTarget { get; set; }

    /// <summary>Seconds in which power was free that a weapon could have used.</summary>
    public double SecondsWithFreePower { get; private set; }

    /// <summary>Seconds in which all weapons were destroyed, or too damaged for any power.</summary>
    public double SecondsWithoutWeapon { get; private set; }

    /// <summary>Seconds in which no shield room worked.</summary>
    public double SecondsWithoutShield { get; private set; }

    /// <summary>Seconds in which the reactors were too damaged to go on.</summary>
    public double SecondsWithoutReactor { get; private set; }

    /// <summary>The width of the fullest page.</summary>
    public float Width
    {
        get
        {
            var shown = Math.Min(rooms.Count, PageSize);
            return shown > MaxBroadCells
                ? shown * (WeaponCell.Narrow + NarrowGap)
                : shown * (WeaponCell.Broad + BroadGap);
        }
    }

    private int Pages => (rooms.Count + PageSize - 1) / PageSize;

    public void Show(ShipBattleEntity ship)
    {
        rooms = ship.battleRooms;
        countedFrame = 0;
        SecondsWithoutTarget = 0;
        SecondsWithFreePower = 0;
        SecondsWithoutWeapon = 0;
        SecondsWithoutShield = 0;
        SecondsWithoutReactor = 0;
        pageButton.Active = Pages > 1;
        TutorialObject.Mark(Enemy.battleRooms.Find(BattleOrders.Aims)?.Object, TutorialStep.AdvanceBattleMonitor);
        Turn(0);
    }

    public void ShowSelected(RoomBattleEntity? room)
    {
        var pageOfRoom = room != null && rooms.Contains(room) ? rooms.IndexOf(room) / PageSize : page;
        if (pageOfRoom != page) Turn(pageOfRoom);
        else MarkSelected(room);
    }

    private void MarkSelected(RoomBattleEntity? room)
    {
        foreach (var shown in cells) shown.IsSelected = shown.Room == room;
        ammunition.Show(room, cells.Find(static shown => shown.IsSelected)?.Object);
    }

    protected override void OnFrame()
    {
        if (!Hud.allowInput) return;
        if (Hud.orders.AreAccepted && MenuPanelController.IsCameraPlayerInputAllowed && !AlertController.IsAnyAlertOpen)
            ReadKeys();
        foreach (var shown in cells) shown.Refresh();
        ShowFreePower();
        CountLacks();
    }

    /// <summary>
    /// Counts for the advice after the battle, in the battle's own time: it stands still while the player is asked
    /// something, and runs faster after it was cut off. What is lacking only at the end was taken by the last hits, and
    /// isn't why the battle was lost.
    /// </summary>
    private void CountLacks()
    {
        var passed = (Frames.currentFrame - countedFrame) / (double)BattleFrameController.FRAME_SIZE;
        countedFrame = Frames.currentFrame;
        if (cells.Exists(static cell => cell.WaitsForTarget)) SecondsWithoutTarget += passed;
        if (!rooms.Exists(static room => BattleOrders.Aims(room) && !IsOut(room))) SecondsWithoutWeapon += passed;
        if (!rooms.Exists(static room => room is ShieldRoomEntity { Hp: > 0, Room.AssignedPower: > 0 }))
            SecondsWithoutShield += passed;
        if (ShipBattleEntity.CheckReactorsCritical(Own)) SecondsWithoutReactor += passed;
        if (Own.TotalPowerAvailable > 0
                && rooms.Exists(static room => BattleOrders.Aims(room) && CouldUsePower(room)))
            SecondsWithFreePower += passed;
    }

    private static bool IsOut(RoomBattleEntity room) =>
        room.Hp <= 0 || room is { AvailableSystemPower: < 1, RoomDesign.MaxSystemPower: > 0 };

    private static bool CouldUsePower(RoomBattleEntity room) =>
        room.Hp > 0 && room.Room!.AssignedPower < room.AvailableSystemPower;

    private void ReadKeys()
    {
        for (var i = 0; i < cells.Count; i++)
        {
            if (QVSKeyBindings.GetButtonDown(Keys[i])) cells[i].Choose();
        }
        // Another page would take away the cell that the player is dragging.
        if (Hud.isDragging) return;
        if (QVSKeyBindings.GetButtonDown("Change Weapon Page (Next)")) Turn(page + 1);
        if (QVSKeyBindings.GetButtonDown("Change Weapon Page (Previous)")) Turn(page - 1);
    }

    private void NextPage() => Turn(page + 1);

    private void Turn(int to)
    {
        page = Pages == 0 ? 0 : (to + Pages) % Pages;
        list.DestroyChildren();
        cells.Clear();
        var shown = rooms.Skip(page * PageSize).Take(PageSize).ToList();
        list.Get<Row>()!.Gap = shown.Count > MaxBroadCells ? NarrowGap : BroadGap;
        foreach (var room in shown)
        {
            var made = cell.Make<WeaponCell>(list);
            made.Show(room, Keys[cells.Count], isNarrow: shown.Count > MaxBroadCells);
            cells.Add(made);
            MarkLessons(made);
        }
        MarkSelected(Hud.selection.Weapon);
    }

    private static void MarkLessons(WeaponCell made)
    {
        if (made.Room.RoomDesign?.RootRoomDesignId == Laser)
        {
            TutorialObject.Mark(made.body, Enemy.Rooms.FirstOrDefault()?.Object, TutorialStep.Aim);
            TutorialObject.Mark(made.Object, TutorialStep.PowerUp, TutorialStep.AdvanceBattleIncreaseLaserPower);
        }
        else if (made.Room.RoomDesign?.RootRoomDesignId == Engine)
            TutorialObject.Mark(made.Object, TutorialStep.AdvanceBattleReduceEngine);
    }

    /// <summary>Shows the power that no room holds, if a room could use it.</summary>
    private void ShowFreePower()
    {
        var free = Own.TotalPowerAvailable;
        if (free > 0 && !rooms.Exists(CouldUsePower)) free = 0;
        if (free != lastFree)
        {
            lastFree = free;
            freeSince = Clock.Current.Now;
        }
        if (free == shownFree || Clock.Current.Now - freeSince < PowerSettleTime) return;
        shownFree = free;
        freePower.Active = free > 0;
        freePowerText.Text = $"+{free}";
    }
}
