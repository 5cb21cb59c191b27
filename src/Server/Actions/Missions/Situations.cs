using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Events that happen to all players or to one for a few days, and raise what certain actions bring.</summary>
internal static class Situations
{
    /// <summary>The number that games read as "no limit".</summary>
    private const int WithoutLimit = 1000;

    /// <summary>All situations of the player, with what is left of them today.</summary>
    public static List<Situation> Of(Ask ask)
    {
        var all = ask.World.All<Situation>(World.Shared).Concat(ask.World.All<Situation>(ask.PlayerId))
            .Where(situation => situation.EndDate > ask.Now && situation.SituationDesign != null).ToList();
        foreach (var situation in all) situation.RemainingCount = Left(ask, situation.SituationDesign!);
        return all;
    }

    /// <summary>
    /// Begins a situation for one player. One that is already running is extended; one that can't happen again today is
    /// refused.
    /// </summary>
    public static Situation BeginFor(Ask ask, SituationDesign design, double seconds)
    {
        if (Left(ask, design) == 0) throw new Refusal("You have reached today's limit.", ErrorCode.Warning);
        var held =
            ask.World.All<Situation>(ask.PlayerId).Find(held => held.SituationDesignId == design.SituationDesignId);
        var from = held?.EndDate > ask.Now ? held.EndDate : ask.Now;
        var situation = held ?? new Situation
        {
            SituationDesignId = design.SituationDesignId, UserId = ask.PlayerId,
            SituationCategory = SituationCategory.User
        };
        situation.FromDate = ask.Now;
        situation.EndDate = from.AddSeconds(seconds);
        situation.RemainingCount = Left(ask, design);
        ask.Save(situation);
        return situation;
    }

    /// <summary>
    /// Begins a situation for all players. Those that are over or begin later are deleted, and so is an earlier one of
    /// the same design.
    /// </summary>
    public static void BeginForAll(Ask ask, int designId, DateTime from, DateTime to)
    {
        foreach (var old in ask.World.All<Situation>(World.Shared)
                .Where(old => old.EndDate <= from || old.FromDate > from || old.SituationDesignId == designId))
            ask.World.Delete<Situation>(World.Shared, old.SituationId);
        ask.World.Save(World.Shared, new Situation
        {
            SituationDesignId = designId, SituationCategory = SituationCategory.Global, FromDate = from, EndDate = to
        });
    }

    /// <summary>Lets an action bring more this time.</summary>
    /// <param name="of">
    /// What the action brings. If the percentage of it comes to 0, the situation isn't used up.
    /// </param>
    /// <returns>By how many percent.</returns>
    public static int TriggerPercent(Ask ask, TriggerType trigger, ChangeType change, int of = int.MaxValue) =>
        Trigger(ask, trigger, change, percent => (long)of * percent / 100 > 0).Sum();

    /// <summary>
    /// Triggers what comes with an action: each call draws again, and uses up what can happen only so often a day.
    /// </summary>
    /// <param name="hasEffect">Whether a number changes anything. One that doesn't isn't counted.</param>
    /// <returns>
    /// The numbers of everything that happens: percentages, points, seconds, or the id of what comes.
    /// </returns>
    public static List<int> Trigger(Ask ask, TriggerType trigger, ChangeType change, Predicate<int>? hasEffect = null)
    {
        var numbers = new List<int>();
        foreach (var situation in Of(ask))
        {
            if (situation is not { RemainingCount: > 0, SituationDesign: { } design } || situation.FromDate > ask.Now
                    || design.TriggerType != trigger || design.ChangeType != change)
                continue;
            _ = int.TryParse(design.ChangeArgumentString, NumberStyles.Integer, CultureInfo.InvariantCulture,
                out var number);
            if (hasEffect?.Invoke(number) == false || !CurrentPlayer.Instance.Meets(design.RequirementString)) continue;
            // A change that is certain needs no draw, which would shift all later ones.
            if (design.Chance < 100 && ask.Random.Next(100) >= design.Chance) continue;
            numbers.Add(number);
            if (design.DailyOccurrenceLimit > 0) Count(ask, situation, design);
        }
        return numbers;
    }

    private static void Count(Ask ask, Situation situation, SituationDesign design)
    {
        var happened = ask.Player.SituationOccurrences.ToDictionary(static entry => entry.resourceId,
            static entry => entry.quantity);
        happened[design.SituationDesignId] = happened.GetValueOrDefault(design.SituationDesignId) + 1;
        ask.Player.SituationOccurrencesString =
            string.Join('|', happened.Select(static entry => $"situation:{entry.Key}x{entry.Value}"));
        ask.Save(ask.Player);
        situation.RemainingCount = Left(ask, design);
        ask.TellChange(ask.PlayerId, situation);
    }

    private static int Left(Ask ask, SituationDesign design)
    {
        if (design.DailyOccurrenceLimit < 1) return WithoutLimit;
        var happened =
            ask.Player.SituationOccurrences.Find(entry => entry.resourceId == design.SituationDesignId)?.quantity ?? 0;
        return Math.Max(0, design.DailyOccurrenceLimit - happened);
    }
}
