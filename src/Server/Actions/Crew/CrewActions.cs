/*
 * Changes crew members one request at a time: raises their level, moves them between rooms,
 * dismisses them, and sets their marks. Each method finds its crew through Crews or the ship,
 * changes the object in memory and then saves or removes it. Fire also uses the world's record of
 * who holds the latest draw, which decides whether a dismissal pays anything.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Crew that serves: levels, rooms, marks, goodbyes.</summary>
internal static class CrewActions
{
    [Action("/CharacterService/UpgradeCharacter")]
    public static Reply LevelUp(Ask ask)
    {
        var member = Crews.Named(ask);
        if (ask.IsStarbase || member.IsBorrowedCrew || !member.CanLevelUp)
            throw new Refusal("This crew member isn't ready for the next level.");
        // The price is worked out from the member before the level rises, so this must stay above
        // the increment.
        ask.Pay(CurrencyType.Gas, CrewPrices.LevelUp(member));
        member.Level++;
        ask.Save(member);
        ask.Count(ObjectiveType.LevelUpCrew);
        return new Reply { member };
    }

    /// <summary>Sends a crew member to a room; room 0 is the player's list.</summary>
    [Action("/CharacterService/MoveCharacterToRoom", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Move(Ask ask)
    {
        var (member, to) = (Crews.Named(ask), ask.Int("roomId"));
        var room = to == 0 ? null : Rooms.Find(ask, to);
        Refusal.If(member.PostObstacle(room));
        // Room and berth are checked only on entering another room; going to the list or staying
        // put skips both.
        if (room != null && member.RoomId != to)
        {
            // The member is left out of the count, so only others take up places.
            Refusal.If(CharacterManager.RoomObstacle(room,
                ask.Ship.QVMainCharacters.Count(other => other != member && other.RoomId == to)));
            Refusal.If(ask.Ship.BerthObstacle(member));
        }
        member.RoomId = to;
        member.ShipId = ask.Ship.ShipId;
        ask.Save(member);
        return [];
    }

    /// <summary>Sends a crew member away. The one who was drawn last is then worth a little.</summary>
    [Action("/CharacterService/DeleteCharacter")]
    public static Reply Fire(Ask ask)
    {
        var member = Crews.Expendable(ask);
        Crews.Remove(ask, member);
        // The record is looked up by this member's id, so dismissing anybody else ends here
        // without a refund.
        if (ask.World.Holder(Keys.Drawn, Key(member.CharacterId)) != ask.PlayerId) return [];
        // Released before paying, so one draw can't be refunded twice.
        ask.World.ReleaseAll(ask.PlayerId, Keys.Drawn);
        var given = ask.GiveWhatFits(CrewRefund.Of(member.CharacterDesign?.Rarity ?? Rarity.Common));
        return new Reply { ask.Player }.Add(given);
    }

    /// <summary>Sets the favourite mark. The player can't set any other.</summary>
    [Action("/CharacterService/SetFlags")]
    public static Reply SetFlags(Ask ask)
    {
        const int mark = (int)CharacterFlags.Favourite;
        var member = Crews.Named(ask);
        // Takes only the mark's bit from the request and keeps the other stored bits. If the mark
        // were 2, stored 5 and sent 10 would give 7.
        member.Flags = member.Flags & ~mark | ask.Int("flags") & mark;
        ask.Save(member);
        return new Reply { member };
    }

    [Action("/CharacterService/MarkCharactersNotNew", Right = nameof(AlliancePermissions.canView))]
    public static Reply MarkNotNew(Ask ask)
    {
        foreach (var member in ask.Ship.QVMainCharacters.Where(static member => member.IsNew))
        {
            member.IsNew = false;
            ask.Save(member);
        }
        return [];
    }

    /// <summary>
    /// Invariant digits, so the key for a draw doesn't depend on the server's culture.
    /// </summary>
    internal static string Key(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
