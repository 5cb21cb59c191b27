namespace Quorvane.Game;

/// <summary>The server's refusals, and alerts after which the game reloads.</summary>
public partial class AlertController
{
    /// <summary>
    /// Says what the server refused. Closing it reloads the game, which undoes what was shown too early. A visit to the
    /// starbase goes on.
    /// </summary>
    /// <param name="title">English.</param>
    public static void ShowReloadAlert(string message, string title = "Oops") => ShowAlert(new AlertContent
    {
        Title = title.Translate(), Message = message, IsError = true, ReloadsGame = true,
        Closed = static () => GameController.ReloadGame(stationLogin: UserManager.stationLogin),
    });

    /// <summary>The rank in the fleet isn't enough.</summary>
    public static void ShowDenied() =>
        ShowAlert("Access Denied".Translate(), AlliancePermissions.PermissionObstacle.Translate(), isError: true);

    /// <summary>
    /// Asks to reload the game when a call fails whose result was shown before the server had answered.
    /// </summary>
    public static void ReloadOnFailure(QVServerMessage? error)
    {
        if (error != null) ShowReloadAlert(error.Message);
    }

    /// <summary>
    /// Reports a refusal that needs no reload. Only the server knows whether a call without an answer was done, so the
    /// game reloads after that, and after a login that has ended.
    /// </summary>
    /// <param name="title">Translated; "Oops" by default.</param>
    public static void ShowRefusal(QVServerMessage error, Action? closeAction = null, string? title = null)
    {
        if (error.HasNoAnswer || error.ErrorCode == ErrorCode.CriticalError) ShowReloadAlert(error.Message);
        else ShowAlert(title ?? "Oops".Translate(), error.Message, isError: true, closeAction: closeAction);
    }
}
