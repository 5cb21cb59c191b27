/*
 * Handles settings that change in three different ways. The language waits in clonedHashMap until
 * Commit; security, ads and the galaxy map are asked of the server and redrawn when it agrees; a
 * restart or an account deletion goes through alerts. UpdateButtonStates gathers the state from
 * the player, Configuration and clonedHashMap, so OnHashMapInitialize has to fill in the language
 * first.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Language, account, and what only developers see.</summary>
public sealed partial class GeneralSettingsTab : SerializableSettingTab
{
    private const string LanguageKey = "LanguageKey";

    /// <summary>
    /// The order matters: each entry becomes a button, and the number of the chosen button is used
    /// as an index into this table. Choice 1, for example, clears the assets and keeps the data.
    /// </summary>
    private static readonly (string Text, bool ClearsData, bool ClearsAssets)[] Restarts =
    [
        ("Delete All Assets/Data", ClearsData: true, ClearsAssets: true),
        ("Delete Assets Only", ClearsData: false, ClearsAssets: true),
        ("Delete Data Only", ClearsData: true, ClearsAssets: false),
        ("Don't Delete Assets/Data", ClearsData: false, ClearsAssets: false),
    ];

    public SettingRow language = null!, security = null!, ads = null!, galaxyMap = null!, account = null!,
        server = null!, bankOffers = null!, preference = null!, quiz = null!;

    public void OpenLanguagePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The chosen name is turned into the server's key before it is kept, because that is the
        // form of the saved value it is compared with. Choosing the saved language again therefore
        // leaves nothing to apply.
        LanguagePanel.Ask(this,
            name => SetBufferVariable(LanguageKey, LocalizationManager.ConvertLanguageStringToServerLanguageKey(name)));
    }

    public void ToggleEnhancedSecurity()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Setting Mode...".Translate());
        // The new type is worked out from the current one at the click: JWT becomes Basic, and
        // anything else becomes JWT.
        UserManager.Instance.SetAuthenticationTypeOnServer(Player.AuthenticationType == AuthenticationType.JWT
            ? AuthenticationType.Basic
            : AuthenticationType.JWT, failure =>
            {
                AlertController.HideWaitPanel();
                if (failure != null)
                {
                    Oops(failure);
                    return;
                }
                // With JWT switched on but no refresh token at hand, the player has to sign in
                // again, so closing this alert reloads the game.
                if (Player.AuthenticationType == AuthenticationType.JWT
                    && UserManager.Instance.refreshToken.Length == 0)
                    AlertController.ShowAlert($"{"Enhanced Security".Translate()} {"Enabled".Translate()}",
                        "The game will now restart and you'll need to enter your account password.".Translate(),
                        closeAction: static () => GameController.ReloadGame());
                // The answer may come after the tab has been closed. The alerts above don't need
                // the tab, but the rows do.
                if (this.IsAlive()) UpdateButtonStates();
            });
    }

    public void ToggleAds() => Toggle(UserStatus.DisableAds, "Updating...");

    public void ToggleGalaxyMap() => Toggle(UserStatus.DisableGalaxyMap, "Updating...",
        static () => MainSceneUIManager.Instance.OrNull()?.CheckStationLogin());

    public void ForceRestart()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // In production, a player without special debug access isn't asked what to delete: the
        // connection is ended and the cache cleared.
        if (Configuration.IsProdEnvironment && !Player.HasSpecialDebugAccess)
        {
            AlertController.ForceDisconnect(clearCache: true);
            return;
        }
        AlertController.ShowOptionPanel("Force Restart".Translate(), "Choose the following options:".Translate(),
            [.. Restarts.Select(static restart => new AlertOptionButton(restart.Text.Translate()))],
            static choice => GameController.ReloadGame(clearData: Restarts[choice].ClearsData,
                clearAssets: Restarts[choice].ClearsAssets));
    }

    /// <summary>
    /// Nothing is deleted before the player has typed a code. It comes by mail; without an address the question itself
    /// shows it.
    /// </summary>
    public void DeleteAccount()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // This call only requests the deletion. Its answer leads to one of three alerts: the
        // failure, a panel for the mailed code, or a question that shows the code itself.
        UserManager.Instance.DeleteAccount((failure, code) =>
        {
            AlertController.HideWaitPanel();
            if (failure != null) Oops(failure);
            else if (Player.Email.Length > 0)
                AlertController.ShowDeleteAccountCodeVerificationPanel("Account Deletion Requested".Translate(),
                    "Please check your e-mail to confirm the request to delete your account.".Translate(),
                    "Resend".Translate(), static () => UserManager.Instance.DeleteAccount(static (again, _) =>
                    {
                        // The repeated request ignores the code it gets, as the player is to read
                        // it in the mail. Only a failure is reported, over the panel that is
                        // already open.
                        if (again != null) Oops(again);
                    }));
            else
                AlertController.ShowOptionPanel("Account Deletion".Translate(),
                    "Please enter the following confirmation code to delete your account:".Translate(),
                    (string typed) =>
                        UserManager.Instance.ConfirmAccountDeletionCode(typed, static refusal =>
                        {
                            // A refused code can't be corrected in place: closing the alert
                            // reloads the game, and the deletion has to be requested anew.
                            if (refusal != null)
                                AlertController.ShowAlert("Oops".Translate(), refusal.Message, isError: true,
                                    closeAction: static () => GameController.ReloadGame());
                            else AlertController.ShowAccountDeleted(clearAssets: true);
                        }), giantString: code);
        });
    }

    public override void OnHashMapInitialize()
    {
        // Must come before the base call, which copies this dictionary and redraws the rows.
        // UpdateButtonStates looks up the language by its key and would throw if it were missing.
        originalHashMap = new() { [LanguageKey] = LocalizationManager.CurrentServerLanguage };
        base.OnHashMapInitialize();
    }

    public override void UpdateButtonStates()
    {
        language.Object.Active = !Configuration.isChinaBuild && !UserManager.stationLogin;
        language.Show(LocalizationManager.Instance.GetLocalizedLanguageName((string)clonedHashMap[LanguageKey]),
            IsPending(LanguageKey));
        // These settings belong to the player, not to the starbase.
        foreach (var row in (SettingRow[])[security, ads, account]) row.Object.Active = !UserManager.stationLogin;
        security.Show(Player.AuthenticationType == AuthenticationType.JWT);
        ads.Show(!Player.UserHasStatus(UserStatus.DisableAds));
        galaxyMap.Show(!Player.UserHasStatus(UserStatus.DisableGalaxyMap));
        // Set apart from the rows above, because this one depends on the player being an admin and
        // not on the kind of login.
        galaxyMap.Object.Active = Player.IsAdmin;
        foreach (var row in (SettingRow[])[server, bankOffers, preference, quiz])
            row.Object.Active = Player.HasSpecialDebugAccess;
        server.Show(Configuration.ServerName);
        bankOffers.Show(Configuration.showAllBankOffers ? "All" : "Valid Only");
        base.UpdateButtonStates();
    }

    protected override void OnHashMapApply(IReadOnlyDictionary<string, object> hashMap)
    {
        base.OnHashMapApply(hashMap);
        // Once the change has been carried out, the language is read back from
        // LocalizationManager, so the row shows the one really in use and not merely the one asked
        // for.
        GameController.ChangeLocalizationLanguage((string)hashMap[LanguageKey], () =>
        {
            if (this.IsAlive()) OnHashMapInitialize();
        });
    }

    private static void Oops(QVServerMessage failure) =>
        AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
}
