/*
 * Ties an item to a place and size on the hull; the item's design is looked up by id on first use.
 */
namespace Quorvane.Game;

/// <summary>A sticker on a ship's hull.</summary>
public sealed class QVSticker
{
    private const float MinScale = 0.2f, MaxScale = 5;

    private float scale = 1;
    private ItemDesign? design;

    public QVSticker() { }
    /// <summary>
    /// Leaves out the design, which the copy finds again by its id.
    /// </summary>
    public QVSticker(QVSticker copy)
    {
        itemDesignId = copy.itemDesignId;
        xPos = copy.xPos;
        yPos = copy.yPos;
        scale = copy.scale;
    }

    public int itemDesignId { get; set; }

    /// <summary>From the hull's centre.</summary>
    public float xPos { get; set; }
    public float yPos { get; set; }

    /// <summary>
    /// Out-of-range sizes are pulled in: 0.1 becomes 0.2, and 8 becomes 5.
    /// </summary>
    public float Scale { get => scale; set => scale = Math.Clamp(value, MinScale, MaxScale); }

    public ItemDesign? ItemDesign
    {
        // A failed search isn't kept, so the next read searches again.
        get => design ??= Designs.Find<ItemDesign>(itemDesignId);
        set
        {
            design = value;
            itemDesignId = value?.ItemDesignId ?? 0;
        }
    }
}
