using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Shared parts of all missions: their steps, the battle that stands for them, and their end.</summary>
internal static class Missions
{
    public static MissionDesign Named(int id) =>
        Designs.Find<MissionDesign>(id) ?? throw new Refusal("This mission is unknown.", ErrorCode.Warning);

    /// <summary>The step as the world has it; null for 0 and unknown ones.</summary>
    public static QVMissionEvent? Find(int id) => id == 0
        ? null
        : Designs.All<MissionDesign>().SelectMany(static mission => mission.MissionEvents)
            .FirstOrDefault(step => step.MissionEventId == id);

    /// <summary>All steps that can follow one, directly or by way of others.</summary>
    public static IEnumerable<QVMissionEvent> Below(QVMissionEvent step) =>
        After(step).SelectMany(static next => Below(next).Prepend(next));

    /// <summary>The steps that can directly follow one.</summary>
    private static IEnumerable<QVMissionEvent> After(QVMissionEvent step) =>
        step.MissionDesign!.MissionEvents.Where(next => next.ParentMissionEventId == step.MissionEventId);

    /// <summary>The step for one player: in the player's language, with the faces of its speakers.</summary>
    /// <param name="isPaid">It has been chosen: it opens what follows and costs nothing more.</param>
    /// <param name="parent">It is the outcome of this choice, and can't be chosen itself.</param>
    public static QVMissionEvent Copy(Ask ask, QVMissionEvent step, bool isPaid = false, int parent = 0)
    {
        var copy = QVObject.Deserialize<QVMissionEvent>(step.Serialize());
        copy.StartDescription = Translated(step.StartDescription);
        copy.EndDescription = Translated(step.EndDescription);
        copy.Title = parent != 0 ? "" : Translated(step.Title);
        if (isPaid)
        {
            copy.ParentMissionEventId = 0;
            copy.CostString = "";
            copy.RequirementString = "";
        }
        if (parent != 0) copy.ParentMissionEventId = parent;
        return copy;

        string Translated(string text) => text.Length == 0 ? "" : ask.Translated(text);
    }

    public static int Attempts(Ask ask) => ask.Player.DailyMissionsAttempted.Values.Sum();

    /// <summary>
    /// Uses an attempt up: when a mission's fight begins or is given up, or when a story has come to its end. Other
    /// battles use none, nor does a mission in which no step was chosen yet.
    /// </summary>
    public static void Attempt(Ask ask, QVBattle battle)
    {
        if (battle.MissionEventId == 0) return;
        // Without a limit nobody needs the number: it would only make the player's record grow for ever.
        if (Designs.Find<MissionDesign>(battle.MissionDesignId)?.MaxAttemptsPerDay is not > 0) return;
        ask.Player.DailyMissionsAttemptedString = ask.Player.DailyMissionsAttemptedString.Length == 0
            ? $"{battle.MissionDesignId}"
            : $"{ask.Player.DailyMissionsAttemptedString},{battle.MissionDesignId}";
        ask.Save(ask.Player);
    }

    public static QVBattle? Current(Ask ask, Sortie sortie) =>
        sortie.MissionBattleId == 0 ? null : ask.World.Find<QVBattle>(World.Shared, sortie.MissionBattleId);

    /// <summary>
    /// A new mission: a waiting fight is given up. That is an attempt if it was paid for or drawn; otherwise it was
    /// only looked at, and brings no new draw.
    /// </summary>
    public static QVBattle Begin(Ask ask, Sortie sortie)
    {
        var battle = Fights.New(ask, BattleType.Mission);
        if (Current(ask, sortie) is { } left && (left.OutcomeType == OutcomeType.Waiting || IsUnlogged(left)))
        {
            if (left.OutcomeType == OutcomeType.Waiting)
            {
                if (Find(left.MissionEventId) is { } step
                        && MissionDraw.Way(step, Find).Exists(static each => each.Price != null || IsDrawn(each)))
                    Attempt(ask, left);
                else
                {
                    battle.BattleId = left.BattleId;
                    // What was paid to see the opponent was for the old one.
                    sortie.ScannedBattleId = 0;
                }
            }
            ask.World.Delete<QVBattle>(World.Shared, left.BattleId);
        }
        if (sortie.OfferedBattleId == sortie.MissionBattleId) sortie.OfferedBattleId = 0;
        sortie.MissionBattleId = battle.BattleId;
        return battle;
    }

