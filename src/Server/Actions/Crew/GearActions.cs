using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Gear of the crew. An item stays in its stack; crew members remember the ids.</summary>
internal static class GearActions
{
    /// <summary>Puts an item on a crew member, in the place of what was worn there.</summary>
    [Action("/CharacterService/WearItem")]
    public static Reply Wear(Ask ask)
    {
        var member = Own(ask);
        var item = ask.Ship.QVMainItems.FirstOrDefault(held => held.ItemId == ask.Int("itemId"))
            ?? throw new Refusal("This isn't yours.");
        if (!member.CanWear(item.ItemDesign)) throw new Refusal("This crew member can't wear that.");
        if (member.EquippedItemIds.Contains(item.ItemId)) return [];
        if (item.Quantity <= ask.Ship.QVMainCharacters.Count(other => other.EquippedItemIds.Contains(item.ItemId)))
            throw new Refusal("All of these are already being worn.");
        member.EquippedItemIds.RemoveAll(id => DesignOf(ask, id)?.ItemSubType == item.ItemDesign!.ItemSubType);
        member.EquippedItemIds.Add(item.ItemId);
        ask.Save(member);
        return [];
    }

    [Action("/CharacterService/RemoveItem")]
    public static Reply TakeOff(Ask ask) => Unequip(ask, ask.Int("itemId"));

    [Action("/CharacterService/UnequipItems")]
    public static Reply TakeAllOff(Ask ask) => Unequip(ask, itemId: null);

    /// <summary>Takes off what is gone, doesn't fit, or is worn by more than there are.</summary>
    [Action("/CharacterService/FixInvalidEquipment", Right = nameof(AlliancePermissions.canView))]
    public static Reply FixInvalid(Ask ask)
    {
        var members = ask.Ids("characterIds").Distinct().Select(id => Crews.Find(ask, id)).ToList();
        // Borrowed crew wears the lender's gear.
        foreach (var member in members.Where(static member => !member.IsBorrowedCrew))
        {
            member.EquippedItemIds = member.EquippedItemIds
                .Where(id => DesignOf(ask, id) is { } design && member.CanWear(design))
                .DistinctBy(id => DesignOf(ask, id)!.ItemSubType)
                .Where(id => ask.Ship.QVMainItems.First(item => item.ItemId == id).Quantity
                    >= ask.Ship.QVMainCharacters.Count(other => other.EquippedItemIds.Contains(id)))
                .ToList();
            ask.Save(member);
        }
        return new Reply { { "Characters", members } };
    }

    /// <summary>Takes one item off a crew member, or all.</summary>
    private static Reply Unequip(Ask ask, int? itemId)
    {
        var member = Own(ask);
        if (itemId == null) member.EquippedItemIds.Clear();
        else member.EquippedItemIds.Remove(itemId.Value);
        ask.Save(member);
        return [];
    }

    private static QVMainCharacter Own(Ask ask) =>
        Crews.Named(ask) is { IsBorrowedCrew: false } member ? member : throw new Refusal("This isn't yours.");

    private static ItemDesign? DesignOf(Ask ask, int itemId) =>
        ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == itemId)?.ItemDesign;
}
