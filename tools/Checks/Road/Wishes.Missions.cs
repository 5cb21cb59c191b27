/*
 * Plays quizzes and missions from the first step to the reward. Mission wraps a mission in an
 * offer and sends it to Play or PlayInstant; both walk down the tree of steps with Next, report
 * only the last step to the server, and pass the battle and step they get back to End. End fights,
 * explores or just collects, depending on the type of step. The field lastMission collects the
 * choices and the outcome on the way, so it must be cleared before each mission. Choices depend on
 * the day of the year, and draws on MissionDraw.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Plays missions to their end, and chooses differently each day.</summary>
internal sealed partial class Wishes
{
    private const string NoOrders = "<UserCommands><Commands></Commands></UserCommands>";
    private const int Reading = 20;

    private string lastMission = "";
    /// <summary>
    /// Day of the last voting mission; MissionsAt hides voting missions while it equals today. The
    /// default value matches no day of play, so the first vote is open.
    /// </summary>
    private DateTime lastVote;

    /// <summary>Answers the quiz. People see what can be eaten; this player looks it up.</summary>
    private IEnumerable<Offer> Quiz()
    {
        if (UserManager.currentQuiz is not { } quiz) yield break;
        // The question must match the QuestionText in quizzes.xml exactly; First throws if there
        // is no such entry.
        var right = (string)XElement.Load(Path.Combine(AppFiles.Folder("content"), "world", "quizzes.xml")).Elements()
            .First(known => (string?)known.Attribute("QuestionText") == quiz.Question).Attribute("Right")!;
        yield return new($"answers: {quiz.Question}", () =>
        {
            game.Ask(done => UserManager.Instance.SubmitQuiz(quiz.QuizId, right,
                (failure, _) => done(failure?.Message)));
            // Cleared whether or not the answer was accepted, so the same quiz is not offered
            // again from this field.
            UserManager.currentQuiz = null;
        }, Reading);
    }

    /// <summary>Missions at a star. The first one is offered everywhere.</summary>
    private IEnumerable<MissionDesign> MissionsAt(int star) => MissionManager.Instance.GetAllValidMissions()
        .Where(mission => (mission.StarSystemId == star || mission.IsSinglePlay)
            && mission is { IsLocked: false, HasValidAttempts: true }
            && mission.MissionType != MissionDesignType.Exploration
            && !(mission.IsVotingMission && lastVote == game.Now.Date));

    /// <summary>Plays missions that came by a message, before the ship was shown.</summary>
    private IEnumerable<Offer> Surprises() =>
        from message in MessageManager.Instance.importantMessageDict.Values.ToList()
        where message.ActivityType != ActivityType.Actioned
            && MessageManager.MissionOf(message) is { IsLocked: false, HasValidAttempts: true }
        select Mission(MessageManager.MissionOf(message)!, message);

    /// <summary>
    /// The title is fixed when the offer is made, but Entry is a function, so that it can include
    /// what lastMission has gathered by the time it is called.
    /// </summary>
    private Offer Mission(MissionDesign mission, QVMessage? message = null) =>
        new($"plays {mission.MissionTitle}", () =>
        {
            lastMission = "";
            if (message != null) MessageManager.Instance.Drop(message);
            if (mission.MissionType == MissionDesignType.Instant) PlayInstant(mission);
            else Play(mission, message?.MessageId);
        }, Reading)
        { Entry = () => $"plays {mission.MissionTitle}{lastMission}" };

    private void Play(MissionDesign mission, int? message)
    {
        QVBattle? battle = null;
        QVMissionEvent? step = null;
        // The callback fills battle and step, and done receives an error if either is missing. Ask
        // then returns false and the method ends, which is what allows the null-forgiving uses
        // below. The opening step is the first without a parent whose requirement the player
        // meets.
        if (!game.Ask(done => MissionManager.Instance.CreateMission((begun, steps, failure, _, _, _) =>
            {
                (battle, step) = (begun, steps.Find(static opening => opening.ParentMissionEventId == 0
                    && CurrentPlayer.Instance.Meets(opening.RequirementString)));
                done(failure?.Message
                    ?? (begun == null || step == null ? $"{mission.MissionTitle} leads nowhere" : null));
            }, mission.MissionDesignId, message))) return;
        // The number of attempts is read once, so all draws of this mission use the same value.
        // The counter drawn rises only when a step is drawn, not when one is chosen.
        var (attempts, drawn) = (User.DailyMissionsAttempted.Values.Sum(), 0);
        // The walk happens without asking the server and ends at the step for which Next finds no
        // successor.
        while (Next(MissionManager.Instance.GetChildMissionEvents(step!.MissionEventId),
                choices => MissionDraw.Next(choices, battle!.BattleId, attempts, drawn++)) is { } next)
            step = next;
        // Noted before the step is sent, so a vote that fails also counts for today.
        if (mission.IsVotingMission) lastVote = game.Now.Date;
        // Sends the index of the last draw: after three draws, numbered 0 to 2, it is 2, and
        // without a draw Math.Max turns -1 into 0. The server's step replaces the local one unless
        // it is null.
        if (game.Ask(done => MissionManager.Instance.SelectMissionEvent((led, to, failure, _, _, _) =>
            {
                (battle, step) = (led, to ?? step);
                done(failure?.Message);
            }, battle!.BattleId, step.MissionEventId, Math.Max(0, drawn - 1)))) End(battle!, step, MissionGains.Take);
    }

    private void PlayInstant(MissionDesign mission)
    {
        var (attempts, second, drawn) = (User.DailyMissionsAttempted.Values.Sum(), User.LastLoginDate.Second, 0);
        QVMissionEvent? Draw(List<QVMissionEvent> choices) =>
            MissionDraw.NextInstant(choices, 0, attempts, second, drawn++);
        // The mission needs at least one first step that can be drawn, or the next access throws.
        // The loop relies on Mission having cleared lastMission: Next adds text only for a chosen
        // step, so the walk stops after the first choice.
        var step = Draw(mission.GetChildMissionEvents())!;
        // The outcome of a choice is the server's to draw.
        while (lastMission.Length == 0
                && Next(mission.GetChildMissionEventsOfMissionEvent(step.MissionEventId), Draw) is { } next)
            step = next;
        QVBattle? battle = null;
        if (game.Ask(done => MissionManager.Instance.SelectInstantMission((led, to, failure, _, _, _) =>
            {
                (battle, step) = (led, to ?? step);
                done(failure?.Message);
            }, mission.MissionDesignId, step.MissionEventId, Math.Max(0, drawn - 1), 0))) End(battle!, step, null);
    }

    /// <summary>The next step of a mission: it is drawn, or chosen.</summary>
    private QVMissionEvent? Next(List<QVMissionEvent> children, Func<List<QVMissionEvent>, QVMissionEvent?> draw)
    {
        // IsDrawn judges all children, while the draw gets only the open ones. Requirements and
        // prices are checked just for steps that the player chooses.
        var open = MissionDraw.Open(children, User);
        if (MissionDraw.IsDrawn(children)) return draw(open);
        open = open.FindAll(static step => CurrentPlayer.Instance.Meets(step.RequirementString)
            && (step.Price == null || PaymentHelper.CurrencyLackAmount(step.Price) == 0));
        if (open.Count == 0) return null;
        // On day 45 with 4 open steps this is 45 % 4 = 1, the second step, and on the next day the
        // third. The check above rules out a division by 0.
        var chosen = open[game.Now.DayOfYear % open.Count];
        lastMission += $": {chosen.Title}";
        return chosen;
    }

    /// <param name="take">Adds a story's rewards, where its scene does so.</param>
    private void End(QVBattle battle, QVMissionEvent step, Func<QVBattle, QVMissionEvent, string, VictoryRewards>? take)
    {
        switch (step.MissionEventType)
        {
            // Both the current battle and its mission event are set before Attack starts. Attack
            // leaves its result in lastBattle, which is read right after it.
            case MissionEventType.Battle:
                (BattleManager.Instance.currentBattle, battle.MissionEvent) = (battle, step);
                Attack(battle);
                lastMission += $", {lastBattle}";
                break;
            case MissionEventType.Adventure: Explore(battle, step); break;
            case MissionEventType.Votes: break;
            default:
                // Only Play passes take, so an instant mission is completed through
                // CompleteMissionEvent even if it has reward items.
                if (take != null && step.RewardItems.Count > 0) take(battle, step, "Story Mission Reward");
                else MissionManager.Instance.CompleteMissionEvent(step);
                // There is no fight in such a step, so it is closed as won and with an empty list
                // of orders.
                battle.OutcomeType = OutcomeType.AttackerWon;
                game.Call((QVSDownloadCompletionHandler done) =>
                    BattleManager.Instance.FinaliseBattle(battle, 0, NoOrders, null, false, done));
                break;
        }
    }

    /// <summary>Explores on foot, with the three most experienced crew members.</summary>
    private void Explore(QVBattle battle, QVMissionEvent step)
    {
        BattleManager.Instance.currentBattle = battle;
        // Takes those who are in a room and available, and who are either borrowed or past their
        // deployment; the highest levels come first, up to AdventureBattle.MaxCrew.
        var crew = battle.AttackingQVShip!.QVBattleCharacters.Where(static member =>
            member is { RoomId: not 0, IsAvailable: true } && (member.IsBorrowedCrew || member.DeploymentExpired))
            .OrderByDescending(static member => member.Level).Take(AdventureBattle.MaxCrew).ToList();
        var orders = string.Concat(crew.Select(static (member, at) => string.Create(CultureInfo.InvariantCulture,
            $"<Command Index=\"{at}\" CommandType=\"SelectCharacter\" Frame=\"0\" CharacterId=\"{member.CharacterId}\" />")));
        orders = $"<UserCommands><Commands>{orders}</Commands></UserCommands>";
        game.Send(() => BattleManager.Instance.SendCommandsToServer(battle.BattleId, orders));
        // The battle's id is the seed, so the same id gives the run the same random numbers.
        using var run = new AdventureRun(crew, step.EventXmlString, new Random(battle.BattleId), isBasic: false);
        var hasWon = (battle.OutcomeType = run.ToEnd()) == OutcomeType.AttackerWon;
        game.Pass(run.Seconds);
        // The ids of the living are sent only after a victory; a defeat sends an empty string.
        var survivors =
            hasWon ? string.Join(',', run.Battle.LivingPlayerCharacters().Select(static figure => figure.Id)) : "";
        game.Call((QVSDownloadCompletionHandler done) =>
            BattleManager.Instance.FinaliseBattle(battle, 0, orders, survivors, false, done));
        // Completed only after a victory, and after the battle was closed with the same orders
        // that were sent at its start.
        if (hasWon) MissionManager.Instance.CompleteMissionEvent(step);
        lastMission += $", {(hasWon ? "wins" : "loses")} on foot in {run.Seconds:0} s";
    }
}
