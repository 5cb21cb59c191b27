using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A room of the player's ship in the weapon bar. A drag up or down gives or takes power, one onto an enemy room aims
/// there; a tap on the units on the left sets them at once.
/// </summary>
public sealed class WeaponCell : BattlePart
{
    /// <summary>The width of a cell: among a few others, and among many.</summary>
    public const float Broad = 52, Narrow = 40;

    private const float UnitStep = 8, MinAimDrag = 54, Steep = 2, PipsReach = 11, SignSize = 14, Unpowered = 0.45f,
        Lift = 4, NoteMargin = 4;
    private const int Picture = 0, Sign = -1, NotShown = -1;

    private static readonly Color Amber = Color.Of(255, 184, 48), Cyan = Color.Of(41, 199, 232),
        Dark = Color.Of(47, 68, 104), Night = Color.Of(11, 16, 32), Broken = Color.Of(229, 72, 77);

    private readonly List<Image> pips = [];

    public PointerEvents hand = null!;
    public SceneObject body = null!;
    public Image frame = null!;
    public Image chosen = null!;
    public Image picture = null!;
    public Image aimIcon = null!;
    public SceneObject pipList = null!;
    public Image reload = null!;
    public Label keyText = null!;
    public SceneObject ammoChip = null!;
    public Label ammoText = null!;
    public Image note = null!;
    public Label noteText = null!;

    private int startPower, shownPower = NotShown, shownMax = NotShown, shownAmmo = NotShown;
    private int? heldPower;
    private bool mayAim, wasReady;
    private Lack shownLack, lastLack;
    private double lacksSince;
    private string action = "";
    private QVSKeyInput? shownKeys;

    /// <summary>The part that was tapped last.</summary>
    private int tapped;

    /// <summary>What a room can lack, each with something that the player can do about it.</summary>
    private enum Lack { Nothing, Repair, Target, Power, Load, Ammunition, Missiles }

    [LivesWithOwner] public RoomBattleEntity Room { get; private set; } = null!;

    /// <summary>The weapon is loaded, and aims at nothing.</summary>
    public bool WaitsForTarget => lastLack == Lack.Target;

