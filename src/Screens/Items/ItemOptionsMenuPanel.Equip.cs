/*
 * Lets the player leaf through the crew that can wear the selected item, and put it on or take it
 * off. ShowEquipPanel fills the list, and UpdateEquipPanel draws the member at the current index
 * and keeps the portrait in selectedEquipCharacterEntity, on which WearRemoveEquipment acts. A
 * change is shown without waiting for the reply: first on the portrait, then on the same member
 * aboard and in the cell's count. The list must be filled before the index is set, because the
 * setter reads its length.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member puts the item on or takes it off.</summary>
public sealed partial class ItemOptionsMenuPanel
{
    /// <summary>
    /// The wear button is locked this long after a click, so that a quick second click doesn't undo
    /// the first.
    /// </summary>
    private const float WearPause = 0.1f;

    private readonly List<QVCharacter> validEquipCharacters = [];

    public SceneObject equipPanel = null!, equipCharacterContainer = null!;
    public Button previousEquipCharacterButton = null!, nextEquipCharacterButton = null!, wearButton = null!;
    public Label equipCharacterNameText = null!, wearButtonText = null!;

    [PerSession] public static partial CharacterUIEntity? selectedEquipCharacterEntity { get; set; }

    [NotCopied] public int CurrentEquipCharacterIndex { get; set => field = Around(value, validEquipCharacters.Count, field); }

    public void ShowEquipPanel()
    {
        OpenSection(equipPanel);
        validEquipCharacters.Clear();
        if (selectedItem is { ItemDesign: { } design } item)
        {
            // The item's kind is tested as a bit of the mask. With a mask of 6, a kind of value 4
            // fits (6 & 4 = 4) and one of value 1 doesn't. A member without a design has mask 0
            // and never fits.
            var fitting = AllCrew().Where(member => member.ShipId == Ship?.ShipId && !member.IsBorrowedCrew && member.IsOwnedByPlayer
                && ((member.CharacterDesign?.EquipmentMask ?? 0) & (int)design.ItemSubType) != 0).ToList();
            // Members in a room come before idle ones. Whoever wears the item stays in the list
            // even without a room, or it couldn't be taken off here. If nobody qualifies, all that
            // fit are offered.
            var serving = fitting.FindAll(member => member.RoomId != 0 || member.EquippedItemIds.Contains(item.ItemId));
            validEquipCharacters.AddRange(serving.Count > 0 ? serving : fitting);
        }
        CurrentEquipCharacterIndex = 0;
        UpdateEquipPanel();
    }

    public void UpdateEquipPanel()
    {
        equipCharacterContainer.DestroyChildren();
        ShowArrows(validEquipCharacters.Count, previousEquipCharacterButton, nextEquipCharacterButton);
        if (validEquipCharacters.Count == 0 || selectedItem is not { } item)
        {
            equipCharacterNameText.Text = "No valid crews".Translate();
            wearButton.Interactable = false;
            return;
        }
        // An index past the end shows the last member: index 4 in a list of 3 becomes 2. The list
        // isn't empty here.
        var member = validEquipCharacters[Math.Min(CurrentEquipCharacterIndex, validEquipCharacters.Count - 1)];
        selectedEquipCharacterEntity = Portrait(member, equipCharacterContainer);
        equipCharacterNameText.Text = NameAndLevel(member);
        var isWorn = member.IsWearingItem(item.ItemId);
        wearButtonText.Text = (isWorn ? "Remove" : "Equip").Translate();
        // Taking off needs no free piece, but putting on does.
        wearButton.Interactable = isWorn || item.QuantityAvailable > 0;
    }

    public void SwitchEquipCharacter(int mod)
    {
        if (mod == 0) return;
        CurrentEquipCharacterIndex += mod;
        UpdateEquipPanel();
    }

    /// <summary>Shown at once; a refusal shows by a reload what is really worn.</summary>
    public void WearRemoveEquipment()
    {
        // Needs the cell, the item and a living portrait. If one is missing, nothing is sent or
        // changed.
        if (selectedEquipmentItem.OrNone() == null || selectedItem is not { } item || selectedEquipCharacterEntity.OrNone() is not { } figure) return;
        wearButton.Interactable = false;
        SoundManager.Instance.PlaySound("Arm.ogg");
        if (figure.Character.IsWearingItem(item.ItemId)) RemoveEquipment(item, figure);
        else WearEquipment(item, figure);
        // Must follow the change above, because it copies the portrait's new equipment to the
        // member aboard.
        UpdateInventoryItems(item, figure);
        Hud()?.UpdateInventories(true, true, false, true);
        SharedManager.DelayAction(() =>
        {
            // The panel may have closed during the pause.
            if (wearButton.IsAlive()) wearButton.Interactable = true;
        }, WearPause);
    }

    private void WearEquipment(QVMainItem item, CharacterUIEntity figure)
    {
        var member = figure.Character;
        CharacterManager.Instance.WearItem(member.CharacterId, item.ItemId, ReloadWhenRefused);
        var replaced = member.GetFirstEquippedItemOfItemSubType(item.ItemDesign!.ItemSubType);
        // The first worn item of the same kind makes room. Someone with A and B who puts on C, of
        // A's kind, ends with B and C. If there is none, replaced is null and everything stays.
        member.EquippedItems = [.. member.EquippedItems.Where(worn => worn != replaced), item];
        ShowGear(figure, "Remove");
        figure.InitializeAnimation();
    }

    private void RemoveEquipment(QVMainItem item, CharacterUIEntity figure)
    {
        CharacterManager.Instance.RemoveItem(figure.Character.CharacterId, item.ItemId, ReloadWhenRefused);
        figure.Character.EquippedItems = [.. figure.Character.EquippedItems.Where(worn => worn.ItemId != item.ItemId)];
        ShowGear(figure, "Equip");
    }

    private void ShowGear(CharacterUIEntity figure, string nextAction)
    {
        figure.ShowGears();
        wearButtonText.Text = nextAction.Translate();
    }

    private static void ReloadWhenRefused(QVServerMessage? error)
    {
        if (error != null) AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: static () => AlertController.ForceDisconnect());
    }

    /// <summary>The same crew member on the ship, and the count in the inventory.</summary>
    private static void UpdateInventoryItems(QVMainItem item, CharacterUIEntity figure)
    {
        if (IHomeScene.Current?.playerShipEntity.OrNone()?.characterEntities.Find(aboard => aboard.Character.CharacterId == figure.Character.CharacterId) is not { } aboard) return;
        aboard.Character.EquippedItems = figure.Character.EquippedItems;
        aboard.ShowGears();
        var worn = Ship?.GetTotalNumberOfItemsOfTypeEquippedOnCharacters(item) ?? 0;
        // With 5 owned and 2 worn by the crew, the cell reads 3(5).
        selectedEquipmentItem.OrNone()?.equipmentText.Text = string.Create(CultureInfo.InvariantCulture, $"{item.Quantity - worn}({item.Quantity})");
    }

    private static string NameAndLevel(QVCharacter member) => $"{Markup.Plain(member.CharacterName)} {"Lv.".Translate()}{member.Level}";
}
