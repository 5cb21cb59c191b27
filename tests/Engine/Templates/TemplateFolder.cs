using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>A game whose templates a test writes itself.</summary>
public abstract class TemplateFolder : IDisposable
{
    // Players put the game into folders such as "jörg/Quorvane%201.5".
    private readonly string home = Directory.CreateTempSubdirectory("jörg%20").FullName;

    protected TestGame Game { get; } = new();

    public void Dispose()
    {
        Game.Dispose();
        Directory.Delete(home, true);
        GC.SuppressFinalize(this);
    }

    protected Templates With(params (string Path, string Text)[] files)
    {
        var folder = Path.Combine(home, "templates");
        foreach (var (path, text) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
            File.WriteAllText(Path.Combine(folder, path), text);
        }
        return Templates.Current = new Templates(folder);
    }

    /// <summary>The template in a file with this text.</summary>
    protected Template Of(string text) => With(("Test/Tested.xml", text)).Get("Tested");
}