    [NotCopied]
    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            chosen.Object.Active = value;
            body.AnchoredPosition = new(0, value ? Lift : 0);
        }
    }

    /// <summary>
    /// The room has nothing left to fire, and no craft or android outside. A room that goes on with shots of its own
    /// isn't empty.
    /// </summary>
    public static bool IsEmpty(RoomBattleEntity room)
    {
        if (HasCharges(room))
            return room.GetRemainingAmmo(argument: 0) < 1 && room is not WeaponRoomEntity { volley: > 0 };
        return TakesAmmunition(room) && room.DeployCount == 0 && room.QVBattleRoom is { AmmoItem: { Quantity: < 1 } }
            or { AmmoItem: null, MissileDesign: null, CraftDesign: null };
    }

    /// <summary>A launcher without missiles goes on with weak ones of its own, which need no building.</summary>
    public static bool FiresOldStock(RoomBattleEntity room) =>
        room is MissileRoomEntity { QVBattleRoom.AmmoItem: null, RoomDesign.ManufactureType: ItemType.Missile };

    /// <summary>The ship still has ammunition that the room could fire.</summary>
    public static bool HasStock(RoomBattleEntity room)
    {
        for (var i = 0; room.AmmoAt(i) is { } item; i++)
        {
            if (item.Quantity > 0) return true;
        }
        return false;
    }

    /// <param name="chooses">The action whose keys choose it.</param>
    public void Show(RoomBattleEntity room, string chooses, bool isNarrow)
    {
        Room = room;
        action = chooses;
        if (isNarrow) Object.Width = Narrow;
        picture.SetImageSprite(room.interiorSprite);
        Refresh();
    }

    public void Choose()
    {
        if (Hud.selection.Weapon == Room) Hud.selection.Clear();
        else Hud.selection.Select(Room);
    }

    public void Refresh()
    {
        ShowKey();
        var isOut = Room.Hp <= 0;
        ShowPower(isOut ? 0 : Room.AvailableSystemPower, heldPower ?? Room.Room!.AssignedPower);
        picture.Color =
            isOut ? Broken.WithAlpha(0.6f) : new Color(1, 1, 1, Room.Room!.AssignedPower > 0 ? 1 : Unpowered);
        aimIcon.Object.Active = BattleOrders.Aims(Room);
        aimIcon.Alpha = Room.TargetRoom != null ? 1 : Unpowered;
        ShowReload(isOut);
        // The record holds no ammunition any more once the last piece is spent. The number stays then, and shows 0.
        if (HasCharges(Room)) ShowAmmunition(Room.GetRemainingAmmo(argument: 0));
        else if (FiresOldStock(Room))
        {
            ammoChip.Active = false;
            shownAmmo = NotShown;
        }
        else if (TakesAmmunition(Room) && (Room.QVBattleRoom?.AmmoItem != null || ammoChip.Active))
            ShowAmmunition(Room.GetAmmoCount());
        // A badly hit room may not take any power. It needs repairs, as a destroyed one does.
        var needsRepair = isOut || (Room.AvailableSystemPower == 0 && Room.Hp < Room.MaxHp);
        var hasCrew = Room.friendlyCharactersInRoom.Exists(static member => member.IsAlive);
        Lack lack;
        if (needsRepair) lack = hasCrew ? Lack.Nothing : Lack.Repair;
        else lack = Missing();
        ShowLack(lack);
    }

    protected override void OnCreated()
    {
        hand.On(PointerKind.Click).Add(this, Tap);
        hand.On(PointerKind.BeginDrag).Add(this, BeginDrag);
        hand.On(PointerKind.Drag).Add(this, Drag);
        hand.On(PointerKind.EndDrag).Add(this, EndDrag);
    }

    private void Tap(PointerEvent data)
    {
        var part = PartAt(data.PressPosition);
        var before = tapped;
        tapped = part;
        // The second half of a double click would undo the first, unless it is on another unit of power.
        var isOtherUnit = part > 0 && before > 0 && part != before;
        if (data.IsDouble && !isOtherUnit) return;
        // Tapping the sign of the chosen weapon clears its aim.
        if (part == Sign && IsSelected && BattleOrders.Aims(Room) && Room.TargetRoom != null && Hud.orders.AreAccepted)
            Hud.orders.Aim(Room, target: null);
        // The topmost lit unit goes out when it is tapped.
        else if (part > 0 && Hud.orders.AreAccepted && !IsTaughtToAim)
            Hud.orders.SetPower(Room, part == Room.Room!.AssignedPower ? part - 1 : part);
        else Choose();
    }

    /// <summary>A unit of power, counted from 1, or another part of the cell.</summary>
    private int PartAt(Vector2 pixel)
    {
        var unit = Canvas.ScaleFor(Screen.Current.Size);
        var corner = Object.ToWorldPoint(new(Object.Rect.X, Object.Rect.Y, 0));
        var (x, y) = ((pixel.X - corner.X) / unit, (pixel.Y - corner.Y) / unit);
        if (x > Object.Width - SignSize && y > Object.Height - SignSize) return Sign;
        return x > PipsReach || shownMax < 1
            ? Picture
            : Math.Clamp((int)((y - pipList.AnchoredPosition.Y) / PipHeight) + 1, 1, shownMax);
    }

    private void BeginDrag(PointerEvent data)
    {
        if (!Hud.orders.AreAccepted) return;
        Hud.isDragging = true;
        startPower = Room.Room!.AssignedPower;
        mayAim = false;
        Drag(data);
    }

    private void Drag(PointerEvent data)
    {
        if (!Hud.isDragging) return;
        var way = (data.Position - data.PressPosition) / Canvas.ScaleFor(Screen.Current.Size);
        if (!mayAim && BattleOrders.Aims(Room) && way.Length() > MinAimDrag)
        {
            mayAim = true;
            Hud.selection.Select(Room);
            TutorialManager.SetTutorialPanelAlpha(0.5f);
        }
        // A drag to an enemy's room aims, and one straight up gives power, however long it is.
        var isSteep = way.Y >= MathF.Abs(way.X) * Steep;
        var leadsToTarget = mayAim && (TargetUnder(data) != null || !isSteep);
        heldPower = IsTaughtToAim || leadsToTarget
            ? null
            : Math.Clamp(startPower + (int)MathF.Round(way.Y / UnitStep), 0,
                Math.Min(Room.AvailableSystemPower, startPower + Own.TotalPowerAvailable));
        if (!mayAim) return;
        Hud.selection.Hover(data);
        TutorialManager.UpdateFocusObjectOfPhase(TargetUnder(data)?.Object ?? body, TutorialStep.Aim);
    }

    private void EndDrag(PointerEvent data)
    {
        if (!Hud.isDragging) return;
        Hud.isDragging = false;
        if (mayAim)
        {
            TutorialManager.SetTutorialPanelAlpha(1);
            TutorialManager.UpdateFocusObjectOfPhase(body, TutorialStep.Aim);
        }
        if (mayAim && TargetUnder(data) is { } target) Hud.orders.Aim(Room, target);
        else if (heldPower is { } units && units != startPower) Hud.orders.SetPower(Room, units);
        // A lesson asks for the stroke alone: there may be no power to give or take.
        else if (heldPower != null && MathF.Abs(data.Position.Y - data.PressPosition.Y) > UnitStep)
            BattleOrders.AnswerStroke(Room, isUp: data.Position.Y > data.PressPosition.Y);
        heldPower = null;
    }

    /// <summary>
    /// The next lesson asks for power, which mustn't be there yet. Between two lessons it can always be given.
    /// </summary>
    private static bool IsTaughtToAim =>
        TutorialManager.ScreenLock && TutorialManager.CurrentStep == TutorialStep.Aim;

    private static RoomBattleEntity? TargetUnder(PointerEvent data) =>
        BattleSelection.RoomUnder(data) is { } room && room.ShipBattleEntity == Enemy ? room : null;

    private float PipHeight => shownMax <= 5 ? 6 : 32f / shownMax;

    /// <summary>
    /// Shows the key that chooses the room. It may have changed: the settings are open in a battle, too.
    /// </summary>
    private void ShowKey()
    {
        var keys = QVSKeyBindings.Instance.Map[action];
        if (ReferenceEquals(keys, shownKeys)) return;
        shownKeys = keys;
        var name = (keys.Primary.Length > 0 ? keys.Primary : keys.Secondary) is [var key]
            ? QVSKeyBindings.GetDescription(key)
            : "";
        // The badge has room for two letters.
        keyText.Text = name.Length <= 2 ? name : "";
        keyText.Object.Parent!.Active = keyText.Text.Length > 0;
    }

    private void ShowPower(int max, int assigned)
    {
        if (max == shownMax && assigned == shownPower) return;
        if (max != shownMax)
        {
            shownMax = max;
            pipList.DestroyChildren();
            pips.Clear();
            for (var i = 0; i < max; i++)
            {
                var pip = new SceneObject("Pip", pipList).Add<Image>();
                pip.CatchesPointer = false;
                pip.Object.SetAnchors(new(0, 0), new(1, 0));
                pip.Object.Pivot = default;
                pip.Object.SizeDelta = new(0, PipHeight - 1);
                pip.Object.AnchoredPosition = new(0, i * PipHeight);
                pips.Add(pip);
            }
        }
        shownPower = assigned;
        for (var i = 0; i < pips.Count; i++) pips[i].Color = i < assigned ? Amber : Dark;
    }

    private void ShowReload(bool isOut)
    {
        var progress = isOut || Room.Room is not { ComputedReloadTime: > 0 } record
            ? 0
            : (float)(record.TotalProgress / record.ComputedReloadTime);
        reload.Fill = progress;
        var isReady = progress >= 1;
        if (isReady == wasReady) return;
        wasReady = isReady;
        reload.Color = isReady ? Cyan : Amber;
        if (isReady)
            Motion.Count(reload, start: 1, end: 0, 0.25, white => reload.Color = Color.Lerp(Cyan, Color.White, white));
    }

    private static bool HasCharges(RoomBattleEntity room) => room.RoomDesign?.HasCharges == true;
    private static bool TakesAmmunition(RoomBattleEntity room) =>
        room.RoomDesign?.ManufactureType is ItemType.Missile or ItemType.Craft or ItemType.Android;

    /// <summary>
    /// What the room lacks. Nothing else would show it: a loaded weapon waits for ever, and a shield without power
    /// stays dark.
    /// </summary>
    private Lack Missing()
    {
        if (!BattleFrameController.battleRunning) return Lack.Nothing;
        if (Room.Room!.AssignedPower == 0 && Room.AvailableSystemPower > 0) return Lack.Power;
        if (!BattleOrders.Aims(Room)) return Lack.Nothing;
        if (IsEmpty(Room)) return HasStock(Room) ? Lack.Load : Lack.Ammunition;
        // A breached room can't be repaired, so a weapon that still aims at one needs another target.
        if (!wasReady || Room.TargetRoom is { DisableCount: < 1 } || Room.DesiredTargetRoom is { DisableCount: < 1 })
            return FiresOldStock(Room) ? Lack.Missiles : Lack.Nothing;
        return Lack.Target;
    }

    private void ShowLack(Lack lack)
    {
        if (lack == Lack.Target)
            note.Color = Color.Lerp(Amber, Color.White, 0.5f + 0.5f * (float)Math.Sin(Clock.Current.Now * 6));
        if (lack != lastLack)
        {
            lastLack = lack;
            lacksSince = Clock.Current.Now;
        }
        var maySettle = lack is Lack.Power or Lack.Missiles
            && Clock.Current.Now - lacksSince < WeaponListManager.PowerSettleTime;
        if (lack == shownLack || maySettle) return;
        shownLack = lack;
        note.Object.Active = lack != Lack.Nothing;
        var words = lack switch
        {
            Lack.Target => "Aim!".Translate(),
            Lack.Repair => "Repair!".Translate(),
            Lack.Power => "No power".Translate(),
            Lack.Load => "Load!".Translate(),
            Lack.Ammunition => "Empty".Translate(),
            Lack.Missiles => "Old Stock".Translate(),
            _ => "",
        };
        // A long note takes two lines, since the next cell may have one, too.
        noteText.Text = noteText.WidthOf(words) > Object.Width - NoteMargin ? words.Replace(' ', '\n') : words;
        noteText.Color = lack switch
        {
            Lack.Target => Night,
            Lack.Ammunition or Lack.Repair => Markup.Red,
            _ => Amber,
        };
        if (lack != Lack.Target) note.Color = Night;
    }

    private void ShowAmmunition(int count)
    {
        if (count == shownAmmo) return;
        shownAmmo = count;
        ammoChip.Active = true;
        ammoText.Text = count.ToString(CultureInfo.InvariantCulture);
        ammoText.Color = count > 0 ? Color.White : Markup.Red;
    }
}
