/*
 * Destroys crew members for points kept in a Recycler room, and spends those points on items.
 * Blend and Redeem both get their room through Blender, and share two values stored on it:
 * CapacityUsed, the points in hand, and BlendedCrews, the ids put in since the last redemption.
 * Blend raises both; Redeem lowers the points by the price and empties the list.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Turns crew into points and points into items.</summary>
internal static class BlenderActions
{
    [Action("/CharacterService/BlendCharacter")]
    public static Reply Blend(Ask ask)
    {
        var (room, member) = (Blender(ask), Crews.Expendable(ask));
        ask.Check(ask.Time, room.RoomId, member.CharacterId, Configuration.ChecksumKey);
        if (!member.CanBeBlended) throw new Refusal("This crew member is at work.");
        // Two separate limits: points in hand, and the number of crew in this mixture. A
        // ManufactureCapacity of 0 or less means that only the points count.
        if (room.CapacityUsed >= Rooms.DesignOf(room).Capacity
                || Rooms.DesignOf(room).ManufactureCapacity is > 0 and var capacity
                    && room.BlendedCrews.Count >= capacity)
            throw new Refusal("The Recycler is full.");
        // Points come from the enum value with the same name as the rarity; without a match they
        // stay 0.
        Enum.TryParse<CrewSacrificePoints>(member.CharacterDesign?.Rarity.ToString(), out var points);
        // Points above the capacity are lost: with 95 of 100 used, a member worth 10 leaves 100.
        room.CapacityUsed = Math.Min(Rooms.DesignOf(room).Capacity, room.CapacityUsed + (int)points);
        room.BlendedCrews = [.. room.BlendedCrews, member.CharacterId];
        Crews.Remove(ask, member);
        ask.Save(room);
        ask.Count(ObjectiveType.BlendCrew);
        return new Reply { room };
    }

    [Action("/CharacterService/RedeemItem2")]
    public static Reply Redeem(Ask ask)
    {
        var (room, quantity) = (Blender(ask), ask.Int("quantity"));
        var design = Designs.Find<ItemDesign>(ask.Int("itemDesignId")) ?? throw new Refusal("This item is unknown.");
        ask.Check(ask.Time, room.RoomId, design.ItemDesignId, Configuration.ChecksumKey);
        if (!design.HasFlag(ItemDesignFlagType.RecyclingBuild)
                || !Enum.TryParse<ItemRequiredPoints>(design.Rarity.ToString(), out var points) || points <= 0)
            throw new Refusal("The Recycler can't make this.");
        // The product is a long, so a huge quantity can't overflow and pass as affordable. Past
        // this check it is at most CapacityUsed, so the int arithmetic below can't overflow
        // either.
        if (quantity < 1 || (long)points * quantity > room.CapacityUsed)
            throw new Refusal("The Recycler doesn't have enough DNA for that.");
        room.CapacityUsed -= (int)points * quantity;
        // Each mixture has space for new crew.
        room.BlendedCrews = [];
        ask.Save(room);
        var reply = new Reply("RedeemItem") { room };
        ask.Give(new QVResourceGroup(CurrencyType.Item, quantity, design.ItemDesignId)).ForEach(reply.Add);
        return reply;
    }

    /// <summary>
    /// The blender that the call names. One that is still being built is refused: it could work, and then be cancelled
    /// for half its price.
    /// </summary>
    private static QVMainRoom Blender(Ask ask) =>
        Rooms.Named(ask) is { RoomType: RoomType.Recycling, IsNew: false } room
            ? room
            : throw new Refusal("This room isn't a Recycler.");
}
