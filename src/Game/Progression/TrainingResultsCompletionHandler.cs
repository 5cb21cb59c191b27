/*
 * Guards a training callback so that it depends on its owners still being alive. A constructor
 * stores the callback with one owner or a list of them; Invoke hands both callback and liveness to
 * the inherited Report.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports a trained crew member to the caller, once.</summary>
public sealed class TrainingResultsCompletionHandler : CompletionHandler
{
    public delegate void Trained(QVCharacter? trainedQVCharacter, bool xpOverride, CompletionHandler? endAction,
        QVServerMessage? error);

    private Trained? completionAction;

    public TrainingResultsCompletionHandler(SceneObject owner, Trained action)
    {
        AttachedObject = owner;
        completionAction = action;
    }

    /// <summary>Makes a handler that reports only while all owners live.</summary>
    public TrainingResultsCompletionHandler(List<SceneObject> owners, Trained action)
    {
        AttachedObjects = owners;
        completionAction = action;
    }

    /// <summary>
    /// A list, if set, decides alone: one dead owner makes the check false, and an empty list
    /// passes. Without a list, the single owner is asked.
    /// </summary>
    public void Invoke(QVCharacter? trainedQVCharacter, bool xpOverride, CompletionHandler? endAction,
        QVServerMessage? error) =>
            Report(completionAction,
                AttachedObjects?.TrueForAll(static owner => owner.IsAlive()) ?? AttachedObject.IsAlive(),
                report => report(trainedQVCharacter, xpOverride, endAction, error));

    public override void Invalidate()
    {
        // From here on, Invoke has no callback to pass on.
        base.Invalidate();
        completionAction = null;
        AttachedObjects = null;
    }
}
