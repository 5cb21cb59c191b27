using System.Globalization;
using System.Security.Cryptography;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Players and the ways in which they prove who they are.</summary>
internal static class Players
{
    public const string ForDeletion = "delete", ForEmail = "email";

    private const int MinKeyLength = 8, MaxKeyLength = 200, TriesInARow = 5, CodesPerDay = 10;
    private static readonly TimeSpan Blocked = TimeSpan.FromMinutes(15), CodeLifetime = TimeSpan.FromMinutes(30),
        OneTimePasswordLifetime = TimeSpan.FromDays(7), TimeToBegin = TimeSpan.FromDays(3);

    public static string DeviceKey(Ask ask, string field = "deviceKey") =>
        ask.Text(field) is { Length: >= MinKeyLength and <= MaxKeyLength } key
            ? key
            : throw new Refusal("The device key is missing or out of range.");

    public static bool IsLanguage(string key) =>
        key.Length is > 0 and <= 10 && key.All(static letter => char.IsAsciiLetter(letter) || letter == '-');

    public static QVUser? OfDevice(Ask ask, string deviceKey) =>
        ask.World.User(ask.World.Holder(Keys.Device, Secret.Hash(deviceKey)));

    public static QVUser Make(Ask ask, string deviceKey)
    {
        var user = ask.World.Designs.NewPlayer();
        user.Id = ask.World.NextId<QVUser>();
        user.CreationDate = ask.Now;
        user.UpdateDate = ask.Now;
        if (user.AuthenticationType == AuthenticationType.None) user.AuthenticationType = AuthenticationType.Basic;
        ask.World.Save(user.Id, user);
        ask.World.Hold(user.Id, Keys.Device, Secret.Hash(deviceKey));
        ask.World.Remind(ask.Now + TimeToBegin, "Unbegun", user.Id);
        return user;
    }

    /// <summary>
    /// Deletes players who never began to play: any program can create players. Those who were there lately get more
    /// time. The staff is kept, and so are banned players: the same device would be let in again.
    /// </summary>
    [Reminder("Unbegun", CanWait = true)]
    private static void ForgetUnbegun(Ask ask, int id)
    {
        if (ask.World.User(id) is not { UserType: UserType.Verified } player || HasBegun(ask, id)) return;
        if (player.LastHeartBeatDate + TimeToBegin > ask.Now || ask.Connected.Contains(id))
            ask.World.Remind(ask.Now + TimeToBegin, "Unbegun", id);
        else Delete(ask.Of(id));
    }

    /// <summary>
    /// Deletes a player, with everything that others have of them. A member of a fleet must leave it first.
    /// </summary>
    /// <param name="ask">Seen from this player.</param>
    public static void Delete(Ask ask)
    {
        foreach (var relation in ask.World.All<QVFriend>(ask.PlayerId))
        {
            ask.World.Delete<QVFriend>(relation.FriendUserId, ask.PlayerId);
            // A starbase in an older world may have sent requests, but there is nobody to tell in its name. Players
            // whom this one has blocked learn nothing, least of all the new name.
            if (!ask.IsStarbase && relation.FriendType != FriendType.Ignore)
                FriendActions.Tell(ask, relation.FriendUserId, ActivityType.Unfriended);
        }
        foreach (var ladder in ask.World.All<Ladder>(World.Shared))
            ask.World.Delete<UserChallengeLadder>(ladder.Owner, ask.PlayerId);
        Messages.ForgetSaid(ask, ask.PlayerId);
        Market.Forget(ask, ask.PlayerId);
        foreach (var battle in ask.World.All<QVBattle>(ask.PlayerId)) Fights.Forget(ask, ask.PlayerId, battle);
        var sortie = ask.Sortie;
        // The opponent still needs the record of a live battle.
        MatchActions.Withdraw(ask, sortie);
        foreach (var battle in sortie.Unlogged) ask.World.Delete<QVBattle>(World.Shared, battle);
        ask.World.DeleteAll(ask.PlayerId);
    }

    /// <summary>
    /// Deletes a player without password and ship, once the device goes on with another player: nobody could come back
    /// to it, and another player may want the name.
    /// </summary>
    public static void DeleteUnbegun(Ask ask, int playerId)
    {
        if (playerId != 0 && !HasBegun(ask, playerId)) Delete(ask.Of(playerId));
    }

    private static bool HasBegun(Ask ask, int playerId) =>
        Account(ask, playerId).Password.Length > 0 || ask.World.All<QVShip>(playerId).Count > 0;

    /// <summary>A player's name as the operator reads it.</summary>
    public static string Named(QVUser player) => string.Create(CultureInfo.InvariantCulture,
        $"{(player.Name.Length > 0 ? player.Name : "Captain")} (player {player.Id})");

    public static Account Account(Ask ask, int playerId) =>
        ask.World.Find<Account>(playerId, playerId) ?? new Account { AccountId = playerId };

    /// <summary>Makes a device trusted until the player logs in elsewhere with a password.</summary>
    public static string RenewRefreshToken(Ask ask, int playerId)
    {
        ask.World.ReleaseAll(playerId, Keys.Refresh);
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        ask.World.Hold(playerId, Keys.Refresh, Secret.Hash(token));
        return token;
    }

    public static bool Trusts(Ask ask, int playerId, string refreshToken) =>
        refreshToken.Length > 0 && ask.World.Holder(Keys.Refresh, Secret.Hash(refreshToken)) == playerId;

