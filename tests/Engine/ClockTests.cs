/*
 * Sets the device's date back an hour and runs two seconds: DeviceUtc follows the change, while
 * Utc and MonotonicUtc have each gained just the two seconds.
 */
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class ClockTests
{
    [Fact]
    public void Setting_the_devices_date_back_holds_nothing_up()
    {
        using var game = new TestGame();
        game.Frame();
        var (clock, device) = (game.Clock, game.Clock.DeviceUtc);
        var (server, unbroken) = (clock.Utc, clock.MonotonicUtc);
        clock.SetDate(device.AddHours(-1));
        game.Frame(2);
        Assert.Equal(device.AddHours(-1).AddSeconds(2), clock.DeviceUtc);
        Assert.Equal((server.AddSeconds(2), unbroken.AddSeconds(2)), (clock.Utc, clock.MonotonicUtc));
    }
}
