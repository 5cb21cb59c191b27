using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The look of a craft.</summary>
public partial class CraftPartEntity
{
    private const double MoveSeconds = 0.3, TrailDelay = 0.2;

    private static readonly Color Rim = Color.Of(11, 16, 32);

    /// <summary>Holds the picture and the trail, and turns with the flight.</summary>
    public SceneObject container = null!;
    public SceneObject barFrame = null!;
    public SceneObject bar = null!;
    public Label barText = null!;

    public void UpdateUI()
    {
        // Less than a tenth would be shown as nothing.
        barText.Text = (Hp is > 0 and < 0.1 ? 0.1 : Hp).ToString("##.0", LocalizationStringExtension.NumberCulture);
        // Craft fly so close together that their hit points would overlap, so only damaged ones show them.
        barText.Object.Active = Hp < Design.Hp;
        bar.LocalScale = new Vector3(Design.Hp > 0 ? (float)(Hp / Design.Hp) : 0, 1, 1);
    }

    /// <summary>
    /// Sets the bar's colour. An enemy's bar also has a light rim, for players who can't tell the two colours apart.
    /// </summary>
    public void SetBarColor(Color color)
    {
        if (bar.Get<Graphic>() is { } fill) fill.Color = color.WithAlpha(fill.Alpha);
        // A craft from the pool may have been the enemy's.
        if (barFrame.Get<Graphic>() is { } rim) rim.Color = color == Configuration.darkRed ? Color.White : Rim;
    }

    public void UpdateFacingAngle(float angle) => container.LocalRotation = angle;
    public void UpdateScale(bool mirrored) => container.LocalScale = new Vector3(mirrored ? -1 : 1, 1, 1);

    public void PlayPulseAnimation()
    {
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("ShieldImpact.ogg", Object.Position, isGlobal: false);
        if (Design.PulseAnimation is { } key) Play(key, "-PulseAnim");
    }

    public void Play(string key, string name) =>
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key), "AnimationObjectNew",
            Object.Position, Object).Name = Object.Name + name;

    private void Dress()
    {
        Object.Active = true;
        if (hostEntity.craftSpriteDesign is not { } sprite) return;
        var size = new Vector2(sprite.Width, sprite.Height);
        container.Size = size;
        Object.Size = size;
        container.SetImageSprite(sprite);
        barFrame.AnchoredPosition = new Vector2(0, sprite.Height / 2f + 3);
        if (container.Get<Trail>() is not { } trail) return;
        trail.Enabled = false;
        Motion.After(this, TrailDelay, () =>
        {
            trail.StartWidth = sprite.Height / 6f;
            trail.EndWidth = sprite.Height / 6f;
            trail.Life = Math.Clamp((float)(Design.FlightSpeed / 5), 0.1f, 2);
            trail.Enabled = true;
        });
    }

    private void Reposition()
    {
        var angle = offsetAngle * Vector2Double.RadiansPerDegree;
        var goal = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * offsetDistance;
        Tweens.Current.Animate(Object, "place in the squadron", () => Object.AnchoredPosition,
            place => Object.AnchoredPosition = place, goal, (float)MoveSeconds);
    }

    private void ShowDeath()
    {
        if (!Frames.frameSkipping)
            AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("ShipDestroy"),
                "AnimationObjectNew", Object.Position, BattleController.Instance!.field.frontLayer);
    }
}
