/*
 * Switches its target on, either when the event triggers or by a direct call.
 */
namespace Quorvane.Game;

public sealed class ActiveTargetEvent : TargetEvent
{
    public void TriggerActiveTarget() => Switch(on: true);
    protected override void Trigger() => TriggerActiveTarget();
}
