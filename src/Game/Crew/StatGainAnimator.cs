/*
 * Shows which stat a crew member has gained a point in. SetStatGained picks the icon and
 * StartAnimating sets the animator going, so the icon should be set first. The private methods add
 * an effect at the object's place and remove the object.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The point that a crew member has just gained in training.</summary>
public sealed class StatGainAnimator : Component
{
    public SceneObject icon = null!;
    public Animator animator = null!;

    /// <summary>
    /// The switch binds before the plus: Hp gives the key "TrainPoint_HP", and a stat that isn't
    /// listed gives "TrainPoint_Unknown".
    /// </summary>
    public void SetStatGained(Training training) =>
        icon.SetImageSprite(SpriteManager.GetSpriteByKey("TrainPoint_" + training.TrainingStat switch
        {
            TrainingStat.Hp => "HP",
            TrainingStat.Attack => "ATK",
            TrainingStat.Science => "SCI",
            TrainingStat.Repair => "RPR",
            TrainingStat.Stamina => "STA",
            TrainingStat.Weapon => "WPN",
            TrainingStat.Pilot => "PLT",
            TrainingStat.Engine => "ENG",
            TrainingStat.Ability => "ABL",
            _ => "Unknown",
        }));

    public void StartAnimating() => animator.SetFlag("Play", true);

    private void PlayStatGainEffectAnimation() =>
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("GainStatAnimation"),
            "AnimationObjectNew", Object.Position, Object);

    private void DestroySelf() => Object.Destroy();
}
