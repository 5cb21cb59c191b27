using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Missions from their beginning to the step that the player has come to. One battle stands for the whole mission,
/// wherever it leads.
/// </summary>
internal static class MissionActions
{
    [Action("/MissionService/CreateMission3")]
    [Action("/MissionService/CreateMission2")]
    public static Reply Create(Ask ask)
    {
        var (id, message) = (ask.Int("missionDesignId"), ask.Int("messageId", 0));
        ask.Check(ask.Time, id, message, ask.LoginToken, Configuration.ChecksumKey);
        Judgement.FinishCutOff(ask);
        var (mission, sortie) = (Missions.Named(id), ask.Sortie);
        var battle = Missions.Current(ask, sortie);
        // A paid battle that never began is offered again for nothing.
        if (battle is { OutcomeType: OutcomeType.Waiting, MissionEventId: not 0 } && battle.MissionDesignId == id
            && Missions.Find(battle.MissionEventId) is { } paid)
        {
            Surprises.Take(ask, mission, message, battle);
            Adventures.Renew(ask, battle);
            return new Reply("CreateMission") { battle, Missions.Copy(ask, paid, isPaid: true), ask.Player };
        }

        MissionRules.Check(ask, mission);
        Surprises.Take(ask, mission, message, battle);
        // One battle serves all missions until a step is chosen. Otherwise leaving and coming back would bring a new
        // draw.
        if (battle is not { OutcomeType: OutcomeType.Waiting, MissionEventId: 0 }) battle = Missions.Begin(ask, sortie);
        battle.MissionDesignId = id;
        Fights.Keep(ask, battle);
        sortie.MissionAttempts = Missions.Attempts(ask);
        ask.Save(sortie);
        var opening = Missions.Copy(ask, MissionRules.Opening(mission) ?? throw new Refusal("Requirements not met."));
        // The game checks requirements itself. If the answer to the last
        // step was lost, it doesn't know what that step has opened.
        opening.RequirementString = "";
        var reply = new Reply("CreateMission") { battle, ask.Player };
        // The game begins with the first step that could open the story, so it gets only this one.
        reply.Add(mission.MissionEvents.Where(static step => step.ParentMissionEventId != 0)
            .Select(step => Missions.Copy(ask, step)).Append(opening));
        return Votes.AddTo(ask, mission, reply);
    }

    /// <summary>Takes the whole way to a step, with everything that it costs.</summary>
    [Action("/MissionService/SelectEvent4")]
    [Action("/MissionService/SelectEvent3")]
    public static Reply Select(Ask ask)
    {
        var (battleId, id) = (ask.Int("battleId"), ask.Int("missionEventId"));
        ask.Check(ask.Time, battleId, id, ask.LoginToken, Configuration.ChecksumKey);
        var (battle, sortie) = (Fights.Own(ask, battleId), ask.Sortie);
        if (Missions.Find(id) is not { } step || step.MissionDesignId != battle.MissionDesignId)
            throw new Refusal("This choice is no longer available.", ErrorCode.Warning);
        if (battle.MissionEventId == id)
        {
            OfferAgain(ask, battle, sortie);
            return Answer(ask, battle, step);
        }
        if (battle.MissionEventId != 0 || battle.OutcomeType != OutcomeType.Waiting
                || sortie.MissionBattleId != battleId)
            throw new Refusal("This choice is no longer available.", ErrorCode.Warning);

        var mission = Missions.Named(step.MissionDesignId);
        var way = MissionDraw.Way(step, Missions.Find);
        MissionRules.CheckWay(ask, mission, way,
            (choices, drawn) => MissionDraw.Next(choices, battleId, sortie.MissionAttempts, drawn));
        if (step.MissionEventType == MissionEventType.Votes)
        {
            Votes.Cast(ask, step);
            return Votes.AddTo(ask, mission, Answer(ask, battle, step));
        }
        MissionRules.Check(ask, mission);
        if (step.MissionEventType == MissionEventType.Battle) Judgement.CheckPace(ask);
        ask.Pay(way.Select(static each => each.Price).OfType<QVResourceGroup>());
        Missions.Lead(ask, battle, step, sortie);
        return Answer(ask, battle, step);
    }

