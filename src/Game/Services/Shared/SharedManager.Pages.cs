using System.ComponentModel;
using System.Diagnostics;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    public static void OpenForgotPasswordURL() => OpenWebSite("/Account/ForgotPassword");

    /// <summary>Shows a page of the project's web site in the player's browser.</summary>
    public static void OpenWebSite(string path)
    {
        if (Addresses.Text("WebSite").Length == 0)
        {
            AlertController.ShowAlert("Web site".Translate(), "This server has no web site. Please contact the person who runs it.".Translate());
            return;
        }
        var address = Addresses.Of("WebSite").TrimEnd('/') + path;
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning($"No browser could be opened: {e.Message}");
            AlertController.ShowAlert("Web site".Translate(), address);
        }
    }
}
