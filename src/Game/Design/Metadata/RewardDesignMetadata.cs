/*
 * Describes the art of a reward card by sprite ids, which the last two properties resolve at each
 * read.
 */
namespace Quorvane.Game;

/// <summary>A reward on a battle pass card.</summary>
public partial class RewardDesignMetadata : QVJsonObject
{
    public int RewardForegroundSpriteId { get; set; }
    public int CustomQuantitySpriteId { get; set; }
    /// <summary>
    /// Starts at 100, where an unset int would be 0.
    /// </summary>
    public int ImagePaddingPercent { get; set; } = 100;

    public SpriteDesign? RewardForegroundSpriteDesign => Designs.Find<SpriteDesign>(RewardForegroundSpriteId);
    public SpriteDesign? CustomQuantitySpriteDesign => Designs.Find<SpriteDesign>(CustomQuantitySpriteId);
}
