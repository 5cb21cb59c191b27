using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the buttons of the home scene open.</summary>
public sealed partial class HudMenus : HomePart
{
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
