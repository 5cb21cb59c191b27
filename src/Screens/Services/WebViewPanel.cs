/*
 * Loads web addresses into a view that is made on first use. Open stores the address in urlLink,
 * unless TryReadHere takes care of it, and opens the panel; OpenAnimationFinished then hands it to
 * GoTo. GoTo also takes what the player types, and passes on only what CheckUrl accepts. The view
 * reports back through events, which update the address field, the arrows and the page text.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a web page.</summary>
public sealed partial class WebViewPanel : MenuPanel
{
    /// <summary>What it opens next. May come from a server, or from other players.</summary>
    [PerSession] public static partial string? urlLink { get; set; }

    [PerSession] private static partial WebViewPanel? instance { get; set; }

    /// <summary>Where the page is shown.</summary>
    public SceneObject webObject = null!;
    public Label pageText = null!;
    public InputField _inputFIeld = null!;
    public Button backward = null!;
    public Button forward = null!;

    private IWebView? _webview;
    private bool _isStart = true;

    public static void Open(string address)
    {
        if (SharedManager.TryReadHere(address)) return;
        urlLink = address;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(WebViewPanel));
    }

    public static void OnClosePanel() => instance.OrNull()?.HandleClose();

    public override void OpenAnimationFinished()
    {
        // HandleClose clears the flag, so an animation that finishes after closing loads nothing.
        if (_isStart) DefaultGotoURL();
    }

    public void DefaultGotoURL() => GoTo(urlLink);

    public void OnClickGotoURL() => GoTo(_inputFIeld.Text.Trim());

    public void OnClickGobackWebView()
    {
        if (_webview is { CanGoBack: true }) _webview.GoBack();
    }

    public void OnClickGoForwardWebView()
    {
        if (_webview is { CanGoForward: true }) _webview.GoForward();
    }

    public void OnClickCloseWebView()
    {
        _webview?.Close();
        // Forgetting the closed view makes the next GoTo build a new one.
        _webview = null;
        HandleClose();
    }

    public override void HandleClose()
    {
        _isStart = false;
        base.HandleClose();
    }

    /// <summary>Only web pages are opened: any other address could start a program.</summary>
    public static bool CheckUrl(string? url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https") return true;
        Log.Warning("url is not valid , return");
        return false;
    }

    protected override void OnEnabled()
    {
        if (!instance.IsAlive()) instance = this;
    }

    protected override void OnDisabled()
    {
        // Only the registered panel clears the reference, so a second one that closes leaves the
        // first reachable for OnClosePanel.
        if (instance == this) instance = null;
    }

    private void GoTo(string? url)
    {
        if (!CheckUrl(url))
        {
            Log.Warning("error, parameters error");
            pageText.Text = "This address can't be opened.".Translate();
            return;
        }
        // Reusing the view also keeps its handlers from being added twice.
        _webview ??= MakeView();
        _webview.ClearCache();
        _webview.Load(url!);
    }

    private IWebView MakeView()
    {
        var view = OutsideServices.WebViews(webObject);
        view.PageStarted.Add(this, page =>
        {
            QVSDebug.Log("page started: " + page);
            _inputFIeld.Text = page;
            // The arrows follow the view's history, which can change with each page that starts.
            backward.Interactable = view.CanGoBack;
            forward.Interactable = view.CanGoForward;
        });
        view.PageFinished.Add(this, page =>
        {
            QVSDebug.Log($"page finished: {page.Status} {page.Url}");
            pageText.Text = "The page is open in your browser.".Translate();
            view.Show();
        });
        view.PageFailed.Add(this, page =>
        {
            Log.Warning("page error: " + page);
            pageText.Text = "The page can't be opened here. You can copy its address.".Translate();
        });
        view.CloseRequested.Add(this, OnClickCloseWebView);
        return view;
    }
}
