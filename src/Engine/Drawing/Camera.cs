using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Sees the world from its object's place, along +z. Several may draw over one another, lower orders first.
/// </summary>
public sealed class Camera : Component
{
    private static readonly SessionValue<List<Camera>> Running = new(() => []);

    private float unevenScale;

    /// <summary>The running cameras in the order in which they draw.</summary>
    internal static List<Camera> Shown => Running.Value;

    /// <summary>The first camera tagged "MainCamera", otherwise the first one.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Running.Value)
            {
                if (camera.Object.Tag == "MainCamera") return camera;
            }
            return Running.Value.Count > 0 ? Running.Value[0] : null;
        }
    }

    public int Order { get; set; }

    public bool IsPerspective { get; set; }

    /// <summary>
    /// Half the height that an orthographic camera sees, in units. 0: one unit is <see cref="PixelsPerUnit"/> pixels.
    /// </summary>
    public float OrthographicSize { get; set; }

    public float PixelsPerUnit { get; set; } = 1;

    /// <summary>Vertical angle of a perspective camera, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>
    /// The scale at which it rests, if a sprite's pixel isn't a whole number of window pixels there; otherwise 0. A
    /// line's width then varies by a pixel, depending on where it is: so moving things keep to whole pixels, and
    /// letters are set for this scale.
    /// </summary>
    public float UnevenScale
    {
        get => unevenScale;
        set
        {
            if (unevenScale == value) return;
            unevenScale = value;
            foreach (var label in Object.world.SceneRoot.GetAll<Label>())
            {
                if (label.IsInWorld) label.ScaleChanged();
            }
        }
    }

    /// <summary>The camera that rests at an uneven scale.</summary>
    internal static Camera? Uneven
    {
        get
        {
            foreach (var camera in Running.Value)
            {
                if (camera.unevenScale > 0) return camera;
            }
            return null;
        }
    }

    /// <summary>Bit n: sees objects of layer number n.</summary>
    public uint SeesLayers { get; set; } = uint.MaxValue;

    public int PixelWidth => Screen.Current.Width;
    public int PixelHeight => Screen.Current.Height;

    internal View View
    {
        get
        {
            var place = Object.Position;
            var middle = new Vector2(PixelWidth, PixelHeight) / 2;
            return new View(new Vector2(place.X, place.Y), place.Z, Scale, IsPerspective, middle);
        }
    }

    /// <summary>Pixels per unit; for a perspective camera at a distance of one unit.</summary>
    private float Scale
    {
        get
        {
            var halfHeight = PixelHeight / 2f;
            if (IsPerspective) return halfHeight / MathF.Tan(FieldOfView * (MathF.PI / 360));
            return OrthographicSize > 0 ? halfHeight / OrthographicSize : PixelsPerUnit;
        }
    }

    public bool Sees(int layer) => (SeesLayers >> layer & 1) != 0;

    /// <summary>Turns a point of the world into window pixels from the lower left.</summary>
    public Vector2 ToScreen(Vector3 point) => View.ToScreen(point);

    /// <summary>The point under a window pixel, on the plane at a depth.</summary>
    public Vector3 ToWorld(Vector2 screen, float z) => View.ToWorld(screen, z);

    /// <summary>The part of the plane at a depth that the window shows, in units.</summary>
    public Vector2 SeenSize(float z)
    {
        var scale = View.ScaleAt(z);
        return scale == 0 ? default : new Vector2(PixelWidth, PixelHeight) / scale;
    }

    protected override void OnEnabled()
    {
        Running.Value.Add(this);
        Running.Value.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    protected override void OnDisabled() => Running.Value.Remove(this);
}
