using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where a season takes place: its painting, and what floats in front of it.</summary>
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
        Cover();
        core.ShowIfAny(scenery?.CoreBackgroundSpriteDesign);
        movingObjectLarge.ShowIfAny(scenery?.LargeFloatingSpriteDesign);
        movingObjectMedium.ShowIfAny(scenery?.MediumFloatingSpriteDesign);
        movingObjectSmall.ShowIfAny(scenery?.SmallFloatingSpriteDesign);
    }

    protected override void OnResized() => Cover();

    /// <summary>Windows that stand upright or are very wide reach beyond the painting at its own size.</summary>
    private void Cover()
    {
        if (place.Sprite is { } painting)
            place.Object.Size =
                CoveringSize.Of(painting, Vector2.Max(Object.Size, new Vector2(painting.Width, painting.Height)));
    }
}
