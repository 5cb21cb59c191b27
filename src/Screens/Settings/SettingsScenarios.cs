using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A page of the help.</summary>
public abstract class HelpScenario(HelpMenuPanel.HelpMenuType page) : Scenario
{
    public override void Open(SceneObject canvas) => MenuPanelController.OpenMenuPanel(nameof(HelpMenuPanel), canvas)!.Get<HelpMenuPanel>()!.DisplayHelp(page);
}

public sealed class HelpRooms() : HelpScenario(HelpMenuPanel.HelpMenuType.RoomMenu);
public sealed class HelpCrew() : HelpScenario(HelpMenuPanel.HelpMenuType.CharacterMenu);
public sealed class HelpLeagues() : HelpScenario(HelpMenuPanel.HelpMenuType.LeagueMenu);
public sealed class HelpCraft() : HelpScenario(HelpMenuPanel.HelpMenuType.CraftInfo);
public sealed class HelpMissiles() : HelpScenario(HelpMenuPanel.HelpMenuType.MissileInfo);
