using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Adverts that players watch for something: first they say for what, then that they have seen it.</summary>
internal static class AdvertActions
{
    /// <summary>
    /// Seconds after which an advert has been seen. It takes 15; games count them, too, and may be a little ahead.
    /// </summary>
    private const double Length = 14;

    [Action("/UserService/SetAdvertisementIntent")]
    public static Reply Announce(Ask ask)
    {
        var today = AdvertDay.Of(ask);
        var intention = ask.Enum<RewardVideoIntention>("intent");
        var argument = ask.Int("argument", 0);
        Adverts.Check(ask, today, intention, argument);
        today.Intention = intention;
        today.Argument = argument;
        today.StartDate = ask.Now;
        ask.Save(today);
        return [];
    }

    /// <summary>Pays what was announced, once.</summary>
    [Action("/AdvertService/Seen")]
    public static Reply Pay(Ask ask)
    {
        var (today, reply) = (AdvertDay.Of(ask), new Reply());
        if (today.Intention == RewardVideoIntention.None) return reply;
        if (ask.Now < today.StartDate.AddSeconds(Length))
            throw new Refusal("This ad isn't over yet.", ErrorCode.Warning);
        var intention = today.Intention;
        today.Intention = RewardVideoIntention.None;
        Adverts.Grant(ask, today, intention, today.Argument, reply);
        return reply;
    }

    /// <summary>A member's reward, without the advert.</summary>
    [Action("/UserService/AddVIPAdRewards")]
    public static Reply Claim(Ask ask)
    {
        ask.CheckByLogin();
        if (!ask.Player.IsVIP) throw new Refusal("This offer is for members.", ErrorCode.Warning);
        var (wish, reply) = (ask.Json<AdIntention>(), new Reply());
        Adverts.Grant(ask, AdvertDay.Of(ask), wish.Intention, wish.Argument, reply);
        return reply;
    }

    /// <summary>A member's boost is filled to the brim.</summary>
    [Action("/UserService/VIPBoost")]
    public static Reply Boost(Ask ask)
    {
        ask.Check(ask.Time, ask.PlayerId, ask.LoginToken, Configuration.ChecksumKey);
        if (!ask.Player.IsVIP) throw new Refusal("This offer is for members.", ErrorCode.Warning);
        var reply = new Reply();
        Adverts.Boost(ask, ask.World.Designs.Settings.MaxBoostDuration, reply);
        reply.Add(ask.Player);
        return reply;
    }
}
