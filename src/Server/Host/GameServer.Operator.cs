using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>The operator's commands to the server.</summary>
public sealed partial class GameServer
{
    /// <summary>
    /// Gives an operator's command to the server that has the world open. If none has, the world is opened for the
    /// command, and nobody gets in.
    /// </summary>
    /// <returns>What was done. An obstacle is thrown.</returns>
    public static async Task<string> Say(ServerOptions options)
    {
        var answer = await OperatorDoor.Ask(options.Data, options.Command) ?? await DoAlone(options);
        return answer.IsDone ? answer.Text : throw new ArgumentException(answer.Text);
    }

    /// <summary>On a full disk the game goes on without the operator's commands.</summary>
    private void OpenDoor()
    {
        using var scope = session.Use();
        try
        {
            door = new OperatorDoor(options.Data, Url);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Operators can't send commands to this server: {e.Message}");
        }
    }

    private static async Task<OperatorDoor.Answer> DoAlone(ServerOptions options)
    {
        // A mistyped folder must not begin a new world.
        if (!File.Exists(WorldCopies.WorldIn(options.Data)))
            throw new IOException($"There is no world in {options.Data}.");
        await using var server = Open(options with { FriendsPort = null });
        return await server.Do(options.Command);
    }

    /// <summary>
    /// Carries out the command and nothing else that may be due, such as the day's copy of the world: if root gave the
    /// command, that copy would be root's, and the server's own user couldn't go on with it.
    /// </summary>
    private Task<OperatorDoor.Answer> Do(string[] command) => turns.Do(() =>
    {
        try
        {
            var text = Act(playerId: 0, ask => OperatorCommands.Do(ask, command));
            var words = command.Select(static word => word.Contains(' ') ? $"\"{word}\"" : word);
            Log.Info($"The operator's command: {string.Join(' ', words)}");
            return new OperatorDoor.Answer(text, IsDone: true);
        }
        catch (Refusal refusal)
        {
            return new OperatorDoor.Answer(refusal.Fill(refusal.Message), IsDone: false);
        }
        catch (Exception e)
        {
            Log.Error($"The operator's command {command.FirstOrDefault()} failed: {e.Message}", e);
            StopIfDamaged(e);
            return new OperatorDoor.Answer($"It failed: {e.Message}", IsDone: false);
        }
    });
}
