using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Switches other objects on or off together.</summary>
public abstract class TargetEvent : Component
{
    public SceneObject[] targets = [];

    /// <summary>Does so whenever its own object is shown.</summary>
    public bool triggerOnStart;

    protected void Switch(bool on)
    {
        foreach (var target in targets)
        {
            if (target.IsAlive()) target.Active = on;
        }
    }

    protected abstract void Trigger();

    protected override void OnEnabled()
    {
        if (triggerOnStart) Trigger();
    }

    protected override void OnDisabled()
    {
        // Once hidden, it stays hidden: it triggers whenever somebody shows it, not when its parents are shown.
        if (triggerOnStart) Object.Active = false;
    }
}
