/*
 * Opens one panel on a given canvas per scenario, so that it can be seen in a known state. The
 * help and settings scenarios share abstract bases that do the opening, and their sealed classes
 * only pass on which page or tab is meant. A settings scenario can also alter its page through
 * Change once the tab is up.
 */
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
        // Comes after the switch because the panel's HasChanges looks at the current tab alone.
        // The tab number serves both as the argument of ShowTab and as the index into tabPanels.
        Change(panel.tabPanels[tab]);
    }

    /// <summary>
    /// Does nothing by default, which leaves the page as it opened.
    /// </summary>
    protected virtual void Change(SceneObject page) { }
}

public sealed class SettingsGeneral() : SettingsScenario(SettingsMenuPanel.General);
public sealed class SettingsGame() : SettingsScenario(SettingsMenuPanel.Game);
public sealed class SettingsMusic() : SettingsScenario(SettingsMenuPanel.Music);
public sealed class SettingsControls() : SettingsScenario(SettingsMenuPanel.Controls);
public sealed class SettingsChat() : SettingsScenario(SettingsMenuPanel.Chat);
public sealed class SettingsPrivacy() : SettingsScenario(SettingsMenuPanel.Privacy);

/// <summary>A larger window is waiting to be tried.</summary>
public sealed class SettingsPerformance() : SettingsScenario(SettingsMenuPanel.Performance)
{
    /// <summary>
    /// This fills only clonedHashMap, so the row shows a pending mode while the real window stays
    /// as it is until ApplyChanges.
    /// </summary>
    protected override void Change(SceneObject page) => page.GetBelow<PerformanceSettingsTab>()!.ToggleFullscreenMode();
}

public sealed class CreditsShown : Scenario
{
    public override int Frames => 900;

    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel(nameof(CreditsPanel), canvas);
}
