/*
 * Offers the selected item to crew members who can wear it, one at a time. ShowEquipPanel collects
 * the candidates and resets the index; UpdateEquipPanel then draws the member at that index, and
 * SwitchEquipCharacter moves on and redraws. The drawn figure is kept in
 * selectedEquipCharacterEntity, and WearRemoveEquipment acts on that figure rather than on the
 * index.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member puts the item on or takes it off.</summary>
public sealed partial class EquipSection : ItemPart
{
    /// <summary>
    /// How long wearButton stays locked after a tap.
    /// </summary>
    private const float WearPause = 0.1f;

    private readonly List<QVCharacter> validEquipCharacters = [];

    public SceneObject equipCharacterContainer = null!;
    public Button previousEquipCharacterButton = null!, nextEquipCharacterButton = null!, wearButton = null!;
    public Label equipCharacterNameText = null!, wearButtonText = null!;

    [PerSession] public static partial CharacterUIEntity? selectedEquipCharacterEntity { get; set; }

    /// <summary>
    /// The setter depends on the number of candidates, so the list must be filled before the index
    /// is set.
    /// </summary>
    [NotCopied]
    public int CurrentEquipCharacterIndex { get; set => field = Around(value, validEquipCharacters.Count, field); }

    public void ShowEquipPanel()
    {
        Panel.OpenSection(Object);
        validEquipCharacters.Clear();
        if (selectedItem is { } item)
        {
            var fitting =
                AllCrew().Where(member => member.ShipId == Ship?.ShipId && Wardrobe.Fits(member, item)).ToList();
            // Crew in the inventory is offered only if nobody else can wear the item. Its wearer can always take it
            // off.
            var serving = fitting.FindAll(member => member.RoomId != 0 || member.EquippedItemIds.Contains(item.ItemId));
            // If one fitting member is in a room, a second wears the item in the inventory and a
            // third is merely in the inventory, the first two are offered.
            validEquipCharacters.AddRange(serving.Count > 0 ? serving : fitting);
        }
        CurrentEquipCharacterIndex = 0;
        UpdateEquipPanel();
    }

    public void UpdateEquipPanel()
    {
        equipCharacterContainer.DestroyChildren();
        ShowArrows(validEquipCharacters.Count, previousEquipCharacterButton, nextEquipCharacterButton);
        // Must come before the list is indexed, since it may be empty.
        if (validEquipCharacters.Count == 0 || selectedItem is not { } item)
        {
            equipCharacterNameText.Text = "No valid crews".Translate();
            wearButton.Interactable = false;
            return;
        }
        var member = validEquipCharacters[CurrentEquipCharacterIndex];
        selectedEquipCharacterEntity = Portrait(member, equipCharacterContainer);
        equipCharacterNameText.Text = NameAndLevel(member);
        OfferToWear(member, item);
    }

    public void SwitchEquipCharacter(int step)
    {
        if (step == 0) return;
        CurrentEquipCharacterIndex += step;
        UpdateEquipPanel();
    }

    public void WearRemoveEquipment()
    {
        if (selectedItem is not { } item || selectedEquipCharacterEntity.OrNull() is not { } figure) return;
        // Whether to wear or remove is decided by what the member wears now, not by the button's
        // caption.
        if (figure.Character.IsWearingItem(item.ItemId)) Wardrobe.TakeOff(figure.Character, item);
        else Wardrobe.Wear(figure.Character, item);
        figure.ShowGears();
        figure.InitializeAnimation();
        ItemOptionsMenuPanel.selectedEquipmentItem.OrNull()?.ShowCount();
        // Changes the caption at once. It may also enable the button, so the lock has to follow
        // it.
        OfferToWear(figure.Character, item);
        // A second tap in haste must not undo it.
        wearButton.Interactable = false;
        SharedManager.DelayAction(() =>
        {
            // Looks up the figure again, because the player may have switched to another member
            // during the pause.
            if (selectedEquipCharacterEntity.OrNull() is { } shown && wearButton.IsAlive())
                OfferToWear(shown.Character, item);
        }, WearPause);
    }

    private void OfferToWear(QVCharacter member, QVMainItem item)
    {
        var isWorn = member.IsWearingItem(item.ItemId);
        wearButtonText.Text = (isWorn ? "Remove" : "Equip").Translate();
        // With no piece available the wearer can still remove the item, while anyone else sees a
        // disabled Equip button.
        wearButton.Interactable = isWorn || item.QuantityAvailable > 0;
    }
}
