using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Battles as the server stores them: in full for everybody, and as a line in the log of each side.</summary>
internal static class Fights
{
    private const int MaxLogEntries = 100, MaxSeed = 29_999, HazardsFrom = 200, HazardEvery = 3;

    /// <summary>The longest time for which others wait for a battle's report.</summary>
    public static readonly TimeSpan ReportTimeout = TimeSpan.FromMinutes(4);

    /// <summary>Makes a battle between two ships as they stand now.</summary>
    public static QVBattle Make(Ask ask, int opponent, BattleType type)
    {
        if (opponent == ask.PlayerId) throw new Refusal("You can't attack your own ship.");
        if (ask.World.User(opponent) is not { } user || Ships.Of(ask, opponent) is not { } ship)
            throw new Refusal("This player has no ship.");
        var battle = New(ask, type);
        battle.DefendingUserId = opponent;
        battle.BackgroundId = DrawPlace(ask);
        if (battle.IsRanked) Stakes.Set(ask, battle, (ask.Player, ask.Ship), (user, ship));
        Picture(ask, battle);
        return battle;
    }

    /// <summary>A new battle, without an opponent yet.</summary>
    public static QVBattle New(Ask ask, BattleType type) => new()
    {
        BattleId = ask.World.NextId<QVBattle>(), RandomSeed = DrawSeed(ask), BattleDate = ask.Now,
        BattleType = type, OutcomeType = OutcomeType.Waiting, AttackingUserId = ask.PlayerId,
    };

    /// <summary>Decides everything random in a battle. 0 would mean a battle without a replay.</summary>
    public static int DrawSeed(Ask ask) => ask.Random.Next(1, MaxSeed + 1);

    /// <summary>Takes both sides into the battle as they are at this moment.</summary>
    public static void Picture(Ask ask, QVBattle battle)
    {
        PictureAttacker(ask, battle);
        var (user, ship) = Prepare(ask, battle.DefendingUserId);
        PictureDefender(battle, user, ship);
    }

    public static void PictureDefender(QVBattle battle, QVUser user, QVMainShip ship)
    {
        battle.DefendingShipXml = ship.Serialize();
        battle.DefendingUserXml = Privacy.ForOthers(user).Serialize();
        battle.DefendingShipId = ship.ShipId;
        battle.DefendingShipDesignId = ship.ShipDesignId;
        battle.DefendingShipName = ship.ShipName;
        battle.DefendingUserType = Privacy.TypeOf(user);
        battle.DefendingAllianceName = user.AllianceName;
        battle.DefendingAllianceSpriteId = user.AllianceSpriteId;
    }

    /// <summary>Takes the attacker alone into the battle. If somebody defends, the caller adds that side.</summary>
    public static void PictureAttacker(Ask ask, QVBattle battle)
    {
        var (user, ship) = Prepare(ask, battle.AttackingUserId);
        battle.AttackingShipXml = ship.Serialize();
        var attacker = Privacy.ForOthers(user);
        // Members win more experience, and each game allows for that.
        attacker.VipExpiryDate = user.VipExpiryDate;
        battle.AttackingUserXml = attacker.Serialize();
        battle.AttackingShipId = ship.ShipId;
        battle.AttackingShipDesignId = ship.ShipDesignId;
        battle.AttackingShipName = ship.ShipName;
        battle.AttackingUserType = Privacy.TypeOf(user);
        battle.AttackingAllianceName = user.AllianceName;
        battle.AttackingAllianceSpriteId = user.AllianceSpriteId;
    }

    public static void Keep(Ask ask, QVBattle battle) => ask.World.Save(World.Shared, battle);

    public static QVBattle Find(Ask ask, int id) =>
        ask.World.Find<QVBattle>(World.Shared, id) ?? throw new Refusal(QVBattle.ReplayObstacle);

