using System.Diagnostics;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>How a call is answered. The actions themselves are in <c>src/Server/Actions</c>.</summary>
public sealed partial class GameServer
{
    private const int MaxPathLength = 80;

    /// <summary>Players feel it when a turn takes this many seconds.</summary>
    private const double LongTurn = 0.5;

    /// <summary>Players feel it when a call waits this many seconds for its slow work to begin.</summary>
    private const double LongWait = 3;

    private readonly LogThrottle throttle = new();

    /// <param name="left">Cancelled when the caller has hung up.</param>
    private Task<string> Answer(string path, Fields fields, CancellationToken left) =>
        SlowWork.Around(() => turns.Do(() => Answer(path, fields), left), fields.Results,
            waited => NoteWait(path, waited.TotalSeconds), left);

    private string Answer(string path, Fields fields)
    {
        try
        {
            DoWhatIsDue();
            var answer =
                Timed(Shown(path), () => Run(path, new Ask(world, fields, random, options, push), fields.Error));
            LookAgainSoon();
            return answer;
        }
        catch (SqliteException e)
        {
            // The reminders couldn't be read.
            StopIfDamaged(e);
            throw;
        }
    }

    private void NoteWait(string path, double seconds)
    {
        if (seconds <= LongWait) return;
        using (session.Use())
            throttle.Write(player: 0, "waited",
                string.Create(CultureInfo.InvariantCulture, $"{Shown(path)} waited {seconds:0.0} s for its turn"));
    }

    /// <summary>
    /// Runs a piece of work under a name, with which the world's notes begin. It is logged if it takes long: all calls
    /// wait for it.
    /// </summary>
    private T Timed<T>(string what, Func<T> work)
    {
        var started = Stopwatch.GetTimestamp();
        world.Work = what;
        try
        {
            return work();
        }
        finally
        {
            var seconds = Stopwatch.GetElapsedTime(started).TotalSeconds;
            if (seconds > LongTurn)
            {
                var others = turns.Waiting;
                Log.Info(string.Create(CultureInfo.InvariantCulture,
                    $"{what} took {seconds:0.0} s, and {others} {(others == 1 ? "other" : "others")} waited"));
            }
        }
    }

    /// <summary>Acts as a player between two calls, for tests that need what takes long to earn.</summary>
    internal Task<T> ActAs<T>(int playerId, Func<Ask, T> work) => turns.Do(() =>
    {
        DoWhatIsDue();
        return Act(playerId, work);
    });

    /// <summary>Does a piece of work for a player, to its end or as if it had never begun.</summary>
    private T Act<T>(int playerId, Func<Ask, T> work)
    {
        var ask = new Ask(world, Fields.ParseJson(""), random, options, push).Of(playerId);
        CurrentPlayer.Instance = new Asker(ask);
        try
        {
            var result = work(ask);
            ask.Commit();
            return result;
        }
        catch
        {
            world.Undo();
            throw;
        }
    }

    /// <summary>Runs one action to its end, or as if it had never begun.</summary>
    private string Run(string path, Ask ask, string? error)
    {
        try
        {
            CurrentPlayer.Instance = new Asker(ask);
            if (error != null) throw new Refusal(error);
            var action = ActionList.Find(path) ?? throw new Refusal("This action is unknown.");
            if (!action.Open) ask.Identify();
            turns.CountFor(ask.Taker is not 0 and var taker ? $"{taker}" : null, path);
            if (!action.Open) ask.CheckPermission(action);
            var text = AchievementProgressions.AddTo(ask, action.Run(ask))
                .Write(ActionList.RootOf(path), ask.PlayerId, ask.OwnFleetId);
            ask.Commit();
            return text;
        }
        catch (SlowWork)
        {
            world.Undo();
            throw;
        }
        catch (OverflowException)
        {
            world.Undo();
            NoteRefusal(path, ask, "more than a number holds");
            return Failure(path, ask.Translated("That is more than anybody can hold."), ErrorCode.Warning, []);
        }
        catch (Refusal refusal)
        {
            world.Undo();
            if (refusal.IsPersonal) NoteRefusal(path, ask, $"{refusal.Code}");
            else NoteRefusal(path, ask, refusal.Message, refusal.Fill(refusal.Message));
            return Failure(path, refusal.Fill(ask.Translated(refusal.Message)), refusal.Code, refusal.Values);
        }
        catch (Exception e) when (e is not Turns.NotYet)
        {
            world.Undo();
            Log.Error($"{Shown(path)} failed for player {ask.PlayerId}: {e.Message}", e);
            StopIfDamaged(e);
            // Nobody else could do anything about the disk.
            var failure = options.IsPlayersOwn && Store.IsDiskFull(e)
                ? new Refusal(Device.DiskFull) { Filling = [Device.MinFreeSpace] }
                : new Refusal(QVServerMessage.Unknown);
            return Failure(path, failure.Fill(ask.Translated(failure.Message)), ErrorCode.NonCriticalError, []);
        }
    }

    /// <summary>
    /// Counts by the sentence: the path is a stranger's choice, and if only the player counted, a flood would hide
    /// guesses at passwords.
    /// </summary>
    private void NoteRefusal(string path, Ask ask, string sentence, string? filled = null) =>
        throttle.Write(ask.PlayerId, sentence,
            $"{Shown(path)} refused for player {ask.PlayerId}: {filled ?? sentence}");

    /// <summary>A path for the log, cut if it is long: strangers choose what they call.</summary>
    private static string Shown(string path) => path.Length > MaxPathLength ? path[..MaxPathLength] + "..." : path;

    private static string Failure(string path, string message, ErrorCode code,
        IEnumerable<(string Name, object Value)> values)
    {
        var reply = new Reply { ["errorMessage"] = message };
        if (code != ErrorCode.NoError) reply["errorCode"] = (int)code;
        foreach (var (name, value) in values) reply[name] = value;
        return reply.Write(ActionList.RootOf(path), playerId: 0);
    }
}
