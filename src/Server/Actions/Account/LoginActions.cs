using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

internal static class LoginActions
{
    public const string BanObstacle = "This account has been banned.";

    [Action("/UserService/DeviceLogin17", Open = true)]
    [Action("/UserService/DeviceLogin16", Open = true)]
    public static Reply DeviceLogin(Ask ask)
    {
        var deviceKey = Players.DeviceKey(ask);
        ask.Check(deviceKey, ask.Time, ask.Enum<DeviceType>("DeviceType"), Configuration.ChecksumKey);
        var member = Players.OfDevice(ask, deviceKey) ?? Players.Make(ask, deviceKey);
        if (member.UserType is UserType.Banned or UserType.UserTypeDisabled)
            throw new Refusal(BanObstacle, ErrorCode.UserAccountBanned);
        var refreshToken = ask.Text("RefreshToken", "");
        if (member.AuthenticationType == AuthenticationType.JWT && !Players.Trusts(ask, member.Id, refreshToken))
            throw new Refusal(member.Email, ErrorCode.AuthenticationJWTFailed) { IsPersonal = true };
        // The game's word for a login at the fleet's starbase.
        var isVisit = ask.Bool("Signal");
        // Aboard the starbase the game plays its account, not the member's own.
        var (user, predecessor) = isVisit ? Starbases.Board(ask, member) : (member, member);
        if (!isVisit) Starbases.GoAshore(ask, member, Elsewhere(ask, deviceKey, member));

        var token = Guid.NewGuid().ToString();
        ask.World.ReleaseAll(user.Id, Keys.Token);
        ask.World.Hold(user.Id, Keys.Token, Secret.Hash(token));
        ask.World.NoteDevice(member.Id, Secret.Hash(deviceKey));
        LiveMatches.EndSearch(ask, member.Id);

        ask.ActAs(user);
        ask.DoWhatIsDueIfAny();
        RuleActions.Renew(ask);
        SkinActions.Renew(ask);
        // Captains attack in the time since the last heartbeat, which is set below.
        if (!isVisit) Visits.Receive(ask);
        var before = user.LastLoginDate;
        user.LastLoginDate = ask.Now;
        user.LastHeartBeatDate = ask.Now;
        BringUpToDate(ask, user, isVisit);
        ask.Save(user);
        // A player has one device at a time. The other one is told, ends its game and gets no more news.
        ask.Push(user.Id, Elsewhere(ask, deviceKey, user, member, predecessor), isLast: true);
        Judgement.RestartLesson(ask);
        Surprises.Offer(ask);
        // Operators find the name here: most other lines of the log have only the id.
        Log.Info($"{Messages.NameOf(ask, member)} logs in as player {user.Id}");
        return new Reply { new LoginRecord
        {
            accessToken = token, UserId = user.Id, PreviousLastLoginDate = before, refreshToken = refreshToken
        }, Fleets.WithFleet(ask, user), Judgement.FindCutOffForGame(ask), Quizzes.Of(ask) };
    }

    /// <summary>
    /// Completes a player's record where older worlds and versions, or a first login, have left something open.
    /// </summary>
    private static void BringUpToDate(Ask ask, QVUser user, bool isVisit)
    {
        // Older worlds credited points without keeping their total.
        user.TotalRewardPoints = user.TotalPoints;
        // Earlier versions asked for proof of the address even without mail.
        if (ask.Options.Mail == null && user.EmailStatus == EmailVerificationStatus.IsEmailValid)
            user.EmailStatus = EmailVerificationStatus.IsEmailVerified;
        if (isVisit) return;
        if (user.TutorialStatus == 0) user.TutorialStatus = (int)CompletedLessons(ask.ShipOrNull);
        // The language belongs to the player, not to the device.
        if (user.LanguageKey.Length == 0 && Players.IsLanguage(ask.Text("LanguageKey", "")))
            user.LanguageKey = ask.Text("LanguageKey");
    }

    /// <summary>The message that ends the login of the player's own ship on another device.</summary>
    public static QVMessage Elsewhere(Ask ask, string deviceKey, QVUser user) =>
        Elsewhere(ask, deviceKey, user, member: user, predecessor: user);

    /// <summary>
    /// The message that ends the login on another device. Its texts are for the player there: aboard the starbase the
    /// game uses another id than the player's. A digest lets a device recognise its own login. Another member gets
    /// none: it would show who else plays there.
    /// </summary>
    /// <param name="predecessor">
    /// The member who has been playing until now. Aboard the starbase that may be somebody else.
    /// </param>
    private static QVMessage Elsewhere(Ask ask, string deviceKey, QVUser user, QVUser member, QVUser predecessor) =>
        new()
        {
            MessageType = MessageType.System, ActivityType = ActivityType.DeviceLogin,
            ActivityArgument = predecessor.Id == member.Id ? deviceKey.Md5Sum() : "", UserId = user.Id,
            MessageString = predecessor.Id == member.Id
                ? ask.World.Designs.Translated("Your account is now logged in on another device.",
                    predecessor.LanguageKey)
                : string.Format(CultureInfo.InvariantCulture,
                    ask.World.Designs.Translated(Starbases.HelmObstacle, predecessor.LanguageKey),
                    Markup.Plain(Messages.NameOf(ask, member))),
        };

    /// <summary>
    /// How far the lessons count as done for a player who has progressed without them: the ship shows it.
    /// </summary>
    private static TutorialStep CompletedLessons(QVShip? ship)
    {
        if (ship == null) return TutorialStep.None;
        if (ship.Rooms.Any(static room => room.RoomDesign?.RootRoomDesignId == TutorialManager.CommandCenter))
            return TutorialStep.EndAITutorial;
        return ship.ShipDesign is { ShipLevel: > 1 } ? TutorialStep.EndPhase : TutorialStep.None;
    }

    [Action("/UserService/GetCurrentUser")]
    public static Reply GetCurrentUser(Ask ask) => new() { Fleets.WithFleet(ask, ask.Player) };

    [Action("/UserService/PusherAuth", Right = nameof(AlliancePermissions.canView))]
    public static Reply PusherAuth(Ask ask) =>
        new() { Whole = $$"""{"auth":"{{ask.SignChannel(ask.Text("socket_id"), ask.Text("channel_name"))}}"}""" };

    [XmlName("UserLogin")]
    internal sealed class LoginRecord : QVObject
    {
        public string accessToken { get; set; } = "";
        public int UserId { get; set; }
        [OrNoDate] public DateTime PreviousLastLoginDate { get; set; }
        public string refreshToken { get; set; } = "";
        public string RewardString { get; set; } = "";
    }
}