    /// <summary>
    /// A battle that the player fights: as its attacker, in a live one on either side. Others are refused.
    /// </summary>
    public static QVBattle Own(Ask ask, int id)
    {
        var battle = Find(ask, id);
        return battle.AttackingUserId == ask.PlayerId || battle.IsLive && battle.DefendingUserId == ask.PlayerId
            ? battle
            : throw new Refusal("This isn't yours.");
    }

    /// <summary>
    /// Writes the battle into the logs of both players. The world's captains keep none, and a player who left a live
    /// one before it began wasn't in it.
    /// </summary>
    /// <param name="trophiesLost">By the defender, who may have had fewer than the attacker won.</param>
    public static void Log(Ask ask, QVBattle battle, int trophiesLost)
    {
        var line = QVObject.Copy(battle);
        line.AttackingShipXml = "";
        line.DefendingShipXml = "";
        line.AttackingUserXml = "";
        line.DefendingUserXml = "";
        line.Commands = "";
        var isFriendly = battle.BattleType == BattleType.Friendly;
        foreach (var player in new[] { battle.AttackingUserId, battle.DefendingUserId })
        {
            if (ask.World.Captains.Find(player) != null || ask.World.User(player) == null
                    || battle.IsLive && ask.Of(player).Sortie.RunningBattleId != battle.BattleId)
                continue;
            line.WinTrophyResult = player == battle.AttackingUserId ? battle.WinTrophyResult : trophiesLost;
            ask.World.Save(player, line);
            // Friends fight as often as they like: that must not push out a lost defence and its revenge.
            foreach (var old in ask.World.All<QVBattle>(player)
                .Where(old => (old.BattleType == BattleType.Friendly) == isFriendly).SkipLast(MaxLogEntries))
                Forget(ask, player, old);
        }
    }

    /// <summary>Takes a battle out of a player's log. Once no log has it, it is gone.</summary>
    public static void Forget(Ask ask, int player, QVBattle line)
    {
        ask.World.Delete<QVBattle>(player, line.BattleId);
        if (ask.World.Find<QVBattle>(line.AttackingUserId == player ? line.DefendingUserId : line.AttackingUserId,
                line.BattleId) == null)
            ask.World.Delete<QVBattle>(World.Shared, line.BattleId);
    }

    /// <summary>
    /// Draws a place in space. One in three has a storm, but not for beginners or if the settings have none. The day's
    /// situation may name its own place.
    /// </summary>
    public static int DrawPlace(Ask ask)
    {
        var isCalm = !ask.World.Designs.Settings.HasHazards || ask.Player.Trophy < HazardsFrom
            || ask.Random.Next(HazardEvery) > 0;
        var places = Designs.All<QVBackground>()
            .Where(static place => place.BackgroundType is BackgroundType.Battle or BackgroundType.Both)
            .Where(place => isCalm ? place.HazardType == HazardType.None : place.HazardType != HazardType.None)
            .ToList();
        var drawn = places.Count == 0 ? 0 : places[ask.Random.Next(places.Count)].BackgroundDesignId;
        return Situations.Trigger(ask, TriggerType.PvP, ChangeType.Background) is [.., var todays] ? todays : drawn;
    }

    /// <summary>
    /// Makes a player's ship ready, with the hull as far as it has repaired itself. A wreck defends itself with an
    /// intact hull, so that shooting at it wins nothing.
    /// </summary>
    private static (QVUser User, QVMainShip Ship) Prepare(Ask ask, int player)
    {
        var user = player == ask.PlayerId ? ask.Player : ask.World.User(player)!;
        var ship = Ships.Of(ask, player)!;
        if (player != ask.PlayerId) ask.World.Captains.Grow(ship, ask.Player.Trophy);
        var hull = ship.HpAt(ask.Now);
        ship.Hp = hull < 1 && player != ask.PlayerId ? Ships.FullHull(ship) : hull;
        ship.UpdateDate = ask.Now;
        // The battle subtracts what it fires from these charges.
        foreach (var room in Production.TakeCharges(ship, ask.Now)) ask.Of(player).Save(room);
        Loans.RemoveLent(ask, ship);
        return (user, ship);
    }
}
