/*
 * Calls Switch(true) on each trigger, whether it comes from the base class or from a direct call.
 */
namespace Quorvane.Game;

public sealed class ActiveTargetEvent : TargetEvent
{
    public void TriggerActiveTarget() => Switch(true);
    protected override void Trigger() => TriggerActiveTarget();
}
