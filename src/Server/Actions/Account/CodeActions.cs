using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Gift codes: each player who knows one gets its reward once, as a message in the inbox.</summary>
internal static class CodeActions
{
    private const int TriesPerDay = 20;

    [Action("/UserService/RedeemCode")]
    public static Reply RedeemCode(Ask ask)
    {
        var text = ask.Text("code");
        ask.Check(ask.Time, text, ask.LoginToken, Configuration.ChecksumKey);
        ask.Limit("RedeemCode", TriesPerDay);
        // Wrong guesses count, too: the refusal below would undo the count.
        ask.Commit();

        var code = ask.World.Designs.Codes.Find(code =>
            code.RedemptionCodeString.Equals(text, StringComparison.OrdinalIgnoreCase) && code.CanRedeem
            && code.StartDate <= ask.Now && code.ExpiryDate > ask.Now)
            ?? throw new Refusal("This code isn't valid.");
        if (ask.World.Find<UserRedemptionCode>(ask.PlayerId, code.RedemptionCodeId) != null)
            throw new Refusal("You have already redeemed this code.");
        ask.Save(new UserRedemptionCode
        {
            UserRedemptionCodeId = code.RedemptionCodeId, RedemptionCodeId = code.RedemptionCodeId,
            UserId = ask.PlayerId, RedemptionDate = ask.Now,
            RedemptionCount = 1, RedemptionCodeType = code.RedemptionCodeType, Batch = code.Batch,
        });

        Messages.Letter(ask, ask.PlayerId, "Your code has brought you this.", code.RewardString);
        return [];
    }
}
