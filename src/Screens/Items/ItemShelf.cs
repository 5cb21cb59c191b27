using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// The items of the inventory bar side by side. There is a cell for each, thousands if need
/// be, but only those in view have a face: it moves on to the next cell when its own has left.
/// </summary>
public sealed class ItemShelf : Component
{
    private readonly List<ItemFace> worn = [];
    private readonly Stack<ItemFace> free = new();

    public ScrollArea scroller = null!;
    public Template face = null!;

    /// <summary>From one cell to the next.</summary>
    public float step = 42;

    protected override void OnLateFrame()
    {
        if (!scroller.Object.ActiveInScene) return;
        var (from, to) = (scroller.Offset.X - step, scroller.Offset.X + scroller.Object.Width);
        for (var i = worn.Count - 1; i >= 0; i--)
        {
            if (!worn[i].Wearer.IsAlive() || !worn[i].Wearer!.Object.Active) TakeBack(worn[i]);
        }
        var place = 0f;
        foreach (var thing in scroller.ContentObject.Children)
        {
            if (!thing.Active) continue;
            var isSeen = place > from && place < to;
            if (thing.Get<EquipmentInventoryItem>() is { } cell && cell.equipmentButton.IsAlive() != isSeen)
            {
                if (isSeen) Lend(cell);
                else if (worn.Find(lent => lent.Wearer == cell) is { } leaving) TakeBack(leaving);
            }
            place += step;
        }
    }

    private void Lend(EquipmentInventoryItem cell)
    {
        var lent = free.Count > 0 ? free.Pop() : face.Make<ItemFace>(cell.Object);
        lent.Object.SetParent(cell.Object, keepPlace: false);
        lent.Object.Fill();
        lent.Object.Active = true;
        lent.Wearer = cell;
        cell.Wear(lent);
        worn.Add(lent);
    }

    private void TakeBack(ItemFace freed)
    {
        worn.Remove(freed);
        if (freed.Wearer.IsAlive()) freed.Wearer.Wear(face: null);
        freed.Wearer = null;
        // A cell that was destroyed took its face along.
        if (!freed.IsAlive()) return;
        freed.Object.SetParent(Object, keepPlace: false);
        freed.Object.Active = false;
        free.Push(freed);
    }
}
