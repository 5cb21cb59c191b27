namespace Quorvane.Game;

public partial class AlertController
{
    /// <summary>Tells what the server refused. Closing it reloads the game, which undoes what was shown too early.</summary>
    public static void ShowReloadAlert(string message) =>
        ShowAlert("Oops".Translate(), message, isError: true, closeAction: static () => ForceDisconnect());
}
