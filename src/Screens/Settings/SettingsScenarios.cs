using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A page of the help.</summary>
public abstract class HelpScenario(HelpMenuPanel.HelpMenuType page) : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel(nameof(HelpMenuPanel), canvas)!.Get<HelpMenuPanel>()!.DisplayHelp(page);
}

public sealed class HelpRooms() : HelpScenario(HelpMenuPanel.HelpMenuType.RoomMenu);
public sealed class HelpCrew() : HelpScenario(HelpMenuPanel.HelpMenuType.CharacterMenu);
public sealed class HelpLeagues() : HelpScenario(HelpMenuPanel.HelpMenuType.LeagueMenu);
public sealed class HelpCraft() : HelpScenario(HelpMenuPanel.HelpMenuType.CraftInfo);
public sealed class HelpMissiles() : HelpScenario(HelpMenuPanel.HelpMenuType.MissileInfo);

public sealed class OptionsShown : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel(nameof(OptionsMenuPanel), canvas);
}

public sealed class OptionsRegister : Scenario
{
    public override void Open(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel(nameof(OptionsMenuPanel), canvas)!.Get<OptionsMenuPanel>()!
            .ShowRegisterMenu();
}

/// <summary>A page of the settings.</summary>
public abstract class SettingsScenario(int tab) : Scenario
{
    public override void Open(SceneObject canvas)
    {
        var panel = MenuPanelController.OpenMenuPanel(nameof(SettingsMenuPanel), canvas)!.Get<SettingsMenuPanel>()!;
        panel.ShowTab(tab, playSound: false);
        Change(panel.tabPanels[tab]);
    }

    protected virtual void Change(SceneObject page) { }
}

public sealed class SettingsGeneral() : SettingsScenario(0);
public sealed class SettingsGame() : SettingsScenario(1);
public sealed class SettingsMusic() : SettingsScenario(2);
public sealed class SettingsControls() : SettingsScenario(4);
public sealed class SettingsChat() : SettingsScenario(5);
public sealed class SettingsPrivacy() : SettingsScenario(6);

/// <summary>A larger window waits to be tried.</summary>
public sealed class SettingsPerformance() : SettingsScenario(3)
{
    protected override void Change(SceneObject page) => page.GetBelow<PerformanceSettingsTab>()!.ToggleFullscreenMode();
}

public sealed class CreditsShown : Scenario
{
    public override int Frames => 900;

    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel(nameof(CreditsPanel), canvas);
}
