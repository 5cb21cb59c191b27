using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A room or a crew member that is waiting for a goal. The next room that is tapped is the goal; a drag onto a room
/// does the same at once. Without a selection all weapons aim at the enemy room that is tapped.
/// </summary>
public sealed class BattleSelection : BattlePart
{
    /// <summary>Any room of the weapon bar, even one that doesn't shoot.</summary>
    [LivesWithOwner] public RoomBattleEntity? Weapon { get; private set; }
    [LivesWithOwner] public CharacterBattleEntity? Member { get; private set; }

    /// <summary>The room under the pointer: what is selected would go or aim there.</summary>
    [LivesWithOwner] private RoomBattleEntity? hovered;

    public bool Any => Weapon != null || Member != null;

    public void Select(RoomBattleEntity weapon)
    {
        if (Weapon == weapon) return;
        Clear();
        Weapon = weapon;
        weapon.ToggleRangeMarker(active: weapon is AntiCraftRoomEntity);
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        Hud.weapons.ShowSelected(weapon);
        if (BattleOrders.Aims(weapon)) Scene.view.Reveal(Enemy);
    }

    public void Select(CharacterBattleEntity member)
    {
        if (Member == member || !member.touchAble || !member.IsAlive) return;
        Clear();
        Member = member;
        member.SetFlashyBorderSpriteColour(Color.White);
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        Hud.crew.ShowSelected(member);
        Scene.view.Reveal(member.currentShip ?? Own);
    }

    public void Clear()
    {
        if (!Any) return;
        Weapon?.ToggleRangeMarker(active: false);
        var before = Member;
        Weapon = null;
        Member = null;
        hovered = null;
        if (before.IsAlive()) before.SetFlashyBorderSpriteColour(new Color(0, 1, 0));
        Hud.weapons.ShowSelected(room: null);
        Hud.crew.ShowSelected(member: null);
    }

    public void RoomMouseEvent(SceneObject button, PointerKind type, PointerEvent data)
    {
        if (!Hud.allowInput || button.Get<RoomBattleEntity>() is not { } room) return;
        if (type == PointerKind.Enter) hovered = room;
        else if (type == PointerKind.Exit && hovered == room) hovered = null;
        else if (type == PointerKind.Click) Tap(room, data);
    }

    public void CrewMouseEvent(SceneObject figure, PointerKind type, PointerEvent data)
    {
        if (!Hud.allowInput || figure.Get<CharacterBattleEntity>() is not { } member) return;
        switch (type)
        {
            // Weapons aim at rooms. A figure that is clicked while aiming is only in the way of its room.
            case PointerKind.Click when member.CurrentRoom is { } aim && CanAimAt(aim): Tap(aim, data); break;
            case PointerKind.Click when member.touchAble: Select(member); break;
            case PointerKind.Click when Member == null && CrewAt(data.PressPosition) is { } behind:
                Select(behind);
                break;
            case PointerKind.Click when member.CurrentRoom is { } room: Tap(room, data); break;
            case PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag: DragCrew(member, type, data); break;
        }
    }

    /// <summary>
    /// The crew member that takes orders at this place, even behind an enemy. Some are drawn beside their place.
    /// </summary>
    private static CharacterBattleEntity? CrewAt(Vector2 pixel)
    {
        var point = Scene.view.ToWorld(pixel);
        return Own.Crew.Where(member => member is { touchAble: true, IsAlive: true }
            && member.container.Get<BoxCollider>()!.Area.Contains(On(member)))
            .MinBy(member => Vector2.Distance(On(member), member.container.Rect.Center));

        Vector2 On(CharacterBattleEntity member) =>
            member.container.ToLocalPoint(point - member.Object.DrawOffset.Place);
    }

    /// <summary>Dragging the figure or its face sends it to the room where the drag ends.</summary>
    public void DragCrew(CharacterBattleEntity member, PointerKind type, PointerEvent data)
    {
        if (!Hud.allowInput) return;
        switch (type)
        {
            case PointerKind.BeginDrag when member is { touchAble: true, IsAlive: true }:
                Select(member);
                Hud.isDragging = true;
                break;
            case PointerKind.Drag when Hud.isDragging: Hover(data); break;
            case PointerKind.EndDrag when Hud.isDragging:
                Hud.isDragging = false;
                if (RoomUnder(data) is { } end && Member == member) Hud.orders.Send(member, end);
                break;
        }
    }

    /// <summary>Follows the hand while it aims.</summary>
    public void Hover(PointerEvent data) => hovered = RoomUnder(data);

    public static RoomBattleEntity? RoomUnder(PointerEvent data)
    {
        if (data.Over.OrNull() is not { } over) return null;
        return over.GetAbove<RoomBattleEntity>() ?? over.GetAbove<CharacterBattleEntity>()?.CurrentRoom;
    }

    protected override void OnLateFrame()
    {
        if (Member is { IsAlive: false }) Clear();
        var (weapon, member) = PointedAt ?? (Weapon, Member);
        Scene.marks.Show(weapon?.Object ?? member?.Object, GoalOf(weapon, member)?.Object, isShot: weapon != null);
    }

    /// <summary>
    /// The weapon or crew member whose cell the pointer rests on. Its place and goal show even if it isn't selected.
    /// </summary>
    private static (RoomBattleEntity?, CharacterBattleEntity?)? PointedAt
    {
        get
        {
            if (!Hud.allowInput || Hud.isDragging || PointerRouter.Current.Over.OrNull() is not { } over) return null;
            if (over.GetAbove<WeaponCell>() is { } cell) return (cell.Room, null);
            return over.GetAbove<BattleCrewCell>() is { Member: { IsAlive: true } member } ? (null, member) : null;
        }
    }

    private RoomBattleEntity? GoalOf(RoomBattleEntity? weapon, CharacterBattleEntity? member)
    {
        if (weapon != null)
        {
            if (!BattleOrders.Aims(weapon)) return null;
            if (hovered != null && hovered.ShipBattleEntity == Enemy) return hovered;
            return weapon.DesiredTargetRoom ?? weapon.TargetRoom;
        }
        if (member == null) return null;
        if (hovered != null) return hovered;
        return member.TargetRoom == member.CurrentRoom ? null : member.TargetRoom;
    }

    private bool CanAimAt(RoomBattleEntity room) =>
        room.ShipBattleEntity == Enemy && Weapon != null && BattleOrders.Aims(Weapon);

    private void Tap(RoomBattleEntity room, PointerEvent data)
    {
        if (Member != null) Hud.orders.Send(Member, room);
        else if (CanAimAt(room))
        {
            Hud.orders.Aim(Weapon!, room);
            SoundManager.Instance.PlaySound("Click.ogg");
        }
        else if (room.ShipBattleEntity == Own && Own.battleRooms.Contains(room) && Hud.orders.AreAccepted) Select(room);
        else if (Any) Clear();
        // The first half of a double click may have cleared the selection. The second half must not aim all weapons.
        else if (room.ShipBattleEntity == Enemy && !data.IsQuick && Hud.orders.AreAccepted)
        {
            SoundManager.Instance.PlaySound("Click.ogg");
            // A closed hull hides its rooms, so the player can't have meant this one.
            if (Enemy.IsClosed) Scene.view.Reveal(Enemy);
            else Hud.orders.AimAll(room);
        }
    }
}
