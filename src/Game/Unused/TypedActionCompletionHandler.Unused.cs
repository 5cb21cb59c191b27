using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports one value, to one owner or to a group in which all must still be alive.</summary>
public sealed class TypedActionCompletionHandler<T> : CompletionHandler
{
    private Action<T?>? completionAction;

    public TypedActionCompletionHandler(SceneObject? owner, Action<T?>? action)
    {
        AttachedObject = owner;
        completionAction = action;
    }

    public TypedActionCompletionHandler(List<SceneObject> owners, Action<T?>? action)
    {
        AttachedObjects = owners;
        completionAction = action;
    }

    public override void Invoke() => Invoke(default);

    public void Invoke(T? result) =>
        Report(completionAction, AttachedObjects?.TrueForAll(static o => o.IsAlive()) ?? AttachedObject.IsAlive(),
            report => report(result));

    /// <summary>This empties the caller's list, too.</summary>
    public override void Invalidate()
    {
        base.Invalidate();
        completionAction = null;
        AttachedObjects?.Clear();
        AttachedObjects = null;
    }
}
