/*
 * Calls the inherited Switch with on: false, whether triggered or called directly.
 */
namespace Quorvane.Game;

public sealed class DeactiveTargetEvent : TargetEvent
{
    public void TriggerDeactiveTarget() => Switch(on: false);
    protected override void Trigger() => TriggerDeactiveTarget();
}
