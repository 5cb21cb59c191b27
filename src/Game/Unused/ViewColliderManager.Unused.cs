using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets a scene's view respond to the pointer.</summary>
public sealed class ViewColliderManager : TempSingleton<ViewColliderManager>
{
    protected override void OnCreated() => Object.GetOrAdd<PointerEvents>();

    public void SetEventTrigger(PointerKind triggerType, Action<PointerEvent> action) =>
        Object.GetOrAdd<PointerEvents>().AddEventTrigger(triggerType, action);
}
