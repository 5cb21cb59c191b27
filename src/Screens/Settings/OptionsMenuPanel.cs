/*
 * Runs the options panel, whose three pages (main, account form, contact) take turns through
 * ShowPage. ShowMenu resets the language choice and calls ShowMainPage, which sets every control
 * from preferences, configuration and account state. Volume changes are stored as the sliders
 * move, but a language waits in changedLanguage until ConfirmOptions. Keys go to the account form
 * while it is open.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Volume, the account, and access to everything that has no button of its own.</summary>
public sealed partial class OptionsMenuPanel : MenuPanel, IRegisterMenu
{
    private const float Height = 226, HeightWithCommunity = 240;

    public SceneObject mainPanel = null!;
    public SceneObject contactPanel = null!;
    public Slider musicSlider = null!;
    public Slider soundSlider = null!;
    public Button loginButton = null!;
    public Button registerButton = null!;
    public Label registerText = null!;
    public Button languageButton = null!;
    public Label languageText = null!;
    public Button settingsButton = null!;
    public Button redeemCodeButton = null!;
    public Button contactButton = null!;
    public Button creditsButton = null!;
    public SceneObject webPages = null!, howToPlay = null!;
    public Label versionText = null!;

    /// <summary>One for each page of the community.</summary>
    public List<SceneObject> communityPages = [];
    public SceneObject community = null!;

    /// <summary>
    /// The choice not yet applied. ShowMenu sets it back to the current language, so closing
    /// without confirming discards it.
    /// </summary>
    private string changedLanguage = "en";

    private static bool IsInLesson =>
        TutorialManager.tutorialing && TutorialManager.currentStep == TutorialStep.TapOption;

    public override void ShowMenu()
    {
        base.ShowMenu();
        changedLanguage = LocalizationManager.CurrentServerLanguage;
        ShowMainPage();
        // The lesson that led here goes on at the button.
        if (IsInLesson)
        {
            TutorialManager.CurrentStep = TutorialStep.ExpGoodLuck;
            TutorialObject.Mark(registerButton.Object, TutorialStep.TapOption);
        }
        else if (!UserManager.stationLogin) TutorialTips.ShowTip(TutorialTip.Account, mainPanel);
    }

    public override void CloseMenu()
    {
        base.CloseMenu();
        if (IsInLesson) TutorialManager.BroadcastDoTutorial();
    }

    /// <summary>From the form or the page for contacting us, it leads to the main page first.</summary>
    public override void BackButtonPressed()
    {
        // CloseLoginRegisterMenu serves the contact page, too, as it only plays a sound and shows
        // the main page.
        if (mainPanel.Active) base.BackButtonPressed();
        else CloseLoginRegisterMenu();
    }

    public void UpdateMusicVolume(float volume)
    {
        Preferences.Current.SetFloat("MusicVolume", volume);
        // Storing alone would not change the music that is already playing.
        SoundManager.Instance.SetCurrentMusicSourceVolume(volume);
    }

    public void UpdateSoundVolume(float volume) => Preferences.Current.SetFloat("SoundVolume", volume);

    /// <summary>The chosen language applies from now on, and the panel closes.</summary>
    public void ConfirmOptions()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CloseMenu();
        GameController.ChangeLocalizationLanguage(changedLanguage);
    }

    public void ShowLanguagePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        LanguagePanel.Ask(this, name =>
        {
            // The list gives a displayed name, while the rest of the panel works with the server's
            // key. Only the label changes now.
            changedLanguage = LocalizationManager.ConvertLanguageStringToServerLanguageKey(name);
            ShowLanguage();
        });
    }

    public void OpenSettings()
    {
        // Closed first, so the settings take this panel's place instead of lying over it.
        CloseMenu();
        Open("SettingsMenuPanel");
    }

    public void RedeemCodeButtonClicked() => Open("CodeRedeemPanel");
    public void ShowCredits() => Open("CreditsPanel");
    private void ShowFriends() => Open("FriendsMenuPanel");

    protected override void OnKey(Key key)
    {
        // Keeps an Enter meant for an alert or another panel from confirming the options.
        if (!isFocused || !AlertController.IsInputAvailable) return;
        if (accountForm.Active) OnFormKey(key);
        else if (key is Key.Return or Key.KeypadEnter) ConfirmOptions();
    }

    /// <summary>Shows the main page, also again after a registration.</summary>
    private void ShowMainPage()
    {
        ShowPage(mainPanel, "OPTIONS");
        // A volume that was never stored counts as 1, which is full.
        musicSlider.SetSilently(Preferences.Current.GetFloat("MusicVolume", 1));
        soundSlider.SetSilently(Preferences.Current.GetFloat("SoundVolume", 1));
        redeemCodeButton.Object.Active = FeatureManager.showRedeemCode && !UserManager.stationLogin;
        registerButton.Object.Active = !UserManager.stationLogin;
        loginButton.Object.Active = !UserManager.stationLogin;
        languageButton.Object.Active = !UserManager.stationLogin && !Configuration.isChinaBuild;
        contactButton.Object.Active = !Configuration.isChinaBuild && HasSupport;
        webPages.Active = !Configuration.isChinaBuild;
        howToPlay.Active = SharedManager.HasWebSite;
        // The two lists are matched by index, the same one that SocialButtonClicked takes. The
        // configuration needs at least as many entries as there are buttons, with an empty one for
        // a page that is missing.
        for (var i = 0; i < communityPages.Count; i++)
            communityPages[i].Active = Configuration.CommunityPages[i].Length > 0;
        // Reads the states set by the loop above, so it has to come after it. One visible page is
        // enough to show the row.
        community.Active = !Configuration.isChinaBuild && communityPages.Exists(static page => page.Active);
        // The row needs 14 units more: 240 with it, 226 without.
        Object.Height = community.Active ? HeightWithCommunity : Height;
        registerText.Text = (HasEmail ? "New Account" : "Register").Translate();
        ShowLanguage();
        versionText.Text = $"{"versionSymbol".Translate()}{typeof(OptionsMenuPanel).Assembly.GetName().Version!.ToString(2)}.{BuildInfo.BUILD_NUMBER}";
    }

    private void ShowLanguage() =>
        languageText.Text = LocalizationManager.Instance.GetLocalizedLanguageName(changedLanguage);

    private void ShowPage(SceneObject page, string title)
    {
        // Exactly one page stays active, provided that it is one of these three. A new page must
        // be added here, or it would never be hidden.
        foreach (var other in (SceneObject[])[mainPanel, accountForm, contactPanel]) other.Active = other == page;
        titleText.Text = title.Translate();
    }

    /// <summary>
    /// Without a current UI manager only the click is heard.
    /// </summary>
    private static void Open(string panel)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel(panel);
    }
}
