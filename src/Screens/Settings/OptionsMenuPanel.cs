using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How loud the game is, and the ways to all that has no button of its own.</summary>
public sealed partial class OptionsMenuPanel : MenuPanel
{
    private const string Inbox = "Chat/ChatMenuInboxChatCellNotificationVariant";

    public Slider musicSlider = null!;
    public Slider soundSlider = null!;
    public Button redeemCodeButton = null!;
    public Label versionText = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        musicSlider.SetSilently(Preferences.Current.GetFloat("MusicVolume", 1));
        soundSlider.SetSilently(Preferences.Current.GetFloat("SoundVolume", 1));
        // What a code brings lies in the inbox: without one it could never be collected.
        redeemCodeButton.Object.Active = FeatureManager.showRedeemCode && Templates.Current.Find(Inbox) != null;
        versionText.Text = $"{"versionSymbol".Translate()}{typeof(OptionsMenuPanel).Assembly.GetName().Version!.ToString(2)}.{BuildInfo.BUILD_NUMBER}";
    }

    private void UpdateMusicVolume(float volume)
    {
        Preferences.Current.SetFloat("MusicVolume", volume);
        SoundManager.Instance.SetCurrentMusicSourceVolume(volume);
    }

    private void UpdateSoundVolume(float volume) => Preferences.Current.SetFloat("SoundVolume", volume);
    private void ShowLanguagePanel() => MainSceneUIManager.Instance.OrNone()?.ChooseLanguage();
    private void RedeemCodeButtonClicked() => Open("CodeRedeemPanel");
    private void ShowFriends() => Open("FriendsMenuPanel");

    private static void Open(string panel)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel(panel);
    }
}
