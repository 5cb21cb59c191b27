using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class ReportTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SceneObject owner = new("Owner");
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(null, " True NoError"), InlineData("Full", "Full False NoError")]
    public void Any_server_message_is_a_failure(string? message, string report)
    {
        var handler =
            new QVSDownloadCompletionHandler(owner, (text, success, code, _) => calls.Add($"{text} {success} {code}"));
        for (var i = 0; i < 2; i++) handler.Invoke(message == null ? null : new QVServerMessage(message));
        Assert.Equal([report], calls);
    }

    [Fact]
    public void A_group_gets_no_report_once_one_of_its_members_is_gone()
    {
        var group = new List<SceneObject> { owner, new("Other") };
        group[1].Destroy();
        var handler = new TypedActionCompletionHandler<int>(group, number => calls.Add($"{number}"));
        handler.Invoke(1);
        Assert.Empty(calls);
        Assert.Empty(group);
        new TypedActionCompletionHandler<int>([], number => calls.Add($"{number}")).Invoke(2);
        Assert.Equal(["2"], calls);
    }

    [Fact]
    public void Downloads_report_their_object()
    {
        new QVSDownloadObjectCompletionHandler<string>(owner,
            (result, message, success, _) => calls.Add($"{result} {message} {success}")).Invoke("ship", "ok", true);
        new DownloadCompletionHandler(owner, (message, success, code) => calls.Add($"{message}{success} {code}"))
            .Invoke();
        new DownloadActionCompletionHandler<string>((result, _, _, _) => calls.Add($"{result}")).Invoke("anyway", "",
            true, 0);
        Assert.Equal(["ship ok True", "True -1", "anyway"], calls);
    }
}
