using Quorvane.Engine;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane;

/// <summary>Opens every scenario in its windows, inspects it and lays all pictures on one sheet.</summary>
internal static class Look
{
    public static int AtAll(string folder, string? only, string language, RaylibWindow window)
    {
        Directory.CreateDirectory(folder);
        var scenarios = typeof(Scenario).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Scenario)) && !t.IsAbstract)
            .Select(t => (Scenario)Activator.CreateInstance(t)!).Where(s => only == null || s.Name.Contains(only, StringComparison.OrdinalIgnoreCase))
            .OrderBy(s => s.Name, StringComparer.Ordinal).ToArray();
        if (scenarios.Length == 0)
        {
            Console.Error.WriteLine($"There is no scenario \"{only}\".");
            return 1;
        }
        using var world = new LookWorld(language);
        var pictures = new List<string>();
        var mistakes = 0;
        foreach (var scenario in scenarios)
        {
            foreach (var (width, height) in scenario.Windows)
            {
                var picture = Path.Combine(folder, $"{scenario.Name}-{width}.png");
                foreach (var mistake in AtOne(scenario, world, window, width, height, picture))
                {
                    mistakes++;
                    Console.Error.WriteLine($"{scenario.Name} at {width} x {height}: {mistake}");
                }
                pictures.Add(picture);
            }
        }
        window.FinishPictures();
        ContactSheet.Save(pictures, Path.Combine(folder, "all.png"));
        Console.WriteLine($"{scenarios.Length} looked at, {mistakes} mistakes: {Path.Combine(folder, "all.png")}");
        return mistakes == 0 ? 0 : 1;
    }

    private static List<string> AtOne(Scenario scenario, LookWorld world, RaylibWindow window, int width, int height, string picture)
    {
        using var session = new Session();
        using var scope = session.Use();
        var mistakes = new List<string>();
        Log.Current.Add(line =>
        {
            if (line.Level == LogLevel.Error) mistakes.Add(line.Text);
        });
        var game = new SteppedGame(width, height, LookWorld.Noon);
        world.Enter(game);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = Canvas.ScaleFor(Screen.Current.Size);
        try
        {
            scenario.Open(canvas.Object);
        }
        catch (Exception e)
        {
            // The others are still worth a look.
            Log.Error($"{e.Message}\n{e.StackTrace}");
        }
        for (var i = 0; i < scenario.Frames; i++) game.Frame();
        mistakes.AddRange(LayoutInspector.Inspect());
        if (!scenario.ShowsFailure) mistakes.AddRange(World.Current.FindAll<AlertPanel>().Where(static alert => alert.IsRunning && alert.IsError).Select(static alert => $"An alert covers it: {alert.message.Text}"));
        game.Save(window, picture, waits: false);
        window.FreeTextures();
        return mistakes;
    }
}
