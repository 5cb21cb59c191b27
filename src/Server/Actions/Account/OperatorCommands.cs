using System.Globalization;
using System.Security.Cryptography;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// What an operator does to players, by a command to the server's own program: "ban Rex". Each is answered in a
/// sentence, in English like the log.
/// </summary>
internal static class OperatorCommands
{
    private delegate string Command(Ask player, string more);

    /// <summary>Easy to read aloud and type: none of these is mistaken for another one.</summary>
    private const string PasswordLetters = "abcdefghjkmnpqrstuvwxyz23456789";
    private const int PasswordLength = 12;

    private static readonly Dictionary<string, UserType> Types = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Player"] = UserType.Verified, ["Administrator"] = UserType.Administrator,
        ["Moderator"] = UserType.UserTypeModerator, ["CommunityManager"] = UserType.UserTypeCommunityManager,
        ["SyncUser"] = UserType.SyncUser, ["Mission"] = UserType.Mission,
    };

    private static readonly Dictionary<string, (string Takes, Command Do)> All = new()
    {
        ["ban"] = ("NAME [chat|market]", static (player, from) => Bar(player, from, isBarred: true)),
        ["unban"] = ("NAME [chat|market]", static (player, from) => Bar(player, from, isBarred: false)),
        ["rename"] = ("NAME NEWNAME", Rename),
        ["type"] = ($"NAME {string.Join('|', Types.Keys)}", SetType),
        ["lead"] = ("NAME", Lead),
        ["password"] = ("NAME", GiveOneTimePassword),
    };

    public static string Known =>
        string.Join(", ", All.Select(static command => $"{command.Key} {command.Value.Takes}"));

    public static bool Has(string name) => All.ContainsKey(name);

    public static string Do(Ask ask, string[] said)
    {
        if (said is not [var name, var who, .. var more] || !All.TryGetValue(name, out var command)
                || said[1..].Length > command.Takes.Split(' ').Length)
            throw No(
                $"The commands are as follows, with quotation marks around a name that contains a space: {Known}.");
        return command.Do(Find(ask, who), more.FirstOrDefault(""));
    }

    /// <summary>By name, or by the number from the log: a number is never read as a name.</summary>
    private static Ask Find(Ask ask, string who)
    {
        if (who.Length == 0) throw No("The player's name is missing.");
        var isNumber = who.All(char.IsAsciiDigit);
        var called = isNumber ? [IdOf(who)] : ask.World.Holders(Keys.Name, who.Trim());
        if (called.Count > 1)
            throw No($"Players {string.Join(" and ", called)} are called {who}: give the number instead.");
        var id = called.FirstOrDefault();
        if (ask.World.User(id) is not { } user)
            throw No(isNumber ? $"There is no player {who}." : $"Nobody is called {who}.");
        if (user.UserType == UserType.UserTypeAlliance)
            throw No($"{who} is the starbase of {user.AllianceName}, not a player.");
        if (ask.World.Captains.Find(id) != null) throw No($"{Named(ask.Of(id))} is one of the world's own captains.");
        return ask.Of(id);

        static int IdOf(string digits) =>
            int.TryParse(digits, CultureInfo.InvariantCulture, out var number) && digits[0] != '0' ? number : 0;
    }

    private static string Bar(Ask player, string from, bool isBarred)
    {
        if (from.Length == 0) return isBarred ? Ban(player) : Unban(player);
        var (status, act) = from switch
        {
            "chat" => (UserStatus.ManuallyBannedFromChat, "chat"),
            "market" => (UserStatus.BannedFromMarket, "trade"),
            _ => throw No($"Players can be banned from chat or market, not from {from}."),
        };
        if (isBarred) player.Player.UserStatus |= status;
        else player.Player.UserStatus &= ~status;
        Keep(player);
        return $"{Named(player)} may {(isBarred ? $"no longer {act}" : $"{act} again")}.";
    }

    private static string Ban(Ask player)
    {
        player.Player.UserType = UserType.Banned;
        player.Save(player.Player);
        player.World.ReleaseAll(player.PlayerId, Keys.Token);
        FriendActions.CancelAll(player);
        Fleets.ForgetApplication(player);
        // An open game says at once why it ends.
        var news = new QVMessage
        {
            MessageType = MessageType.System, ActivityType = ActivityType.DeviceLogin, UserId = player.PlayerId,
            MessageString = Messages.TranslatedFor(player, player.PlayerId, LoginActions.BanObstacle),
        };
        Starbases.GoAshore(player, player.Player, news);
        player.Push(player.PlayerId, news, isLast: true);
        return $"{Named(player)} is banned.";
    }

    private static string Unban(Ask player)
    {
        if (player.Player.UserType != UserType.Banned) throw No($"{Named(player)} isn't banned.");
        player.Player.UserType = Ordinary(player.Player);
        player.Save(player.Player);
        return $"{Named(player)} may play again.";
    }

    private static string Rename(Ask player, string to)
    {
        var (before, name) = (Named(player), PlayerNames.Check(player, to.Trim()));
        if (PlayerNames.IsTaken(player, name)) throw No($"The name {name} is taken.");
        Messages.Rename(player, name);
        PlayerNames.Give(player, name);
        Keep(player);
        return $"{before} is now called {name}.";
    }

    private static string SetType(Ask player, string name)
    {
        if (!Types.TryGetValue(name, out var type)) throw No($"The types are {string.Join(", ", Types.Keys)}.");
        // Being banned is a type, too. An operator who dismisses a banned moderator doesn't mean to let them in again.
        CheckNotBanned(player);
        player.Player.UserType = type == UserType.Verified ? Ordinary(player.Player) : type;
        Keep(player);
        return $"{Named(player)} is now of type {Types.Keys.First(key => Types[key] == type)}.";
    }

    private static void CheckNotBanned(Ask player)
    {
        if (player.Player.UserType == UserType.Banned) throw No($"{Named(player)} is banned: unban them first.");
    }

    /// <summary>Players who have bought in the store have another type than those who haven't.</summary>
    private static UserType Ordinary(QVUser player) =>
        player.HasPurchased ? UserType.UserTypePaying : UserType.Verified;

    private static string Lead(Ask player, string _)
    {
        if (!player.IsInFleet) throw No($"{Named(player)} isn't in a fleet.");
        var fleet = player.Fleet;
        if (CaptainFleets.Has(player, fleet)) throw No($"{fleet.AllianceName} is a fleet of the world's own captains.");
        if (player.Player.AllianceMembership == AllianceMembership.FleetAdmiral)
            throw No($"{Named(player)} already leads {fleet.AllianceName}.");
        // Players who are away get a letter about what somebody else has decided, but none about their own decisions.
        // So each of the two gets the new rank in the other's name.
        var by = player;
        foreach (var leader in Fleets.Members(player.World, fleet.AllianceId)
            .Where(static member => member.AllianceMembership == AllianceMembership.FleetAdmiral))
        {
            by = player.Of(leader.Id);
            Fleets.Promote(player, fleet, by.Player, AllianceMembership.ViceAdmiral);
        }
        Fleets.Promote(by, fleet, player.Player, AllianceMembership.FleetAdmiral);
        return $"{Named(player)} now leads {fleet.AllianceName}.";
    }

    private static string GiveOneTimePassword(Ask player, string _)
    {
        CheckNotBanned(player);
        var (account, password) = (Players.Account(player, player.PlayerId),
            RandomNumberGenerator.GetString(PasswordLetters, PasswordLength));
        account.PasswordForOnce = Secret.HashPassword(password);
        account.PasswordForOnceDate = player.Now;
        account.HasLetInOnce = false;
        player.Save(account);
        var address = player.Player.Email;
        if (address.Length == 0)
        {
            // A player who never registered needs an address, too. Nobody can register this one.
            address = string.Create(CultureInfo.InvariantCulture, $"player.{player.PlayerId}@once");
            player.World.Hold(player.PlayerId, Keys.Email, address);
        }
        return $"{Named(player)} can log in once with the address {address} and the password {password}, and is then asked to register.";
    }

    /// <summary>Saves the player. A game that is open learns of it.</summary>
    private static void Keep(Ask player)
    {
        player.Save(player.Player);
        player.TellChange(player.PlayerId, player.Player);
    }

    private static string Named(Ask player) => Players.Named(player.Player);

    private static Refusal No(string why) => new(why);
}
