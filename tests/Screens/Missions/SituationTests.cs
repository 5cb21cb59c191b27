/*
 * Checks that the situation and its button change with the day. The clock starts at 23:57 UTC and
 * six minutes lead to 00:03, so the strip made before midnight has to replace its button while it
 * is open.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class SituationTests : IDisposable
{
    private readonly HomeGame game = new(date: new DateTime(2026, 3, 4, 23, 57, 0, DateTimeKind.Utc));
    public void Dispose() => game.Dispose();

    [Fact]
    public void After_midnight_the_next_days_situation_is_shown()
    {
        var strip =
            Templates.Current.Get("Widgets/SituationTimerPanel").Make<SituationTimerPanel>(game.Home.GetMenuPanel());
        game.Settle();
        var today = Assert.Single(SituationManager.Instance.GetActiveSituations());
        game.Pass(TimeSpan.FromMinutes(6));
        var next = Assert.Single(SituationManager.Instance.GetActiveSituations());
        // The new situation ends exactly one day later, which shows that it isn't the old one
        // prolonged.
        Assert.Equal(today.EndDate.AddDays(1), next.EndDate);
        Assert.Single(strip.Object.GetAll<SituationTimerButton>());
    }
}
