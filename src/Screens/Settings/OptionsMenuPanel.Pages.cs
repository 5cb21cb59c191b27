/*
 * Leads from the options panel to the contact page, support letters, community pages and the
 * game's texts. Apart from ShowPage, which swaps pages inside the panel, the work is handed to
 * SharedManager or the engine's screen.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Letters to the people who run the game, and their pages.</summary>
public sealed partial class OptionsMenuPanel
{
    /// <summary>
    /// Without a support address, ShowMainPage hides the contact button.
    /// </summary>
    private static bool HasSupport => SettingsManager.Instance.settings.SupportEmail.Length > 0;

    public void ContactUsButtonClicked()
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        ShowPage(contactPanel, "Contact Us");
    }

    public void SendSupportEmail(SupportLetter type)
    {
        // Only game feedback with a chat link goes on to the question below. Any other letter, or
        // feedback without a link, is sent as mail.
        if (type != SupportLetter.GameFeedback || Configuration.GetDiscordLink().Length == 0)
        {
            SharedManager.UserSendEmail((int)type);
            return;
        }
        AlertController.ShowOptionPanel("Game Feedback".Translate(),
            "Please join our community chat to provide any feedback or suggestions you may have. Would you like to go there now?".Translate(),
            static yes =>
            {
                if (yes) Engine.Screen.Current.OpenAddress(Configuration.GetDiscordLink());
            });
    }

    /// <param name="page">Its place among <see cref="Configuration.CommunityPages"/>.</param>
    public void SocialButtonClicked(int page) => Engine.Screen.Current.OpenAddress(Configuration.CommunityPages[page]);

    public void ShowEULA() => SharedManager.ShowTerms();
    public void ShowPrivacy() => SharedManager.ShowPrivacyPolicy();
    public void ShowHowToPlay() => SharedManager.ShowPage("/Wiki");
}
