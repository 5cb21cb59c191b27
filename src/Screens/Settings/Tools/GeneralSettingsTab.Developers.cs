/*
 * Handles the developer rows: switching server, flipping the bank offer setting, deleting a stored
 * preference and starting the authentication sequence.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The rows that only developers see.</summary>
public sealed partial class GeneralSettingsTab
{
    public void ChangeServerClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        string[] names = ["Dev", "Prod", "Staging", "Backup", "China", "ChinaDev", "TapTap"];
        AlertController.ShowOptionPanel("Change Server", "Choose a server to change to:",
            [.. names.Select(static name => new AlertOptionButton(name))], choice =>
            {
                // The choice is an index into names, from which the buttons were made in the same
                // order. Only TapTap is passed on under another name than its label.
                Configuration.ChangeServer(names[choice] == "TapTap" ? "ChinaTapTap" : names[choice]);
                GameController.ChangePlayer(clearAssets: true);
            });
    }

    public void ToggleBankOffers()
    {
        PromotionManager.Instance.ResetPromotionCache();
        // Saves the opposite of the current setting: 0 when all offers are shown, 1 when they are
        // not.
        Save("ShowAllBankOffers", Configuration.showAllBankOffers ? 0 : 1);
    }

    public void ResetPreferenceKey() =>
        AlertController.ShowOptionPanel("Stored Preference", "Which one?", static (string key) =>
        {
            Preferences.Current.DeleteKey(key);
            Preferences.Current.Save();
        }, "Reset", "Cancel");

    public void ForceQuiz() => AlertController.TriggerUserAuthenticationSequence();
}
