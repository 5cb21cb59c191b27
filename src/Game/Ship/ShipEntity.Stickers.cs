/*
 * Puts the stickers of the ship's record on the sticker layer, one scene object each, and keeps
 * their entities in a list. CreateStickerEntity makes a single one without adding it to that list,
 * which is left to its caller.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class ShipEntity
{
    private const int StickerOrder = 2;

    public List<StickerEntity> stickerEntities { get; } = [];

    /// <summary>Shows the record's stickers. Former ones must be taken off first.</summary>
    public virtual void CreateStickerEntities()
    {
        // Empties the list alone: scene objects made earlier remain on the layer, and a second
        // call would show them twice.
        stickerEntities.Clear();
        QVShip.CheckStickersQuantityUsage();
        foreach (var sticker in QVShip.StickersToShow())
        {
            if (CreateStickerEntity(sticker) is { } entity) stickerEntities.Add(entity);
        }
        stickerLayer.Active = stickerEntities.Count > 0;
    }

    /// <summary>Null for a sticker whose design is unknown.</summary>
    public StickerEntity? CreateStickerEntity(QVSticker sticker)
    {
        if (sticker.ItemDesign is not { } design) return null;
        var thing = new SceneObject(design.ItemDesignName, stickerLayer);
        thing.LocalScale = new Vector3(sticker.Scale, sticker.Scale, 1);
        var image = thing.Add<Image>();
        image.SortingLayer = SortingLayer.Outside;
        image.SortingOrder = StickerOrder;
        image.CatchesPointer = false;
        // A shining sticker gets its own copy of the material, or none if it isn't found; the
        // others use the ship's.
        image.Material = design.Metadata?.StickerShine == true
            ? Materials.Current.Find("Texture/UltimateMaterial/ShineOnly")?.Copy()
            : QVShip.SpriteLightingMaterial;
        image.SetImageSprite(design.LogoSprite);
        thing.AnchoredPosition = new Vector2(sticker.xPos, sticker.yPos);
        var entity = thing.Add<StickerEntity>();
        entity.QvSticker = sticker;
        return entity;
    }
}
