using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Takes the battle on offer, or turns it down.</summary>
internal static class AcceptActions
{
    [Action("/BattleService/AcceptBattle5")]
    [Action("/BattleService/AcceptBattle4")]
    public static Reply Accept(Ask ask)
    {
        var id = ask.Int("battleId");
        ask.Check(ask.LoginToken, id, ask.Time);
        // A double click asks twice: the battle is already running.
        if (Judgement.FindCutOffForGame(ask) is { } running && running.BattleId == id) return new Reply { running };
        Judgement.FinishCutOff(ask);
        var sortie = ask.Sortie;
        if (sortie.OfferedBattleId != id
                || Fights.Own(ask, id) is not { OutcomeType: OutcomeType.Waiting, IsLive: false } battle)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        MarkerFights.Begin(ask, battle, sortie);
        var reply = new Reply();
        Ladders.Attempt(ask, battle, reply);
        StarBattles.Attempt(ask, battle);
        Missions.Attempt(ask, battle);
        Begin(ask, battle, sortie);
        if (sortie.AvengedBattleId != 0
            && ask.World.Find<QVBattle>(ask.PlayerId, sortie.AvengedBattleId) is { } avenged)
        {
            avenged.BattleType = BattleType.PVPLocked;
            ask.Save(avenged);
        }
        Raids.Begin(ask, battle);
        sortie.OfferedBattleId = 0;
        sortie.AvengedBattleId = 0;
        ask.Save(sortie);
        reply.Add(Privacy.ForFighter(battle, ask.PlayerId));
        return reply;
    }

    [Action("/BattleService/RejectBattle2")]
    public static Reply Reject(Ask ask)
    {
        var (id, sortie) = (ask.Int("battleId"), ask.Sortie);
        ask.Check(ask.LoginToken, id, ask.Time);
        if (sortie.OfferedBattleId == id) MatchActions.Withdraw(ask, sortie);
        ask.Save(sortie);
        return [];
    }

    /// <summary>
    /// Begins a battle, which counts from now on: both ships are in it as they are, and an item for it is spent.
    /// </summary>
    public static void Begin(Ask ask, QVBattle battle, Sortie sortie)
    {
        var ship = ask.Ship;
        Refusal.If(ship.BattleObstacle);
        if (battle.BattleType != BattleType.Friendly) Judgement.CheckPace(ask);
        var isRanked = battle.IsRanked;
        // Immunity protects from searches, not from revenge.
        var respectsImmunity = isRanked && battle.BattleType != BattleType.PVPRevenge;
        if (Ships.Of(ask, battle.DefendingUserId) is not { } opponent || !Ships.CanBeHit(opponent)
                || respectsImmunity && opponent.ImmunityDate > ask.Now)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        // An attacker is no longer protected.
        if (isRanked && ship.ImmunityDate > ask.Now) ship.ImmunityDate = ask.Now;
        if (battle.BattleType != BattleType.Friendly && ask.Int("itemDesignId", 0) is not 0 and var itemDesignId)
            Use(ask, battle, itemDesignId);
        battle.OutcomeType = OutcomeType.Playing;
        // Otherwise a program could fight by the offer's seed beforehand, and turn down defeats.
        battle.RandomSeed = Fights.DrawSeed(ask);
        battle.BattleDate = ask.Now;
        Fights.Picture(ask, battle);
        Fights.Keep(ask, battle);
        ask.Save(ship);
        sortie.RunningBattleId = battle.BattleId;
        sortie.LastOpponents = [battle.DefendingUserId];
        if (isRanked)
            sortie.Fought = [.. sortie.Fought.Where(other => other != battle.DefendingUserId)
                .Append(battle.DefendingUserId).TakeLast(Opponents.Remembered)];
        ask.Save(sortie);
    }

    /// <summary>Uses one item for one battle: it raises the rewards of a win.</summary>
    private static void Use(Ask ask, QVBattle battle, int itemDesignId)
    {
        if (Designs.Find<ItemDesign>(itemDesignId) is not { IsBattleItem: true } design)
            throw new Refusal("This item can't be used in a battle.", ErrorCode.Warning);
        // The first lesson's fight can start again, with the rewards that have already been raised.
        var raisedRewards = string.Join('|', battle.AttackerBaseWinRewards.Select(part =>
        {
            var isRaised = design.ItemSubType switch
            {
                ItemSubType.IncreaseXPReward => part.resourceType == CurrencyType.XP,
                ItemSubType.IncreaseMineralReward => part.resourceType == CurrencyType.Mineral,
                ItemSubType.IncreaseGasReward => part.resourceType == CurrencyType.Gas,
                _ => part.resourceType is CurrencyType.Mineral or CurrencyType.Gas,
            };
            return isRaised
                ? $"{part.resourceType.ToString().ToLowerInvariant()}:{(int)(part.quantity * (100 + design.EnhancementValue) / 100)}"
                : part.rewardString;
        }));
        // The item isn't spent if this battle has none of the rewards that it raises.
        if (raisedRewards == battle.AttackerWinRewardsString) return;
        ask.Pay(CurrencyType.Item, amount: 1, itemDesignId);
        ask.Count(ObjectiveType.UseItemCount);
        battle.AttackerWinRewardsString = raisedRewards;
    }
}
