using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Server.Tests;

/// <summary>What game and server say to each other and to the player.</summary>
public sealed partial class BothSidesTests
{
    /// <summary>Newer calls bring everything that these do.</summary>
    private static readonly string[] CalledOnlyByOlderGames =
    [
        "/DesignService/ListAllDesigns7", "/MissionService/ListCompletedMissionEvents"
    ];

    /// <summary>The address of the server itself, without a path, as "AppStore" may name it.</summary>
    private const string FrontPage = "/";

    private const string SharedRefusal = "You have reached today's limit.";

    [GeneratedRegex("""(?<=")/[\w/-]+(?=["?])""")]
    private static partial Regex Written { get; }

    /// <summary>A search for a path in the server's log finds its caller.</summary>
    [Fact]
    public void Every_path_that_the_game_calls_is_an_action_and_vice_versa()
    {
        var written = new[] { "Game", "Screens" }.SelectMany(static project => Directory.EnumerateFiles(
            Path.Combine(AppFiles.Folder("src"), project), "*.cs", SearchOption.AllDirectories))
            .SelectMany(static file => Written.Matches(File.ReadAllText(file)).Select(static path => path.Value))
            .ToHashSet();
        Assert.Empty(
            written.Where(static path => path.Contains("Service/", StringComparison.Ordinal)).Except(ActionList.Paths));
        Assert.Empty(ActionList.Paths.Where(static path => !path.StartsWith("/TestService/", StringComparison.Ordinal))
            .Except(written).Except(CalledOnlyByOlderGames).Except([FrontPage]));
    }

    /// <summary>Otherwise the sentence's condition would exist twice, too, and one day the two would differ.</summary>
    [Fact]
    public void A_refusal_used_by_both_game_and_server_is_written_only_once()
    {
        var refusals = SourceText.OfServer.Select(static text => text.Value)
            .Where(static text => text.Contains(' ') && ShownTexts.HasWords(text) && text != SharedRefusal)
            .ToHashSet();
        Assert.Empty(
            SourceText.All.Where(text => refusals.Contains(text.Value)).Select(static text => (text.Value, text.From)));
    }
}
