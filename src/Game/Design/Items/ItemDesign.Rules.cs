namespace Quorvane.Game;

/// <summary>One kind of item.</summary>
public partial class ItemDesign
{
    private const int RecyclingResearch = 156;

    private static readonly ReferenceIndex<ItemDesign> MadeFrom =
        new(static design => design.Ingredients.Select(static part => part.resourceId));

    /// <summary>Sub types below this are slots of a crew member's equipment.</summary>
    private const ItemSubType FirstWithoutSlot = ItemSubType.GasPack;

    public ItemDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public ItemDesign(int itemDesignId)
    {
        ItemDesignId = itemDesignId;
        ItemDesignName = Unknown.Name("Item");
        ImageSpriteId = Unknown.SpriteId;
        LogoSpriteId = Unknown.SpriteId;
    }

    public string ItemDesignDescription => ModuleType == ModuleType.Turret
        ? ServerItemDesignDescription + "\n<color=yellow>" + "Can detect cloaked enemy crews.".Translate() + "</color>"
        : ServerItemDesignDescription;

    public bool IsGear => ItemSubType is > ItemSubType.None and < FirstWithoutSlot;

    /// <summary>
    /// Whether the item fills a part of the player's store. One price for it can't fit both large and small ships.
    /// </summary>
    public bool GrowsWithStore => ItemSubType is ItemSubType.FillMineralStorage or ItemSubType.FillGasStorage
        or ItemSubType.BoostMineralPercentage or ItemSubType.BoostGasPercentage;

    public bool HasBonusStats => IsGear && Rarity > Rarity.Epic;
    public bool IsAmmo => ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android;

    public bool IsResourceItem => InventoryFilters.FilterOf(ItemSubType) == ItemFilter.RES;
    public bool IsBattleItem => ItemSubType is ItemSubType.IncreaseXPReward or ItemSubType.IncreaseMineralReward
        or ItemSubType.IncreaseGasReward or ItemSubType.IncreaseLootReward;

    /// <summary>Whether it is a known kind of gear. <see cref="IsGear"/> also counts numbers without a kind.</summary>
    public bool IsRecyclable => ItemSubType is > ItemSubType.None and <= ItemSubType.EquipmentPet;

    /// <summary>
    /// Whether the item is recycled to stardust instead of being thrown away. The player must have researched this.
    /// </summary>
    public bool BecomesStardust => IsRecyclable && QVResearch.IsCompleted(RecyclingResearch);

    public bool IsStackable => ItemSubType == ItemSubType.AIBook;
    public bool IsXPBook => ItemSubType == ItemSubType.InstantXP;
    public bool IsTradable => HasFlag(ItemDesignFlagType.AllowTrading);
    public bool IsDestroyed => HasFlag(ItemDesignFlagType.UsedItem);
    public bool ShowReward => !HasFlag(ItemDesignFlagType.DontShowRewards);
    public bool CanWishlist => HasFlag(ItemDesignFlagType.Wishlist);

    /// <summary>The most that can be used at once, where <see cref="CanOpenMany"/> allows several.</summary>
    public const int MaxOpened = 100;

    /// <summary>Whether several can be used at once. All other items are used one by one.</summary>
    public bool CanOpenMany =>
        HasFlag(ItemDesignFlagType.MultiOpen) && ItemSubType is ItemSubType.InstantPrize or ItemSubType.Scratchy;

    /// <summary>The item's place in its upgrade chain, from 1.</summary>
    public int Level => Chain.From(this, static d => d.ParentDesign).Count();

    /// <summary>Whether another item is made from this one.</summary>
    public bool CanUpgrade => MadeFrom.FindAll(ItemDesignId).Any();

    public bool HasAllIngredientsForUpgrade => Ingredients.TrueForAll(static part => part.Spendable >= part.quantity);

    /// <summary>Whether the item has at least one of the given flags.</summary>
    public bool HasFlag(ItemDesignFlagType flagType) => (Flags & (int)flagType) != 0;
}
