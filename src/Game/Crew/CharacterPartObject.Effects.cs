using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Outline and glow. The pictures have a dark edge of their own, so black needs none.</summary>
public partial class CharacterPartObject
{
    private const string Golden = "Crew/Golden", White = "Crew/White", Ready = "Crew/Ready";

    private Image? outline, gearOutline;
    private (Color Color, float Width) outlineLook;
    private bool _goldenEffectActive, _tintWhiteActive, isFlashing;

    /// <summary>In pixels of the picture. Shown with the next colour.</summary>
    public float OutlineWidth { get; set; } = 1;

    public Color OutlineColor => outline.IsAlive() ? outlineLook.Color : Color.Black;

    public void SetOutlineColor(Color color)
    {
        if (color is { R: 0, G: 0, B: 0 } || color.A == 0)
        {
            outline.OrNull()?.Object.Destroy();
            outline = null;
            return;
        }
        if (!outline.IsAlive())
        {
            // The outline is behind all parts, so that no seam shows between them.
            var behind = new SceneObject("Outline", Object.Parent) { Layer = Object.Layer, Pivot = Object.Pivot };
            behind.SetFirst();
            outline = behind.Add<Image>();
            outline.SortingLayer = Picture.SortingLayer;
            outline.SortingOrder = Picture.SortingOrder;
            outline.CatchesPointer = false;
            outline.Sprite = Picture.Sprite;
            outline.Enabled = Picture.Enabled;
        }
        outline.Object.Size = Object.Size;
        outline.Object.LocalPosition = Object.LocalPosition;
        if (outline.Material != null && outlineLook == (color, OutlineWidth)) return;
        outlineLook = (color, OutlineWidth);
        outline.Material = OutlineOf(color, OutlineWidth);
        OutlineGear();
    }

    /// <summary>The line also runs round worn gear, such as a weapon that hangs beside the body.</summary>
    private void OutlineGear()
    {
        if (!outline.IsAlive() || !subPart.IsAlive())
        {
            gearOutline.OrNull()?.Object.Destroy();
            gearOutline = null;
            return;
        }
        if (!gearOutline.IsAlive())
        {
            gearOutline = new SceneObject("Gear", outline.Object) { Layer = Object.Layer }.Add<Image>();
            gearOutline.SortingLayer = Picture.SortingLayer;
            gearOutline.SortingOrder = Picture.SortingOrder;
            gearOutline.CatchesPointer = false;
        }
        var worn = subPart.Get<Image>()!;
        gearOutline.Object.Size = subPart.Size;
        gearOutline.Object.LocalPosition = subPart.LocalPosition;
        gearOutline.Object.LocalRotation = subPart.LocalRotation;
        gearOutline.Sprite = worn.Sprite;
        gearOutline.Material = outline.Material;
        gearOutline.Alpha = outline.Alpha;
        gearOutline.Enabled = worn.Enabled && worn.Color.A > 0;
    }

    /// <summary>Fades the part together with its outline, which would show through it.</summary>
    public void SetAlpha(float alpha)
    {
        Picture.Alpha = alpha;
        if (outline.IsAlive()) outline.Alpha = alpha;
        if (gearOutline.IsAlive()) gearOutline.Alpha = alpha;
    }

    /// <summary>Puts the part where the one below it ends.</summary>
    internal void StandOn(float height)
    {
        Object.LocalPosition = new(0, height, 0);
        if (outline.IsAlive())
        {
            outline.Object.Size = Object.Size;
            outline.Object.LocalPosition = Object.LocalPosition;
        }
    }

    public void EnableGoldenEffect(bool enable)
    {
        if (_goldenEffectActive == enable) return;
        _goldenEffectActive = enable;
        ShowLook();
    }

    public void EnableTintWhiteEffect(bool enable)
    {
        if (_tintWhiteActive == enable) return;
        _tintWhiteActive = enable;
        ShowLook();
    }

    /// <summary>Glows while the special ability can be used.</summary>
    public void SetFlashyEffect(bool enable)
    {
        if (isFlashing == enable) return;
        isFlashing = enable;
        ShowLook();
    }

    /// <summary>Covers all other looks while its figure bleeds.</summary>
    [NotCopied]
    public Material? Wound
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowLook();
        }
    }

    private string LookName
    {
        get
        {
            if (_tintWhiteActive) return White;
            if (isFlashing) return Ready;
            return _goldenEffectActive ? Golden : "";
        }
    }

    private void ShowLook()
    {
        var look = Wound ?? Materials.Current.Find(LookName);
        Picture.Material = look;
        if (subPart.IsAlive()) subPart.Get<Image>()!.Material = look;
    }

    private static Material OutlineOf(Color color, float width)
    {
        var name = $"Crew/Outline {color} {width}";
        if (Materials.Current.Find(name) is { } known) return known;
        var made = new Material(name);
        made.Set("_PixelOutlineWidth", width);
        made.Set("_PixelOutlineColor", color);
        // The material draws only the line, so that a hidden figure can be seen through.
        made.Set("_Color", Color.Clear);
        return Materials.Current.Add(made);
    }
}
