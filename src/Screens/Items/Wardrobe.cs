using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Dresses crew: shown at once, then told to the server. A refusal shows by a reload what is really worn.</summary>
public static class Wardrobe
{
    public static bool CanWear(QVCharacter member, QVMainItem item) => item.CanBeWorn && item.QuantityAvailable > 0 && !member.IsWearingItem(item.ItemId)
        && member.ShipId == ShipManager.Instance.PlayerShip?.ShipId && Fits(member, item);

    /// <summary>Whether the crew member has a place for it and is the player's own.</summary>
    public static bool Fits(QVCharacter member, QVMainItem item) =>
        member.IsOwnedByPlayer && ((member.CharacterDesign?.EquipmentMask ?? 0) & (int)(item.ItemDesign?.ItemSubType ?? 0)) != 0;

    /// <summary>Takes the place of what was worn there.</summary>
    public static void Wear(QVCharacter member, QVMainItem item)
    {
        CharacterManager.Instance.WearItem(member.CharacterId, item.ItemId, AlertController.ReloadOnFailure);
        var replaced = member.GetFirstEquippedItemOfItemSubType(item.ItemDesign!.ItemSubType);
        Dress(member, [.. member.EquippedItems.Where(worn => worn != replaced), item]);
    }

    public static void TakeOff(QVCharacter member, QVMainItem item)
    {
        CharacterManager.Instance.RemoveItem(member.CharacterId, item.ItemId, AlertController.ReloadOnFailure);
        Dress(member, [.. member.EquippedItems.Where(worn => worn.ItemId != item.ItemId)]);
    }

    public static void TakeOffAll(QVCharacter member)
    {
        CharacterManager.Instance.RemoveAllItems(member.CharacterId, AlertController.ReloadOnFailure);
        Dress(member, []);
    }

    private static void Dress(QVCharacter member, List<QVItem> gear)
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        member.EquippedItems = gear;
        if (IHomeScene.Current?.playerShipEntity.OrNone()?.characterEntities.Find(aboard => aboard.Character.CharacterId == member.CharacterId) is { } aboard)
        {
            aboard.Character.EquippedItems = gear;
            aboard.ShowGears();
        }
        if (MainSceneUIManager.Instance.OrNone() is not { } home) return;
        home.UpdateInventories(true, true, false, true);
        home.UpdatePowerText();
    }
}
