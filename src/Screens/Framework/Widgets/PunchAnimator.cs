using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Lets its object swell a little and shrink again, until it is told to stop.</summary>
public sealed class PunchAnimator : Component
{
    private const float UsualTime = 0.5f;

    /// <summary>The greatest scale. Wide things need a smaller one, or they would stick out of their place.</summary>
    public float largest = 1.1f;

    public bool autoStart;

    [NotCopied] public bool animating { get; private set; }

    /// <param name="time">Seconds to swell, and as many to shrink.</param>
    public void StartAnimation(float time)
    {
        if (!animating) Run(Punch(time));
    }

    /// <summary>Gives the object its own size back.</summary>
    public void StopAnimation() => animating = false;

    protected override void OnStart()
    {
        if (autoStart) StartAnimation(UsualTime);
    }

    private IEnumerator<Wait> Punch(float time)
    {
        animating = true;
        try
        {
            var scale = 1f;
            var grows = true;
            while (animating)
            {
                scale += (grows ? 1 : -1) * (largest - 1) / time * (float)Clock.Current.Delta;
                grows = grows ? scale < largest : scale <= 1;
                Object.LocalScale = new Vector3(scale);
                yield return Wait.Frame;
            }
        }
        finally
        {
            animating = false;
            if (Object.IsAlive()) Object.LocalScale = Vector3.One;
        }
    }
}
