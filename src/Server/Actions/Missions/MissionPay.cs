using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The reward at the end of a mission. Members get half as much again.</summary>
internal static class MissionPay
{
    /// <summary>Pays out a mission after its fight. The judge has already taught the crew.</summary>
    [AfterBattle]
    internal static void AfterFight(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle.BattleType != BattleType.Mission || Missions.Find(battle.MissionEventId) is not { } step) return;
        if (battle.OutcomeType != OutcomeType.AttackerWon) return;
        var (minerals, gas) = (ask.Balance(CurrencyType.Mineral), ask.Balance(CurrencyType.Gas));
        Win(ask, battle, step, learners: []);
        Spoils.Note(battle, ask.Balance(CurrencyType.Mineral) - minerals, ask.Balance(CurrencyType.Gas) - gas);
    }

    /// <param name="learners">The crew that learns from it.</param>
    public static void Win(Ask ask, QVBattle battle, QVMissionEvent step, IEnumerable<QVMainCharacter> learners)
    {
        var isVip = ask.Player.IsVIP;
        // The game gets the whole ship once it reports the end, so nobody needs these records.
        var unsent = new Reply();
        var waiting = new List<string>();
        foreach (var reward in step.RewardItems.Where(Rewards.IsKnown))
        {
            if (reward.resourceType == CurrencyType.XP) continue;
            if (reward.quantity < 0)
                ask.Pay(reward.resourceType, Math.Min(-reward.quantity, ask.Balance(reward.resourceType)));
            else
            {
                var prize = new QVResourceGroup(reward)
                {
                    quantity = QVBattle.WithBonus(QuantityOf(battle, reward), league: 0,
                        isVip && reward.resourceType is not (CurrencyType.Character or CurrencyType.Room))
                };
                var rest = prize.resourceType == CurrencyType.Item ? prize.quantity - ask.SpaceFor(prize) : 0;
                if (rest > 0) waiting.Add($"item:{prize.resourceId}x{rest}");
                Rewards.Give(ask, prize, unsent, onlyWhatFits: true);
            }
        }
        // The victory page lists all rewards. Items for which there was no room come by letter.
        if (waiting.Count > 0)
            Messages.Letter(ask, ask.PlayerId, "What you won in {0}.", string.Join('|', waiting),
                [ask.Translated(step.MissionDesign?.MissionTitle ?? "")]);
        if (battle.AttackerWinXPResult > 0)
        {
            foreach (var member in learners)
            {
                Trainings.Learn(member, QVBattle.WithBonus(battle.AttackerWinXPResult, league: 0, isVip));
                ask.Save(member);
            }
        }
        Missions.Complete(ask, step);
        if (step.MissionDesign is { IsSinglePlay: false, MaxAttemptsPerDay: > 0 })
            ask.Count(ObjectiveType.WinDailyMissions);
        ask.Count(ObjectiveType.WinMissionDesign);
        // An end that costs the player something doesn't count as won.
        if (step.RewardItems.FirstOrDefault() is not { quantity: < 0 }) ask.Count(ObjectiveType.WinMissionEvent);
        if (step.MissionEventType == MissionEventType.Adventure) ask.Count(ObjectiveType.WinGroundBattles);
    }

    /// <summary>
    /// For minerals and gas the battle's own numbers count: an item used for it may have raised them.
    /// </summary>
    private static int QuantityOf(QVBattle battle, QVResourceGroup reward) => reward.resourceType switch
    {
        CurrencyType.Mineral => battle.AttackerWinMineralsResult,
        CurrencyType.Gas => battle.AttackerWinGasResult,
        _ => reward.quantity,
    };
}
