using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>From far away the hull is closed; nearer it opens onto the rooms.</summary>
public partial class ShipMainEntity
{
    private const float FadeTime = 0.25f;
    private const string SkinName = "Skin";

    public bool IsClosed { get; private set; }

    public void CloseHull(bool closed)
    {
        if (IsClosed == closed) return;
        IsClosed = closed;
        var hull = shipExterior.Get<OpacityGroup>()!;
        if (!shipExterior.Active) hull.Alpha = 0;
        shipExterior.Active = true;
        hull.FadeTo(closed ? 1 : 0, FadeTime).Then(() => shipExterior.Active = IsClosed);
    }

    public override void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        base.ShowShip(showExterior, animateScale, scaleTime);
        IsClosed = showExterior;
    }

    /// <summary>Whether what lies in the rooms feels the pointer.</summary>
    public void SetInnerLayerState(bool state)
    {
        var group = innerLayer.GetOrAdd<OpacityGroup>();
        group.Interactable = group.CatchesPointer = state;
        clickDetector.Active = !state;
    }

    /// <summary>Shows the modules of all rooms anew.</summary>
    public void UpdateShipRooms()
    {
        QVShip.InitializeRoomModules();
        foreach (var room in roomEntities) room.ArrangeModules();
    }

    /// <summary>Outer weapons wear the hull's skin; none takes it off.</summary>
    public void UpdateAllRoomExteriorSkins(SpriteDesign? sprite)
    {
        foreach (var part in RoomsWithExterior.Select(static room => room.exterior).OfType<SceneObject>())
        {
            part.Find(SkinName)?.Destroy();
            if (sprite == null || part.Get<Image>() is not { Sprite: { } shape } image) continue;
            var cut = new SceneObject(SkinName, part) { Size = part.Size };
            cut.Add<Mask>().Sprite = shape;
            var skin = new SceneObject(SkinName, cut).Add<Image>();
            skin.SetImageSprite(sprite, nativeSize: false);
            skin.Object.Size = exteriorSkin.Size;
            skin.Object.Position = exteriorSkin.Position;
            (skin.Material, skin.SortingLayer, skin.SortingOrder, skin.CatchesPointer) = (QVShip.skinMaterial, image.SortingLayer, image.SortingOrder + 1, false);
        }
    }
}
