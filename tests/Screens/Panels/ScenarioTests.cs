using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed partial class ScenarioTests
{
    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Number { get; }

    /// <summary>
    /// What <c>./look</c> finds, but without a window, and in the size with the least room. Then "+" and "−" are
    /// pressed.
    /// </summary>
    [Fact]
    public void No_screen_has_a_mistake() => Parts.Run(4, part =>
    {
        using var world = new LookWorld();
        var mistakes = new List<string>();
        foreach (var scenario in LookWorld.Scenarios.Where((_, at) => at % 4 == part))
        {
            var (width, height) = scenario.Windows[0];
            mistakes.AddRange(world.Inspect(scenario, width, height, PressSteps)
                .Select(mistake => $"{scenario.Name}: {mistake}"));
        }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    });

    /// <summary>
    /// Presses "+" twice and "−" once wherever there are both. An amount that doesn't follow is an error in the log.
    /// </summary>
    private static void PressSteps(SteppedGame game)
    {
        var hand = new Hand(game.Window, game.Frame);
        foreach (var plus in World.Current.FindAll<Button>().Where(static button => Shows(button, "icon.plus")))
        {
            var row = plus.Object.Parent!;
            var minus = row.GetAll<Button>().Find(static button => Shows(button, "icon.minus"));
            if (minus == null || !plus.IsUsable) continue;
            var (slider, texts) = (row.GetBelow<Slider>(), World.Current.FindAll<Label>());
            List<double[]> seen = [Read()];
            foreach (var button in (Button[])[plus, plus, minus])
            {
                hand.Click(button.Object);
                seen.Add(Read());
            }
            if (slider != null && !Follows(0))
                Log.Error($"\"+\", \"+\" and \"−\" move the slider to {string.Join(", ", seen.Select(static amounts => amounts[0]))}: {plus.Object.Source}");
            else if (!Enumerable.Range(1, texts.Count).Any(Follows))
                Log.Error($"No text shows what \"+\", \"+\" and \"−\" do: {plus.Object.Source}");

            double[] Read() => [slider?.Value ?? 0, .. texts.Select(static text => FirstNumber(text.Text))];
            bool Follows(int at) =>
                seen[0][at] < seen[1][at] && seen[1][at] < seen[2][at] && seen[2][at] > seen[3][at];
        }
    }

    private static bool Shows(Button button, string icon) =>
        button.Object.GetAll<Image>().Exists(image => image.Sprite?.Name == icon);

    private static double FirstNumber(string text) =>
        Number.Match(text) is { Success: true } found ? double.Parse(found.Value, CultureInfo.InvariantCulture) : 0;
}