    private static bool IsDrawn(QVMissionEvent step) =>
        step.ParentMissionEventId != 0 && MissionDraw.IsDrawn(step.MissionDesign!.MissionEvents.FindAll(other =>
            other.ParentMissionEventId == step.ParentMissionEventId));

    /// <summary>The mission has come to this step: a fight waits, a story pays at once.</summary>
    public static void Lead(Ask ask, QVBattle battle, QVMissionEvent step, Sortie sortie)
    {
        battle.MissionEventId = step.MissionEventId;
        battle.BattleDate = ask.Now;
        battle.FrameLimit = step.TimeLimit * BattleFrameController.FRAME_SIZE;
        // A step may name its background. One with a hazard needs hazards to be allowed.
        battle.BackgroundId = Designs.Find<QVBackground>(step.BackgroundDesignId) is { } own
                && (own.HazardType == HazardType.None || ask.World.Designs.Settings.HasHazards)
            ? own.BackgroundDesignId
            : Fights.DrawPlace(ask);
        battle.AttackerWinRewardsString = string.Join('|', step.RewardItems.Where(IsPartOfBattle)
            .Select(reward => reward.resourceType == CurrencyType.XP
                ? $"xp:{Stakes.XpWithBonus((ask.Player, ask.Ship), reward.quantity)}"
                : reward.rewardString));
        battle.AttackerBaseWinRewardsString = battle.AttackerWinRewardsString;
        switch (step.MissionEventType)
        {
            case MissionEventType.Battle:
                battle.DefendingUserId = ask.World.Captains.Named(step.EventXmlString);
                Fights.Picture(ask, battle);
                MatchActions.Withdraw(ask, sortie);
                sortie.OfferedBattleId = battle.BattleId;
                break;
            case MissionEventType.Adventure:
                Fights.PictureAttacker(ask, battle);
                break;
            default:
                battle.OutcomeType = OutcomeType.AttackerWon;
                battle.BattleEndDate = ask.Now;
                Attempt(ask, battle);
                MissionPay.Win(ask, battle, step, ask.Ship.QVMainCharacters);
                break;
        }
        Fights.Keep(ask, battle);
        ask.Save(sortie);
    }

    /// <summary>The outcome of an instant choice: the step itself, if nothing follows.</summary>
    public static QVMissionEvent DrawOutcome(Ask ask, QVMissionEvent step)
    {
        var outcomes = After(step).Where(static next => next.PercentWeight > 0).ToList();
        return MissionDraw.IsDrawn(outcomes)
            ? ask.Random.Weighted(outcomes, static next => next.PercentWeight)
            : step;
    }

    /// <summary>Notes a step that can be completed once, and its mission. A second time changes nothing.</summary>
    public static List<QVMissionEvent> Complete(Ask ask, QVMissionEvent step)
    {
        var noted =
            ask.Player.MarkAllRelatedMissionEventsAsCompleted(step, Find).ConvertAll(static done => new QVMissionEvent
            {
                MissionEventId = done.MissionEventId, MissionDesignId = done.MissionDesignId,
                ParentMissionEventId = done.ParentMissionEventId, IsSinglePlay = true,
            });
        noted.ForEach(ask.Save);
        if (noted.Count > 0) ask.Save(ask.Player);
        return noted;
    }

    /// <summary>
    /// The game has seen how a battle ended. If it was a mission's, the reply says what can't be played again.
    /// </summary>
    public static Reply Close(Ask ask, QVBattle battle, Reply reply)
    {
        var sortie = ask.Sortie;
        if (sortie.MissionBattleId == battle.BattleId)
        {
            sortie.MissionBattleId = 0;
            if (IsUnlogged(battle))
            {
                ask.World.Delete<QVBattle>(World.Shared, sortie.EndedMissionId);
                sortie.EndedMissionId = battle.BattleId;
            }
            ask.Save(sortie);
        }
        if (battle.MissionEventId != 0
                && ask.World.Find<QVMissionEvent>(ask.PlayerId, battle.MissionEventId) is { } noted)
            reply.Add(noted);
        return reply;
    }

    /// <summary>A story or an adventure: no player was attacked, and it can't be watched again.</summary>
    private static bool IsUnlogged(QVBattle battle) => battle.DefendingUserId == 0;

    /// <summary>
    /// Whether a reward is part of the battle, as money and experience are. Items come from the step.
    /// </summary>
    private static bool IsPartOfBattle(QVResourceGroup reward) =>
        reward.resourceType is CurrencyType.Mineral or CurrencyType.Gas or CurrencyType.Vorazir or CurrencyType.XP;
}
