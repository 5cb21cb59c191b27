using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] account =
    [
        new(AccountActions.SetAuthenticationType, "Please register your account first.",
            static _ => new { authenticationType = AuthenticationType.JWT }),
        new(AccountActions.NewAccount, "This device belongs to another player.",
            static _ => new { deviceKey = "device-of-two" }),
        new(AccountActions.NewAccount, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "NewAccount");
            return new { deviceKey = "device-of-one" };
        }),
        new(AccountActions.Register, "This account is already registered.", static ask =>
        {
            ask.Save(new Account { AccountId = ask.PlayerId, Password = "sealed" });
            return new { email = "another@example.org", password = "correct horse" };
        }),
        new(AccountActions.VerifyEmail, "Please register your account first.", static _ => new { }),
        new(AccountActions.DeleteAccount, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "Code");
            return new { };
        }),
        new(CodeActions.RedeemCode, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "RedeemCode");
            return new { code = ask.World.Designs.Codes[0].RedemptionCodeString };
        }),
        new(CodeActions.RedeemCode, "You have already redeemed this code.", static ask =>
        {
            var code = ask.World.Designs.Codes[0];
            ask.Save(new UserRedemptionCode { UserRedemptionCodeId = code.RedemptionCodeId });
            return new { code = code.RedemptionCodeString };
        }),
        new(FriendActions.AddFriend, "You are already friends.",
            static ask => new { friendUserId = Friend(ask).PlayerId }),
        new(FriendActions.AddFriend, "You can't be friends with this player.", static ask =>
        {
            var id = Stranger(ask).PlayerId;
            ask.Save(new QVFriend { Id = id, FriendUserId = id, FriendType = FriendType.Ignore });
            return new { friendUserId = id };
        }),
        new(FriendActions.AddFriend, "You have reached today's limit.", static ask =>
        {
            Exhaust(ask, "AddFriend");
            return new { friendUserId = Stranger(ask).PlayerId };
        }),
        new(ProfileActions.UseIcon, "You haven't earned this yet.",
            static ask => new { ask.Achievements.Find(static own => !own.Collected)!.AchievementId }),
        new(ProfileActions.SearchUsers, "Please enter more of the name.", static _ => new { searchString = "a" }),
        new(ProfileActions.CollectDailyReward, "This isn't on offer today.",
            static _ => new { dailyRewardStatus = DailyRewardStatus.Box, argument = 7 }),
    ];
}
