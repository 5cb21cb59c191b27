using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shows web pages in a rectangle of a panel.</summary>
public interface IWebView
{
    Signal<string> PageStarted { get; }

    /// <summary>The page's address and status.</summary>
    Signal<(string Url, int Status)> PageFinished { get; }
    Signal<string> PageFailed { get; }

    /// <summary>The page wants to be closed.</summary>
    Signal CloseRequested { get; }

    bool CanGoBack { get; }
    bool CanGoForward { get; }
    void ClearCache();
    void Load(string url);
    void Show();
    void GoBack();
    void GoForward();
    void Close();
}
