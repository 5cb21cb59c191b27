/*
 * Draws one entry of a room's production queue and, for the entry marked active, drives production
 * forward frame by frame. The owner sets the room, index and menu, then calls UpdateUI for the
 * picture and count. Each frame polls the hold on the button, lets the room advance its queue when
 * the current unit is due, and reports a change through finishAction.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One kind in the room's queue. The first is being built. Holding it cancels one after the other.</summary>
public sealed class AmmoCraftingQueue : Component
{
    private HoldWatch hold = null!;

    public int index;

    /// <summary>Set for the first kind: its bar shows the unit in production.</summary>
    public bool active;
    public Image icon = null!, rim = null!;
    public Bar bar = null!;
    public Label countText = null!;
    public Button button = null!;

    [NotCopied] public QVMainRoom? QVRoom { get; set; }
    [NotCopied] public Action? finishAction { get; set; }
    [NotCopied] public AmmoCraftingMenuPanel? menu { get; set; }

    public void UpdateUI()
    {
        // The index counts only entries with a quantity above 0. If there is no such entry or its
        // design is unknown, the cell keeps what it showed.
        if (QVRoom?.ManufactureItemQueue.FindAll(static entry => entry.quantity > 0).ElementAtOrDefault(index)
                    is not { } entry
                || Designs.Find<ItemDesign>(entry.resourceId) is not { } design)
            return;
        icon.SetImageSprite(
            CurrentPlayer.Instance.Ship?.GetStackFor(design)?.DisplayedImageSprite ?? design.ImageSprite,
            nativeSize: false);
        rim.Color = design.Rarity.RarityColor();
        countText.Text = entry.quantity.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The share already built: with a build time of 60 and 15 remaining, (60 - 15) / 60 = 0.75.
    /// </summary>
    public void UpdateBar() => bar.Value = active && QVRoom?.ManufactureDesign is { } design
        ? (float)((design.BuildTime - QVRoom.ManufactureTimeRemaining) / design.BuildTime)
        : 0;

    protected override void OnCreated() => hold = new HoldWatch(button,
        () => menu.OrNull()?.OnPointerDownCancelItem(index), () => menu.OrNull()?.OnPointerUpCancelItem(index));

    protected override void OnFrame()
    {
        hold.Look();
        if (!active || QVRoom is not { ManufactureString.Length: > 0 } room) return;
        // Comparing the string before and after shows whether the update really changed the queue,
        // so finishAction doesn't run on every frame.
        var before = room.ManufactureString;
        if (room.ManufactureTimeRemaining <= 0) room.UpdateManufactureQueue();
        if (room.ManufactureString != before) finishAction?.Invoke();
        UpdateBar();
    }
}
