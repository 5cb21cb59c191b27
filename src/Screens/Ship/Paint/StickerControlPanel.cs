/*
 * Keeps a frame of handles over one sticker and passes the player's actions on. Follow has to be
 * called first, as it sets the sticker that the other methods use; from then on OnLateFrame fits
 * the frame to the sticker's place and size on the display. Dragging and scaling change the
 * sticker and its QvSticker together, while touching, dropping and removing are only signalled,
 * for the owner to decide on.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The handles of one sticker. They are on the display above it, so they are equally large at every distance.
/// </summary>
public sealed class StickerControlPanel : Component
{
    /// <summary>How much of the picture it is dragged by: its edges leave room for others.</summary>
    private const float DraggableRatio = 0.5f;
    private const float MinHandle = 20;

    private StickerEntity sticker = null!;
    /// <summary>
    /// The pointer that began the drag; moves of others are ignored.
    /// </summary>
    private int finger;

    public PointerEvents dragIcon = null!;
    public Slider scaleSlider = null!;

    /// <summary>Size and removal.</summary>
    public SceneObject controlPanel = null!;

    public Signal Touched { get; } = new();
    public Signal Dropped { get; } = new();
    public Signal Removed { get; } = new();

    public void Follow(StickerEntity followed)
    {
        sticker = followed;
        // The slider takes over the sticker's scale without reporting it as a change.
        scaleSlider.SetSilently(sticker.QvSticker!.Scale);
        // Places the handles at once instead of leaving them at the template's position until the
        // next late frame.
        OnLateFrame();
    }

    public void UpdateScale(float scale)
    {
        sticker.QvSticker!.Scale = scale;
        sticker.Object.LocalScale = new(scale, scale, 1);
        // The shadow lies in a layer of its own, so it doesn't inherit the sticker's scale.
        if (sticker.shadow.IsAlive()) sticker.shadow.LocalScale = sticker.Object.LocalScale;
    }

    public void TakeOff() => Removed.Raise();

    protected override void OnCreated()
    {
        dragIcon.On(PointerKind.Down).Add(this, _ => Touched.Raise());
        dragIcon.On(PointerKind.BeginDrag).Add(this, pointer =>
        {
            HomeScene.mouseDragging = true;
            finger = pointer.Pointer;
            MoveTo(pointer.Position);
        });
        dragIcon.On(PointerKind.Drag).Add(this, pointer =>
        {
            // A second finger moves the camera.
            if (Input.Current.Touches.Count > 1 || pointer.Pointer != finger) return;
            MoveTo(pointer.Position);
        });
        dragIcon.On(PointerKind.EndDrag).Add(this, _ =>
        {
            HomeScene.mouseDragging = false;
            // MoveTo sets no bounds, so the sticker may lie beside the ship by now; the owner
            // checks that on this signal.
            Dropped.Raise();
        });
    }

    protected override void OnLateFrame()
    {
        if (!sticker.IsAlive() || Canvas.RootOf(Object) is not { } canvas || IHomeScene.Current is not { } home) return;
        var camera = MainSceneController.Instance!.focusCamera;
        var middle = sticker.Object.Position;
        var corner = sticker.Object.ToWorldPoint(new(sticker.Object.Size / 2, 0));
        var (from, to) = (canvas.FromWorld(camera, middle), canvas.FromWorld(camera, corner));
        Object.Position = canvas.Object.ToWorldPoint(new(from, 0));
        // Middle to corner is half the size, hence the doubling, and Abs allows for a corner on
        // either side. A corner 30 and 20 away gives 60 by 40, and a drag area of 30 by 20; one 8
        // and 5 away gives 16 by 10, which both minimums raise to 20 by 20.
        Object.Size = Vector2.Max(Vector2.Abs(to - from) * 2, new(MinHandle));
        dragIcon.Object.Size = Vector2.Max(Object.Size * DraggableRatio, new(MinHandle));
    }

    /// <summary>
    /// Puts the sticker's anchored position right under the finger and notes the same place in
    /// QvSticker, which is what saving reads.
    /// </summary>
    private void MoveTo(Vector2 pixel)
    {
        var place = sticker.Object.Parent!.ToLocalPoint(MainSceneController.Instance!.view.ToWorld(pixel));
        sticker.Object.AnchoredPosition = place;
        sticker.QvSticker!.xPos = place.X;
        sticker.QvSticker.yPos = place.Y;
    }
}
