using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All gear aboard that a crew member can wear, with filters, and what is chosen of it.</summary>
public sealed partial class CrewGearPage : Component
{
    /// <summary>The tab for gear of all kinds. The others have the order of the slots.</summary>
    private const int AllKinds = 0;

    private CharacterEntity? crew;
    private CrewStage? stage;
    private Action? changed;

    /// <summary>The kind of gear that is listed; <c>None</c> for all.</summary>
    private ItemSubType currentItemTypeSelected;
    private EnhancementType currentEnhancementTypeSelected;

    public SceneObject[] kinds = [];
    public DropDown filter = null!;
    public ListView items = null!;
    public Label noGearText = null!;

    public QVMainItem? selectedItem { get; private set; }

    /// <summary>
    /// The chosen piece, if it was worn when the list was made. It stays on top when another one is tapped.
    /// </summary>
    private int? pieceOnTop;

    private QVCharacter Character => crew!.Character;

    /// <param name="then">Called after each change.</param>
    public void InitializeInventoryPanel(CharacterEntity entity, CrewStage figure, Action then)
    {
        crew = entity;
        stage = figure;
        changed = then;
        selectedItem = null;
        var stats =
            Enum.GetValues<EnhancementType>().Where(static kind => kind <= EnhancementType.FireResistance).ToList();
        filter.Options = stats.ConvertAll(static kind =>
            kind == EnhancementType.None ? "None".Translate().Capitals() : kind.ToShortString());
        filter.Pictures = stats.ConvertAll(static kind => kind.ToSpriteDesign()?.EngineSprite);
        for (var i = AllKinds + 1; i < kinds.Length; i++)
        {
            kinds[i].Active = (Character.CharacterDesign?.EquipmentMask & (int)KindOfTab(i)) > 0;
            kinds[i].Find("kind").SetImageSprite(CrewStage.SampleOf(KindOfTab(i))?.ImageSprite);
        }
        noGearText.Text = (Character.CharacterDesign?.EquipmentMask > 0
            ? "No gear here. Crates and the dropship bring some."
            : "No gear fits this crew member.").Translate();
        ItemTypeSelected(ItemSubType.None);
    }

    /// <summary>The server has answered: a crew member who was given gear now holds the weapon.</summary>
    public void ShowDressed(QVCharacter member)
    {
        if (crew.IsAlive() && Character == member) stage!.HoldsWeapon = true;
        Refresh();
    }

    /// <summary>Shows what is worn in a slot, and what else fits there.</summary>
    public void SelectEquipmentItemBySubType(int slot)
    {
        selectedItem = Character.GetFirstEquippedItemOfItemSubType(CrewStage.Kinds[slot]) as QVMainItem;
        ItemTypeSelected(CrewStage.Kinds[slot]);
    }

    public void UpdateItemList()
    {
        pieceOnTop = selectedItem is { } chosen && Character.IsWearingItem(chosen.ItemId) ? chosen.ItemId : null;
        ShowItems();
    }

    /// <summary>Worn ones first, then by rarity and by how many are free.</summary>
    private void ShowItems()
    {
        var fitting = (ShipManager.Instance.PlayerShip?.ItemsBelongingToShip ?? []).OfType<QVMainItem>()
            .Where(item => item.Quantity > 0 && Character.CanWear(item.ItemDesign) && IsWanted(item))
            .OrderByDescending(item => item.ItemId == pieceOnTop)
            .ThenByDescending(item => Character.IsWearingItem(item.ItemId))
            .ThenByDescending(static item => item.ItemDesign!.Rarity)
            .ThenByDescending(static item => item.QuantityAvailable).ToList();
        if (selectedItem == null || !fitting.Exists(item => item.ItemId == selectedItem.ItemId))
            selectedItem = fitting.FirstOrDefault();
        items.Show(fitting.ConvertAll(item => new GearRow(item, item == selectedItem, this)));
        UpdateSelectedItemInfo();
    }

    public void Choose(QVMainItem item)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectedItem = item;
        ShowItems();
    }

    private void ItemTypeSelected(ItemSubType kind)
    {
        currentItemTypeSelected = kind;
        for (var i = 0; i < kinds.Length; i++)
            kinds[i].Get<Button>()!.IsSelected = KindOfTab(i) == kind;
        UpdateItemList();
    }

    private void ItemTypeButtonClicked(int index) => ItemTypeSelected(KindOfTab(index));

    private static ItemSubType KindOfTab(int index) =>
        index == AllKinds ? ItemSubType.None : CrewStage.Kinds[index - 1];

    private void EnhancementTypeSelected(int index)
    {
        currentEnhancementTypeSelected = (EnhancementType)index;
        UpdateItemList();
    }

    private bool IsWanted(QVItem item) =>
        (currentItemTypeSelected == ItemSubType.None || item.ItemDesign!.ItemSubType == currentItemTypeSelected)
            && (currentEnhancementTypeSelected == EnhancementType.None
                || item.ItemDesign!.EnhancementType == currentEnhancementTypeSelected
                || item.BonusEnhancementType == currentEnhancementTypeSelected);
}

/// <summary>One piece in the list.</summary>
internal sealed record GearRow(QVMainItem Item, bool IsChosen, CrewGearPage Page);
