using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rewards for adverts. Members get the same without watching.</summary>
internal static class Adverts
{
    private const int FreeVorazir = 3, SecondsOfGauge = 3600;

    /// <summary>Refuses an advert too many before the player watches it for nothing.</summary>
    public static void Check(Ask ask, AdvertDay today, RewardVideoIntention intention, int argument)
    {
        var limit = intention switch
        {
            RewardVideoIntention.MiningBoost => 8,
            RewardVideoIntention.RushRoomConstruction => 5,
            RewardVideoIntention.BoostGauge => 3,
            RewardVideoIntention.RepairShipHp => 1,
            RewardVideoIntention.Vorazir when ask.Player.ServerFreeVorazirReceivedToday
                < ask.World.Designs.Settings.ProBonoLimit => int.MaxValue,
            _ => 0,
        };
        if (today.Seen.Count(seen => seen == (int)intention) >= limit)
            throw new Refusal("You have reached today's limit.", ErrorCode.Warning);
        if (intention == RewardVideoIntention.RushRoomConstruction) Rooms.CheckOwn(ask, argument);
    }

    public static void Grant(Ask ask, AdvertDay today, RewardVideoIntention intention, int argument, Reply reply)
    {
        Check(ask, today, intention, argument);
        today.Seen.Add((int)intention);
        ask.Save(today);
        var settings = ask.World.Designs.Settings;
        switch (intention)
        {
            case RewardVideoIntention.Vorazir:
                Messages.Letter(ask, ask.PlayerId, ask.Player.IsVIP
                    ? AdManager.ThanksToMembers
                    : "Thank you for watching. The posters send their regards.", $"vorazir:{FreeVorazir}");
                CountFree(ask, FreeVorazir);
                break;
            case RewardVideoIntention.MiningBoost: Boost(ask, settings.BoostDuration, reply); break;
            case RewardVideoIntention.BoostGauge:
                ask.Player.BoostAmount = Math.Min(settings.BoostGaugeMobile,
                    ask.Player.BoostSecondsAt(ask.Now, settings.BoostGaugeMobile) + SecondsOfGauge);
                ask.Player.LastBoostDate = ask.Now;
                break;
            case RewardVideoIntention.RushRoomConstruction:
                var room = Rooms.Find(ask, argument);
                Rooms.Hurry(ask, room, settings.RewardVideoTimeReduction);
                reply.Add(room);
                break;
            case RewardVideoIntention.RepairShipHp: Repair(ask, reply); break;
        }
        ask.Save(ask.Player);
        reply.Add(ask.Player);
    }

    /// <summary>Extends the running boost, or begins a new one. What has been made so far stays where it is.</summary>
    public static void Boost(Ask ask, int seconds, Reply reply)
    {
        var settings = ask.World.Designs.Settings;
        if (ask.Player.BoostEndDate <= ask.Now)
        {
            foreach (var room in ask.Ship.QVMainRooms.Where(static room =>
                room is { RoomStatus: RoomStatus.Normal, RoomDesign: { } design } && Production.Gathers(design)))
            {
                Production.BeginBoost(room, ask.Now, ask.Player.BoostEndDate, settings.BoostMultiplier);
                ask.Save(room);
                reply.Add(room);
            }
        }
        var from = ask.Player.BoostEndDate > ask.Now ? ask.Player.BoostEndDate : ask.Now;
        var last = ask.Now.AddSeconds(settings.MaxBoostDuration);
        var end = from.AddSeconds(seconds);
        ask.Player.BoostEndDate = end < last ? end : last;
        ask.Save(ask.Player);
    }

    /// <summary>
    /// Counts today's free Vorazir, from adverts or picked up. At the settings' limit the count jumps to the game's
    /// own, higher one: otherwise the tug would go on offering adverts.
    /// </summary>
    public static void CountFree(Ask ask, int amount)
    {
        ask.Player.ServerFreeVorazirReceivedToday += amount;
        if (ask.Player.ServerFreeVorazirReceivedToday >= ask.World.Designs.Settings.ProBonoLimit)
            ask.Player.ServerFreeVorazirReceivedToday = Configuration.FREE_VORAZIR_LIMIT;
    }

    /// <summary>
    /// Repairs the hull: it has been repairing itself since a date so long ago that it is intact by now.
    /// </summary>
    private static void Repair(Ask ask, Reply reply)
    {
        var ship = ask.Ship;
        ship.UpdateDate = ask.Now.AddSeconds(-Math.Ceiling(Ships.FullHull(ship)) * (ship.ShipDesign?.RepairTime ?? 0));
        ask.Player.ServerDailyRewardStatus |= (int)DailyRewardStatus.ShipHullRepairViaAd;
        ask.Save(ship);
        reply.Add(new QVShip
        {
            ShipId = ship.ShipId, UserId = ask.PlayerId, ShipDesignId = ship.ShipDesignId, Hp = ship.Hp,
            UpdateDate = ship.UpdateDate
        });
    }
}
