/*
 * Shows one collection in the gallery; SetCollectionDesign has to run first, as a tap opens the
 * details of the design it stored.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The banner of a crew collection.</summary>
public sealed class CollectionCategoryListItem : Component
{
    public Image collectionBannerImage = null!;
    public Label collectionNameText = null!;

    [NotCopied] public CollectionDesign? collectionDesign { get; private set; }

    public void SetCollectionDesign(CollectionDesign design)
    {
        collectionDesign = design;
        // A collection without a banner falls back to its icon.
        collectionBannerImage.SetImageSprite(design.BannerSprite ?? design.IconSprite);
        collectionNameText.Text = design.CollectionName;
        collectionNameText.Color = design.Color;
    }

    public void ShowCollectionInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Before a design is set, a tap makes the sound and opens nothing.
        if (collectionDesign != null) CollectionDetailPanel.Open(collectionDesign, includeUnlockedCount: true);
    }
}
