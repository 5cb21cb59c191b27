using Quorvane.Game;

namespace Quorvane.Server;

internal static class LoginActions
{
    [Action("/UserService/DeviceLogin17", Open = true)]
    [Action("/UserService/DeviceLogin16", Open = true)]
    public static Reply DeviceLogin(Ask ask)
    {
        var deviceKey = Players.DeviceKey(ask);
        ask.Checked(deviceKey, ask.Date("ClientDateTime"), ask.Enum<DeviceType>("DeviceType"), Configuration.ChecksumKey);
        var user = Players.OfDevice(ask, deviceKey) ?? Players.Make(ask, deviceKey);
        if (user.UserType is UserType.Banned or UserType.UserTypeDisabled) throw new Refusal("This account has been banned.", ErrorCode.UserAccountBanned);
        var refreshToken = ask.Text("RefreshToken", "");
        if (user.AuthenticationType == AuthenticationType.JWT && !Players.Trusts(ask, user.Id, refreshToken))
            throw new Refusal(user.Email, ErrorCode.AuthenticationJWTFailed) { IsPersonal = true };
        if (ask.Bool("Signal")) user = Starbase(ask, user);

        var token = Guid.NewGuid().ToString();
        ask.World.ReleaseAll(user.Id, Keys.Token);
        ask.World.Hold(user.Id, Keys.Token, Secret.Hash(token));

        ask.ActAs(user);
        var before = user.LastLoginDate;
        user.LastLoginDate = user.LastHeartBeatDate = ask.Now;
        // The player's choice holds on every device.
        if (user.LanguageKey.Length == 0 && Players.IsLanguage(ask.Text("LanguageKey", ""))) user.LanguageKey = ask.Text("LanguageKey");
        ask.Save(user);
        // Another device that is still logged in to this player says so, ends, and hears no more.
        ask.Push(user.Id, new Notice
        {
            ActivityType = nameof(ActivityType.DeviceLogin), ActivityArgument = deviceKey.Md5Sum(), ToUserId = user.Id, UserId = user.Id,
            Message = "Your account has been logged in on another device.", IsLast = true,
        });
        return new Reply { new LoginRecord { accessToken = token, UserId = user.Id, PreviousLastLoginDate = before, refreshToken = refreshToken }, user, Judgement.CutOff(ask) };
    }

    [Action("/UserService/GetCurrentUser")]
    public static Reply GetCurrentUser(Ask ask) => new() { ask.Player };

    [Action("/UserService/PusherAuth")]
    public static Reply PusherAuth(Ask ask) => new() { Whole = $$"""{"auth":"{{ask.SignChannel(ask.Text("socket_id"), ask.Text("channel_name"))}}"}""" };

    /// <summary>A member plays as the fleet's own station.</summary>
    private static QVUser Starbase(Ask ask, QVUser user)
    {
        if (user.AllianceMembership <= AllianceMembership.Candidate) throw new Refusal("You aren't a member of a fleet.");
        return ask.World.User(ask.World.Holder(Keys.Fleet, user.AllianceId.ToString(System.Globalization.CultureInfo.InvariantCulture)))
            ?? throw new Refusal("Your fleet has no starbase.");
    }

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
