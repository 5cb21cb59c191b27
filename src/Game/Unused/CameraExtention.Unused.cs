using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Chooses by number which layers a camera sees. Not used by the game.</summary>
public static class CameraExtention
{
    public static void ShowCullingMask(this Camera camera, int layer) => camera.SeesLayers |= 1u << layer;

    /// <summary>Hides the layer.</summary>
    public static void HileCullingMask(this Camera camera, int layer) => camera.SeesLayers &= ~(1u << layer);
    public static void ToggleCullingMask(this Camera camera, int layer) => camera.SeesLayers ^= 1u << layer;
}
