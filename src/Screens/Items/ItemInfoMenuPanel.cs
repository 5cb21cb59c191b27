using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an item is and what it can bring.</summary>
public abstract partial class ItemInfoMenuPanel : MenuPanel
{
    public Label itemTypeText = null!;
    public SceneObject itemHelpButton = null!;
    public TrainingResultsPanel trainingResultsPanel = null!;

    /// <summary>The large picture. If the item looks different in the bag, that picture is beside it.</summary>
    public Image profileImage = null!;
    public Image itemIconPanel = null!;
    public Image itemIcon = null!;

    /// <summary>In the colour of the item's rarity.</summary>
    public Image profileFrame = null!;
    public UIGradientBasic frameGradient = null!;
    public Label itemDescriptionText = null!;

    /// <summary>What the design is better at, and what this very piece adds.</summary>
    public SceneObject enhanceContainer = null!, bonusContainer = null!;
    public Image sprEnhanceScript = null!, sprBonusScript = null!;
    public Label txtEnhanceValue = null!, txtBonusValue = null!;

    /// <summary>The bare numbers, for a frame that shows them beside the icon.</summary>
    public Label? txtIconEnhanceValue, txtIconBonusValue;

    public SceneObject requirementsContainer = null!;
    public Label requirementsTitleText = null!;
    public RequirementsPanel requirementsPanel = null!;

    /// <summary>
    /// The item whose panel is open. It is cleared when that closes, not when another item, shown over it, does.
    /// </summary>
    [PerSession] public static partial QVMainItem? selectedItem { get; set; }

    /// <summary>The very piece that is shown; null if only its design is explained.</summary>
    protected virtual QVMainItem? Piece => selectedItem;
    protected virtual ItemDesign? Design => Piece?.ItemDesign;

    /// <summary>The player's stack of it, which knows what was wished for.</summary>
    private QVMainItem? Owned => Piece ?? (Design is { } design
        ? ShipManager.Instance.PlayerShip?.GetItemByItemDesignId(design.ItemDesignId) as QVMainItem
        : null);

    public override void ShowMenu()
    {
        if (Design is not { } design) return;
        base.ShowMenu();
        itemHelpButton.Active = design.ItemSubType == ItemSubType.Scratchy;
        UpdateMainPanel(overrideWishlist: null);
    }

    public override void CloseMenu()
    {
        rewardsPopulateVersion++;
        if (Piece == selectedItem) selectedItem = null;
        base.CloseMenu();
    }

    /// <param name="overrideWishlist">Takes the place of the wish that is known.</param>
    public void UpdateMainPanel(UserWishlist? overrideWishlist)
    {
        if (Design is not { } design) return;
        UpdateSelectionPanel(design);
        if (Piece is { } item && !HasCharges(design))
        {
            bonusContainer.Active = item.BonusEnhancementType != EnhancementType.None;
            if (bonusContainer.Active)
                ShowBonus(SharedManager.GetStatSpriteIconByEnhanceType(item.BonusEnhancementType),
                    item.BonusEnhancementType.ToShortString(),
                    StatText.Value(item.BonusEnhancementType, item.BonusEnhancementValue));
        }
        ShowRewards(design, overrideWishlist);
    }

    /// <summary>Empty for items whose kind has no name of its own, such as ammunition.</summary>
    internal static string KindOf(ItemDesign design) =>
        design.ItemSubType.ToReadableString() is var kind && kind != "None" ? kind.Translate() : "";

    /// <summary>Shows everything that the item's design says.</summary>
    public virtual void UpdateSelectionPanel(ItemDesign itemDesign)
    {
        ShowTitle(itemDesign);
        itemTypeText.Text = KindOf(itemDesign);
        itemIcon.SetImageSprite(itemDesign.ImageSprite);
        profileFrame.Color = itemDesign.Rarity.RarityColor();
        itemIconPanel.Color = itemDesign.Rarity.RarityColor();
        frameGradient.Show(itemDesign.Rarity);
        var hasLogo = itemDesign.LogoSprite != null && itemDesign.ImageSpriteId != itemDesign.LogoSpriteId;
        itemIconPanel.Object.Active = hasLogo;
        profileImage.SetImageSprite(hasLogo ? itemDesign.LogoSprite : itemDesign.ImageSprite);

        enhanceContainer.Active = itemDesign.EnhancementType != EnhancementType.None;
        if (enhanceContainer.Active)
        {
            var value = StatText.Value(itemDesign.EnhancementType, StatText.EnhancementOf(itemDesign));
            sprEnhanceScript.SetImageSprite(SharedManager.GetStatSpriteIconByEnhanceType(itemDesign.EnhancementType));
            txtEnhanceValue.Text = $"{itemDesign.EnhancementType.ToShortString()} {value}";
            txtIconEnhanceValue.OrNull()?.Text = " " + value;
        }

        bonusContainer.Active = HasCharges(itemDesign) || itemDesign.HasBonusStats;
        var charges = string.Create(CultureInfo.InvariantCulture, $"+{Math.Max(1, itemDesign.ModuleArgument)}");
        if (HasCharges(itemDesign))
        {
            if (itemDesign.ModuleType == ModuleType.Turret)
                ShowBonus(SharedManager.GetStatSpriteIconByEnhanceType(EnhancementType.Hp),
                    EnhancementType.Hp.ToShortString(), charges);
            else ShowBonus(SpriteDesign.ByKey("Icon_Charges"), "USE".Translate(), charges);
        }
        else if (itemDesign.HasBonusStats)
            ShowBonus(SharedManager.GetStatSpriteIconByEnhanceType(EnhancementType.None), "??", "+??");

        itemDescriptionText.Text = itemDesign.IsTradable ? itemDesign.ItemDesignDescription
            : $"{itemDesign.ItemDesignDescription}\n<color=red>{"Contraband".Translate()} - {"This item cannot be traded in the market.".Translate()}</color>";

        requirementsContainer.Active = !string.IsNullOrWhiteSpace(itemDesign.RequirementString);
        requirementsTitleText.Text = "Requirements".Translate() + ":";
        if (requirementsContainer.Active) requirementsPanel.InitializeRequirementsDisplay(itemDesign.RequirementSets);
    }

    public void ShowItemHelp()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SharedManager.OpenWebSite("/help/scratch-odds");
    }

    /// <summary>Modules that wear out: in place of a bonus they show how long they last.</summary>
    private static bool HasCharges(ItemDesign design) => design.ModuleType is ModuleType.Recall or ModuleType.Bouncer
        || design is { ModuleType: ModuleType.Turret, EnhancementValue: > 0 };

    internal void ShowTitle(ItemDesign design)
    {
        titleText.Text = design.ItemDesignName;
        titleText.Color = design.Rarity.RarityColor();
    }

    private void ShowBonus(SpriteDesign? icon, string name, string value)
    {
        sprBonusScript.SetImageSprite(icon);
        txtBonusValue.Text = $"{name} {value}";
        txtIconBonusValue.OrNull()?.Text = " " + value;
    }
}
