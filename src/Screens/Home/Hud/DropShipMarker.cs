using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Waits at the window's edge while the drop ship is out of sight, and points to it.</summary>
public sealed class DropShipMarker : Component
{
    /// <summary>Clear of the buttons on the right, the bars above and the tabs below; on the left, of the counters.</summary>
    private const float Right = 88, Top = 62, Bottom = 52, Counters = 108, CountersEnd = 196;

    private const float ArrowDistance = 20, Edge = 30;

    public SceneObject sign = null!;
    public SceneObject arrow = null!;

    protected override void OnFrame()
    {
        if (MainSceneController.Instance.OrNone() is not { guests.dropShip: { Active: true } ship } home || Canvas.RootOf(Object) is not { } canvas) return;
        var (at, half) = (canvas.FromWorld(home.focusCamera, ship.Position), canvas.Object.Size / 2);
        sign.Active = HomeScene.currentMainSceneState == MainSceneState.Default && !HomeScene.mouseDragging && (Math.Abs(at.X) > half.X || Math.Abs(at.Y) > half.Y);
        if (!sign.Active) return;
        var height = Math.Clamp(at.Y, Bottom - half.Y, half.Y - Top);
        var left = half.Y - height > CountersEnd ? Edge : Counters;
        var place = new Vector2(Math.Clamp(at.X, left - half.X, half.X - Right), height);
        sign.LocalPosition = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), 0);
        var way = at - place;
        var isSideways = Math.Abs(way.X) > Math.Abs(way.Y);
        var turn = isSideways ? way.X > 0 ? 0 : 180 : way.Y > 0 ? 90 : 270;
        arrow.LocalRotation = turn;
        arrow.LocalPosition = new Vector3(isSideways ? Math.Sign(way.X) : 0, isSideways ? 0 : Math.Sign(way.Y), 0) * ArrowDistance;
    }

    private void OpenDropShip() => MainSceneController.Instance!.guests.OpenDropShip();
}
