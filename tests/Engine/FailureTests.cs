using Quorvane.Engine;
using Quorvane.Kit;
using Xunit.Sdk;

namespace Quorvane.Tests;

public sealed class FailureTests
{
    [Fact]
    public void A_logged_error_hides_no_failure()
    {
        var failure = Assert.ThrowsAny<XunitException>(static () =>
        {
            using var game = new TestGame();
            Log.Error("A lamp is broken.");
            Assert.Fail("It is dark.");
        });
        Assert.Contains("It is dark.", failure.Message);
        Assert.Contains("A lamp is broken.", failure.Message);
    }

    [Fact]
    public void Text_written_by_others_cant_send_control_codes_to_the_terminal()
    {
        var (before, said) = (Console.Error, new StringWriter());
        Console.SetError(TextWriter.Synchronized(said));
        try
        {
            LogListeners.ToConsole(
                new(LogLevel.Warning, "A server says \e]52;c;ZXZpbA==\a\u009b2J", new IOException("\e[2J")));
        }
        finally
        {
            Console.SetError(before);
        }
        Assert.Contains("A server says", said.ToString(), StringComparison.Ordinal);
        Assert.DoesNotContain(said.ToString().ReplaceLineEndings(""), char.IsControl);
    }
}