    /// <summary>Checks a password. A wrong one is counted, and the count stays although the call is refused.</summary>
    public static void CheckPassword(Ask ask, int playerId, string password)
    {
        var account = Account(ask, playerId);
        // No block is this long unless it was left by a clock that was ahead.
        if (account.BlockedUntil > ask.Now && account.BlockedUntil <= ask.Now + Blocked)
            throw new Refusal("Too many attempts. Please try again later.");
        var isRight = account.Password.Length > 0
            ? Verify(ask, password, account.Password, playerId)
            : Verify(ask, password, Secret.DummyPasswordHash, owner: 0);
        if (playerId == 0 || account.Password.Length == 0) throw Wrong();
        account.Failures = isRight ? 0 : account.Failures + 1;
        if (account.Failures >= TriesInARow)
        {
            account.Failures = 0;
            account.BlockedUntil = ask.Now + Blocked;
        }
        ask.World.Save(playerId, account);
        if (isRight) return;
        ask.Commit();
        throw Wrong();
    }

    /// <summary>Checks the length of a new password, and hashes it for storage.</summary>
    public static string HashPassword(Ask ask, string password)
    {
        if (password.Length is < UserManager.MinPasswordLength or > UserManager.MaxPasswordLength)
            throw new Refusal(UserManager.PasswordLengthRule)
            {
                Filling = [UserManager.MinPasswordLength, UserManager.MaxPasswordLength]
            };
        return ask.Beforehand("hash", () => Secret.HashPassword(password));
    }

    /// <summary>
    /// The folder that proves whose disk it is: an empty one of this name beside the world. Null if friends are let in,
    /// or the server isn't the player's own.
    /// </summary>
    public static string? ProofOfOwner(Ask ask) =>
        ask.Options.IsPlayersOwn ? Path.Combine(ask.Options.Data, "new password") : null;

    /// <summary>
    /// Checks a login's password. If the folder named by <see cref="ProofOfOwner"/> exists, the password replaces the
    /// forgotten one. A password from the operator ends the registration: the player then chooses one that nobody else
    /// knows. Nothing else ends it early, or whoever has stolen the account could do so.
    /// </summary>
    public static void CheckOrRenewPassword(Ask ask, int playerId, string password)
    {
        if (Account(ask, playerId) is { PasswordForOnce: { Length: > 0 } once, PasswordForOnceDate: var since }
            && (ask.Now - since).Duration() < OneTimePasswordLifetime && Verify(ask, password, once, playerId))
        {
            Unregister(ask.Of(playerId));
            return;
        }
        var isOwner = ProofOfOwner(ask) is { } folder && Directory.Exists(folder)
            && !Directory.EnumerateFileSystemEntries(folder).Any();
        if (isOwner && Account(ask, playerId).Password.Length > 0) RenewPassword(ask, playerId, password);
        else CheckPassword(ask, playerId, password);
    }

    /// <summary>
    /// Ends a registration. Only the device that has asked for it gets in afterwards, and no game that is open now can
    /// register the account as its own.
    /// </summary>
    private static void Unregister(Ask ask)
    {
        var account = Account(ask, ask.PlayerId);
        ask.Save(new Account
        {
            AccountId = ask.PlayerId, PasswordForOnce = account.PasswordForOnce,
            PasswordForOnceDate = account.PasswordForOnceDate, HasLetInOnce = true
        });
        ask.World.ReleaseAll(ask.PlayerId, Keys.Email);
        ask.World.WipeAtEnd();
        ask.World.ReleaseAll(ask.PlayerId, Keys.Token);
        ask.Player.Email = "";
        ask.Player.EmailStatus = EmailVerificationStatus.None;
        ask.Player.AuthenticationType = AuthenticationType.JWT;
        ask.Save(ask.Player);
    }

    /// <summary>Accepts a new password once: the folder is deleted with it.</summary>
    private static void RenewPassword(Ask ask, int playerId, string password)
    {
        var account = Account(ask, playerId);
        account.Password = HashPassword(ask, password);
        account.Failures = 0;
        account.BlockedUntil = default;
        ask.World.Save(playerId, account);
        // The folder proves who owns this machine. If it can't be deleted, the call fails: one proof would otherwise
        // open every account.
        Directory.Delete(ProofOfOwner(ask)!);
        // A deleted folder can't be restored, so a later refusal must not undo the rest.
        ask.Commit();
    }

    public static string MakeCode(Ask ask, string purpose)
    {
        ask.Limit("Code", CodesPerDay);
        var (code, hash) = ask.Beforehand(purpose, static () =>
        {
            var made = RandomNumberGenerator.GetInt32(100_000).ToString("00000", CultureInfo.InvariantCulture);
            return (made, Secret.HashPassword(made));
        });
        var account = Account(ask, ask.PlayerId);
        account.Code = hash;
        account.CodePurpose = purpose;
        account.CodeDate = ask.Now;
        account.CodeFailures = 0;
        ask.Save(account);
        return code;
    }

    /// <summary>Checks a code. A wrong one is counted, and the count stays although the call is refused.</summary>
    public static void CheckCode(Ask ask, string purpose, string code)
    {
        var account = Account(ask, ask.PlayerId);
        var isFresh = account.Code.Length > 0 && account.CodePurpose == purpose
            && account.CodeDate + CodeLifetime > ask.Now && account.CodeFailures < TriesInARow;
        var isRight = isFresh && Verify(ask, code, account.Code, ask.PlayerId);
        if (isRight) account.Code = "";
        else account.CodeFailures++;
        ask.Save(account);
        if (isRight) return;
        ask.Commit();
        throw new Refusal(isFresh ? "The code is wrong." : "The code has expired.");
    }

    private static bool Verify(Ask ask, string secret, string hash, int owner) =>
        ask.Beforehand(Secret.Hash($"{hash} {secret}"), () => Secret.VerifyPassword(secret, hash), secretOf: owner);

    private static Refusal Wrong() => new("The e-mail address or the password is wrong.");
}
