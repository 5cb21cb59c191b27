namespace Quorvane.Game;

/// <summary>One kind of item.</summary>
public partial class ItemDesign
{
    private const int RecyclingResearch = 156;

    private static readonly Referring<ItemDesign> MadeFrom = new(static design => design.Ingredients.Select(static part => part.resourceId));

    /// <summary>Sub types below this are slots of a crew member's equipment.</summary>
    private const ItemSubType FirstWithoutSlot = ItemSubType.GasPack;

    public ItemDesign() { }

    /// <summary>Takes the place of an unknown one.</summary>
    public ItemDesign(int itemDesignId)
    {
        (ItemDesignId, ItemDesignName) = (itemDesignId, Unknown.Name("Item"));
        ImageSpriteId = LogoSpriteId = Unknown.SpriteId;
    }

    public string ItemDesignDescription => ModuleType == ModuleType.Turret
        ? ServerItemDesignDescription + "\n<color=yellow>" + "Can detect cloaked enemy crews.".Translate() + "</color>" : ServerItemDesignDescription;

    public bool IsGear => ItemSubType is > ItemSubType.None and < FirstWithoutSlot;

    /// <summary>It brings a share of the player's store, so that no price fits large ships and small ones.</summary>
    public bool GrowsWithStore => ItemSubType is ItemSubType.FillMineralStorage or ItemSubType.FillGasStorage or ItemSubType.BoostMineralPercentage or ItemSubType.BoostGasPercentage;

    public bool HasBonusStats => IsGear && Rarity > Rarity.Epic;
    public bool IsAmmo => ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android;

    public bool IsResourceItem => InventoryFilters.FilterOf(ItemSubType) == ItemFilter.RES;
    public bool IsBattleItem => ItemSubType is ItemSubType.IncreaseXPReward or ItemSubType.IncreaseMineralReward or ItemSubType.IncreaseGasReward or ItemSubType.IncreaseLootReward;
    public bool IsRecyclable => ItemSubType is > ItemSubType.None and <= ItemSubType.EquipmentPet;

    /// <summary>The player has researched how: it becomes stardust instead of being thrown away.</summary>
    public bool BecomesStardust => IsRecyclable && QVResearch.IsCompleted(RecyclingResearch);

    public bool IsStackable => ItemSubType == ItemSubType.AIBook;
    public bool IsXPBook => ItemSubType == ItemSubType.InstantXP;
    public bool IsTradable => HasFlag(ItemDesignFlagType.AllowTrading);
    public bool IsDestroyed => HasFlag(ItemDesignFlagType.UsedItem);
    public bool ShowReward => !HasFlag(ItemDesignFlagType.DontShowRewards);
    public bool CanWishlist => HasFlag(ItemDesignFlagType.Wishlist);

    /// <summary>Whatever else is used acts once.</summary>
    public bool CanOpenMany => HasFlag(ItemDesignFlagType.MultiOpen) && ItemSubType is ItemSubType.InstantPrize or ItemSubType.Scratchy;

    /// <summary>The place in its upgrade chain, from 1.</summary>
    public int Level => Chain.From(this, static d => d.ParentDesign).Count();

    /// <summary>Some design is made of this one.</summary>
    public bool CanUpgrade => MadeFrom.To(ItemDesignId).Any();

    public bool HasAllIngredientsForUpgrade => Ingredients.TrueForAll(static part => part.Spendable >= part.quantity);

    /// <summary>One of the given flags is enough.</summary>
    public bool HasFlag(ItemDesignFlagType flagType) => (Flags & (int)flagType) != 0;
}
