/*
 * Checks the chosen scenarios, saves a picture for each of their windows and joins the pictures
 * into one sheet. InspectAll splits the work among up to four processes: the first starts the
 * others with a "--part" number, inspects its own share, then adds their exit codes to its
 * mistakes. Shares go by index alone, so each process has to arrive at the same scenarios in the
 * same order.
 */
using System.Diagnostics;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane;

/// <summary>Opens every scenario in its windows, inspects it and lays all pictures on one sheet.</summary>
internal static class Look
{
    private const int MaxProcesses = 4, MinEach = 4, MaxExitCode = 255;

    public static int InspectAll(Options options, RaylibWindow window)
    {
        var folder = options.Look!;
        Directory.CreateDirectory(folder);
        var scenarios = LookWorld.Scenarios
            .Where(scenario => options.Only.Count == 0 || options.Only.Exists(only => Has(scenario, only))).ToArray();
        // Each requested name has to match at least one scenario; otherwise the run ends here,
        // before another process or a server starts.
        if (options.Only.Find(only => !scenarios.Any(scenario => Has(scenario, only))) is { } unknown)
        {
            // A misspelt name usually begins correctly.
            var names = LookWorld.Scenarios.Select(static scenario => scenario.Name).Order().ToList();
            var beginning = unknown[..Math.Min(unknown.Length, 4)];
            var alike = names.FindAll(name => name.StartsWith(beginning, StringComparison.OrdinalIgnoreCase));
            Console.Error.WriteLine(
                $"There is no scenario \"{unknown}\". Try {string.Join(", ", alike.Count > 0 ? alike : names)}.");
            return 1;
        }
        // A frame keeps one core busy, so several processes share the scenarios out. Each of the others reports its
        // number of mistakes as its exit code, of which a system keeps one byte.
        var processes = Math.Clamp(scenarios.Length / MinEach, 1, MaxProcesses);
        // With 10 scenarios there are 10 / 4 = 2 processes, and part 1 takes indexes 1, 3, 5, 7
        // and 9. The cap matters because 256 mistakes in one byte would come back as 0, which
        // means success.
        if (options.Part is { } part)
            return Math.Min(Inspect(scenarios.Where((_, i) => i % processes == part), options, window), MaxExitCode);
        var others = Enumerable.Range(1, processes - 1)
            .Select(other => Process.Start(ThisProgram.With([.. options.Arguments, "--part", $"{other}"]))!).ToList();
        // Part 0 is done here while the others run; waiting for them first would leave this
        // process idle.
        var mistakes = Inspect(scenarios.Where((_, i) => i % processes == 0), options, window);
        foreach (var other in others)
        {
            other.WaitForExit();
            mistakes += other.ExitCode;
            other.Dispose();
        }
        var sheet = Path.Combine(folder, "all.png");
        var pictures = from scenario in scenarios
                       from size in scenario.Windows
                       select PictureOf(scenario, size.Width, folder);
        ContactSheet.Save([.. pictures], sheet);
        Console.WriteLine($"Screens checked: {scenarios.Length}. Mistakes: {mistakes}. Pictures: {sheet}");
        return mistakes == 0 ? 0 : 1;
    }

    private static int Inspect(IEnumerable<Scenario> scenarios, Options options, RaylibWindow window)
    {
        using var world = new LookWorld(options.Language);
        var mistakes = 0;
        foreach (var scenario in scenarios)
        {
            foreach (var (width, height) in scenario.Windows)
            {
                foreach (var mistake in world.Inspect(scenario, width, height, game =>
                {
                    game.Save(window, PictureOf(scenario, width, options.Look!), waits: false);
                    window.FreeTextures();
                }))
                {
                    mistakes++;
                    Console.Error.WriteLine($"{scenario.Name} at {width} x {height}: {mistake}");
                }
            }
        }
        // Comes after the saves made with "waits: false", and before the process exits or the
        // sheet is put together.
        window.FinishPictures();
        return mistakes;
    }

    /// <summary>
    /// Part of a name is enough, so one word can choose several scenarios.
    /// </summary>
    private static bool Has(Scenario scenario, string name) =>
        scenario.Name.Contains(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The name holds the width but not the height, so a scenario's windows need different widths
    /// to keep separate pictures.
    /// </summary>
    private static string PictureOf(Scenario scenario, int width, string folder) =>
        Path.Combine(folder, $"{scenario.Name}-{width}.png");
}
