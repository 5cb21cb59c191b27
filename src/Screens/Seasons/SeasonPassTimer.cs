using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A text that counts down to the end of the season.</summary>
public sealed class SeasonPassTimer : Component
{
    protected override void OnEnabled() => Run(CountDown(Get<Label>()!));

    private static IEnumerator<Wait> CountDown(Label label)
    {
        while (SeasonManager.CurrentActiveSeasonDesign is { } season)
        {
            // The end is kept as a date. The season's design goes on to its next round then, and
            // "Expired" would never show.
            var end = season.EndDate;
            while (SharedManager.CurrentTime() < end)
            {
                label.Text = SharedManager.ConvertTimeToString((int)(end - SharedManager.CurrentTime()).TotalSeconds);
                yield return Wait.Seconds(1);
            }
            label.Text = "Expired".Translate();
            yield return Wait.Seconds(1);
        }
        label.Text = "Expired".Translate();
    }
}
