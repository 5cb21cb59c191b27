/*
 * Starts a wait together with the component and destroys the object when it ends.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Destroys its object after a while.</summary>
public sealed class AutoDestroy : Component
{
    /// <summary>
    /// In seconds. Read when the wait begins, so a later change has no effect.
    /// </summary>
    public float delayTime = 2;

    protected override void OnStart() => Run(Wait());

    private IEnumerator<Wait> Wait()
    {
        yield return Engine.Wait.Seconds(delayTime);
        Object.Destroy();
    }
}
