using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Places on the screen, on canvases and in the world. Percentages go from 0 to 100, from the lower left.
/// </summary>
public partial class SharedManager
{
    /// <summary>How something keeps its looks on another canvas.</summary>
    public readonly record struct ScaleAndPos(Vector3 Scale, Vector3 Position);

    /// <param name="useNineSixteenRatio">Counts within an upright area in the middle of the screen.</param>
    public static float GetUIPositionX(float xPercentage, bool useNineSixteenRatio = false)
    {
        var screen = Screen.Current;
        if (!useNineSixteenRatio) return xPercentage / 100 * screen.Width;
        var width = screen.Height * 9 / 16f;
        return screen.Width / 2f + xPercentage / 100 * width - width / 2;
    }

    public static float GetUIPositionY(float yPercentage) => yPercentage / 100 * Screen.Current.Height;

    public static float GetRectPositionX(float xPercentage, Rect rect) => xPercentage / 100 * rect.Width;
    public static float GetRectPositionY(float yPercentage, Rect rect) => yPercentage / 100 * rect.Height;

    /// <summary>Seen from the middle of the canvas.</summary>
    public static float GetCanvasPositionX(float xPercentage, Canvas canvas) =>
        (xPercentage - 50) / 100 * canvas.Object.Width * canvas.Object.LocalScale.X;
    public static float GetCanvasPositionY(float yPercentage, Canvas canvas) =>
        (yPercentage - 50) / 100 * canvas.Object.Height * canvas.Object.LocalScale.Y;

    public static Vector3 ConvertScreenToCanvasPosition(Vector2 screenPos, Canvas canvas) =>
        canvas.Object.ToWorldPoint(new Vector3(canvas.FromScreen(screenPos), 0));

    /// <summary>Where a point of the world shows on the plane of a canvas.</summary>
    public static Vector3 ConvertWorldToCanvasPosition(Vector3 worldPos, Canvas targetCanvas,
        Camera? targetCamera = null)
    {
        var camera = targetCamera.OrNone() ?? targetCanvas.Camera.OrNone() ?? Camera.Main;
        return camera == null
            ? worldPos
            : camera.ToWorld(camera.ToScreen(worldPos), camera.Object.Position.Z + targetCanvas.PlaneDistance);
    }

    public static Vector3 GetWorldPositionOnPlane(Camera camera, Vector2 screenPosition, float z) =>
        camera.ToWorld(screenPosition, z);
    public static Vector3 GetWorldPositionOnPlane(Vector2 screenPosition, float z, Camera camera) =>
        camera.ToWorld(screenPosition, z);

    /// <summary>
    /// A share of the way from the middle of the screen to its right edge, in the world, as far away as an object is.
    /// </summary>
    public static float GetCameraConvertedPosX(Camera cam, float screenPercentage, SceneObject focus) =>
        GetConvertedPosXFromCameraZ(cam, screenPercentage, focus, cam.Object.Position.Z);

    /// <summary>The same to the upper edge.</summary>
    public static float GetCameraConvertedPosY(Camera cam, float screenPercentage, SceneObject focus) =>
        GetConvertedPosYFromCameraZ(cam, screenPercentage, focus, cam.Object.Position.Z);

    /// <summary>The same as if the camera stood at another depth.</summary>
    public static float GetConvertedPosXFromCameraZ(Camera cam, float screenPercentage, SceneObject focus,
        float camZ) => Seen(cam, focus, camZ).X / 2 * screenPercentage / 100;
    public static float GetConvertedPosYFromCameraZ(Camera cam, float screenPercentage, SceneObject focus,
        float camZ) => Seen(cam, focus, camZ).Y / 2 * screenPercentage / 100;

    /// <summary>Scale and place with which an object looks the same on another canvas.</summary>
    public static ScaleAndPos MoveCanvasMaintainScaleandPos(SceneObject obj, Camera currentCam, Canvas currentCanvas,
        Camera newCam, Canvas newCanvas)
    {
        var (old, next) = (currentCanvas.Object.LocalScale, newCanvas.Object.LocalScale);
        return new ScaleAndPos(new Vector3(obj.LocalScale.X * old.X / next.X, obj.LocalScale.Y * old.Y / next.Y, 1),
            obj.Position - currentCam.Object.Position + newCam.Object.Position);
    }

    private static Vector2 Seen(Camera camera, SceneObject focus, float from) =>
        camera.SeenSize(camera.Object.Position.Z + Math.Abs(from - focus.Position.Z));
}
