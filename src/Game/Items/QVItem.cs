namespace Quorvane.Game;

/// <summary>Items of one design that a ship holds: one stack.</summary>
[XmlName("Item")]
public partial class QVItem : QVObject
{
    private ItemDesign? itemDesign;
    private Skin? skin;
    private int quantity;
    private bool stackAlreadyExists;
    private (int Available, int Total) displayed;
    private string displayText = "";

    public int ItemId { get; set; }
    public int ShipId { get; set; }

    /// <summary>The quantity. An item with a bonus of its own is always a single one.</summary>
    public int Quantity
    {
        get => quantity > 1 && ItemDesign?.HasBonusStats == true ? 1 : quantity;
        set => quantity = value;
    }
    public int ItemDesignId { get; set; }

    /// <summary>The bonus that was drawn for this item.</summary>
    public EnhancementType BonusEnhancementType { get; set; }
    public double BonusEnhancementValue { get; set; }

    /// <summary>
    /// Whether the server counts the stack as new. Only the first value also sets <see cref="IsNewThisSession"/>.
    /// </summary>
    public bool IsNew
    {
        get;
        set
        {
            field = value;
            if (value && !stackAlreadyExists) IsNewThisSession = true;
            stackAlreadyExists = true;
        }
    }

    [XmlName("SkinKey")] public int SkinId { get; set; }

    /// <summary>Whether the item first appeared in this run of the game.</summary>
    [NotXml] public bool IsNewThisSession { get; set; }
    [NotXml] public bool StackAlreadyExists { get => stackAlreadyExists; set => stackAlreadyExists = value; }

    public ItemDesign? ItemDesign
    {
        get
        {
            if (itemDesign?.ItemDesignId != ItemDesignId) itemDesign = Designs.Find<ItemDesign>(ItemDesignId);
            return itemDesign;
        }
    }

    public Skin? Skin
    {
        get
        {
            if (skin?.SkinId != SkinId) skin = Designs.Find<Skin>(SkinId);
            return skin;
        }
    }

    public SpriteDesign? DisplayedImageSprite => Skin is { } worn ? worn.Sprite : ItemDesign?.ImageSprite;

    /// <summary>The quantity that isn't worn by crew or held back in another way.</summary>
    public virtual int QuantityAvailable => Quantity;

    /// <summary>The quantity as text: "3(5)" stands for 3 available ones of 5.</summary>
    public virtual string QuantityDisplayString
    {
        get
        {
            var (available, total) = (QuantityAvailable, Quantity);
            // If more are in use than the stack has, its total shows them, too.
            if (available < 0) (available, total) = (0, total - available);
            if ((available, total) != displayed || displayText.Length == 0)
            {
                displayed = (available, total);
                displayText = $"{available}({total})";
            }
            return displayText;
        }
    }

    /// <summary>The reward that the player wishes from this crate.</summary>
    public UserWishlist? Wishlist => ItemManager.GetUserWishlistByItemId(ItemId);

    /// <summary>Takes over the server's newest values of this stack.</summary>
    public virtual void MapFrom(QVItem other)
    {
        ItemDesignId = other.ItemDesignId;
        quantity = other.Quantity;
        ShipId = other.ShipId;
        IsNew = other.IsNew;
        BonusEnhancementType = other.BonusEnhancementType;
        BonusEnhancementValue = other.BonusEnhancementValue;
        SkinId = other.SkinId;
    }
}
