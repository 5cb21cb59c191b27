using System.Globalization;

namespace Quorvane;

/// <summary>What <c>./play</c> was asked for.</summary>
internal sealed class Options
{
    /// <summary>Runs until this scene is open and has settled.</summary>
    public string? Until { get; private set; }

    /// <summary>Opens one template alone.</summary>
    public string? Template { get; private set; }

    /// <summary>Where the window is saved as PNG before the program quits.</summary>
    public string? Picture { get; private set; }

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>The folder for pictures of all scenarios, or of those with a name.</summary>
    public string? Look { get; private set; }
    public string? Only { get; private set; }

    /// <summary>Keeps preferences, caches and the server's world.</summary>
    public string? Data { get; private set; }

    public static Options Read(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value.");
            switch (name)
            {
                case "--until": options.Until = Next(); break;
                case "--template": options.Template = Next(); break;
                case "--picture": options.Picture = Path.GetFullPath(Next()); break;
                case "--look": options.Look = Path.GetFullPath(Next()); break;
                case "--only": options.Only = Next(); break;
                case "--data": options.Data = Path.GetFullPath(Next()); break;
                case "--size":
                    var sides = Next().Split('x');
                    if (sides.Length != 2 || !int.TryParse(sides[0], CultureInfo.InvariantCulture, out var width) || !int.TryParse(sides[1], CultureInfo.InvariantCulture, out var height))
                        throw new ArgumentException("--size takes a width and a height, as in 1280x720.");
                    (options.Width, options.Height) = (width, height);
                    break;
                default: throw new ArgumentException($"{name} is unknown. Known are --until SCENE, --template PATH, --picture FILE, --size WxH and --data DIR.");
            }
        }
        return options;
    }
}
