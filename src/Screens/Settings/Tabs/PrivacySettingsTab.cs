using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What others may know about the player.</summary>
public sealed class PrivacySettingsTab : SerializableSettingTab
{
    public SettingRow consent = null!;

    /// <summary>Asks again; services learn the answer when the game restarts.</summary>
    public void ResetConsent()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowConsentDialogPanel(static _ =>
            GameController.ReloadGame(stationLogin: UserManager.stationLogin));
    }

    public override void UpdateButtonStates()
    {
        consent.Show(Preferences.Current.GetInt("ConsentAllowed") == 1);
        base.UpdateButtonStates();
    }
}
