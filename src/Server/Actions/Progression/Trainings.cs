using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What training brings.</summary>
internal static class Trainings
{
    /// <summary>
    /// Draws the gains: between the least and the most that the training promises, never beyond what the crew member
    /// can still learn.
    /// </summary>
    public static List<(TrainingStat Stat, int Points)> Draw(Ask ask, QVMainCharacter member, TrainingDesign training)
    {
        var gains = new List<(TrainingStat, int)>();
        var space = member.TotalTrainingCapacity - member.TrainingUsed;
        foreach (var stat in TrainingGain.Stats.Where(stat => training.ChanceOf(stat) > 0))
        {
            var (min, max) = TrainingGain.Of(member, training, stat);
            var points = Math.Min(ask.Random.Next(min, Math.Max(min, max) + 1), space);
            if (points < 1) continue;
            space -= points;
            gains.Add((Enum.Parse<TrainingStat>(stat.ToString()), points));
        }
        return gains;
    }

    /// <summary>Gives each point a moment of its own.</summary>
    public static List<Training> Spread(Ask ask, List<(TrainingStat Stat, int Points)> gains, int seconds) =>
        [.. gains.SelectMany(gain => Enumerable.Range(0, gain.Points).Select(_ => new Training(gain.Stat,
            ask.Random.Next(1, Math.Max(2, seconds))))).OrderBy(static point => point.Seconds)];

    /// <summary>
    /// Ends training after so many seconds: what was gained until then stays, and so does what it cost in strength.
    /// </summary>
    public static void End(Ask ask, QVMainCharacter member, TrainingDesign training, double after)
    {
        var share = training.Duration < 1 ? 1 : Math.Clamp(after / training.Duration, 0, 1);
        member.TrainingData.RemoveAll(gained => share < 1 && gained.Seconds > after);
        member.UpdateStatsWithTrainingData();
        Learn(member, (int)(training.XpChance * share));
        member.Fatigue = Math.Min(100, member.Fatigue + (int)(training.Fatigue * share));
        if (member.TrainingEndDate > ask.Now) member.TrainingEndDate = ask.Now;
        member.TrainingDesignId = 0;
        member.TrainingDataString = "";
        ask.Save(member);
    }

    /// <summary>Adds experience, never beyond the highest level.</summary>
    public static void Learn(QVMainCharacter member, int xp) =>
        member.Xp = Math.Max(member.Xp, Math.Min(checked(member.Xp + xp), CharacterManager.GetXPRequired(
            CharacterManager.MAX_CHARACTER_LEVEL, member.CharacterDesign?.Rarity ?? Rarity.Common)));
}
