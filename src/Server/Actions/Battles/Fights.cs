/*
 * Sets up battles and keeps their records. Make checks the opponent, draws seed and background,
 * sets the stakes and has Picture write both ships and users into the battle as text. It stores
 * nothing, so the caller must still use Keep for the whole battle and Log for the players' lists.
 * Whole battles lie under World.Shared, where Find and Own look them up, and Log deletes them
 * there when the last log drops them.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Battles as the server keeps them: whole ones for all, and a line in the log of each side.</summary>
internal static class Fights
{
    private const int LongestLog = 100, MostSeed = 30_000, HazardsFrom = 200, HazardEvery = 3;

    /// <summary>Between two ships as they stand now.</summary>
    public static QVBattle Make(Ask ask, int opponent, BattleType type)
    {
        if (opponent == ask.PlayerId) throw new Refusal("You can't attack your own ship.");
        if (ask.World.User(opponent) is not { } user || Ships.Of(ask, opponent) is not { } ship) throw new Refusal("This player has no ship.");
        var battle = new QVBattle
        {
            BattleId = ask.World.NextId<QVBattle>(), RandomSeed = ask.Random.Next(1, MostSeed), BattleDate = ask.Now, BattleType = type, OutcomeType = OutcomeType.Waiting,
            AttackingUserId = ask.PlayerId, DefendingUserId = opponent, BackgroundId = Place(ask),
        };
        // Friendly battles and engagements get no stakes. For the others a defender 100 trophies
        // ahead means that a win brings 15 + 5 = 20 trophies and a defeat costs 10 - 5 = 5.
        if (type is not (BattleType.Friendly or BattleType.Engagement)) Stakes.Set(ask, battle, (ask.Player, ask.Ship), (user, ship));
        Picture(ask, battle);
        return battle;
    }

    /// <summary>Takes both sides into the battle as they are at this moment.</summary>
    public static void Picture(Ask ask, QVBattle battle)
    {
        // Side doesn't check that user and ship exist. Make has done so for the opponent; anybody
        // else who calls this has to make sure of it.
        var (attacker, defender) = (Side(ask, battle.AttackingUserId), Side(ask, battle.DefendingUserId));
        (battle.AttackingShipXml, battle.AttackingUserXml) = (attacker.Ship.Serialize(), Privacy.ForOthers(attacker.User).Serialize());
        (battle.DefendingShipXml, battle.DefendingUserXml) = (defender.Ship.Serialize(), Privacy.ForOthers(defender.User).Serialize());
        (battle.AttackingShipId, battle.AttackingShipDesignId, battle.AttackingShipName) = (attacker.Ship.ShipId, attacker.Ship.ShipDesignId, attacker.Ship.ShipName);
        (battle.DefendingShipId, battle.DefendingShipDesignId, battle.DefendingShipName) = (defender.Ship.ShipId, defender.Ship.ShipDesignId, defender.Ship.ShipName);
        (battle.AttackingUserType, battle.AttackingAllianceName, battle.AttackingAllianceSpriteId) = (attacker.User.UserType, attacker.User.AllianceName, attacker.User.AllianceSpriteId);
        (battle.DefendingUserType, battle.DefendingAllianceName, battle.DefendingAllianceSpriteId) = (defender.User.UserType, defender.User.AllianceName, defender.User.AllianceSpriteId);
    }

    public static void Keep(Ask ask, QVBattle battle) => ask.World.Save(World.Shared, battle);

    public static QVBattle Find(Ask ask, int id) => ask.World.Find<QVBattle>(World.Shared, id) ?? throw new Refusal("This battle is not available for replay.");

    /// <summary>The battle for a player who has fought it; somebody else's is refused.</summary>
    public static QVBattle Own(Ask ask, int id) => Find(ask, id) is var battle && battle.AttackingUserId == ask.PlayerId ? battle : throw new Refusal("This isn't yours.");

    /// <summary>Writes the battle into the logs of both players. The world's captains keep none.</summary>
    public static void Log(Ask ask, QVBattle battle)
    {
        var line = QVObject.Deserialize<QVBattle>(battle.SerializeInShort());
        // The line is a copy read back from text, so emptying it here leaves the battle itself
        // whole.
        line.AttackingShipXml = line.DefendingShipXml = line.AttackingUserXml = line.DefendingUserXml = line.Commands = "";
        foreach (var player in new[] { battle.AttackingUserId, battle.DefendingUserId })
        {
            if (ask.World.Captains.Find(player) != null || ask.World.User(player) == null) continue;
            ask.World.Save(player, line);
            // With 101 lines SkipLast yields just the first, so this relies on All listing the
            // oldest first.
            foreach (var old in ask.World.All<QVBattle>(player).SkipLast(LongestLog))
            {
                ask.World.Delete<QVBattle>(player, old.BattleId);
                // The shared battle stays while the other side's log still has it. A captain has
                // no log, so a battle against one goes together with the player's line.
                if (ask.World.Find<QVBattle>(old.AttackingUserId == player ? old.DefendingUserId : old.AttackingUserId, old.BattleId) == null) ask.World.Delete<QVBattle>(World.Shared, old.BattleId);
            }
        }
    }

    /// <summary>Somewhere in space; beginners meet no storms.</summary>
    private static int Place(Ask ask)
    {
        // From 200 trophies on, Next(3) gives 0, 1 or 2, and 0 alone brings a hazard: one battle
        // in three.
        var isCalm = ask.Player.Trophy < HazardsFrom || ask.Random.Next(HazardEvery) > 0;
        // The second == compares two truth values: calm battles take places without a hazard, the
        // others take places with one.
        var places = Designs.All<QVBackground>().Where(place => place.BackgroundType is BackgroundType.Battle or BackgroundType.Both && place.HazardType == HazardType.None == isCalm).ToList();
        return places.Count == 0 ? 0 : places[ask.Random.Next(places.Count)].BackgroundDesignId;
    }

    /// <summary>The hull as it is mended by now. Nobody wins by shooting at a wreck: it defends itself whole.</summary>
    private static (QVUser User, QVMainShip Ship) Side(Ask ask, int player)
    {
        var (user, ship) = (player == ask.PlayerId ? ask.Player : ask.World.User(player)!, Ships.Of(ask, player)!);
        if (player != ask.PlayerId) ask.World.Captains.Grow(ship, ask.Player.Trophy);
        // MaxHp is divided by 100 to match Hp: a wrecked opponent with a MaxHp of 2000 gets a hull
        // of 20. The player's own wreck stays one. The date moves along with the hull, so that
        // mending already counted isn't counted again.
        var hull = ship.HpAt(ask.Now);
        (ship.Hp, ship.UpdateDate) = (hull < 1 && player != ask.PlayerId ? ship.MaxHp / 100 : hull, ask.Now);
        return (user, ship);
    }
}
