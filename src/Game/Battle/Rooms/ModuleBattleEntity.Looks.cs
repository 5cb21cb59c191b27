/*
 * Draws what happens to a module: its health bar, its animations and its broken state. Damage and
 * repair call ShowHpBar, which starts a countdown that FadeHpBar runs down once a frame until the
 * bar is hidden. A change of PauseCount leads to ShowPaused, a break through damage to ShowBroken,
 * and a permanent one to PlayExplodeAnimation. Animations on the image share animationObjectNew,
 * so each change of state stops or replaces the one before.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The bar over a module, and the look of a broken one.</summary>
public partial class ModuleBattleEntity
{
    private const int BarFrames = 200, FadeFrames = 40, BreakAnimation = 8;

    /// <summary>
    /// Frames until the bar is hidden; 0 means that no countdown runs.
    /// </summary>
    [NotState] private int hideHpBarTimer;

    public void ShowHpBar()
    {
        if (Frames.isUnseen || !hpBarFrame.IsAlive()) return;
        // The cast keeps the fraction, which whole-number division would cut to 0 for any damaged
        // module.
        if (hpBar.IsAlive()) hpBar.LocalScale = new Vector3(Math.Clamp(HpRemaining / (float)ModuleMaxHp, 0, 1), 1, 1);
        hpBarFrame.Active = true;
        // Another hit starts the full time again. The next FadeHpBar then makes a half-faded bar
        // opaque, as 199 / 40 is capped at 1; at 20 frames left it is 0.5.
        hideHpBarTimer = BarFrames;
    }

    public void HideHpBar()
    {
        hideHpBarTimer = 0;
        if (hpBarFrame.IsAlive()) hpBarFrame.Active = false;
    }

    public void PlayTriggerAnimation() =>
        PlayOnImage(AnimationManager.GetAnimationByID(Item.ItemDesign?.AnimationId ?? 0));

    public void SetDestroyedSpriteState()
    {
        // The animation of a shot would draw the intact module over the broken one.
        animationObjectNew.OrNull()?.Stop();
        if (Item.ItemDesign?.Metadata?.DestroyedSprite is { } sprite && image.IsAlive()) image.SetImageSprite(sprite);
    }

    protected virtual QVAnimation? BreakingAnimation => AnimationManager.GetAnimationByID(BreakAnimation);

    protected void Beep()
    {
        if (!Frames.frameSkipping) SoundManager.Instance.PlaySound("Beep.ogg", Object.Position, isGlobal: false);
    }

    protected void PlayOnImage(QVAnimation? animation, Action? ended = null, bool loops = false)
    {
        if (Frames.frameSkipping || animation == null || !image.IsAlive()) return;
        animationObjectNew = AnimationManager.AddAnimationToObject(image, animation, nativeSize: true);
        animationObjectNew.Loops = loops;
        // Callbacks left from an earlier animation must not run when this one ends.
        animationObjectNew.Ended.Clear();
        if (ended != null) animationObjectNew.Ended.Add(this, ended);
    }

    /// <summary>Shows the module at rest. A broken one stays as it is.</summary>
    protected void Rest()
    {
        if (Frames.isUnseen || !IsAlive) return;
        animationObjectNew.OrNull()?.Stop();
        image.SetImageSprite(Item.ItemDesign?.ImageSprite);
        PlayIdleAnimation();
    }

    private void FadeHpBar()
    {
        if (hideHpBarTimer < 1) return;
        hideHpBarTimer--;
        if (hideHpBarTimer == 0) HideHpBar();
        else if (hpBarFrame.OrNull()?.Get<Graphic>() is { } bar)
            bar.Alpha = Math.Min(1, hideHpBarTimer / (float)FadeFrames);
    }

    private void ShowPaused(bool isPaused)
    {
        if (Frames.isUnseen || !image.IsAlive()) return;
        if (image.Get<Graphic>() is { } picture) picture.Color = isPaused ? new Color(0.5f, 0.5f, 0.5f) : Color.White;
        if (isPaused) animationObjectNew.OrNull()?.Stop();
        else PlayIdleAnimation();
    }

    /// <summary>
    /// With frames skipped but still seen, the broken sprite is set at once, since no animation
    /// would end to set it.
    /// </summary>
    private void ShowBroken()
    {
        if (!Frames.frameSkipping && BreakingAnimation is { } breaking) PlayOnImage(breaking, SetDestroyedSpriteState);
        else if (!Frames.isUnseen) SetDestroyedSpriteState();
    }

    private void PlayExplodeAnimation()
    {
        if (Frames.isUnseen) return;
        // Set before the check for skipped frames, so the module looks broken even when the
        // explosion isn't played.
        SetDestroyedSpriteState();
        if (Frames.frameSkipping) return;
        AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey("MissileHitExplosion"),
            "AnimationObjectNew", Object.Position, Object);
        Run(Burn());
    }

    /// <summary>Lets a broken module spark for the rest of the battle.</summary>
    private IEnumerator<Wait> Burn()
    {
        // From 1 to 6, as the upper bound is excluded; drawn once and kept for every round.
        var sparks = Random.Shared.Next(1, 7);
        yield return Wait.Frame;
        while (!IsAlive)
        {
            // While frames are skipped no sparks are made, but the loop goes on waiting and
            // resumes them later.
            for (var i = 0; i < sparks && !Frames.frameSkipping; i++)
            {
                var spark = AnimationManager.CreateAnimationObject(
                    AnimationManager.Instance.GetAnimationByKey("FireSpot01"), "AnimationObjectNew", Object.Position,
                    Object);
                spark.Name = Object.Name + "DestroySpark";
                // Spreads the sparks over 10% to 90% of the width and the lower bound to 90% of
                // the height.
                spark.Position += new Vector3((float)Width * (0.1f + 0.8f * Random.Shared.NextSingle()),
                    (float)Height * 0.9f * Random.Shared.NextSingle(), 0);
            }
            // Whole seconds: most often one, sometimes two, sometimes none.
            yield return Wait.Seconds((Random.Shared.Next(20) + 5) / 10);
        }
    }
}
