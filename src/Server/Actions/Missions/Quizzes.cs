using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Questions for players who attack without a rest: they have to show that they aren't a program.</summary>
internal static class Quizzes
{
    private const int ManyAttacks = 40, MaxMisses = 3;
    private static readonly TimeSpan Watched = TimeSpan.FromHours(1);

    /// <summary>The pause after too many wrong answers.</summary>
    public static readonly TimeSpan Locked = TimeSpan.FromMinutes(5);

    /// <summary>The open question, for a login or heartbeat.</summary>
    public static QVQuiz? Of(Ask ask) => ask.World.All<QVQuiz>(ask.PlayerId).FirstOrDefault();

    /// <summary>Refuses anything new until the question is answered.</summary>
    public static void CheckAnswered(Ask ask)
    {
        if (Of(ask) != null)
            throw new Refusal("Somebody has a question for you first. It will be here in a minute.", ErrorCode.Warning);
    }

    [AfterBattle]
    internal static void AskAfterMany(Ask ask, QVBattle battle, Verdict verdict)
    {
        var since = new[] { ask.Now - Watched, ask.Sortie.QuizDate }.Max();
        if (Of(ask) != null || ask.World.All<QVBattle>(ask.PlayerId)
                .Count(line => line.AttackingUserId == ask.PlayerId && line.BattleDate > since) < ManyAttacks)
            return;
        AskNew(ask);
    }

    [Action("/UserService/SubmitQuiz")]
    public static Reply Answer(Ask ask)
    {
        if (Of(ask) is not { } quiz || quiz.QuizId != ask.Int("quizId"))
            throw new Refusal("This question is closed.", ErrorCode.NonCriticalError);
        if (ask.Player.BlockAuthAttemptsUntilDate > ask.Now) throw Wrong(ErrorCode.RecaptchaFailedThreeTimes);
        var sortie = ask.Sortie;
        var given = ask.Text("answer", "").Split('|', StringSplitOptions.RemoveEmptyEntries).ToHashSet();
        ask.World.Delete<QVQuiz>(ask.PlayerId, quiz.QuizId);
        // A question that has been removed from the world can't be answered, so any answer is right.
        if (ask.World.Designs.Quizzes.FirstOrDefault(known => known.QuestionId == sortie.QuestionId) is not { } asked
            || given.SetEquals(Split(asked.Right)))
        {
            sortie.QuizDate = ask.Now;
            sortie.QuizMisses = 0;
            ask.Save(sortie);
            return new Reply { ask.Player };
        }
        sortie.QuizMisses++;
        var isThird = sortie.QuizMisses >= MaxMisses;
        if (isThird)
        {
            sortie.QuizMisses = 0;
            ask.Player.BlockAuthAttemptsUntilDate = ask.Now + Locked;
        }
        ask.Save(sortie);
        ask.Save(ask.Player);
        AskNew(ask);
        // The refusal below must not undo the count of wrong answers.
        ask.Commit();
        throw Wrong(isThird ? ErrorCode.RecaptchaFailedThreeTimes : ErrorCode.RecaptchaFailed);
    }

    /// <summary>Asks a new question. The game doesn't learn its number.</summary>
    public static void AskNew(Ask ask)
    {
        if (ask.World.Designs.Quizzes.Count == 0) return;
        var known = ask.World.Designs.Quizzes[ask.Random.Next(ask.World.Designs.Quizzes.Count)];
        var (right, wrong) = (Split(known.Right), Split(known.Wrong));
        ask.Random.Shuffle(wrong);
        string[] options = [.. right, .. wrong.Take(QVQuiz.MaxOptions - right.Length)];
        ask.Random.Shuffle(options);
        ask.Save(new QVQuiz
        {
            UserId = ask.PlayerId, QuizType = QuizType.Recaptcha,
            QuestionType = right[0].StartsWith("item", StringComparison.Ordinal)
                ? QuestionType.Item
                : QuestionType.Character,
            Question = ask.Translated(known.QuestionText), QuizDate = ask.Now,
            OptionsString = string.Join('|', options),
        });
        var sortie = ask.Sortie;
        sortie.QuestionId = known.QuestionId;
        ask.Save(sortie);
    }

    private static string[] Split(string answers) => answers.Split('|', StringSplitOptions.RemoveEmptyEntries);

    private static Refusal Wrong(ErrorCode code) => new("That wasn't it.", code);
}
