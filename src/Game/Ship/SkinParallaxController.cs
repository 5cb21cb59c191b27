using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Two copies of a picture that drift past side by side, endlessly.</summary>
public sealed class SkinParallaxController : Component
{
    /// <summary>The seconds of a pass.</summary>
    private const int MinPassTime = 25, MaxPassTime = 45;

    private Tween? pass;

    public SceneObject parallax01 = null!;
    public SceneObject parallax02 = null!;

    /// <summary>The size in which the ship's skin is drawn.</summary>
    public Vector2 refShipSize { get; set; }

    public void UpdateMaterial(Material? material)
    {
        parallax01.Get<Image>()!.Material = material;
        parallax02.Get<Image>()!.Material = material;
    }

    public void UpdateSprite(SpriteDesign? spriteDesign)
    {
        StopCurrentAnimate();
        ApplySprite(parallax01, spriteDesign);
        ApplySprite(parallax02, spriteDesign);
        RefreshAnimate();
    }

    public void ApplySprite(SceneObject copy, SpriteDesign? spriteDesign)
    {
        copy.SetImageSprite(spriteDesign, nativeSize: false);
        copy.Size = refShipSize;
        copy.LocalScale = Vector3.One;
    }

    /// <summary>Each pass has a speed of its own; then the copies change places.</summary>
    public void RefreshAnimate()
    {
        ValueUpdatedCallback(0);
        pass = Motion.Count(this, 0, -refShipSize.X, Random.Shared.Next(MinPassTime, MaxPassTime), ValueUpdatedCallback)
            .With(Ease.SineInOut).Then(() =>
            {
                (parallax01, parallax02) = (parallax02, parallax01);
                RefreshAnimate();
            });
    }

    public void StopCurrentAnimate()
    {
        pass?.Stop();
        pass = null;
    }

    public void ValueUpdatedCallback(float value)
    {
        parallax01.LocalPosition = new Vector3(value, 0, 0);
        parallax02.LocalPosition = new Vector3(refShipSize.X + value, 0, 0);
    }

    /// <summary>The hull, and this with it, is hidden while the player looks into the ship.</summary>
    protected override void OnEnabled()
    {
        if (pass == null && refShipSize.X > 0) RefreshAnimate();
    }

    protected override void OnDisabled() => StopCurrentAnimate();
}
