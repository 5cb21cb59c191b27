using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where a season takes place: its painting, and what floats before it.</summary>
public sealed class BPBackgroundRenderer : Component
{
    public Image place = null!;
    public Image core = null!;
    public Image movingObjectLarge = null!;
    public Image movingObjectMedium = null!;
    public Image movingObjectSmall = null!;

    public static SpriteDesign? PlaceOf(SeasonDesign season) =>
        season.SeasonDesignMetadata?.BackgroundSpriteDesign ?? season.BackgroundSprite;

    public void UpdateBackground(SeasonDesign season)
    {
        var scenery = season.SeasonDesignMetadata;
        place.SetImageSprite(PlaceOf(season));
        core.ShowIfAny(scenery?.CoreBackgroundSpriteDesign);
        movingObjectLarge.ShowIfAny(scenery?.LargeFloatingSpriteDesign);
        movingObjectMedium.ShowIfAny(scenery?.MediumFloatingSpriteDesign);
        movingObjectSmall.ShowIfAny(scenery?.SmallFloatingSpriteDesign);
    }
}
