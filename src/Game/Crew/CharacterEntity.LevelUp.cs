using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shows that the next level is ready, and celebrates reaching it.</summary>
public partial class CharacterEntity
{
    private const double BounceStep = 0.3;

    private GameTask? levelUpTask;

    public void SetLevelUpIconState(bool state)
    {
        if (!levelUpIcon.IsAlive()) return;
        levelUpTask?.Stop();
        if (crewLevelText.IsAlive()) crewLevelText.Color = Color.White;
        levelUpIcon.Active = state;
        if (levelUpFlash.IsAlive()) levelUpFlash.Active = state;
        if (state && Object.ActiveInScene) levelUpTask = Run(AnimateLevelUpReady());
    }

    /// <summary>
    /// The bar glows and fades by turns. Aboard, the level and the sign alternate, too; on a card, both stay.
    /// </summary>
    protected virtual IEnumerator<Wait> AnimateLevelUpReady()
    {
        var glow = Character.CharacterDesign?.Rarity == Rarity.Special
            ? new Color(0, 1, 0)
            : new Color(1, 235 / 255f, 4 / 255f);
        var sign = levelUpIcon.OrNull()?.Get<Image>();
        for (var time = 0.0; levelUpIcon.OrNull()?.ActiveInScene == true; time += Clock.Current.Delta)
        {
            var share = (float)(time % 2 < 1 ? time % 2 : 2 - time % 2);
            if (bar.OrNull()?.Get<Image>() is { } image)
                image.Color = Color.Lerp(barColor, glow, share).WithAlpha(image.Alpha);
            if (!IsUI && sign.IsAlive() && crewLevelText.IsAlive())
            {
                // The level fades out for half a second, is away for a quarter, and fades in for half a second.
                var at = (float)(time % 1.25);
                crewLevelText.Alpha = Math.Max(0, Math.Max(1 - 2 * at, 2 * (at - 0.75f)));
                sign.Alpha = 1 - crewLevelText.Alpha;
                SetAlpha(levelUpFlash, sign.Alpha);
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>Five bursts of sparks, each with a picture of its own.</summary>
    public virtual void RunLevelUpEffect()
    {
        for (var i = 1; i <= 5; i++)
        {
            var sparks = Sparks(Object, i);
            sparks.MaxCount = i * 5;
            sparks.Rate = sparks.MaxCount / sparks.Duration;
            var reach = (float)Width / 2 + 5;
            sparks.Object.LocalPosition =
                new Vector3((Random.Shared.NextSingle() * 2 - 1) * reach, Random.Shared.NextSingle() * 10 - 5, 0);
            sparks.Object.GetOrAdd<TimedLife>().lifetime = 5;
        }
    }

    /// <param name="picture">From 1 to 5; healing shows the first three.</param>
    internal static Particles Sparks(SceneObject place, int picture)
    {
        var sparks = Templates.Current.Get("LevelUpSparks").Make<Particles>(place);
        if (Sprites.Current.Find("Props/charactersUpgradeEffect" + picture.ToString(CultureInfo.InvariantCulture))
            is { } shown)
        {
            sparks.Sprite = shown;
            sparks.StartSize = shown.Width;
            sparks.EndSize = shown.Width;
        }
        // The sparks are spread, so that they can be told apart.
        sparks.Shape = new(14, 4);
        sparks.MaxSpeed = 26;
        return sparks;
    }

    /// <summary>The figure ignores taps while it bounces. Figures that aren't shown don't bounce.</summary>
    public void PlayBounceAnimation()
    {
        if (!Object.ActiveInScene) return;
        Object.StopTasks(nameof(Bounce));
        SetControlState(false);
        StopAllPartAnimations();
        StopWander();
        Run(Bounce(), nameof(Bounce));
    }

    private IEnumerator<Wait> Bounce()
    {
        var own = figure.LocalScale;
        try
        {
            foreach (var size in (float[])[1.25f, 0.8f, 1.25f, 0.8f, 1.25f, 0.8f, 1.25f, 0.8f, 1])
            {
                figure.ScaleTo(own * new Vector3(size, size, 1), BounceStep).With(Ease.SineInOut);
                yield return Wait.Seconds(BounceStep);
            }
            yield return Wait.Seconds(0.1);
        }
        finally
        {
            if (this.IsAlive())
            {
                Tweens.Current.StopFor(figure, "scale");
                figure.LocalScale = own;
                SetControlState(true);
                InitializeAnimation();
            }
        }
    }
}
