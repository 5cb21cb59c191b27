/*
 * Uses the selected item once the player agrees. ShowActivatePanel asks ItemUses for the rules of
 * the item's subtype, then shows a refusal, opens the subtype's own dialog or asks a plain
 * question. A yes leads to ActivateItem, which lets the same rules call back into one of the
 * internal methods here. Those check what can be checked locally and send the request, naming the
 * handler for the answer.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Using an item that needs no target.</summary>
public sealed partial class ItemActivation : ItemPart
{
    /// <summary>
    /// Follows the slider only through UpdateActivateItemQuantities, and OpenPack uses it only for
    /// items of which many can be opened at once.
    /// </summary>
    internal int currentActivateQuantity { get; private set; } = 1;

    public Button useButton = null!;
    public SceneObject activateQuantityPanel = null!;
    public Slider activateQuantitySlider = null!;
    public Label activateQuantityText = null!;

    public void ShowActivatePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (selectedItem is not { ItemDesign: { } design } item) return;
        var use = ItemUses.Of(design.ItemSubType);
        // A module is explained even when all pieces are fitted.
        if ((design.IsGear || item.QuantityAvailable == 0) && design.ItemSubType != ItemSubType.Module) return;
        // The order matters: a refusal wins over the subtype's own dialog, and the general
        // question comes only if there is neither.
        if (use.Refused(design) is { } reason)
            AlertController.ShowAlert(reason.Title.Translate(), reason.Message.Translate(), reason.IsError);
        else if (use.Open != null) use.Open(this, design);
        else AlertController.ShowOptionPanel("Activate Item?".Translate(), use.Question(this, design), ActivateItem,
            CancelActivate, sprite: design.ImageSprite);
    }

    public void ActivateItem()
    {
        // Checked again because the answer comes later, when the panel may be gone or the
        // selection empty.
        if (this.IsAlive() && selectedItem?.ItemDesign is { } design) ItemUses.Of(design.ItemSubType).Activate(this);
    }

    /// <summary>
    /// Brings back the buttons and the selection; also used as the closing action of the module
    /// alert.
    /// </summary>
    public void CancelActivate()
    {
        if (!this.IsAlive()) return;
        Panel.buttonsPanel.Active = true;
        Panel.selectionPanel.Active = true;
    }

    public void AddActivateItemAmount(int change) => activateQuantitySlider.Value += change;

    public void UpdateActivateItemQuantities()
    {
        var available = selectedItem?.QuantityAvailable ?? 0;
        // The limit is set before the value is read. The label shows the full stock, not the
        // limit: with a limit of 50 and 80 available, the slider ends at 50/80.
        activateQuantitySlider.Max = Math.Min(available, ItemDesign.MaxOpened);
        currentActivateQuantity = (int)activateQuantitySlider.Value;
        activateQuantityText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{currentActivateQuantity}/{available}");
    }

    /// <summary>
    /// A reason in ModuleObstacle takes the place of the general explanation.
    /// </summary>
    internal void ExplainModule(ItemDesign design) => AlertController.ShowAlert(design.ItemDesignName,
        RoomEntity.ModuleObstacle
        ?? "This is a subsystem upgrade Module. You can use it by dragging it onto a Room.".Translate(),
        closeAction: CancelActivate, sprite: design.ImageSprite);

    internal void OpenColors()
    {
        Hud()?.OpenShipColorPickerMenu();
        Panel.HandleClose();
    }

    internal void OpenBook()
    {
        if (selectedItem is { } book)
            AlertController.ShowAIItemPanel(book, newTargetEntity: null, newTargetId: 0, AIEntityType.None);
    }

    /// <summary>The bonus is spent when the battle begins.</summary>
    internal void KeepForNextBattle()
    {
        // Nothing is sent to the server here; the item is only remembered.
        BattleManager.Instance.selectedBattleItem = selectedItem;
        AlertController.ShowAlert("Battle Bonus Applied!".Translate(),
            "This item's bonus will be applied for the next ship battle that you initiate.".Translate(),
            closeAction: CloseIfOpen);
    }

    internal void ActivateImmunity()
    {
        // The obstacle is checked against the item's EnhancementValue, and a refused item is
        // neither sent nor spent.
        if (Ship?.ImmunityObstacle(selectedItem?.ItemDesign?.EnhancementValue ?? 0) is { } reason)
            AlertController.ShowAlert("Immunity".Translate(), reason.Translate(), isError: true);
        else Use(ImmunityActivated);
    }

    internal void Revive() => Use(ReviveCompleted);

    internal void SpeedUpResearch()
    {
        // Noted before sending, because by the time of the answer the research may be finished and
        // no longer the current one.
        var research = ResearchManager.GetCurrentResearch();
        Use((_, error, item) => SpeedUpResearchItemUsed(research, error, item));
    }

    /// <summary>
    /// Fills a store with an item. That is shown at once, and taken back when the server answers with a warning. After
    /// any other error the game restarts.
    /// </summary>
    internal void FillStorage(ItemType type)
    {
        if (Ship is not { } ship || selectedItem?.ItemDesign is not { } design) return;
        var (held, capacity) =
            type == ItemType.Gas ? (ship.TotalGas, ship.GasCapacity) : (ship.TotalMinerals, ship.MineralCapacity);
        // A full store stops here, so the item isn't spent for nothing.
        if (held >= capacity)
        {
            AlertController.ShowAlert("Storage Full".Translate(),
                "Your {0} storage is full".Filled(type.ToString().Translate()), isError: true);
            return;
        }
        // EnhancementValue is a percentage of the capacity, rounded down and cut to the free
        // space. With a capacity of 2000, 1800 held and a value of 25, 500 would be due but only
        // 200 are added.
        var filled = Math.Min(capacity - held, (int)Math.Floor(design.EnhancementValue * capacity / 100));
        Add(filled);
        Use((rewards, error, item) =>
        {
            // Takes back the amount added, not a new calculation, since the store may have changed
            // in the meantime.
            if (error != null && IsWarning(error)) Add(-filled);
            RewardsReceived(rewards, error, item);
        });

        void Add(int amount)
        {
            if (type == ItemType.Gas) ship.TotalGas += amount;
            else ship.TotalMinerals += amount;
        }
    }

    internal void Scratch()
    {
        MessageManager.BlockInboxAlertMessages = true;
        Use(ScratchItemsReceived);
    }

    internal void DrawCrew()
    {
        if (selectedItem is not { } item) return;
        // Checked before the wait panel appears and before the item is spent.
        if (Recruiting.StopWhenFull()) return;
        AlertController.ShowWaitPanel("Drawing new crew...".Translate());
        // The general callback only hides the wait panel; the drawn member comes through
        // endDrawAction.
        ItemManager.Instance.UseItem(item.ItemId, quantity: 1, targetId: 0,
            (_, _) => AlertController.HideWaitPanel(),
            endDrawAction: (error, member) => CrewDrawItemComplete(error, member, item));
    }

    internal void OpenPack()
    {
        if (selectedItem is not { ItemDesign: { } design } item) return;
        // The next draw is certain to give what the player wished for, but there is no wish.
        var wastesWish = design.CanWishlist && item.Wishlist is { WishlistString: "" } wish
            && wish.UseCount + 1 >= design.GuaranteedMinDrawCount;
        // With a GuaranteedMinDrawCount of 10 and a UseCount of 9, the next draw is the tenth, so
        // the player is asked first. Without a wishlist record the pack opens at once.
        if (wastesWish)
            AlertController.ShowOptionPanel("Wishlist Not Applied".Translate(),
                "You have not set a Wishlist for this draw! Are you sure you want to proceed? You will no receive a guaranteed draw of your choice.".Translate(),
                Open);
        else Open();

        void Open()
        {
            // Three possible contents and a ModuleArgument of 1 lead to the crate scene, unless
            // the design wants only a popup or can be opened in numbers. With a ModuleArgument of
            // 2 the pack is used directly and RewardsReceived lists what came out.
            var givesOneOfSeveral = design.Content.Count > 1 && design.ModuleArgument <= 1;
            if (givesOneOfSeveral && design.Metadata?.ShowPopupOnly != true && !design.CanOpenMany)
                ActivateRewardCrate(item);
            else Use(RewardsReceived, design.CanOpenMany ? currentActivateQuantity : 1);
        }
    }
}
