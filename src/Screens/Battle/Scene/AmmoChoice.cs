/*
 * Shows a row of buttons over the selected room, either ammunition slots or targeting modes. Show
 * builds them once per selection; after that OnLateFrame moves the row along with the room's cell
 * and repaints it. A tap only sends an order through Hud.orders, and the mark moves when Refresh
 * finds the change in the room's own state.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Above the selected room: its kinds of ammunition, or the targets that an anti-craft gun prefers.</summary>
public sealed class AmmoChoice : BattlePart
{
    private const float FromFaces = 4;

    private static readonly Color Chosen = Color.Of(41, 199, 232), Other = Color.Of(74, 106, 148);
    private static readonly (AntiCraftTargetMode Mode, string Text)[] Modes =
    [
        (AntiCraftTargetMode.Closest, "Closest"), (AntiCraftTargetMode.Furthest, "Farthest"),
        (AntiCraftTargetMode.Weakest, "Weakest"), (AntiCraftTargetMode.Strongest, "Strongest")
    ];

    /// <summary>
    /// Both lists mirror the children of the container, so Show empties all three together;
    /// otherwise Refresh would touch destroyed buttons.
    /// </summary>
    private readonly List<(Slot Slot, QVItem Item)> slots = [];
    private readonly List<(Button Button, AntiCraftTargetMode Mode)> buttons = [];

    public SceneObject list = null!;
    public Template slot = null!;
    public Template modeButton = null!;
    [LivesWithOwner] private RoomBattleEntity? room;
    private SceneObject? cell;

    /// <param name="above">The room's cell.</param>
    public void Show(RoomBattleEntity? selected, SceneObject? above)
    {
        room = selected;
        list.DestroyChildren();
        slots.Clear();
        buttons.Clear();
        list.Active = selected != null && above != null;
        if (!list.Active) return;
        // An anti-craft room gets modes whatever it manufactures. A room that fits neither case
        // keeps an empty row.
        if (selected is AntiCraftRoomEntity) AddModes(selected);
        else if (selected!.RoomDesign?.ManufactureType is ItemType.Missile or ItemType.Craft or ItemType.Android)
            AddItems(selected);
        cell = above;
        Refresh();
    }

    protected override void OnLateFrame()
    {
        if (room == null || !list.Active) return;
        // Once the cell is gone the row stays at its last place, but its contents are still
        // refreshed.
        if (cell.IsAlive()) Place(TargetCorners.MiddleOf(cell).X);
        Refresh();
    }

    /// <summary>Puts the list over its room, but never under the crew's faces, which would take its taps.</summary>
    private void Place(float middle)
    {
        var faces = Hud.crew.Object;
        var half = list.Size.X / 2 * list.WorldScale.X;
        var corner = faces.ToWorldPoint(new(faces.Rect.XMax + FromFaces, faces.Rect.YMax, 0));
        // Only a row whose lower edge lies below the top of the faces can overlap them. If the
        // faces end at 200 and half the row is 60, a middle of 230 moves to 260, so the row begins
        // at 200.
        if (faces.Active && corner.Y > list.ToWorldPoint(new(0, list.Rect.Y, 0)).Y)
            middle = MathF.Max(middle, corner.X + half);
        list.Position = list.Position with { X = middle };
    }

    private void AddItems(RoomBattleEntity selected)
    {
        // The first empty place ends the loop. Each round has its own item, so each click loads
        // the one its slot shows.
        for (var i = 0; selected.AmmoAt(i) is { } item; i++)
        {
            var made = slot.Make<Slot>(list);
            made.Object.Get<Button>()!.Clicked.Add(this, () => Hud.orders.Load(selected, item));
            slots.Add((made, item));
        }
    }

    private void AddModes(RoomBattleEntity selected)
    {
        foreach (var (mode, text) in Modes)
        {
            var button = modeButton.Make<Button>(list);
            button.Object.GetAll<Label>()[0].Text = text.Translate();
            button.Clicked.Add(this, () => Hud.orders.SetMode(selected, mode));
            buttons.Add((button, mode));
        }
    }

    private void Refresh()
    {
        var loaded = room!.QVBattleRoom?.AmmoItem;
        foreach (var (made, item) in slots)
        {
            var amount = item.Quantity.ToString(LocalizationStringExtension.NumberCulture);
            // Compared by design, not by item. With nothing loaded, every rim gets the other
            // colour.
            var rim = loaded?.ItemDesignId == item.ItemDesignId ? Chosen : Other;
            // Runs every frame, so a slot is drawn again only when its amount or rim differs from
            // what it shows.
            if (made.count.Text != amount || made.rim.Color != rim) made.Show(item.DisplayedImageSprite, rim, amount);
        }
        foreach (var (button, mode) in buttons)
            button.IsSelected = (room as AntiCraftRoomEntity)?.CurrentTargetMode == mode;
    }
}
