/*
 * Names the backgrounds and floating pictures of a battle pass by sprite id. Each id has a
 * property that looks its sprite up anew at each read, so a changed id takes effect at once.
 */
namespace Quorvane.Game;

/// <summary>The scenery of a battle pass.</summary>
public partial class SeasonDesignMetadata : QVJsonObject
{
    public int BackgroundSpriteId { get; set; }
    public int CoreBackgroundSpriteId { get; set; }
    public int SmallFloatingSpriteId { get; set; }
    public int MediumFloatingSpriteId { get; set; }
    public int LargeFloatingSpriteId { get; set; }

    /// <summary>
    /// The lookups are independent: one can give null while the others find their sprites.
    /// </summary>
    public SpriteDesign? BackgroundSpriteDesign => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? CoreBackgroundSpriteDesign => Designs.Find<SpriteDesign>(CoreBackgroundSpriteId);
    public SpriteDesign? SmallFloatingSpriteDesign => Designs.Find<SpriteDesign>(SmallFloatingSpriteId);
    public SpriteDesign? MediumFloatingSpriteDesign => Designs.Find<SpriteDesign>(MediumFloatingSpriteId);
    public SpriteDesign? LargeFloatingSpriteDesign => Designs.Find<SpriteDesign>(LargeFloatingSpriteId);
}
