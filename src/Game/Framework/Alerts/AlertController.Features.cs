using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Windows for one purpose each, such as login, mailed codes, repairs, and the lost connection.</summary>
public static partial class AlertController
{
    public static void ShowLoginPanel(Action? cancelAction = null)
    {
        var panel = BringForward<ILoginPanel>("MenuPrefabs/LoginPanel", overGreyScreen: false);
        Panels[typeof(ILoginPanel)].Object.Active = true;
        panel.ShowLogin(cancelAction);
    }

    /// <summary>Says why something can't be used yet, or asks for a code that was mailed.</summary>
    /// <param name="verificationCompleteAction">Runs when the panel closes; true if the player has given up.</param>
    public static void ShowFeatureLockedPanel(string title, string desc, string buttonTitle, Action? action,
        bool isCodeVerification = true,
        Action<string, Action<QVServerMessage?>>? verificationAction = null,
        Action<bool>? verificationCompleteAction = null)
    {
        var panel = BringForward<IFeatureLockedPanel>("MenuPrefabs/FeatureLockedPanel");
        Panels[typeof(IFeatureLockedPanel)].Object.Active = true;
        panel.SetContent(title, desc, buttonTitle, action, forceClosed =>
        {
            verificationCompleteAction?.Invoke(forceClosed);
            HideGreyScreen();
        }, isCodeVerification, verificationAction);
        // The alert that shows the mailed code may have opened first, and stays in front.
        if (!IsAlertOpen) return;
        Panels[typeof(IAlertPanel)].Object.SetLast();
        DarkenBehindFront();
    }

    public static void HideFeatureLockPanel() => Made<IFeatureLockedPanel>()?.ForceClosePanel();

    public static void ShowEmailCodeVerificationPanel(string title, string desc, string buttonTitle, Action? action,
        bool isCodeVerification = true) =>
            ShowFeatureLockedPanel(title, desc, buttonTitle, action, isCodeVerification,
                UserManager.Instance.VerifyEmailVerificationCode, forceClosed =>
                {
                    if (!forceClosed)
                        ShowAlert("Account Verification".Translate(),
                            "Your account has been successfully verified!".Translate());
                });

    public static void ShowDeleteAccountCodeVerificationPanel(string title, string desc, string buttonTitle,
        Action? action, bool isCodeVerification = true) =>
            ShowFeatureLockedPanel(title, desc, buttonTitle, action, isCodeVerification,
                UserManager.Instance.ConfirmAccountDeletionCode, forceClosed =>
                {
                    if (!forceClosed) ShowAccountDeleted(clearAssets: false);
                });

    /// <param name="clearAssets">Whether pictures are deleted, too.</param>
    public static void ShowAccountDeleted(bool clearAssets) =>
        ShowAlert("Account Deletion".Translate(), "Your account has been successfully deleted!".Translate(),
            closeAction: () => GameController.ChangePlayer(clearAssets));

    public static void ShowShipRepairsPanel()
    {
        // An advert that pays for the repairs may be on its way.
        if (!Configuration.IsBattleVerificationUser && !AdManager.IsAdShowing)
            BringForward<IShipRepairsPanel>("MenuPrefabs/ShipRepairsPanel").ShowShipRepairsPanel(HideGreyScreen);
    }

    public static void HideShipRepairsPanel() => Made<IShipRepairsPanel>()?.HideShipRepairsPanel();

    /// <summary>
    /// Offers to use an item's rules on a crew member or a room; the close action is told whether it was done.
    /// </summary>
    public static void ShowAIItemPanel(QVItem item, GameEntity? newTargetEntity, int newTargetId,
        AIEntityType entityType, Action<bool>? closeAction = null) =>
            BringForward<IAIItemPanel>("MenuPrefabs/AIItemPanel").ShowAIItemPanel(item, newTargetEntity, newTargetId,
                entityType, pasted => Closing(() => closeAction?.Invoke(pasted)).Invoke());

    public static void ShowConsentDialogPanel(Action<bool>? doneAction = null, float countdownTime = 0) =>
        BringForward<IConsentDialogPanel>("MenuPrefabs/ConsentDialogPanel").ShowConsentPanel(countdownTime,
            Answering(doneAction));

    /// <summary>Asks before a purchase in the practice store.</summary>
    public static void ShowStoreDialog(StoreProduct product, Action<bool> answer) =>
        BringForward<IPracticeStoreDialog>("MenuPrefabs/PracticeStoreDialog").Ask(product, Answering(answer));

    /// <summary>
    /// The client has given up on the server: the player can only log in again. A member aboard the starbase stays
    /// there until then.
    /// </summary>
    public static void ShowDisconnectPanel(string titleText = "TRY LOG IN AGAIN", string messageText = "",
        string reconnectText = "RECONNECT")
    {
        // An open alert would give the reason a second time, and what was to follow it ends with this login.
        ForgetAlert();
        var panel = BringForward<IDisconnectionPanel>("DisconnectionPanel");
        panel.SetTexts(titleText.Translate(), messageText, reconnectText.Translate());
        Panels[typeof(IDisconnectionPanel)].Object.Active = true;
        panel.ShowPanel();
        Log.Warning("Disconnect Panel displayed");
    }

    public static void HideDisconnectPanel()
    {
        Made<IDisconnectionPanel>()?.HidePanel();
        HideGreyScreen();
    }

    public static void ShowEscapeMenu()
    {
        BringForward<IEscapeMenu>("EscapeMenu");
        Panels[typeof(IEscapeMenu)].Object.Active = true;
        Play("menuOpen.ogg");
    }

    public static void HideEscapeMenu()
    {
        Made<IEscapeMenu>()?.Close();
        HideGreyScreen();
    }
}
