/*
 * Keeps one timer for each active situation and one for the engagement cooldown. Enabling the
 * strip subscribes to updates, rebuilds the timers and starts a loop that calls AskForNext every
 * five seconds. Each update then matches the timers to the active situations, and disabling ends
 * the subscription.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A strip with what is happening in the world now, and until when.</summary>
public sealed class SituationTimerPanel : Component
{
    private const double FadeTime = 0.5, FollowTime = 5;

    private readonly Dictionary<int, SituationTimerButton> situationTimers = [];
    private SituationTimerButton? engagementSituationTimer;

    public Template timer = null!;

    public void InitializeSituationTimers()
    {
        Object.DestroyChildren();
        // The references are dropped along with the destroyed children, so that the update below
        // makes new timers.
        situationTimers.Clear();
        engagementSituationTimer = null;
        UpdateSituationTimers();
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Alpha = 0;
        group.FadeTo(1, FadeTime);
    }

    public void UpdateSituationTimers()
    {
        var active = SituationManager.Instance.GetActiveSituations();
        // Finds timers that have run out and destroyed themselves, and those whose situation is no
        // longer active. ToList makes a copy, since the loop removes entries from the dictionary
        // it is searching.
        foreach (var (id, gone) in situationTimers.Where(shown => !shown.Value.IsAlive()
            || !active.Exists(situation => situation.SituationId == shown.Key)).ToList())
        {
            gone.OrNull()?.Object.Destroy();
            situationTimers.Remove(id);
        }
        CreateEngagementSituationTimer();
        foreach (var situation in active)
        {
            if (!situationTimers.TryGetValue(situation.SituationId, out var shown))
            {
                shown = timer.Make<SituationTimerButton>(Object);
                situationTimers[situation.SituationId] = shown;
            }

            // Timers that already exist are set again too, so a changed end date is taken over.
            shown.SetSituationTimer(situation);
        }
    }

    /// <summary>Shows how long the player can't join another engagement.</summary>
    public void CreateEngagementSituationTimer()
    {
        var end = UserManager.Instance.user.EngagementCooldownEndDate;
        // Keeps a living cooldown timer as it is. Once it has destroyed itself, a later cooldown
        // gets a new one.
        if (engagementSituationTimer.IsAlive() || end <= SharedManager.CurrentTime()) return;

        engagementSituationTimer = timer.Make<SituationTimerButton>(Object);
        engagementSituationTimer.StartCooldownTimer(end);
        // Puts the cooldown ahead of the situations, whenever it was added.
        engagementSituationTimer.Object.SetFirst();
    }

    protected override void OnEnabled()
    {
        SituationManager.situationUpdatedDelegate.Add(this, UpdateSituationTimers);
        InitializeSituationTimers();
        Run(Follow());
    }

    private static IEnumerator<Wait> Follow()
    {
        while (true)
        {
            SituationManager.Instance.AskForNext();
            yield return Wait.Seconds(FollowTime);
        }
    }

    protected override void OnDisabled() => SituationManager.situationUpdatedDelegate.RemoveFor(this);
}
