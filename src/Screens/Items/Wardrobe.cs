using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Dresses crew. After a refusal the game reloads, and shows what is really worn.</summary>
public static class Wardrobe
{
    public static bool CanWear(QVCharacter member, QVMainItem item) =>
        item.CanBeWorn && item.QuantityAvailable > 0 && !member.IsWearingItem(item.ItemId)
            && member.ShipId == ShipManager.Instance.PlayerShip?.ShipId && Fits(member, item);

    /// <summary>Whether the crew member has a place for it and is the player's own.</summary>
    public static bool Fits(QVCharacter member, QVMainItem item) =>
        member.IsOwnedByPlayer
        && ((member.CharacterDesign?.EquipmentMask ?? 0) & (int)(item.ItemDesign?.ItemSubType ?? 0)) != 0;

    /// <summary>The item takes the place of gear of its kind that is worn, or that was asked for.</summary>
    public static void Wear(QVCharacter member, QVMainItem item)
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        CharacterManager.Instance.WearItem(member.CharacterId, item.ItemId, AlertController.ReloadOnFailure);
        member.PendingItems.RemoveAll(asked => KindOf(asked) == KindOf(item));
        Dress(member, GearWith(member, [item]));
    }

    public static void TakeOff(QVCharacter member, QVMainItem item)
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        CharacterManager.Instance.RemoveItem(member.CharacterId, item.ItemId, AlertController.ReloadOnFailure);
        Dress(member, GearWithout(member, [item]));
    }

    /// <summary>Worn once the server has answered, as in all menus of the crew.</summary>
    public static void AskToWear(QVCharacter member, QVMainItem item)
    {
        MarkPending(member, [item]);
        CharacterManager.Instance.WearItem(member.CharacterId, item.ItemId,
            error => Answered(error, member, [item], GearWith));
    }

    public static void AskToTakeOff(QVCharacter member, QVMainItem item)
    {
        MarkPending(member, [item]);
        CharacterManager.Instance.RemoveItem(member.CharacterId, item.ItemId,
            error => Answered(error, member, [item], GearWithout));
    }

    public static void AskToTakeOffAll(QVCharacter member)
    {
        var gear = member.EquippedItems.Union(member.PendingItems).ToList();
        MarkPending(member, gear);
        CharacterManager.Instance.RemoveAllItems(member.CharacterId,
            error => Answered(error, member, gear, GearWithout));
    }

    /// <summary>Heard at once, though nothing changes yet.</summary>
    private static void MarkPending(QVCharacter member, List<QVItem> gear)
    {
        SoundManager.Instance.PlaySound("Arm.ogg");
        member.PendingItems.AddRange(gear);
    }

    /// <summary>This method belongs to no menu, so the crew is dressed even if the menu was closed.</summary>
    private static void Answered(QVServerMessage? error, QVCharacter member, List<QVItem> gear,
        Func<QVCharacter, List<QVItem>, List<QVItem>> change)
    {
        // Newer gear for the same place has pushed the requested item off this list, and stays on.
        var changed = new List<QVItem>();
        foreach (var item in gear)
        {
            if (member.PendingItems.Remove(item)) changed.Add(item);
        }
        if (error != null) AlertController.ReloadOnFailure(error);
        else if (changed.Count > 0) Dress(member, change(member, changed));
        foreach (var page in World.Current.FindAll<CrewGearPage>(includeInactive: true)) page.ShowDressed(member);
    }

    private static List<QVItem> GearWith(QVCharacter member, List<QVItem> gear) =>
        [.. member.EquippedItems.ExceptBy(gear.Select(KindOf), KindOf), .. gear];

    private static List<QVItem> GearWithout(QVCharacter member, List<QVItem> gear) =>
        member.EquippedItems.FindAll(worn => !gear.Exists(item => item.ItemId == worn.ItemId));

    private static ItemSubType? KindOf(QVItem item) => item.ItemDesign?.ItemSubType;

    private static void Dress(QVCharacter member, List<QVItem> gear)
    {
        member.EquippedItems = gear;
        if (IHomeScene.Current?.playerShipEntity.OrNull()
            ?.characterEntities.Find(aboard => aboard.Character.CharacterId == member.CharacterId) is { } aboard)
        {
            aboard.Character.EquippedItems = gear;
            aboard.ShowGears();
            if (aboard is CharacterMainEntity) aboard.InitializeAnimation();
        }
        if (MainSceneUIManager.Instance.OrNull() is not { } home) return;
        home.UpdateInventories(refreshItems: true, refreshCrews: true);
        home.UpdatePowerText();
    }
}
