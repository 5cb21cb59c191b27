namespace Quorvane.Game;

public static partial class AlertController
{
    /// <summary>Something is open that the player can't put away.</summary>
    public static bool IsEnforcedAlertOpen() => Made<IWaitPanel>()?.IsOpen() == true;

    /// <summary>Something is open that Escape closes.</summary>
    public static bool IsOptionalAlertOpen() => Made<IAlertPanel>()?.IsOpen() == true || Made<IOptionPanel>()?.IsOpen() == true;

    /// <summary>Closes the first one that is open, and no other.</summary>
    public static void CloseOptionalAlert()
    {
        if (!blockShortcuts && Made<IAlertPanel>()?.IsOpen() == true) HideAlert();
        else if (Made<IOptionPanel>()?.IsOpen() == true) HideOptionPanel();
    }

    public static void CloseAllAlertPanels()
    {
        HideWaitPanel();
        HideOptionPanel();
        HideAlert();
    }
}
