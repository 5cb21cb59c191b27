/*
 * Describes a reward by the first of its goods and lets the player pay or cancel. Fill stores the
 * two callbacks, writes what applies to any reward, clears what an earlier reward may have left,
 * and then adds details for an item, a crew member or a room. Both buttons go through End, which
 * runs at most one callback and closes the panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows what a reward is before the player pays for it.</summary>
public sealed class RewardItemPurchaseMenuPanel : MenuPanel
{
    private const float PictureSize = 100;

    public Image itemIcon = null!;
    public SceneObject entityContainer = null!, infoButton = null!, stats = null!;
    public Label itemTypeText = null!, itemDescriptionText = null!;
    public BankPurchaseInfoReward goodsLine = null!;
    public CostButton purchaseButton = null!;
    public TrainingResultsPanel trainingResultsPanel = null!;

    /// <summary>
    /// Null if the reward has no goods. Name, picture and description then come from the reward
    /// design itself.
    /// </summary>
    private QVResourceGroup? goods;
    private Action? purchaseAction, cancelAction;

    public void Fill(RewardDesign selectedRewardDesign, Action purchase, Action? cancel = null)
    {
        purchaseAction = purchase;
        cancelAction = cancel;
        goods = selectedRewardDesign.Goods.FirstOrDefault();
        titleText.OrNull()?.Text = goods?.GetRewardName() ?? selectedRewardDesign.RewardName;
        TournamentRewardShopCell.ShowPrice(purchaseButton, selectedRewardDesign);
        itemIcon.ShowLarge(goods?.GetProfileSpriteForReward() ?? selectedRewardDesign.Sprite, PictureSize, PictureSize,
            maxScale: 3);
        itemDescriptionText.Text = goods?.GetDescriptionForReward() ?? selectedRewardDesign.RewardDescription;
        goodsLine.Object.Active = goods != null;
        if (goods != null) goodsLine.SetReward(goods, fleetGift: false);
        // Only ShowItem fills the type, the training results and the stats, so they are emptied
        // here for rewards of other kinds.
        itemTypeText.Text = "";
        trainingResultsPanel.Object.Active = false;
        stats.DestroyChildren();
        // Without goods the type is null, which matches neither pattern, and the button is hidden.
        infoButton.Active = goods?.resourceType is CurrencyType.Room or CurrencyType.Character;
        entityContainer.DestroyChildren();
        // If no design is found for the id, no branch runs and the general picture and texts set
        // above remain.
        if (goods is { resourceType: CurrencyType.Item } && Designs.Find<ItemDesign>(goods.resourceId) is { } item)
            ShowItem(item);
        else if (goods is { resourceType: CurrencyType.Character }
            && Designs.Find<CharacterDesign>(goods.resourceId) is { } crew)
        {
            // The crew member is built as a figure in the container, so the flat picture gives way
            // to it.
            itemIcon.Object.Active = false;
            CharacterManager.Instance.CreateMenuUICharacter(crew, entityContainer);
        }
        else if (goods is { resourceType: CurrencyType.Room } && Designs.Find<RoomDesign>(goods.resourceId) is { } room)
        {
            // Replaces the picture set above with one of the room itself, at a maximum scale of 1
            // instead of 3.
            itemIcon.ShowLarge(RoomPicture.Of(room, skin: null), PictureSize, PictureSize, maxScale: 1);
            RoomPicture.ShowWhole(itemIcon, room, moves: true);
        }
    }

    private void ShowItem(ItemDesign design)
    {
        titleText.OrNull()?.Color = design.Rarity.RarityColor();
        itemTypeText.Text = ItemInfoMenuPanel.KindOf(design);
        var values = new List<(EnhancementType, string)>();
        // A turret with an enhancement gets two entries, this one and its hit points. An item with
        // neither may still get the placeholder for bonus stats.
        if (design.EnhancementType != EnhancementType.None)
            values.Add((design.EnhancementType,
                StatText.Named(design.EnhancementType, StatText.EnhancementOf(design))));
        // An argument of 0 is shown as 1 hit point. Turrets take this branch first, so they never
        // show the unknown bonus.
        if (design.ModuleType == ModuleType.Turret)
            values.Add((EnhancementType.Hp, StatText.Named(EnhancementType.Hp, Math.Max(1, design.ModuleArgument))));
        // Each piece gets a bonus of its own, which isn't known before.
        else if (design.HasBonusStats) values.Add((EnhancementType.None, "?? +??"));
        EquipmentStats.Fill(stats, values);
        if (design.TrainingDesign is { } training)
        {
            trainingResultsPanel.Object.Active = true;
            trainingResultsPanel.ShowTrainingResultsPanel(training, charRef: null);
        }
        // Appends to the description, so Fill must have written it before it calls ShowItem.
        if (!design.IsTradable) itemDescriptionText.Text +=
            $"\n<color=red>{"Contraband".Translate()} - {"This item cannot be traded in the market.".Translate()}</color>";
    }

    private void PurchaseButtonClicked() => End(purchaseAction);
    private void CancelButtonClicked() => End(cancelAction);

    private void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (goods != null) SharedManager.ShowInfoPanel(goods);
    }

    /// <summary>
    /// The chosen callback arrives as an argument, so both fields can be cleared before it runs.
    /// Another click during the callback or the closing then finds null and does nothing more than
    /// play the sound and close.
    /// </summary>
    private void End(Action? then)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        purchaseAction = null;
        cancelAction = null;
        then?.Invoke();
        HandleClose();
    }
}
