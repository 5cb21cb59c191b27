using System.Globalization;
using System.Net;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Pages and e-mails that open outside the game.</summary>
public partial class SharedManager
{
    /// <summary>The longest page fits on the screen in every language.</summary>
    private const float PageWidth = 440;

    private static readonly TimeSpan PageTimeout = TimeSpan.FromSeconds(20);

    public static void OpenForgotPasswordURL() => OpenWebSite("/Account/ForgotPassword");

    public static void ShowTerms() => ShowPage("/eula");
    public static void ShowPrivacyPolicy() => ShowPage("/privacypolicy");

    /// <summary>A game server alone has a few pages, but no guide to the game.</summary>
    public static bool HasWebSite => Addresses.Text("WebSite").Length > 0;

    /// <summary>
    /// Leads to the newest version of the game, or says who has it. If nobody has to close an alert, the game comes
    /// back here again and again, and a server could fill the player's browser with pages.
    /// </summary>
    public static void GetNewVersion(Action? then = null)
    {
        if (Configuration.AppStoreLink.Length == 0 || Configuration.IsBattleVerificationUser)
        {
            AlertController.ShowAlert("New Version".Translate(),
                "Get the new version where you got the game.".Translate(), closeAction: then);
            return;
        }
        Screen.Current.OpenAddress(Configuration.AppStoreLink);
        then?.Invoke();
    }

    /// <summary>Shows a page of the web site that belongs to the current server.</summary>
    public static void OpenWebSite(string path)
    {
        var page = PageOf(path);
        if (!TryReadHere(page)) OpenOutside(page);
    }

    /// <summary>
    /// The address of a page of a friend's server, or of the one that this game has started, is enough to get in, and a
    /// browser would show it to everybody who is watching, and to the
    /// machine's other users. So the game shows such a page itself.
    /// False for all other addresses.
    /// </summary>
    public static bool TryReadHere(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || !OpensServer(page)) return false;
        Instance.Run(ReadPage(page));
        return true;
    }

    private static bool OpensServer(Uri page) => ServerAddress.Pinned?.IsAt(page)
        ?? (ServerAddress.Start != null && new Uri(ServerAddress.Current).IsBaseOf(page));

    public static void ShowPage(string path)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        OpenWebSite(path);
    }

    public static string PageOf(string path) => Addresses.WebSite.TrimEnd('/') + path;

    /// <summary>Starts an e-mail to the people who run the game.</summary>
    /// <param name="type">A <see cref="SupportLetter"/>.</param>
    public static void UserSendEmail(int type) => OpenOutside(SupportMail((SupportLetter)type));

    /// <summary>Starts an e-mail about a captain whose name offends.</summary>
    public static void ReportPlayerName(string shipName) => OpenOutside(Mail("Reporting Inappropriate Username",
        "Reported Player Username: " + shipName + "\n\nReporting Player Username: "
        + ShipManager.Instance.PlayerShip?.ShipName));

    /// <summary>Starts an e-mail about a fleet whose name offends. It calls the fleet a player, too.</summary>
    public static void ReportFleetName(string fleetName) => OpenOutside(Mail("Reporting Inappropriate Fleet Name",
        "Reported Player Username: " + fleetName + "\n\nReporting Player Username: "
        + ShipManager.Instance.PlayerShip?.ShipName));

    /// <summary>Escapes a text for an address, including its spaces.</summary>
    public static string EmailEscapeURL(string url) => Uri.EscapeDataString(url);

    private static string SupportMail(SupportLetter type)
    {
        var kind = type switch
        {
            SupportLetter.BugReport => "Bug Report",
            SupportLetter.GameFeedback => "Game Feedback",
            SupportLetter.AccountSupport => "Account Support",
            _ => "",
        };
        return Mail(string.Create(CultureInfo.InvariantCulture,
                $"Quorvane V{Configuration.Instance.currentVersion} {kind} ({BuildInfo.BUILD_NUMBER})"),
            "Username: " + ShipManager.Instance.PlayerShip?.ShipName);
    }

    private static string Mail(string subject, string who)
    {
        var body = "Please Enter your message here and attach relevant screenshots if possible\n\n\n\n________\n\nPlease Do Not Modify This\n\n"
            + who + "\n\nModel: " + RuntimeInformation.OSArchitecture + "\n\nOS: " + RuntimeInformation.OSDescription
            + "\n\n________";
        return $"mailto:{SettingsManager.Instance.settings.SupportEmail}?subject={EmailEscapeURL(subject)}&body={EmailEscapeURL(body)}";
    }

    private static IEnumerator<Wait> ReadPage(Uri page)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        using var request = new HttpRequestMessage(HttpMethod.Get, page);
        using var transfer = WebTransfer.Start(request, PageTimeout);
        yield return Wait.Until(transfer.Poll);
        AlertController.HideWaitPanel();
        var parts = PartsOfPage().Matches(transfer.Text)
            .Select(static part => Markup.Plain(WebUtility.HtmlDecode(part.Groups[1].Value))).ToArray();
        if (parts.Length > 0)
            AlertController.ShowAlert(new AlertContent
            {
                Title = parts[0], Message = string.Join("\n\n", parts.Skip(1)), Width = PageWidth,
            });
        else AlertController.ShowAlert("Oops".Translate(),
            QVServerMessage.Unanswered(QVServerMessage.NoConnection).Message, isError: true);
    }

    /// <summary>
    /// The heading and the paragraphs, which hold no elements. Each must end before the next one: otherwise a page from
    /// a stranger's server, with thousands that are never closed, would take hours to read.
    /// </summary>
    [GeneratedRegex("<(?:h1|p)>([^<]*)</", RegexOptions.CultureInvariant)]
    private static partial Regex PartsOfPage();

    /// <summary>Opens an address outside the game. If no program opens it, the player can at least read it.</summary>
    private static void OpenOutside(string address)
    {
        if (!Screen.Current.OpenAddress(address))
            AlertController.ShowAlert("Oops".Translate(),
                address.Split('?')[0].Replace("mailto:", "", StringComparison.Ordinal));
    }
}
