/*
 * Writes the player's name, level, icon and power score into the HUD, and opens the profile or an
 * explanation of the score on request. The score's text has its own update, apart from the rest.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's name, level, badge and power score.</summary>
public sealed partial class PlayerInfoPanel : Component
{
    public Face playerIcon = null!;
    public Label playerNameText = null!;
    public SceneObject powerPanel = null!;
    public Label powerText = null!;

    public void UpdatePlayerInfo()
    {
        var user = UserManager.Instance.user;
        // Without a ship or its design the level reads 1.
        playerNameText.Text = "Lv.{0} {1}".Filled(ShipManager.Instance.PlayerShip?.ShipDesign?.ShipLevel ?? 1,
            Markup.Plain(user.ShownName));
        playerIcon.Show(user);
        powerPanel.Active = FeatureManager.showPowerScore;
    }

    /// <summary>
    /// Shows 0 without a ship. The format groups the digits and drops decimals, so 12345 reads
    /// 12,345 in English.
    /// </summary>
    public void UpdatePowerText() => powerText.Text = (ShipManager.Instance.PlayerShip?.CalculatePowerScore()
        ?? 0).ToString("N0", LocalizationStringExtension.NumberCulture);

    private void OpenUserProfileMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.OpenMenuPanel("UserProfileMenuPanel",
            GameController.CurrentSceneController?.GetMenuPanel());
    }

    private void ShowPowerInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert("Ship Power Level".Translate(),
            "This value is an arbitrary estimation of how powerful your ship is in combat.".Translate());
    }
}
