/*
 * Builds a ship's scene object from a template and dresses it with the pictures its record names.
 * The public methods differ in template and entity type, and some prepare the record first; all of
 * them end in Create, which makes the object, links it to its record, has Dress fill the layers
 * and then hands the ship to the caller's delegate. At that point the ship has a grid of the right
 * size but no cells in it, so the caller goes on from there.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Makes the scene objects of ships from their records alone. Cells,
/// rooms and crew follow: <see cref="ShipEntity.CreateGridsNew"/>.
/// </summary>
public partial class ShipManager
{
    /// <summary>Out of every camera's sight until the scene places it.</summary>
    private static readonly Vector3 Parking = new(99999, 0, 0);

    public delegate void ShipCreationDelegate(ShipEntity shipEntity);

    /// <summary>
    /// Makes a ship for a picture in a panel. <paramref name="enableSpritePersistence"/>
    /// keeps its pictures loaded across scenes.
    /// </summary>
    public void CreateCanvasShip(QVShip? qvShip, SceneObject? shipLayer, GenericDelegate? buttonDel,
        ShipCreationDelegate? shipDel, bool enableSpritePersistence = false)
    {
        // Marks the pictures before Create asks for them. This touches the record even if Create
        // then makes nothing.
        if (enableSpritePersistence && qvShip != null) Persist(qvShip);
        Create<ShipCanvasEntity>("ShipPrefabCanvas", qvShip, shipLayer, buttonDel, shipDel);
    }

    /// <summary>Makes a ship for looking at an opponent.</summary>
    public void CreateLightShip(QVShip? qvShip, SceneObject? shipLayer, GenericDelegate? buttonDel,
        ShipCreationDelegate? shipDel) =>
            Create<ShipRendererEntity>("ShipPrefabLight", qvShip, shipLayer, buttonDel, shipDel);

    /// <summary>Makes the player's own ship.</summary>
    public void CreateMainShip(QVShip? qvShip, SceneObject? shipLayer, GenericDelegate? buttonDel,
        ShipCreationDelegate? shipDel) =>
            Create<ShipMainEntity>("ShipPrefabMain", qvShip, shipLayer, buttonDel, shipDel);

    public void CreateBattleShip(QVShip? qvShip, SceneObject? shipLayer, GenericDelegate? buttonDel,
        ShipCreationDelegate? shipDel)
    {
        // Battles count the hull in whole hundredths.
        if (qvShip != null)
        {
            // Rounded down, so a hull of 7.259 starts with 725. Both values are written to the
            // record itself and start out equal.
            qvShip.InitialHP = Math.Floor(qvShip.Hp * 100);
            qvShip.ConvertedHp = qvShip.InitialHP;
        }
        Create<ShipBattleEntity>("ShipPrefabBattle", qvShip, shipLayer, buttonDel, shipDel);
    }

    /// <summary>
    /// Without a record or a living layer it returns quietly and shipDel isn't called, so callers
    /// can't count on an answer.
    /// </summary>
    private static void Create<T>(string template, QVShip? qvShip, SceneObject? shipLayer, GenericDelegate? buttonDel,
        ShipCreationDelegate? shipDel) where T : ShipEntity
    {
        if (qvShip == null || !shipLayer.IsAlive()) return;
        // Zero columns mean that the mask hasn't been read yet. The object's size and the grid
        // below both depend on it.
        if (qvShip.columns == 0) qvShip.ReadMask();
        // Stays inactive until Dress is done, because QVShip is still null here and the layers
        // have no pictures.
        var ship = Templates.Current.Get(template).Make<T>(shipLayer, active: false);
        var thing = ship.Object;
        thing.Name = $"{qvShip.ShipName}-{qvShip.ShipId.ToString(CultureInfo.InvariantCulture)}";
        thing.Size = new Vector2(qvShip.columns, qvShip.rows) * (float)Grid.GRID_WIDTH;
        thing.LocalScale = Vector3.One;
        thing.Position = Parking;
        ship.shipEntity = ship;
        ship.QVShip = qvShip;
        // Read after parking, so the entity starts with the parked place in its layer's
        // coordinates. Whoever moves the object has to set this too.
        ship.Position = new Vector2Double(thing.LocalPosition);
        // Gives the right bounds, but each cell is null until CreateGridsNew replaces the map.
        // Looking up a cell or building lifts has to wait for that.
        ship.gridMap = new GridMap(new Grid[qvShip.columns, qvShip.rows]);
        if (buttonDel != null)
            ship.clickDetector.GetOrAdd<PointerEvents>().AddEventTrigger(PointerKind.Down, _ => buttonDel());
        Dress(ship, qvShip);
        thing.Active = true;
        ship.ActivateSkinParticle(qvShip.SkinItemDesign);
        // Comes last, so the delegate receives an active ship with hull, skin and stickers in
        // place.
        shipDel?.Invoke(ship);
    }

    /// <summary>Pictures and colours. All sizes come from records: a battle runs without a single picture.</summary>
    private static void Dress(ShipEntity ship, QVShip qvShip)
    {
        // Has to come first, as the materials are read from the record in the steps below.
        qvShip.MakeMaterials();
        var (inside, hull) = (ship.shipInterior, ship.shipExterior);
        Show(inside, qvShip.ShipDesign?.InteriorSprite, ship.Object.Size, qvShip.LightingMaterial);
        Show(hull, qvShip.ShipDesign?.ExteriorSprite, ship.Object.Size, qvShip.LightingMaterial);
        // Follows Show, which sets the hull's size: that of the picture, or of the whole ship if
        // the design has none.
        hull.Get<BoxCollider>()!.Size = new Vector3(hull.Size, 0);
        foreach (var layer in (ReadOnlySpan<SceneObject>)[ship.skinLayer, ship.stickerLayer, ship.stickerShadowLayer])
            qvShip.ShipDesign?.ExteriorSprite.WhenLoaded(layer, sprite => layer.Get<Mask>()!.Sprite = sprite);

        // The record keeps both shield pictures. The size Show gives the shield doesn't matter, as
        // it is replaced by one measured from the ship.
        qvShip.HasComesticShield(out var active, out var hit);
        qvShip.ShieldSprite = active;
        qvShip.ShieldActiveSprite = hit;
        Show(ship.shipShield, qvShip.ShieldSprite, sizeWithoutSprite: default, material: null);
        ship.shipShield.Size = ship.Object.Size * ShipBattleEntity.ShieldReach;

        ship.exteriorSkin.Get<Image>()!.Material = qvShip.skinMaterial;
        ship.exteriorSkinSecondLayer.Get<SkinParallaxController>()!.UpdateMaterial(qvShip.skinMaterial);
        ship.UpdateSkin(qvShip.SkinItemDesign?.LogoSprite, qvShip.SkinItemDesign);
        ship.CreateStickerEntities();
        ship.UpdateFleetFlagIcon();
    }

    /// <summary>A picture that isn't on the device yet comes later; its place is as large as it will be.</summary>
    private static void Show(SceneObject layer, SpriteDesign? sprite, Vector2 sizeWithoutSprite, Material? material)
    {
        // The size comes from the sprite's record, so the layout is right before the picture has
        // loaded. Without a sprite the image is switched off, but the layer keeps the given size.
        var image = layer.Get<Image>()!;
        image.Material = material;
        layer.Size = sprite == null ? sizeWithoutSprite : new Vector2(sprite.Width, sprite.Height);
        image.Enabled = sprite != null;
        image.LoadImageSprite(sprite);
    }

    private static void Persist(QVShip qvShip)
    {
        // Gathers the pictures that Dress will show, and the skin's second one. Many may be null,
        // for a ship without fleet, skin or stickers, and those are skipped. Nothing is loaded
        // here; only the mark on the file is set.
        qvShip.HasComesticShield(out var active, out var hit);
        var stickers = qvShip.UsedStickers.Select(static sticker => sticker.ItemDesign?.LogoSprite);
        foreach (var sprite in stickers.Concat([
            qvShip.ShipDesign?.InteriorSprite, qvShip.ShipDesign?.ExteriorSprite, active, hit,
            qvShip.AllianceSprite, qvShip.SkinItemDesign?.LogoSprite, qvShip.SkinItemDesign?.SkinParticleSprite]))
        {
            if (sprite?.ImageQvFile is { } file) file.ShouldPersistTextureData = true;
        }
    }
}
