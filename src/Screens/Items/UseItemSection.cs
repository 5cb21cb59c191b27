/*
 * Runs the screen section where the player picks what a selected item acts on. ShowUseItemPanel,
 * the refresh methods and ShowItemUseWithTarget each set currentUseTargetType, refill the matching
 * list and then call OpenTargets. That either shows an alert when the list is empty or opens the
 * section, sets the index and draws the target through UpdateUseItemPanel. The index is meaningful
 * only together with the current type and its list, so both must be in place before the index is
 * set. For XP books, drawing a crew member also recalculates how many books can be used.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Choosing the room, crew member or item on which the item is used.</summary>
public sealed partial class UseItemSection : ItemPart
{
    public enum ItemUseTargetType { None = 0, Character = 1, Room = 2, Item = 3 }

    private static readonly Vector2 MoodOffset = new(11, -10);

    /// <summary>
    /// Only the list that currentUseTargetType names is read. The others may still hold entries
    /// from an earlier item.
    /// </summary>
    private readonly List<QVCharacter> validUseItemCharacters = [];
    private readonly List<QVRoom> validUseItemRooms = [];
    private readonly List<QVItem> validUseItemTargetItems = [];
    private ItemUseTargetType currentUseTargetType;
    private int currentUseQuantity = 1;

    public SceneObject useItemTargetsContainer = null!, useItemQuantityPanel = null!;
    public Button previousUseItemTargetButton = null!, nextUseItemTargetButton = null!, useItemButton = null!;
    public Slider useItemQuantitySlider = null!;
    public Label useItemQuantityText = null!, useItemTargetNameText = null!;
    public Template itemTargetPrefab = null!;

    /// <summary>
    /// ShowMember sets this, and UpdateUseItemQuantities reads the crew member's XP through it.
    /// </summary>
    [PerSession] public static partial CharacterUIEntity? selectedUseItemCharacterEntity { get; set; }

    /// <summary>
    /// The setter gives Around the wanted index, the size of the current list and the old index, so
    /// the type and list must be up to date before it is assigned.
    /// </summary>
    [NotCopied] public int CurrentUseItemTargetIndex { get; set => field = Around(value, TargetCount, field); }

    /// <summary>
    /// With None the count is 0, so OpenTargets shows the alert and UpdateUseItemPanel draws no
    /// target.
    /// </summary>
    private int TargetCount => currentUseTargetType switch
    {
        ItemUseTargetType.Character => validUseItemCharacters.Count,
        ItemUseTargetType.Room => validUseItemRooms.Count,
        ItemUseTargetType.Item => validUseItemTargetItems.Count,
        _ => 0,
    };

    public void ShowUseItemPanel()
    {
        if (selectedItem?.ItemDesign is not { } design) return;
        currentUseQuantity = 1;
        useItemQuantityPanel.Active = design.IsXPBook;
        // Only these two kinds of item are used on rooms here. The refresh call opens the section
        // itself, hence the early return.
        if (design.ItemSubType is not (ItemSubType.SpeedUpConstruction or ItemSubType.BlueprintRoom))
        {
            RefreshValidUseItemTargets();
            return;
        }
        currentUseTargetType = ItemUseTargetType.Room;
        validUseItemRooms.Clear();
        // IsRestyledBy runs once and returns the test that is then applied to each room. Without a
        // ship the list is empty and the alert appears.
        validUseItemRooms.AddRange((Ship?.Rooms ?? []).Where(design.ItemSubType == ItemSubType.BlueprintRoom
            ? IsRestyledBy(design)
            : static room => room.ConstructionTimeRemaining > 0));
        OpenTargets(index: 0, closeAction: null);
    }

    public void RefreshValidUseItemTargets()
    {
        // Comparing with true sends a missing item or design to the crew branch, which returns at
        // once if there is no item.
        if (selectedItem?.ItemDesign?.HasFlag(ItemDesignFlagType.UseOnItem) == true) RefreshValidUseItemTargetItems();
        else RefreshValidUseItemCharacters();
    }

    public void RefreshValidUseItemTargetItems()
    {
        currentUseTargetType = ItemUseTargetType.Item;
        validUseItemTargetItems.Clear();
        // An item flagged for use on items but of another subtype leaves the list empty, which
        // leads to the alert. Sorting by ItemId after the name gives items with the same name a
        // fixed order.
        if (selectedItem?.ItemDesign?.ItemSubType == ItemSubType.RerollBonusStats && Ship is { } ship)
            validUseItemTargetItems.AddRange(ship.ItemsBelongingToShip.Where(static item =>
                item is { ItemDesign.HasBonusStats: true, Quantity: > 0 })
                .OrderBy(static item => item.ItemDesign!.ItemDesignName, StringComparer.CurrentCulture)
                .ThenBy(static item => item.ItemId));
        OpenTargets(index: 0, CloseIfOpen);
    }

    /// <summary>
    /// Lists the crew that can use the item now. The chosen crew member stays chosen if it still can.
    /// </summary>
    public void RefreshValidUseItemCharacters()
    {
        if (selectedItem is not { } item) return;
        // The chosen id must be read before the type changes and the list is cleared. If the type
        // was not Character, the index belonged to another list, so nothing counts as chosen.
        var chosen = currentUseTargetType == ItemUseTargetType.Character
            ? validUseItemCharacters.ElementAtOrDefault(CurrentUseItemTargetIndex)?.CharacterId
            : null;
        currentUseTargetType = ItemUseTargetType.Character;
        validUseItemCharacters.Clear();
        validUseItemCharacters.AddRange(CrewFor(item));
        // FindIndex gives -1 if the chosen member is gone or none was chosen, and Max turns that
        // into the first entry. If member 40 was chosen and the new ids are 12 and 40, the index
        // becomes 1.
        OpenTargets(Math.Max(0, validUseItemCharacters.FindIndex(member => member.CharacterId == chosen)),
            closeAction: null);
    }

    private static IEnumerable<QVCharacter> CrewFor(QVItem item) => AllCrew()
        .Where(member => member.ShipId == Ship?.ShipId && member.IsOwnCrewNotDonated && member.CanConsumeItem(item));

    /// <summary>The item was dropped on a crew member.</summary>
    public void ShowItemUseWithTarget(QVCharacter targetCharacter)
    {
        if (selectedItem?.ItemDesign is not { } design) return;
        // Renaming has a panel of its own, so this returns before the lists or the type are
        // touched.
        if (design.ItemSubType == ItemSubType.Rename)
        {
            Panel.renamePanel.ShowRenamePanel([targetCharacter]);
            return;
        }
        // A reroll acts on gear, so the targets are the worn items with bonus stats. Any other
        // item has the crew member as its single target.
        var isReroll = design.ItemSubType == ItemSubType.RerollBonusStats;
        currentUseTargetType = isReroll ? ItemUseTargetType.Item : ItemUseTargetType.Character;
        currentUseQuantity = 1;
        validUseItemCharacters.Clear();
        validUseItemCharacters.Add(targetCharacter);
        validUseItemTargetItems.Clear();
        if (isReroll)
            validUseItemTargetItems.AddRange(
                targetCharacter.EquippedItems.Where(static item => item.ItemDesign?.HasBonusStats == true));
        useItemQuantityPanel.Active = design.IsXPBook;
        OpenTargets(index: 0, closeAction: null);
    }

    public void UpdateUseItemPanel()
    {
        useItemTargetsContainer.DestroyChildren();
        ShowArrows(TargetCount, previousUseItemTargetButton, nextUseItemTargetButton);
        // The lists can shrink while the index stays, so an index past the end draws nothing
        // instead of throwing in the lookups below.
        if (selectedItem?.ItemDesign is not { } design || CurrentUseItemTargetIndex >= TargetCount) return;
        switch (currentUseTargetType)
        {
            case ItemUseTargetType.Room: ShowRoom(validUseItemRooms[CurrentUseItemTargetIndex]); break;
            case ItemUseTargetType.Item: ShowItem(validUseItemTargetItems[CurrentUseItemTargetIndex]); break;
            case ItemUseTargetType.Character:
                ShowMember(validUseItemCharacters[CurrentUseItemTargetIndex], design);
                break;
        }
        // This must follow ShowMember, which sets the figure whose XP is read.
        if (design.IsXPBook) UpdateUseItemQuantities();
    }

    public void SwitchUseItemTarget(int step)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        if (step == 0) return;
        CurrentUseItemTargetIndex += step;
        UpdateUseItemPanel();
    }

    /// <summary>
    /// Only the slider is moved here. The quantity, text and button follow when
    /// UpdateUseItemQuantities runs.
    /// </summary>
    public void AddUseItemAmount(int change) => useItemQuantitySlider.Value += change;
    public void UpdateUseItemAmount() => UpdateUseItemQuantities();

    /// <summary>Offers no more books than it takes to reach the highest level.</summary>
    public void UpdateUseItemQuantities()
    {
        if (selectedItem is not { ItemDesign: { } design } item
                || selectedUseItemCharacterEntity.OrNull()?.Character is not { } member)
            return;
        var missing = CharacterManager.GetXPRequired(CharacterManager.MAX_CHARACTER_LEVEL,
            member.CharacterDesign?.Rarity ?? Rarity.Common) - member.Xp;
        // Rounding up lets the last book overshoot: with 1000 XP missing and 300 per book, 3.33
        // becomes 4, or 3 if only 3 are available. The inner Max prevents division by zero.
        var max =
            Math.Min(item.QuantityAvailable, (int)MathF.Ceiling(missing / (float)Math.Max(1, design.ModuleArgument)));
        useItemQuantitySlider.Max = max;
        currentUseQuantity = (int)useItemQuantitySlider.Value;
        useItemQuantityText.Text = string.Create(CultureInfo.InvariantCulture, $"{currentUseQuantity}/{max}");
        // At the highest level max is 0 or less, so no quantity can satisfy both conditions and
        // the button stays off.
        useItemButton.Interactable = max >= currentUseQuantity && currentUseQuantity > 0;
    }

    private void OpenTargets(int index, Action? closeAction)
    {
        // Here the section is not opened and the index is left alone. The close action goes only
        // to the alert.
        if (TargetCount == 0)
        {
            AlertController.ShowAlert("No Targets Available".Translate(),
                "There are currently no valid targets for this item!".Translate(), isError: true,
                closeAction: closeAction);
            return;
        }
        Panel.OpenSection(Object);
        CurrentUseItemTargetIndex = index;
        UpdateUseItemPanel();
    }

    /// <summary>Whether a room is aboard and has another style of its level that asks for this blueprint.</summary>
    private static Func<QVRoom, bool> IsRestyledBy(ItemDesign blueprint)
    {
        // One requirement set that asks for the blueprint is enough. ToList makes the search
        // through all designs happen once, not again for each room.
        var styles = DesignTables.RoomDesigns.All.Where(design => (design.Flags & (int)RoomFlags.AllowDesignSwitch) != 0
            && design.RequirementSets.Exists(set => set.requirements.OfType<QVRequirement>().Any(condition =>
                    condition.type == RequirementConditionType.Item && condition.ArgumentId == blueprint.ItemDesignId)))
                .ToList();
        // For a room of root 1 and level 3, a different design of root 1 and level 3 counts, but
        // one of level 4 does not. The room's own design is excluded even if it asks for the
        // blueprint.
        return room => room.RoomStatus != RoomStatus.Inventory && room.RoomDesign is { } own
            && styles.Exists(style => style.RoomDesignId != own.RoomDesignId
                && style.RootRoomDesignId == own.RootRoomDesignId && style.Level == own.Level);
    }

    private void ShowRoom(QVRoom room)
    {
        if (room.RoomDesign is { } design && Ship is { } ship
            && RoomManager.Instance.CreateRoomPrefab(design, ship, ghostRoom: false, room.CurrentSkin, isUI: true,
                useHsbMaterial: false).container.OrNull() is { } figure)
        {
            figure.SetParent(useItemTargetsContainer, keepPlace: false);
            figure.LocalScale = new Vector3(0.5f, 0.5f, 1);
            figure.LocalPosition = Vector3.Zero;
            // The images ignore the pointer, so the figure does not intercept taps.
            figure.GetAll<Image>().ForEach(static image => image.CatchesPointer = false);
        }
        useItemTargetNameText.Text = room.RoomName + (room.ConstructionTimeRemaining > 0
            ? $"\n({SharedManager.ConvertTimeToString((int)room.ConstructionTimeRemaining, TimeFormat.Suffix, showSeconds: false)})"
            : "");
    }

    private void ShowItem(QVItem item)
    {
        if (item.ItemDesign is not { } design) return;
        var cell = itemTargetPrefab.Make<ItemOptionsTargetItem>(useItemTargetsContainer);
        cell.SetImage(item.DisplayedImageSprite);
        cell.SetAction(() => SharedManager.ShowItemInfoPanel(design, buttonAction: null, actionButtonText: ""));
        useItemTargetNameText.Text =
            $"{design.ItemDesignName}\n<color=red>{StatText.Named(item.BonusEnhancementType, item.BonusEnhancementValue)}</color>";
    }

    private void ShowMember(QVCharacter member, ItemDesign design)
    {
        // The figure is stored before the quantities are worked out, as they depend on it.
        selectedUseItemCharacterEntity = Portrait(member, useItemTargetsContainer);
        selectedUseItemCharacterEntity.OrNull()?.ShowBubbleAnimation();
        // The figure is shown twice as large and fills the picture, which would cut off a mood above it.
        if (selectedUseItemCharacterEntity.OrNull()?.emojiBubble.OrNull()?.Object is { } mood)
        {
            mood.AnchoredPosition = MoodOffset;
            mood.LocalScale = new(0.5f, 0.5f, 1);
        }
        useItemTargetNameText.Text = NameAndLevel(member);
        // This runs on each redraw, so switching to another crew member shows the results for that
        // one.
        if (design.TrainingDesign is { } training)
            Panel.trainingResultsPanel.ShowTrainingResultsPanel(training, member);
    }
}
