namespace Quorvane.Game;

public interface IFeatureLockedPanel
{
    /// <param name="closeAction">Called with true if the panel was closed by force.</param>
    /// <param name="newVerificationAction">Gets the code, and a callback for the server's answer.</param>
    void SetContent(string title, string desc, string buttonText, Action? action, Action<bool> closeAction,
        bool codeVerification, Action<string, Action<QVServerMessage?>>? newVerificationAction);

    void ForceClosePanel();
}
