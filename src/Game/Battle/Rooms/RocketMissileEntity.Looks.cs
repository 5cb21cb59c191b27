using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class RocketMissileEntity
{
    /// <summary>
    /// The pictures of missiles that leave smoke behind, if their template has particles: those of a range, and one
    /// more.
    /// </summary>
    private const int FirstSmoking = 1501, LastSmoking = 1599, OtherSmoking = 4896;

    private void ShowHeading()
    {
        if (Frames.isUnseen) return;
        Object.LocalRotation = heading;
        Object.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        if (missileDesign is { MissileType: MissileType.Rocket } && !Frames.frameSkipping) SmokeEffect();
    }

    private void SmokeEffect()
    {
        if (missileDesign?.SpriteId is (>= FirstSmoking and <= LastSmoking or OtherSmoking)
                && Object.Get<Particles>() is { IsPlaying: false } smoke)
            smoke.Play();
    }

    /// <summary>Shows smoke at the launcher.</summary>
    private void ShowLaunch()
    {
        if (Frames.frameSkipping || firingRoom is not { } room || !room.exterior.IsAlive()
                || WithSkin(missileDesign?.LaunchQvAnimation) is not { } launch)
            return;
        var smoke = AnimationManager.CreateAnimationObject(launch, "GenericLeftObjectNew", room.exterior.Position,
            room.exterior);
        smoke.Name = Object.Name + "LaunchSmokeEffect";
        if (smoke.Get<Graphic>() is { } picture) picture.Color = LaunchTint;
    }

    private void Explode(bool empEffect)
    {
        if (!Frames.frameSkipping && missileDesign is { } design) ShowExplosion(design, empEffect);
    }

    /// <summary>
    /// Shows the explosion. A separate method, or its callback would be allocated for unseen explosions, too.
    /// </summary>
    private void ShowExplosion(MissileDesign design, bool empEffect)
    {
        var blast = WithSkin(design.HitQvAnimation
            ?? AnimationManager.Instance.GetAnimationByKey(empEffect ? "EMP_efx" : "MissileHitExplosion"));
        var rotation = Object.LocalRotation;
        ShowEffect(BattleController.Instance!.effects.effectPool, blast, Object.Position, HitTint,
            effect => effect.LocalRotation = rotation);
        if (design.HitSoundFileId != 0)
            SoundManager.Instance.PlaySound(design.HitSoundFileId, Object.Position, isGlobal: false);
        FadeLight();
    }
}
