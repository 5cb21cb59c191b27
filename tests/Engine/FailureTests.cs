using Quorvane.Engine;
using Quorvane.Kit;
using Xunit.Sdk;

namespace Quorvane.Tests;

public sealed class FailureTests
{
    [Fact]
    public void A_logged_error_hides_no_failure()
    {
        var told = Assert.ThrowsAny<XunitException>(static () =>
        {
            using var game = new TestGame();
            Log.Error("A lamp is broken.");
            Assert.Fail("It is dark.");
        });
        Assert.Contains("It is dark.", told.Message);
        Assert.Contains("A lamp is broken.", told.Message);
    }
}
