using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the buttons of the home scene open.</summary>
public sealed partial class HudMenus : HomePart
{
    public void OpenPanel(string name)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ((UIManagerInterface)Hud).OpenMenuPanel(name);
    }

    public void ChooseLanguage()
    {
        LanguagePanel.onLanguageSelected = static (name, _) =>
        {
            var key = LocalizationManager.ConvertLanguageStringToServerLanguageKey(name);
            if (key == LocalizationManager.CurrentServerLanguage) return;
            UserManager.Instance.UpdateUserLanguageKey(key);
            LocalizationManager.Instance.ChangeLanguage(key);
            LocalizationManager.Instance.ClearTranslations();
            // Names in the tables and some pictures are of the old language.
            SharedManager.DeleteAssetFiles(deleteLanguageOnly: true);
            GameController.ReloadGame(clearData: true);
        };
        OpenPanel("OptionsMenuLanguagePanel");
    }

    public void ShowResearchMenu() => Later.Answer();
    public void ShowAIMenu() => Later.Answer();
    public void ShowAllianceMenu() => Later.Answer();
    public void ShowAllianceCouncilMenu() => Later.Answer();
    public void OpenAllianceRequestMenu() => Later.Answer();
    public void ShowDonationMenu() => Later.Answer();
    public void OpenShipColorPickerMenu() => Later.Answer();
    public void OpenBankMenu(float delay) => Later.Answer();
    public void HeadquartersButtonClicked() => Later.Answer();
    public void OpenHeadquarters() => Later.Answer();
    public void RaidAlliance(QVAlliance fleet) => Later.Answer();
}