    /// <summary>Begins a mission with a choice, and draws its outcome.</summary>
    [Action("/MissionService/SelectInstantMission4")]
    [Action("/MissionService/SelectInstantMission3")]
    public static Reply SelectInstant(Ask ask)
    {
        var id = ask.Int("missionEventId");
        var missionId = ask.Int("missionDesignId");
        var message = ask.Int("messageId", 0);
        ask.Check(ask.Time, missionId, message, ask.LoginToken, Configuration.ChecksumKey);
        var (mission, sortie) = (Missions.Named(missionId), ask.Sortie);
        if (mission.MissionType != MissionDesignType.Instant || Missions.Find(id) is not { } step
                || step.MissionDesignId != missionId)
            throw new Refusal("This choice is no longer available.", ErrorCode.Warning);
        // A game that lost the answer asks for the step again. Yesterday's step is already paid for; only a fight may
        // still be waiting.
        if (Missions.Current(ask, sortie) is { } current
            && (current.OutcomeType == OutcomeType.Waiting || current.BattleDate.Date == ask.Now.Date)
            && Missions.Find(current.MissionEventId) is { } known
            && (known == step || known.ParentMissionEventId == id))
        {
            OfferAgain(ask, current, sortie);
            return new Reply("SelectInstantMission") { current, Missions.Copy(ask, known, parent: id), ask.Player };
        }

        Judgement.FinishCutOff(ask);
        MissionRules.Check(ask, mission);
        var (way, attempts) = (MissionDraw.Way(step, Missions.Find), Missions.Attempts(ask));
        MissionRules.CheckWay(ask, mission, way,
            (choices, drawn) => MissionDraw.NextInstant(choices, battleId: 0, attempts,
                ask.Player.LastLoginDate.Second, drawn));
        ask.Pay(way.Select(static each => each.Price).OfType<QVResourceGroup>());
        var battle = Missions.Begin(ask, sortie);
        battle.MissionDesignId = missionId;
        var outcome = Missions.DrawOutcome(ask, step);
        Missions.Lead(ask, battle, outcome, sortie);
        return new Reply("SelectInstantMission") { battle, Missions.Copy(ask, outcome, parent: id), ask.Player };
    }

    /// <summary>Plays one step alone, for the staff.</summary>
    [Action("/MissionService/TestMission")]
    public static Reply Test(Ask ask)
    {
        if (ask.Player.UserType != UserType.Administrator) throw new Refusal("This action is unknown.");
        var (mission, sortie) = (Missions.Named(ask.Int("missionDesignId")), ask.Sortie);
        if (Missions.Find(ask.Int("missionEventId")) is not { } step || step.MissionDesignId != mission.MissionDesignId)
            throw new Refusal("This choice is no longer available.");
        Judgement.FinishCutOff(ask);
        var battle = Missions.Begin(ask, sortie);
        battle.MissionDesignId = mission.MissionDesignId;
        Missions.Lead(ask, battle, step, sortie);
        return new Reply("TestMission") { battle, Missions.Copy(ask, step, isPaid: true) };
    }

    /// <summary>Offers a mission's fight again to a player who ran away from it.</summary>
    private static void OfferAgain(Ask ask, QVBattle battle, Sortie sortie)
    {
        if (battle is { OutcomeType: OutcomeType.Waiting, DefendingUserId: not 0 })
        {
            MatchActions.Withdraw(ask, sortie);
            sortie.OfferedBattleId = battle.BattleId;
            ask.Save(sortie);
        }
        Adventures.Renew(ask, battle);
    }

    /// <summary>
    /// The reply with the step that was taken, which the game acts on next, and everything that can follow it.
    /// </summary>
    private static Reply Answer(Ask ask, QVBattle battle, QVMissionEvent step)
    {
        var reply = new Reply("SelectEvent") { battle, ask.Player };
        reply.Add(Missions.Below(step).Select(next => Missions.Copy(ask, next))
            .Append(Missions.Copy(ask, step, isPaid: true)));
        return reply;
    }
}
