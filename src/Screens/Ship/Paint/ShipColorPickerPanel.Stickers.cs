/*
 * Lets the player edit the ship's stickers on the hull and keeps the list of owned ones in step.
 * ShowStickers replaces the ship's own sticker entities with editable ones made by Edit, which
 * gives each a red shadow and a StickerControlPanel whose signals lead back here. editedStickers
 * is the working state: counts, limits and saving read it, and its order is the order of drawing.
 * A change in the number of stickers has to end in ShowCounts, or the cells show old figures.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// While the panel is open, stickers have handles: they are dragged, resized and taken off on the hull itself.
/// </summary>
public sealed partial class ShipColorPickerPanel
{
    private static readonly Color Beyond = new(1, 0, 0), NoneLeft = new(1, 0, 0);

    /// <summary>
    /// One cell for each sticker design, by its design id, however many items share that design.
    /// </summary>
    private readonly Dictionary<int, Slot> stickerCells = [];

    /// <summary>The last one touched lies on top.</summary>
    private readonly List<StickerEntity> editedStickers = [];

    public SceneObject stickerList = null!;
    public SceneObject noStickers = null!;
    public Label stickerUsedText = null!;
    public OpacityGroup stickerControls = null!;
    public Template stickerControl = null!;

    private void ShowStickers()
    {
        // The entities the ship already shows have to go first, or each sticker would appear twice
        // once Edit has made its own.
        foreach (var old in View.stickerEntities) old.DestroySticker();
        View.stickerEntities.Clear();
        View.stickerShadowLayer.Active = true;
        View.stickerLayer.Active = true;
        Record.CheckStickersQuantityUsage();
        // Dragging and resizing write into the QVSticker, so Edit gets a new one instead of the
        // object that the record holds.
        foreach (var sticker in Record.StickersToShow()) Edit(new QVSticker(sticker));

        // Stickers that can still be placed come first.
        foreach (var item in Record.GetAllExistingItemsBySubType(ItemSubType.Sticker)
            .OrderBy(item => item.QuantityAvailable == 0))
        {
            // The first item of a design wins. As false sorts before true, that is one with some
            // left, if there is any.
            if (item.ItemDesign is not { } design || stickerCells.ContainsKey(design.ItemDesignId)) continue;
            var cell = Templates.Current.Get("Widgets/Slot").Make<Slot>(stickerList);
            stickerCells[design.ItemDesignId] = cell;
            cell.Get<Button>()!.Clicked.Add(this, () => AddSticker(item));
        }
        // ShowMenu has to set stickerDisablePanel before this runs, so that the hint for an empty
        // list doesn't show together with the one for missing research.
        noStickers.Active = stickerCells.Count == 0 && !stickerDisablePanel.Active;
        ShowCounts();
    }

    private void AddSticker(QVItem item)
    {
        // With 2 owned and 2 on the hull the tap does nothing, not even a sound.
        if (item.Quantity <= Placed(item.ItemDesignId)) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // Asks about the number there would be after adding, hence the + 1. With the rooms on
        // show, the tap only brings the hull back, and it takes another to place the sticker.
        if (QVShip.StickerObstacle(editedStickers.Count + 1) is { } reason)
            AlertController.ShowAlert("Maximum Reached".Translate(), reason.Translate(), isError: true);
        // Over the rooms nobody would see it: the hull comes back first.
        else if (showsInterior) ToggleShipExterior();
        else Edit(new QVSticker { itemDesignId = item.ItemDesignId });
        ShowCounts();
    }

    /// <summary>
    /// Counts what is on the hull now, saved or not.
    /// </summary>
    private int Placed(int itemDesignId) =>
        editedStickers.Count(sticker => sticker.QvSticker!.itemDesignId == itemDesignId);

    private void Edit(QVSticker sticker)
    {
        // Keeps a far-off position near the ship. On a hull 400 wide, x stays within -400 and 400.
        sticker.xPos = Math.Clamp(sticker.xPos, -View.Object.Width, View.Object.Width);
        sticker.yPos = Math.Clamp(sticker.yPos, -View.Object.Height, View.Object.Height);
        // Without an entity the sticker doesn't enter editedStickers, so it is neither counted nor
        // saved.
        if (View.CreateStickerEntity(sticker) is not { } entity) return;
        var shadow = new SceneObject("Shadow", View.stickerShadowLayer) { LocalScale = entity.Object.LocalScale };
        var red = shadow.Add<Image>();
        red.SortingLayer = SortingLayer.Outside;
        red.SortingOrder = 1;
        red.CatchesPointer = false;
        red.Color = Beyond;
        red.SetImageSprite(sticker.ItemDesign!.LogoSprite);
        entity.shadow = shadow;

        var handles = stickerControl.Make<StickerControlPanel>(stickerControls.Object);
        handles.Follow(entity);
        handles.Touched.Add(this, () => SendToFront(entity));
        handles.Dropped.Add(this, () =>
        {
            if (CheckStickerOutOfBounds(entity)) PromptStickerDestroy(entity);
        });
        handles.Removed.Add(this, () => PromptStickerDestroy(entity));
        // Has to be set before SendToFront, which moves the handles too.
        entity.controlPanel = handles.Object;
        editedStickers.Add(entity);
        SendToFront(entity);
    }

    /// <summary>
    /// Moves the sticker to the end of three orders at once: the list that is saved, the pictures
    /// on the hull and the handles. If they differed, a press could reach the handles of a sticker
    /// that lies underneath.
    /// </summary>
    private void SendToFront(StickerEntity sticker)
    {
        editedStickers.Remove(sticker);
        editedStickers.Add(sticker);
        sticker.Object.SiblingIndex = sticker.Object.Parent!.Children.Count - 1;
        sticker.controlPanel!.SiblingIndex = stickerControls.Object.Children.Count - 1;
    }

    /// <summary>Whether the sticker's picture no longer touches the ship.</summary>
    private static bool CheckStickerOutOfBounds(StickerEntity sticker)
    {
        // Two boxes touch while their middles are no farther apart than half of both sizes
        // together. For a ship 400 wide and a sticker 100 wide that is 250: at 250 it still counts
        // as touching, at 251 it is out.
        var reach = (View.Object.Size + sticker.Object.Size) / 2;
        var place = Vector2.Abs(sticker.Object.AnchoredPosition);
        return place.X > reach.X || place.Y > reach.Y;
    }

    /// <summary>Takes off stickers that no longer touch the ship.</summary>
    public void PerformStickerOutOfBoundsCheck()
    {
        // FindAll returns a list of its own, so TakeOff can remove from editedStickers during the
        // loop.
        foreach (var sticker in editedStickers.FindAll(CheckStickerOutOfBounds))
        {
            TakeOff(sticker);
            QVSDebug.Log("Sticker found outside of the ship, attempting to destroy.");
        }
        ShowCounts();
    }

    private void TakeOff(StickerEntity sticker)
    {
        // Remove answers false for a sticker that is already off, so a late confirmation doesn't
        // destroy it a second time.
        if (editedStickers.Remove(sticker)) sticker.DestroySticker();
    }

    private void PromptStickerDestroy(StickerEntity sticker) =>
        AlertController.ShowOptionPanel("Remove Sticker".Translate(),
            "Are you sure you wish to remove this sticker?".Translate(), () =>
            {
                TakeOff(sticker);
                ShowCounts();
            });

    private void ShowCounts()
    {
        stickerUsedText.Text = "Stickers Used: {0}/{1}".Filled(editedStickers.Count, QVShip.StickerLimit);
        foreach (var (id, cell) in stickerCells)
        {
            var design = Designs.Find<ItemDesign>(id)!;
            var owned = Record.GetItemByItemDesignId(id)?.Quantity ?? 0;
            // With 3 owned and 1 placed the cell reads 2/3. At 0 it turns red, and AddSticker
            // refuses more.
            var left = owned - Placed(id);
            cell.Show(design.ImageSprite, design.Rarity.RarityColor(), $"{left}/{owned}");
            (cell.count.Color, cell.picture.Color) = left > 0 ? (Color.White, Color.White) : (Markup.Red, NoneLeft);
        }
    }
}
