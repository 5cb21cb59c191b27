using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Explains the game, page by page.</summary>
public sealed partial class HelpMenuPanel : MenuPanel
{
    public enum HelpMenuType { None = 0, RoomMenu = 1, CharacterMenu = 2, LeagueMenu = 3, CraftInfo = 4, MissileInfo = 5, AndroidInfo = 6 }

    public void DisplayHelp(HelpMenuType helpMenuType) => Later.Answer();
}
