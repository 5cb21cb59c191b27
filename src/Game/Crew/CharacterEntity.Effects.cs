using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Effects that last in a battle, in frames still to run, and their looks.</summary>
public partial class CharacterEntity
{
    private static readonly Vector2 Top = new(0.5f, 1), Middle = new(0.5f, 0.5f), Feet = new(0.5f, 0);

    private const string BleedTween = "wound";

    /// <summary>
    /// The colour of a wound grows and fades at the same pace. It begins as strong as it would be
    /// after <see cref="BleedRise"/> seconds of growing, so that a hit is seen at once.
    /// </summary>
    private const float BleedSeconds = 0.42f, BleedRise = 0.28f, BleedStrength = 16 / 7f;

    [NotState] private Material? wound;
    private int _stunCount, _pauseCount, _poisonCount, _bloodlustCount, _invulnerableCount, _phaseShiftCount;

    [NotCopied] public SceneObject? stunAnimation { get; set; }
    [NotCopied] public SceneObject? freezeAnimation { get; set; }
    [NotCopied] public SceneObject? bloodlustAnimation { get; set; }
    [NotCopied] public SceneObject? invulnerableAnimation { get; set; }
    [NotCopied] public SceneObject? phaseShiftAnimation { get; set; }
    [NotCopied] public SceneObject? resurrectionAnimation { get; set; }

    /// <summary>
    /// Its animation starts again whenever the count is raised, and stays until the battle takes it away.
    /// </summary>
    [NotCopied]
    public virtual int StunCount
    {
        get => _stunCount;
        set
        {
            if (value > _stunCount) stunAnimation = ReplaceAnimation(stunAnimation, "stun_animation", loops: true, Top);
            if (value >= 0) _stunCount = value;
        }
    }

    /// <summary>Frames for which the crew member is frozen.</summary>
    [NotCopied]
    public virtual int PauseCount
    {
        get => _pauseCount;
        set
        {
            if (value > _pauseCount)
            {
                freezeAnimation = ReplaceAnimation(freezeAnimation, "iceEffectAnimation", loops: false, Feet);
                freezeAnimation.Pivot = Feet;
            }
            if (value >= 0) _pauseCount = value;
        }
    }

    [NotCopied]
    public virtual int PoisonCount
    {
        get => _poisonCount;
        set
        {
            if (value >= 0) _poisonCount = value;
        }
    }

    [NotCopied]
    public virtual int BloodlustCount
    {
        get => _bloodlustCount;
        set
        {
            bloodlustAnimation =
                UpdateEffectAnimation(bloodlustAnimation, "blood-lust-animation", _bloodlustCount, value);
            _bloodlustCount = value;
        }
    }

    [NotCopied]
    public virtual int InvulnerableCount
    {
        get => _invulnerableCount;
        set
        {
            invulnerableAnimation = UpdateEffectAnimation(invulnerableAnimation, "self_invulnerability_Animation",
                _invulnerableCount, value);
            _invulnerableCount = value;
        }
    }

    [NotCopied]
    public virtual int PhaseShiftCount
    {
        get => _phaseShiftCount;
        set
        {
            phaseShiftAnimation = UpdateEffectAnimation(phaseShiftAnimation, "self_invulnerability_Animation",
                _phaseShiftCount, value);
            _phaseShiftCount = value;
        }
    }

    /// <summary>The whole figure takes on a colour when it is hit: most of it at once, and soon none.</summary>
    public void Bleed(Color color)
    {
        if (!ShowsEffects) return;
        Tweens.Current.StopFor(this, BleedTween);
        wound ??= new Material("Crew/Wound");
        wound.Set("_AddColor", color);
        ShowWound(0);
        foreach (var part in parts) part.Wound = wound;
        Tweens.Current.Animate(this, BleedTween, static () => 0, ShowWound, BleedSeconds, BleedSeconds)
            .Then(ResetBleedFlash);
    }

    public void ResetBleedFlash()
    {
        if (head.Wound == null) return;
        Tweens.Current.StopFor(this, BleedTween);
        foreach (var part in parts) part.Wound = null;
    }

    private void ShowWound(float passed) =>
        wound!.Set("_AddColorFade", Math.Min(passed + BleedRise, BleedSeconds - passed) * BleedStrength);

    public virtual bool IsPaused => PauseCount > 0 || StunCount > 0;
    public virtual bool IsInvulnerable => InvulnerableCount > 0;
    public bool IsPhaseShifted => PhaseShiftCount > 0;
    public bool HasBloodlust => BloodlustCount > 0;

    public void ClearAllDebuffs()
    {
        StunCount = 0;
        PauseCount = 0;
        PoisonCount = 0;
    }

    /// <summary>A stun isn't shortened.</summary>
    public virtual void ReduceAllDebuffs(int reducedDuration)
    {
        PauseCount = Math.Max(0, PauseCount - reducedDuration);
        PoisonCount = Math.Max(0, PoisonCount - reducedDuration);
    }

    public void DestroyAllAnimations()
    {
        foreach (var shown in (ReadOnlySpan<SceneObject?>)
        [
            stunAnimation, freezeAnimation, bloodlustAnimation, invulnerableAnimation, phaseShiftAnimation,
            resurrectionAnimation
        ])
            shown.OrNull()?.Destroy();
        stunAnimation = null;
        freezeAnimation = null;
        bloodlustAnimation = null;
        invulnerableAnimation = null;
        phaseShiftAnimation = null;
        resurrectionAnimation = null;
    }

    /// <summary>
    /// Returns the animation of an effect after its frames have changed: a new one, the one that is shown, or null.
    /// </summary>
    private SceneObject? UpdateEffectAnimation(SceneObject? shown, string key, int before, int now)
    {
        if (now > 0 && now > before && !shown.IsAlive()) return ReplaceAnimation(shown: null, key, loops: true, Middle);
        if (now > 0) return shown;
        shown.OrNull()?.Destroy();
        return null;
    }

    private SceneObject ReplaceAnimation(SceneObject? shown, string key, bool loops, Vector2 place)
    {
        shown.OrNull()?.Destroy();
        var made = AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key),
            "AnimationObjectNew", container.Position, container, loops, destroyAtEnd: false);
        made.SetAnchors(place, place);
        made.AnchoredPosition = default;
        return made;
    }
}
