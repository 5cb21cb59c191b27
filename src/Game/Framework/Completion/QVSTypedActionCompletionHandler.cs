/*
 * Hands one value to a callback, at most once and only while the owner is alive; Report then calls
 * Invalidate, which lets go of the callback.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports one value to its owner.</summary>
public sealed class QVSTypedActionCompletionHandler<T> : CompletionHandler
{
    private Action<T?>? completionAction;

    public QVSTypedActionCompletionHandler(SceneObject? owner, Action<T?>? action)
    {
        AttachedObject = owner;
        completionAction = action;
    }

    /// <summary>
    /// The inherited Invoke without a value finds no callback and only ends the wait.
    /// </summary>
    public void Invoke(T? result) => Report(completionAction, report => report(result));

    public override void Invalidate()
    {
        base.Invalidate();
        completionAction = null;
    }
}
