using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The window's drawable size in pixels, as of this frame.</summary>
public sealed class Screen
{
    private static readonly SessionValue<Screen> Shared = new(() => new Screen());

    public static Screen Current => Shared.Value;

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;
    public Vector2 Size => new(Width, Height);

    /// <summary>
    /// The window, for modes, resolutions and rate; a headless one until the first frame loop starts.
    /// </summary>
    public IWindow Window { get; private set; } = new HeadlessWindow();

    public string Clipboard { get => Window.Clipboard; set => Window.Clipboard = value; }

    /// <summary>Raised after the window has changed size, before anything else in the frame runs.</summary>
    public Signal Resized { get; } = new();

    /// <summary>Opens a web page or an e-mail. Addresses come from servers, so nothing else is ever opened.</summary>
    public bool OpenAddress(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto")
            return Window.OpenAddress(uri.Scheme == Uri.UriSchemeMailto ? SafeMail(uri) : uri);
        Log.Warning("Only web pages and mail addresses are opened, not " + address);
        return false;
    }

    /// <summary>
    /// An e-mail with an address, a subject and a body. Mail programs would also attach the player's files, and some
    /// treat what follows a comma as a further command.
    /// </summary>
    private static Uri SafeMail(Uri address)
    {
        var fields = new[] { "subject", "body" }.SelectMany(name => address.Query.TrimStart('?').Split('&')
            .Where(field => field.StartsWith(name + '=', StringComparison.OrdinalIgnoreCase))
            .Take(1).Select(field => $"{name}={Escaped(field[(name.Length + 1)..])}"));
        var to = address.UserInfo.Length > 0 ? $"{Escaped(address.UserInfo)}@{address.Host}" : "";
        return new Uri($"mailto:{to}?{string.Join('&', fields)}".TrimEnd('?'));

        static string Escaped(string text) => Uri.EscapeDataString(Uri.UnescapeDataString(text));
    }

    internal void Read(IWindow window)
    {
        Window = window;
        // A minimised window has no size: the last one is kept.
        if (window.Width <= 0 || window.Height <= 0 || (Width, Height) == (window.Width, window.Height)) return;
        Width = window.Width;
        Height = window.Height;
        Resized.Raise();
    }
}
