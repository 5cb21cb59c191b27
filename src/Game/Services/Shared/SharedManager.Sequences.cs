/*
 * Runs queued actions one after another without a central loop. A caller fills a queue through
 * CompileAndRunActions, which starts the first action, and that action is expected to call a step
 * method here with the same queue. The step takes out and runs the next action when its tween
 * ends, or at once if it has none. An action that never hands the queue on therefore halts the
 * chain.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Chains of small animations: each step of a queue runs the next one when it has ended.</summary>
public partial class SharedManager
{
    private readonly Dictionary<string, Queue<Action>> actionQueues = [];

    public static void RunActionSequence(Queue<Action>? queue)
    {
        // The action leaves the queue before it runs, so a step that continues at once finds its
        // successor in front. A null or empty queue simply ends the chain.
        if (queue != null && queue.TryDequeue(out var next)) next();
    }

    public static void CompileAndRunActions(Queue<Action> queue, params ReadOnlySpan<Action> actions)
    {
        foreach (var action in actions) queue.Enqueue(action);
        RunActionSequence(queue);
    }

    /// <summary>The name lets the rest of the queue be stopped.</summary>
    public static void CompileAndRunActions(string queueName, Queue<Action> queue, params ReadOnlySpan<Action> actions)
    {
        // Registered before the start, because the first action may already stop the queue by
        // name. With a single action the queue is empty right after the start, even if its tween
        // still runs, so nothing is left to clear and the name goes.
        var named = Instance.actionQueues;
        if (queueName.Length > 0) named[queueName] = queue;
        CompileAndRunActions(queue, actions);
        if (queue.Count == 0) named.Remove(queueName);
    }

    public static void StopActionQueue(string actionQueueName)
    {
        // Only waiting actions are dropped. The step under way plays to its end and then finds the
        // queue empty.
        if (Instance.actionQueues.Remove(actionQueueName, out var queue)) queue.Clear();
    }

    public static void MoveToAction(Queue<Action> queue, SceneObject target, Vector3 position, float time,
        Ease easeType = Ease.Linear, bool isLocal = false) =>
            Next(queue, isLocal ? target.MoveLocalTo(position, time) : target.MoveTo(position, time), easeType);

    /// <summary>
    /// The goal is counted from the position at the time of the call, so a call inside a queued
    /// action starts from where earlier steps left the object.
    /// </summary>
    public static void MoveByAction(Queue<Action> queue, SceneObject target, Vector3 amount, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.MoveTo(target.Position + amount, time), easeType);

    /// <summary>
    /// Adds to the scale rather than multiplying: 1 with an amount of 0.5 ends at 1.5.
    /// </summary>
    public static void ScaleByAction(Queue<Action> queue, SceneObject target, Vector3 scale, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.ScaleTo(target.LocalScale + scale, time), easeType);

    public static void ScaleToAction(Queue<Action> queue, SceneObject target, Vector3 scale, float time,
        Ease easeType = Ease.Linear) =>
            Next(queue, target.ScaleTo(scale, time), easeType);

    public static void DestroyAction(Queue<Action> queue, SceneObject? target) =>
        RunAction(queue, () => target.OrNone()?.Destroy());

    public static void DeactivateAction(Queue<Action> queue, SceneObject? target) => RunAction(queue, () =>
    {
        // The object may have gone while earlier steps ran. The chain continues either way.
        if (target.IsAlive()) target.Active = false;
    });

    public static void RunActionSequenceAction(Queue<Action> queue, Action action) => RunAction(queue, action);

    public static void RunAction(Queue<Action>? queue, Action? action)
    {
        action?.Invoke();
        RunActionSequence(queue);
    }

    private static void Next(Queue<Action> queue, Tween step, Ease ease) =>
        step.With(ease).Then(() => RunActionSequence(queue));
}
