using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Carries a callback across work that takes time. It runs at most once, and only while the object that asked still lives.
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

    public virtual void Invoke()
    {
        if (CurrentState == State.Waiting && _completionAction is { } action && AttachedObject.IsAlive())
        {
            CurrentState = State.Completed;
            action();
        }
        Invalidate();
    }

    /// <summary>Whoever asked no longer wants to know.</summary>
    public virtual void Invalidate()
    {
        if (CurrentState != State.Completed) CurrentState = State.Invalidated;
        _completionAction = null;
        AttachedObject = null;
    }
}
