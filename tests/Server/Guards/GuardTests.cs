using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Makes the calls of <see cref="Guards"/>.</summary>
public sealed class GuardTests : IDisposable
{
    private readonly TestServer server = new(isStill: true);
    private readonly AnyCall calls;

    public GuardTests() => calls = new AnyCall(server);

    public void Dispose()
    {
        calls.Dispose();
        server.Dispose();
    }

    [Fact]
    public async Task A_refused_call_says_why_and_changes_nothing()
    {
        server.Pass(RichWorld.Finals - TestServer.Noon);
        var player = RichWorld.Settle(server).Admiral;
        server.As(player, Guards.Prepare);
        // What can wait gets its turn between two calls.
        player.Until(() => server.As(player, static ask => ask.World.NextReminder(ask.Now, canWait: true) == null));
        var faults = await Try(player, Guards.OnShip);
        player.LogIn(aboard: true);
        faults.AddRange(await Try(player, Guards.AtStarbase));
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private async Task<List<string>> Try(TestPlayer player, IEnumerable<Guard> guards)
    {
        var (faults, before) = (new List<string>(), server.As(player, static ask =>
        {
            // What is due happens now.
            _ = ask.Ship;
            return new Snapshot(TestServer.StoreOf(ask));
        }));
        foreach (var guard in guards)
        {
            var (fields, arranged) = server.As(player, ask =>
            {
                before.Restore();
                var fields = guard.Arrange(ask);
                Guards.SaveAll(ask);
                ask.World.Commit();
                return (FieldsOf(fields), new Snapshot(TestServer.StoreOf(ask), "arranged"));
            });
            var answer = await calls.Make(guard.Path, player, fields);
            var message = XElement.Parse(answer).Attribute("errorMessage")?.Value ?? "nothing";
            if (!Regex.IsMatch(message, PatternOf(guard.Sentence)))
                faults.Add($"{guard} should say \"{guard.Sentence}\", and says \"{message}\"");
            if (server.As(player, _ => arranged.Changes().ToList()) is { Count: > 0 } changes)
                faults.Add($"{guard} changes {string.Join(", ", changes)}");
        }
        return faults;
    }

    private static Dictionary<string, string> FieldsOf(object fields) => fields.GetType().GetProperties()
        .ToDictionary(static field => field.Name,
            field => Convert.ToString(field.GetValue(fields), CultureInfo.InvariantCulture)!,
            StringComparer.OrdinalIgnoreCase);

    /// <summary>A refusal arrives as English players read it, with its placeholders filled.</summary>
    private static string PatternOf(string sentence) =>
        $"^{Regex.Replace(Regex.Escape(LocalizationManager.InEnglish(sentence)), @"\\{\d}", ".+")}$";
}
