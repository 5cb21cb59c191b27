using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What is inside the hull, and the skins of the weapons outside.</summary>
public partial class ShipMainEntity
{
    private const string SkinName = "Skin";

    /// <summary>Sets whether things and crew inside the rooms react to the pointer.</summary>
    public void SetInnerLayerState(bool state)
    {
        var group = innerLayer.GetOrAdd<OpacityGroup>();
        group.CatchesPointer = state;
        group.Interactable = state;
        clickDetector.Active = !state;
    }

    /// <summary>Updates the modules of all rooms.</summary>
    public void UpdateShipRooms()
    {
        QVShip.InitializeRoomModules();
        foreach (var room in roomEntities) room.ArrangeModules();
    }

    /// <summary>Puts the hull's skin on the weapons outside. Null takes it off.</summary>
    public void UpdateAllRoomExteriorSkins(SpriteDesign? sprite)
    {
        foreach (var room in RoomsWithExterior) ApplySkin(room.exterior!, sprite);
    }

    /// <summary>The skin is so faint that a weapon can still be told from the hull.</summary>
    internal void ApplySkin(SceneObject weapon, SpriteDesign? sprite)
    {
        weapon.Find(SkinName)?.Destroy();
        if (sprite == null || weapon.Get<Image>() is not { Sprite: { } shape } image) return;
        var cut = new SceneObject(SkinName, weapon) { Size = weapon.Size };
        cut.Add<Mask>().Sprite = shape;
        var skin = new SceneObject(SkinName, cut).Add<Image>();
        skin.SetImageSprite(sprite, nativeSize: false);
        skin.Object.Size = exteriorSkin.Size;
        skin.Object.Position = exteriorSkin.Position;
        skin.Material = QVShip.skinMaterial;
        skin.Alpha = DEFAULT_SKIN_OPACITY;
        skin.SortingLayer = image.SortingLayer;
        skin.SortingOrder = image.SortingOrder + 1;
        skin.CatchesPointer = false;
    }
}
