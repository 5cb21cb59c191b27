/*
 * Groups file downloads by scene or feature, with None as zero.
 */
namespace Quorvane.Game;

public enum FileDownloadCategory
{
    None, NewGame, MainScene, BattleScene, CharacterScene, ScratchyScene, WarScene, BattlePass,
}
