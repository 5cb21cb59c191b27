/*
 * Turns the state of a figure into pictures and sounds. The counters for ice, invulnerability and
 * phase shift start and end their animations in their setters, while fire is started by SetOnFire
 * and ended by PassiveStatusCheck once fireLength has run out. Counters change even for a figure
 * that isn't seen; IsSeen only decides whether anything is shown, so a fight without a display
 * follows the same rules.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The look and sound of attacks, and of lasting effects: ice, fire, invulnerability.</summary>
public partial class CharacterAdventureEntity
{
    private const double MeltSeconds = 0.5;
    private const float FlameShare = 0.8f;
    private const int MinFlame = 1;

    private static readonly Color Blood = new(1, 0, 0);

    private readonly List<SceneObject> fireAnimations = [];
    private int maxPauseCount = 1;

    [NotCopied]
    public override int PauseCount
    {
        get;
        set
        {
            // Both flags compare with the old count, so they must be worked out before it is
            // replaced. Going from 0 to 60 freezes, 60 to 59 changes nothing to see, and 1 to 0
            // melts.
            var freezes = value > field && !freezeAnimation.IsAlive();
            var melts = value < 1 && field > 0;
            field = value;
            if (!IsSeen) return;
            if (freezes) freezeAnimation = Play("iceEffectAnimation", "Frozen", stays: true);
            if (freezes || melts) ResetColors();
        }
    }

    [NotCopied]
    public override int InvulnerableCount
    {
        get;
        set
        {
            field = value;
            invulnerableAnimation = Lasting(invulnerableAnimation, isOn: value > 0);
        }
    }

    [NotCopied]
    public override int PhaseShiftCount
    {
        get;
        set
        {
            field = value;
            phaseShiftAnimation = Lasting(phaseShiftAnimation, isOn: value > 0);
        }
    }

    public void Freeze(int frames)
    {
        // A shorter freeze never cuts a longer one: 30 frames on top of 50 remaining leave 50.
        // Even a call with 0 pauses for one frame.
        maxPauseCount = Math.Max(1, Math.Max(PauseCount, frames));
        PauseCount = maxPauseCount;
    }

    /// <summary>Shows poison. It does no damage in adventures.</summary>
    public void Poison(int frames)
    {
        PoisonCount = frames;
        PlayBeside("PoisonGas", "PoisonGasAbilityEffect");
    }

    public void SetOnFire(int frames)
    {
        // The longer fire wins; lengths aren't added up.
        fireLength = Math.Max(fireLength, frames);
        ApplyFireAnimation();
    }

    /// <summary>
    /// The amount is in hundredths like Hp, so 500 heals 5 points.
    /// </summary>
    public void Heal(double amount)
    {
        Hp += amount;
        HealAnimation();
    }

    /// <summary>Lets the ice melt if the state is false. <see cref="PauseCount"/> shows it by itself.</summary>
    public void SetFreezeAnimation(bool state)
    {
        if (state || !freezeAnimation.IsAlive()) return;
        var ice = freezeAnimation;
        // Forgotten before the fade ends, so that later frames don't start the fade again and a
        // new freeze gets its own ice.
        freezeAnimation = null;
        ice.Get<Image>()?.FadeTo(0, MeltSeconds).Then(ice.Destroy);
    }

    public void HealAnimation()
    {
        if (!IsSeen) return;
        for (var i = 1; i <= 3; i++)
        {
            var sparks = Sparks(container, i);
            sparks.MaxCount = i * 5;
            sparks.Rate = i * 2.5f;
            sparks.MinSpeed = 30;
            sparks.MaxSpeed = 30;
            sparks.Arc = 0;
            // Spreads the sources over the width: at 60, X lies between -30 and 29. The random
            // numbers don't come from the battle's generator.
            sparks.Object.LocalPosition = new(Random.Shared.Next(Math.Max(1, (int)Width)) - (float)Width / 2, 0, 0);
            sparks.Object.GetOrAdd<TimedLife>().lifetime = 1;
        }
    }

    /// <summary>Plays an animation once, over the figure.</summary>
    public void PlayBeside(string key, string name)
    {
        if (IsSeen) Play(key, name, stays: false);
    }

    /// <summary>Shows flames side by side, beginning at the right edge.</summary>
    private void ApplyFireAnimation()
    {
        if (!IsSeen || fireAnimations.Count > 0) return;
        var laid = 0f;
        // With a width of 100 and flames of 30, three flames are laid at 35, 5 and -25; then 90
        // has passed the limit of 80.
        while (laid < FlameShare * container.Width)
        {
            var flame = Play("Fire1", "Fire", stays: true);
            var width = flame.Width;
            flame.Get<FrameAnimation>()!.Loops = true;
            flame.Pivot = new(0.5f, 0);
            flame.LocalPosition = new(container.Width / 2 - laid - width / 2, 0, 0);
            fireAnimations.Add(flame);
            // The minimum makes the loop end even if a flame has no width.
            laid += Math.Max(MinFlame, width);
        }
    }

    /// <summary>
    /// Runs in each frame without fire. Clearing the list makes repeats harmless and lets a new
    /// fire lay flames while the old ones fade.
    /// </summary>
    private void EndFireAnimation()
    {
        foreach (var flame in fireAnimations) flame.Get<Image>()?.ColorTo(Color.Clear, MeltSeconds).Then(flame.Destroy);
        fireAnimations.Clear();
    }

    /// <summary>Moves the picture up to the target and back. The figure's own place stays the same.</summary>
    private void Dash(CharacterAdventureEntity target)
    {
        var way = target.Object.LocalPosition.X - Object.LocalPosition.X;
        // Stops 56 short of the target: a way of 200 becomes 144, and -200 becomes -144. If the
        // target is nearer than 56, the picture stays where it is.
        way -= Math.Sign(way) * Math.Min(Math.Abs(way), TargetDistance);
        // The way there takes SwingSeconds, the same delay after which AdventureAttackAction lets
        // a melee blow strike.
        Motion.Count(this, 0, way, SwingSeconds, Place).With(Ease.QuadIn)
            .Then(() => Motion.Count(this, way, 0, SwingSeconds, Place).With(Ease.QuadOut));

        void Place(float x) => Object.DrawOffset.Place = new(x / Object.LocalScale.X, 0);
    }

    /// <summary>Shows an attack: a shot if there is the key of a beam, otherwise a blow.</summary>
    private void ShowAttack(CharacterAdventureEntity target, string? beam)
    {
        WieldWeapon(resetAction: false);
        SoundManager.Instance.PlaySound(beam == null ? "slap.ogg" : "crewLaser.ogg");
        if (beam == null)
        {
            Dash(target);
            var hit = Character.CharacterDesign?.Metadata?.MeleeHitAnimation
                ?? AnimationManager.Instance.GetAnimationByKey("MeleeAttackAnimation");
            AnimationManager.CreateAnimationObject(hit, "AnimationObject", target.head.Object.Position,
                target.container).Name = Object.Name + "MeleeHit";
            return;
        }
        var side = target.Object.LocalPosition.X > Object.LocalPosition.X ? 1 : -1;
        var shot = AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(beam),
            "AnimationObject", default, Object.Parent);
        var start =
            Object.LocalPosition + new Vector3(side * container.Width / 2, container.Height / 2, 0) * Object.LocalScale;
        shot.Name = Object.Name + "LaserFire";
        shot.Pivot = new(side > 0 ? 0 : 1, 0.5f);
        shot.LocalPosition = start;
        // Stretches the shot from the attacker's edge to the target: 300 to cover with a picture
        // 100 wide gives a scale of 3.
        shot.LocalScale = new(Math.Abs(target.Object.LocalPosition.X - start.X) / Math.Max(1, shot.Width),
            Object.LocalScale.Y / 2, 1);
    }

    /// <summary>
    /// Returns the animation that the caller must keep. An effect that is already shown goes on
    /// untouched, so counting down doesn't restart it; switching off destroys it at once, without a
    /// fade.
    /// </summary>
    private SceneObject? Lasting(SceneObject? shown, bool isOn)
    {
        if (isOn && IsSeen && !shown.IsAlive())
        {
            shown = Play("self_invulnerability_Animation", "Invulnerable", stays: true);
            shown.Get<FrameAnimation>()!.Loops = true;
        }
        else if (!isOn)
        {
            shown.OrNull()?.Destroy();
            shown = null;
        }
        return shown;
    }

    /// <summary>
    /// With stays set, the animation isn't destroyed at its end, and the caller has to remove it.
    /// </summary>
    private SceneObject Play(string key, string name, bool stays)
    {
        var shown = AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key),
            "AnimationObject", MiddlePlace, container, destroyAtEnd: !stays);
        shown.Name = Object.Name + name;
        return shown;
    }
}
