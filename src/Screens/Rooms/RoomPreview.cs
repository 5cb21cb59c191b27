using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room in a menu: what is inside, dressed for the player's ship. The dark ceiling is cut off by the stage's mask.</summary>
internal static class RoomPreview
{
    /// <summary>Puts it on a stage in place of what stood there. Whole pixels only: doubled where it may grow and fits.</summary>
    public static void Show(SceneObject stage, RoomDesign design, Skin? skin, bool mayGrow = false)
    {
        stage.DestroyChildren();
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        var made = RoomManager.Instance.CreateRoomPrefab(design, ship, false, skin, true, true);
        var container = made.container!;
        if (made.frame.IsAlive()) made.frame.Active = false;
        made.UnassignMaterials();
        foreach (var graphic in container.GetAll<Graphic>()) graphic.CatchesPointer = false;
        container.SetParent(stage, false);
        var scale = mayGrow && container.Width * 2 <= stage.Width + 1 ? 2 : 1;
        var side = container.Height * scale < stage.Height ? 0.5f : 0;
        var middle = new Vector2(0.5f, side);
        container.SetAnchors(middle, middle);
        container.Pivot = middle;
        (container.LocalScale, container.AnchoredPosition) = (new Vector3(scale, scale, 1), default);
    }
}
