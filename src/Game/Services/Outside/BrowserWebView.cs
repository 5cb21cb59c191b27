/*
 * Opens pages through the given function and keeps its own history, since it gets nothing back
 * from the browser but success or failure.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Hands each page to the player's own browser.</summary>
public sealed class BrowserWebView(Func<string, bool> browser) : IWebView
{
    private readonly List<string> pages = [];
    /// <summary>
    /// The index of the current page in the list, -1 before the first Load.
    /// </summary>
    private int at = -1;

    public Signal<string> PageStarted { get; } = new();
    public Signal<(string Url, int Status)> PageFinished { get; } = new();
    public Signal<string> PageFailed { get; } = new();
    public Signal CloseRequested { get; } = new();

    public bool CanGoBack => at > 0;
    public bool CanGoForward => at < pages.Count - 1;

    public void ClearCache() { }
    public void Show() { }
    public void Close() { }

    public void GoBack()
    {
        // Callers check CanGoBack first; at the first page the index would fall below zero.
        at--;
        Open(pages[at]);
    }

    public void GoForward()
    {
        at++;
        Open(pages[at]);
    }

    public void Load(string url)
    {
        // Drops the pages ahead, as browsers do: after A, B, C and one step back, loading D leaves
        // A, B, D.
        pages.RemoveRange(at + 1, pages.Count - at - 1);
        pages.Add(url);
        at = pages.Count - 1;
        Open(url);
    }

    private void Open(string url)
    {
        PageStarted.Raise(url);
        // The 200 only means that the browser was opened; the page's real status isn't known here.
        if (browser(url)) PageFinished.Raise((url, 200));
        else PageFailed.Raise(url);
    }
}
