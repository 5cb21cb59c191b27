using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Trails, tints, smoke and explosions of a shot.</summary>
public abstract partial class MissileEntity
{
    private const float MinLife = 0.1f, MaxLife = 1.5f;

    protected Color LaunchTint =>
        missileSkin?.SkinDesignMetadata?.LaunchTintColor ?? missileDesign?.Metadata?.LaunchTintColor ?? Color.White;
    protected Color FlightTint =>
        missileSkin?.SkinDesignMetadata?.FlightTintColor ?? missileDesign?.Metadata?.FlightTintColor ?? Color.White;
    protected Color HitTint =>
        missileSkin?.SkinDesignMetadata?.HitTintColor ?? missileDesign?.Metadata?.HitTintColor ?? Color.White;

    /// <summary>The glow behind a flying shot.</summary>
    [LivesWithOwner] public Image? attachedLight;

    /// <summary>Flames and smoke of a shot with an engine; null for a bolt.</summary>
    [LivesWithOwner] public SceneObject? tail;

    /// <summary>The place where the hit is shown.</summary>
    public virtual Vector3 StrikePlace => Object.Position;

    private bool HasTrail => Object.Get<Trail>() is { Enabled: true };

    public void ChangeColor(Color color)
    {
        if (Object.Get<Image>() is { } image) image.Color = color;
        foreach (var child in Object.Children)
        {
            if (child.Name == "LaserBeam" && child.Get<Graphic>() is { } beam) beam.Color = color;
        }
    }

    protected virtual void InitializeAttachedLight() =>
        BattleController.Instance!.effects.LightShot(attachedLight, FlightTint, isFriendly);

    /// <summary>Shows a flash in the shot's place, which goes out by itself.</summary>
    /// <param name="duration">Isn't used: all flashes take the same time.</param>
    public void FadeLight(float duration = 1) =>
        BattleController.Instance!.effects.CreateLightFlashOnce(Object.Position);

    /// <summary>The animation of the shot's skin, if it has one, in place of the design's.</summary>
    protected QVAnimation? WithSkin(QVAnimation? animation)
    {
        if (animation == null || missileSkin is not { } skin) return animation;
        var design = missileDesign?.RootMissileDesign ?? missileDesign;
        return UserManager.GetSkinBySkinSetIdAndAnimationId(skin.SkinSetId, animation.AnimationId,
                design?.MissileDesignId ?? 0, raceId: 0)?.Animation
            ?? animation;
    }

    protected void PlayLaunchSound()
    {
        if (!Frames.frameSkipping && missileDesign is { LaunchSoundFileId: > 0 } design)
            SoundManager.Instance.PlaySound(design.LaunchSoundFileId, Object.Position, isGlobal: false);
    }

    /// <summary>Shows an animation. Its object is lent from the pool until the animation ends.</summary>
    protected static SceneObject ShowEffect(BattlePool pool, QVAnimation? animation, Vector3 place, Color tint,
        Action<SceneObject>? dress = null)
    {
        var effect = pool.Take();
        effect.Position = place;
        effect.LocalScale = Vector3.One;
        effect.LocalRotation = 0;
        var player = AnimationManager.AddAnimationToObject(effect, animation, nativeSize: true);
        if (effect.Get<Graphic>() is { } picture) picture.Color = tint;
        dress?.Invoke(effect);
        player.Loops = false;
        player.Ended.Clear();
        player.Ended.Add(player, () =>
        {
            if (effect.Get<MemoryPoolObject>() is { } slot) slot.InUse = false;
            effect.Active = false;
            pool.GiveBack(effect);
        });
        return effect;
    }

    private void ShowTrail()
    {
        if (!Frames.isUnseen) tail?.Active = missileDesign?.MissileType != MissileType.Laser;
        if (Frames.frameSkipping
                || missileDesign is not { QvAnimation.AnimationEffectType: AnimationEffectType.Trail } design)
            return;
        var trail = Object.Get<Trail>() ?? Object.Add<Trail>();
        trail.StartWidth = design.Sprite?.Height ?? trail.StartWidth;
        trail.Life = Math.Clamp(design.Speed / 100f, MinLife, MaxLife);
        trail.Color = FlightTint;
        trail.Enabled = true;
    }

    private void HideTrail()
    {
        if (Frames.isUnseen) return;
        attachedLight?.Enabled = false;
        if (Object.Get<Trail>() is { } trail) trail.Enabled = false;
        if (Object.Get<Image>() is { } image) image.Color = Color.White;
    }
}
