using System.Reflection;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Players see of each other what the game shows, and nothing that leads to the person or the account.
/// </summary>
internal static class Privacy
{
    /// <summary>
    /// The only texts and dates of a player that others get. All the rest leads to the person or the account, or tells
    /// to the second when somebody plays.
    /// </summary>
    private static readonly string[] Shown =
    [
        nameof(QVUser.Name), nameof(QVUser.AllianceName), nameof(QVUser.LanguageKey), nameof(QVUser.DrawsString),
        nameof(QVUser.CreationDate), nameof(QVUser.LastLoginDate), nameof(QVUser.AllianceJoinDate),
        nameof(QVUser.VipExpiryDate), nameof(QVUser.EngagementEndDate), nameof(QVUser.EngagementCooldownEndDate),
    ];

    private static readonly PropertyInfo[] Personal = [.. typeof(QVUser).GetProperties().Where(static value =>
        (value.PropertyType == typeof(string) || value.PropertyType == typeof(DateTime)) && value.CanWrite
        && !Shown.Contains(value.Name))];

    /// <summary>A record as one player may see it, or as all who listen to a channel.</summary>
    public static QVObject Seen(QVObject record, int playerId) =>
        record is QVUser user && user.Id != playerId ? ForOthers(user) : record;

    /// <summary>A record for calls without a login: they don't learn what a fleet has.</summary>
    public static QVObject ForStrangers(QVObject record)
    {
        if (record is not QVAlliance fleet) return Seen(record, playerId: 0);
        var shown = QVObject.Deserialize<QVAlliance>(fleet.Serialize());
        shown.Credits = 0;
        return shown;
    }

    public static QVUser ForOthers(QVUser user)
    {
        // A starbase's account is no person: anybody may see all of it.
        if (user.UserType == UserType.UserTypeAlliance) return user;
        var shown = QVObject.Deserialize<QVUser>(user.Serialize());
        var nobody = new QVUser();
        foreach (var value in Personal) value.SetValue(shown, value.GetValue(nobody));
        shown.IsUnderAge = false;
        shown.EmailStatus = EmailVerificationStatus.None;
        shown.AuthenticationType = AuthenticationType.None;
        shown.Credits = 0;
        return shown;
    }

    /// <summary>
    /// Makes a battle ready for a replay: with the rules by which it runs, but not with the minerals and gas that lay
    /// aboard.
    /// </summary>
    /// <param name="butFor">A player who is about to fight it, and gets the own ship whole.</param>
    public static QVBattle HideMoney(QVBattle battle, int butFor = 0)
    {
        if (battle.AttackingUserId != butFor) battle.AttackingShipXml = WithoutMoney(battle.AttackingShipXml);
        if (battle.DefendingUserId != butFor) battle.DefendingShipXml = WithoutMoney(battle.DefendingShipXml);
        return battle;
    }

    private static string WithoutMoney(string ship)
    {
        if (ship.Length == 0) return "";
        var text = XElement.Parse(ship);
        text.Descendants("Item").Where(static item => World.Number(item, "ItemDesignId")
            is QVResourceGroup.MineralItemDesignId or QVResourceGroup.GasItemDesignId).Remove();
        return text.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// Makes a battle ready for a player who may still turn it down: by the defender's rules and stock a program could
    /// fight it beforehand, again and again, and accept only what it wins. All kinds of goods stay, without their
    /// numbers: games fetch the pictures before the battle begins.
    /// </summary>
    public static QVBattle HideDefence(QVBattle battle)
    {
        var ship = HideRules(QVObject.Deserialize<QVMainShip>(battle.DefendingShipXml));
        foreach (var item in ship.QVMainItems) item.Quantity = 0;
        battle.DefendingShipXml = ship.Serialize();
        return battle;
    }

    /// <summary>
    /// Takes out of a ship what nobody sees from outside: its stores, its rules, and which stars it knows. What is worn
    /// and fitted stays.
    /// </summary>
    public static QVMainShip HideInside(QVMainShip ship)
    {
        var used = ship.Rooms.SelectMany(static room => room.ModuleItemIds ?? [])
            .Concat(ship.Characters.SelectMany(static member => member.EquippedItemIds)).CountBy(static id => id)
            .ToDictionary();
        ship.QVMainItems = [.. ship.QVMainItems.Where(item => used.ContainsKey(item.ItemId))];
        foreach (var item in ship.QVMainItems) item.Quantity = used[item.ItemId];
        foreach (var room in ship.Rooms) room.SalvageString = "";
        ship.UserStarSystems = [];
        return HideRules(ship);
    }

    /// <summary>Takes out of a ship what no scan shows: its rules, and the ammunition that is to be made.</summary>
    public static QVMainShip HideRules(QVMainShip ship)
    {
        foreach (var room in ship.Rooms)
        {
            room.RoomActions = [];
            room.ManufactureString = "";
            room.TargetManufactureString = "";
        }
        foreach (var member in ship.Characters) member.CharacterActions = [];
        return ship;
    }
}
