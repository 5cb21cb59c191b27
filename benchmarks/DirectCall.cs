using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quorvane.Game;
using Quorvane.Server;
using Quorvane.Server.Tests;

namespace Quorvane.Bench;

/// <summary>
/// Makes calls within one turn of the server, just as the server itself does. Nothing is kept, so the world can be put
/// back at once.
/// </summary>
internal sealed class DirectCall(TestServer server) : AnyCall(server)
{
    private readonly PushChannels channels = new();
    private Ask turn = null!;
    private Random random = new();

    /// <param name="ask">Of the turn.</param>
    public void Begin(Ask ask) => turn = ask;

    /// <summary>Restarts the random numbers from a seed.</summary>
    public void Reseed(int seed) => random = new Random(seed);

    public Ask Ask(string json = "") => new(turn.World, Server.Fields.ParseJson(json), random, turn.Options, channels);

    /// <summary>Ends a part of what was done. Returns false if a call has kept it, whatever comes after it.</summary>
    public bool End(string how)
    {
        try
        {
            TestServer.StoreOf(turn).Run(how);
            return true;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    protected override Task<string> Post(string path, Dictionary<string, string> sent)
    {
        var (ask, store) = (Ask(JsonSerializer.Serialize(sent)), TestServer.StoreOf(turn));
        CurrentPlayer.Instance = new Asker(ask);
        store.Change("savepoint call");
        try
        {
            var action = ActionList.Find(path)!;
            ask.Identify();
            ask.CheckPermission(action);
            AchievementProgressions.AddTo(ask, action.Run(ask));
            End("release call");
            return Task.FromResult("");
        }
        catch (Exception e) when (e is Refusal or SlowWork or OverflowException)
        {
            if (!End("rollback to call")) store.Undo();
            var reason = e is Refusal refusal ? refusal.Fill(refusal.Message) : e.Message;
            return Task.FromResult("errorMessage " + reason);
        }
    }
}
