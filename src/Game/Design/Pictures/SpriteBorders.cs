/*
 * Chooses a frame's fixed edges by its sprite key, from the size in the sprite's design.
 * SpriteDesign.SetEngineSprite asks for them whenever it makes a sprite, so a changed key or size
 * shows only after a remake.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The parts of frames that aren't stretched. Most keep a third on each side.</summary>
public static class SpriteBorders
{
    public static Edges Of(SpriteDesign sprite)
    {
        var (w, h) = (sprite.Width, sprite.Height);
        // Keys match exactly, case included; the ".plate" ending is tried after the names. Named
        // cases divide whole numbers, so a width of 20 gives 6 for a third, but the default gives
        // about 6.67. The form frames leave one or two pixels to stretch: 21 wide keeps 10 and 10.
        return sprite.SpriteKey switch
        {
            "BuildAmmoFrame01" => new(w / 3, 1, w / 3 + 3, h - 1),
            "buttonDelete" => new(4),
            "buttonBack" => new(4, 4, 4, 3),
            "galaxy_info_box" => new(2 * w / 3, 0, 10, 0),
            "galaxy_info_box_extend" => new(2 * w / 3, h / 3, 10, h / 3),
            "shipUpgradeDisplayFrame" => new(9, 12, 7, 6),
            "formWithoutBackButton" or "formWithBackButton" => new((w - 1) / 2, (h - 1) / 2, (w - 1) / 2, (h - 1) / 2),
            "MergeTierCellLocked" or "MergeTierCellUnlock01" or "MergeTierCellUnlock02" =>
                new(9 * w / 20, 9 * h / 20, 9 * w / 20, 9 * h / 20),
            "Recruit_Background" => new(8, 54, 8, 24),
            "AIFolderFrame" => new(w / 3, 15, w / 3, h - 20),
            "RoomStatFrameTab01" => new(w / 3, 1, w / 3, 0),
            "RevengeBattleStarlogBg" => new(58, 0, 58, 0),
            "TourBattleStarlogBg" => new(0, 24, 0, 24),
            "BF_PointBar1" => new(2),
            "ColumnChartBar" => new(w / 3, 0, w / 3, 2 * h / 3),
            var key when key.EndsWith(".plate", StringComparison.Ordinal) => new(11),
            _ => new(w / 3f, h / 3f, w / 3f, h / 3f),
        };
    }
}
