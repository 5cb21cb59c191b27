using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Finds opponents. What is found is an offer, until it is taken or turned down.</summary>
internal static class MatchActions
{
    [Action("/BattleService/CreateBattle9")]
    [Action("/BattleService/CreateBattle8")]
    public static Reply Create(Ask ask)
    {
        Prepare(ask);
        PayForSearch(ask);
        // Battles for the fleet's stars are never met by chance here: they are searched for by a call of their own.
        return Offer(ask, Opponents.Find(ask), BattleType.PVP, "CreateBattle").With("ChanceToFindStarBattles", 0);
    }

    [Action("/BattleService/CreateFriendlyBattle6")]
    [Action("/BattleService/CreateFriendlyBattle5")]
    public static Reply CreateFriendly(Ask ask)
    {
        Prepare(ask, isFriendly: true);
        var friend = ask.Int("friendUserId");
        var isMate = ask.IsInFleet
            && ask.World.User(friend) is { AllianceMembership: > AllianceMembership.Candidate } other
            && other.AllianceId == ask.Player.AllianceId;
        if (FriendActions.HasEitherBlocked(ask, ask.PlayerId, friend)
                || !isMate && ask.World.Find<QVFriend>(ask.PlayerId, friend)?.FriendType != FriendType.Friend)
            throw new Refusal("This player isn't your friend.");
        return Offer(ask, friend, BattleType.Friendly, "CreateFriendlyBattle");
    }

    [Action("/BattleService/CreateTestBattle")]
    public static Reply CreateTest(Ask ask)
    {
        if (ask.Player.UserType != UserType.Administrator) throw new Refusal("This action is unknown.");
        Judgement.FinishCutOff(ask);
        return Offer(ask, ask.World.Find<QVShip>(ask.Int("defendingShipId"))?.UserId ?? 0, BattleType.Friendly,
            "CreateTestBattle");
    }

    /// <summary>Offers a revenge: each lost defence can be avenged once. It counts when the revenge begins.</summary>
    [Action("/BattleService/RevengeBattle7")]
    [Action("/BattleService/RevengeBattle6")]
    public static Reply Revenge(Ask ask)
    {
        Judgement.FinishCutOff(ask);
        return Avenge(ask, ask.Own<QVBattle>(ask.Int("battleId")));
    }

    /// <summary>Offers revenge for the last defence that was lost to a player.</summary>
    [Action("/BattleService/RevengeBattleById2")]
    [Action("/BattleService/RevengeBattleById")]
    public static Reply RevengeOn(Ask ask)
    {
        Judgement.FinishCutOff(ask);
        var opponent = ask.Int("opponentUserId");
        return Avenge(ask, ask.World.All<QVBattle>(ask.PlayerId)
            .LastOrDefault(battle => battle.AttackingUserId == opponent && battle.CanBeRevenged));
    }

    /// <summary>Pays for a look at a mission's enemy, once for each battle.</summary>
    [Action("/BattleService/ScanBattle")]
    public static Reply Scan(Ask ask)
    {
        var (battle, sortie) = (Fights.Own(ask, ask.Int("battleId")), ask.Sortie);
        if (battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Playing))
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        if (sortie.ScannedBattleId != battle.BattleId)
        {
            ShipActions.PayForScan(ask);
            sortie.ScannedBattleId = battle.BattleId;
            ask.Save(sortie);
        }
        return new Reply { ask.Player };
    }

    private static Reply Avenge(Ask ask, QVBattle? lost)
    {
        if (lost?.DefendingUserId != ask.PlayerId || !lost.CanBeRevenged)
            throw new Refusal("This battle can't be avenged.");
        Judgement.CheckPace(ask);
        return Offer(ask, lost.AttackingUserId, BattleType.PVPRevenge, "RevengeBattle", avenged: lost.BattleId);
    }

    /// <summary>Begins each search: a player who looks for the next opponent has left the last battle.</summary>
    public static void Prepare(Ask ask, bool isFriendly = false)
    {
        ask.CheckByTime();
        Judgement.FinishCutOff(ask);
        if (!isFriendly) Judgement.CheckPace(ask);
        Quizzes.CheckAnswered(ask);
    }

    /// <summary>
    /// The number of searches today decides the price, so this one is paid before it is counted. The
    /// game does the same.
    /// </summary>
    public static void PayForSearch(Ask ask)
    {
        if (ask.Player.SearchPrice is { } cost) ask.Pay([cost]);
        ask.Player.TotalBattleSearches++;
        ask.Save(ask.Player);
    }

    /// <param name="stars">The stars that a win brings the fleet, in a battle of the tournament.</param>
    public static Reply Offer(Ask ask, int opponent, BattleType type, string root, int avenged = 0, int marker = 0,
        int stars = 0)
    {
        var sortie = ask.Sortie;
        Withdraw(ask, sortie);
        var battle = Fights.Make(ask, opponent, type);
        if (stars > 0)
        {
            battle.IsStarBattle = true;
            battle.AttackerWinRewardsString = $"{battle.AttackerWinRewardsString}|score:{stars}";
            battle.AttackerBaseWinRewardsString = $"{battle.AttackerBaseWinRewardsString}|score:{stars}";
        }
        Raids.SetLoot(ask, battle);
        if (marker != 0)
        {
            Stakes.SetExperience(ask, battle, Ships.Of(ask, opponent)!);
            sortie.MarkerId = marker;
            sortie.MarkerBattleId = battle.BattleId;
            sortie.MarkerStarId = ask.Ship.DestinationStarSystemId;
        }
        Fights.Keep(ask, battle);
        sortie.OfferedBattleId = battle.BattleId;
        sortie.AvengedBattleId = avenged;
        sortie.LastOpponents = [.. sortie.LastOpponents.Append(opponent).TakeLast(Opponents.Remembered)];
        ask.Save(sortie);
        return new Reply(root) { Privacy.HideDefense(battle), ask.Player };
    }

    /// <summary>Takes the offered battle back. The sortie is the caller's to save.</summary>
    public static void Withdraw(Ask ask, Sortie sortie)
    {
        // A mission's battle is paid for, so it waits for the player.
        if (sortie.OfferedBattleId != 0 && sortie.OfferedBattleId != sortie.MissionBattleId)
        {
            LiveMatches.Leave(ask);
            // A live battle goes on if one side leaves.
            if (!LiveMatches.HasOthers(ask, sortie.OfferedBattleId))
                ask.World.Delete<QVBattle>(World.Shared, sortie.OfferedBattleId);
        }
        sortie.OfferedBattleId = 0;
        sortie.AvengedBattleId = 0;
    }
}
