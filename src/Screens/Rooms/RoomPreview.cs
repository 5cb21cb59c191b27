using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room in a menu, as it would stand on the player's ship.</summary>
internal static class RoomPreview
{
    /// <summary>Puts it in the middle of a stage, in place of what stood there. Whole pixels only: doubled when it fits.</summary>
    public static void Show(SceneObject stage, RoomDesign design, Skin? skin, bool mayGrow = false)
    {
        stage.DestroyChildren();
        if (Make(stage, design, skin) is not { } container) return;
        var scale = mayGrow && container.Width * 2 <= stage.Width + 1 ? 2 : 1;
        container.LocalScale = new(scale, scale, 1);
    }

    public static SceneObject? Make(SceneObject parent, RoomDesign design, Skin? skin)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return null;
        var made = RoomManager.Instance.CreateRoomPrefab(design, ship, false, skin, true, true);
        made.UnassignMaterials();
        var container = made.container!;
        foreach (var graphic in container.GetAll<Graphic>()) graphic.CatchesPointer = false;
        container.SetParent(parent, false);
        (container.LocalScale, container.LocalPosition) = (System.Numerics.Vector3.One, default);
        return container;
    }
}
