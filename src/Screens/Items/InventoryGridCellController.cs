using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One item in the grid over the whole screen; drags and taps do what they do in the bar.</summary>
public sealed class InventoryGridCellController : GridScrollCellController<QVItem>
{
    public EquipmentInventoryItem equipmentItem = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        equipmentItem.fullScreenInventory = true;
        foreach (var kind in (PointerKind[])[PointerKind.BeginDrag, PointerKind.Drag, PointerKind.EndDrag])
            SharedManager.SetEventTrigger(Object, kind,
                data => MainSceneUIManager.Instance.OrNull()?.EquipmentInputEvent(Object, kind, data));
    }

    public override void CellClicked()
    {
        base.CellClicked();
        equipmentItem.OpenItemOptionsMenu();
    }

    protected override void ShowRow(QVItem row, int index)
    {
        if (row is QVMainItem item) equipmentItem.Show(item);
    }
}
