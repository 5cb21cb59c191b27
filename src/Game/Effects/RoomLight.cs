using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The lamp of a room, for players who have lighting switched on.</summary>
public static class RoomLight
{
    private const float Full = 0.22f;
    private static readonly Color Warm = Color.FromHsv(0.12f, 0.25f, 1).WithAlpha(Full);

    /// <summary>The pictures of light by size, so that rooms of one size share them.</summary>
    private static readonly SessionValue<Dictionary<(int, int), Sprite>> Pictures = new(static () => []);

    private static readonly SessionValue<Material> Additive =
        new(static () => new Material("RoomLight") { IsAdditive = true });

    /// <summary>Sets the light's strength, from 0 to 1.</summary>
    public static void SetIntensity(Image light, float intensity) => light.Alpha = Full * intensity;

    internal static Image? Add(SceneObject room)
    {
        if (!Configuration.LightingFeatureEnabled) return null;
        var size = (Width: (int)room.Width, Height: (int)room.Height);
        if (!Pictures.Value.TryGetValue(size, out var picture))
        {
            picture = PixelLight.Lamp(size.Width, size.Height);
            Pictures.Value[size] = picture;
        }
        var light = new SceneObject("Light", room) { Size = room.Size }.Add<Image>();
        light.Sprite = picture;
        light.Color = Warm;
        light.Material = Additive.Value;
        light.SortingLayer = SortingLayer.RoomInner;
        light.SortingOrder = 1;
        light.CatchesPointer = false;
        return light;
    }
}
