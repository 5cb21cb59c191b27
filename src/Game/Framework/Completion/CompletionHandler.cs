using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Carries a callback across work that takes time. It runs at most once, and only while the object that asked is still
/// alive. Kinds that report more than "done" are in the same folder.
/// </summary>
public class CompletionHandler
{
    public enum State { Waiting, Invalidated, Completed }

    private Action? _completionAction;

    public CompletionHandler() { }

    public CompletionHandler(SceneObject? owner, Action? action)
    {
        AttachedObject = owner;
        _completionAction = action;
    }

    public State CurrentState { get; protected set; }
    public SceneObject? AttachedObject { get; protected set; }
    public List<SceneObject>? AttachedObjects { get; protected set; }

    /// <summary>
    /// Nobody is waiting for a report: there was one, or the callback's owner is gone or has withdrawn.
    /// </summary>
    internal bool IsForNobody => CurrentState != State.Waiting || AttachedObject is { IsDestroyed: true };

    public virtual void Invoke() => Report(_completionAction, static action => action());

    /// <summary>The callback's owner no longer wants to know.</summary>
    public virtual void Invalidate()
    {
        if (CurrentState != State.Completed) CurrentState = State.Invalidated;
        _completionAction = null;
        AttachedObject = null;
    }

    protected void Report<TCallback>(TCallback? callback, Action<TCallback> call) where TCallback : Delegate =>
        Report(callback, AttachedObject.IsAlive(), call);

    /// <summary>Completed before the callback runs: it may lead back here.</summary>
    protected void Report<TCallback>(TCallback? callback, bool ownersLive, Action<TCallback> call)
        where TCallback : Delegate
    {
        if (CurrentState == State.Waiting && callback != null && ownersLive)
        {
            CurrentState = State.Completed;
            call(callback);
        }
        Invalidate();
    }
}
