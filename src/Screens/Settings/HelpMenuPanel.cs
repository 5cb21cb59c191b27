using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a player should know about rooms, crew, leagues or ammunition, on a page for each.</summary>
public sealed class HelpMenuPanel : MenuPanel
{
    public enum HelpMenuType
    {
        None = 0, RoomMenu = 1, CharacterMenu = 2, LeagueMenu = 3, CraftInfo = 4, MissileInfo = 5, AndroidInfo = 6
    }

    public SceneObject roomMenuHelpPanel = null!;
    public SceneObject characterMenuHelpPanel = null!;
    public SceneObject leagueMenuHelpPanel = null!;
    public SceneObject craftMenuHelpPanel = null!;
    public SceneObject missileMenuHelpPanel = null!;

    /// <summary>Opens help over the panel that asks for it, with a way back there.</summary>
    public static void Open(HelpMenuType about)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (MenuPanelController.OpenMenuPanel(nameof(HelpMenuPanel),
                GameController.CurrentSceneController?.GetMenuPanel())?.Get<HelpMenuPanel>() is not { } help)
            return;
        help.ToggleBackButton(shouldShow: true);
        help.DisplayHelp(about);
    }

    /// <summary>Shows the page about a panel; nothing if there is none.</summary>
    public void DisplayHelp(HelpMenuType helpMenuType)
    {
        roomMenuHelpPanel.Active = helpMenuType == HelpMenuType.RoomMenu;
        characterMenuHelpPanel.Active = helpMenuType == HelpMenuType.CharacterMenu;
        leagueMenuHelpPanel.Active = helpMenuType == HelpMenuType.LeagueMenu;
        craftMenuHelpPanel.Active = helpMenuType == HelpMenuType.CraftInfo;
        missileMenuHelpPanel.Active = helpMenuType == HelpMenuType.MissileInfo;
    }
}
