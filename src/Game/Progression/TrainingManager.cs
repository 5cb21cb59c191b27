using System.Runtime.CompilerServices;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The training of crew members. Every call returns the crew member's new values. The caller shows them, and copies
/// them into the known record; when training begins, they are copied here.
/// </summary>
public partial class TrainingManager : SingletonManager<TrainingManager>
{
    public static TrainingDesign? GetTrainingDesignById(int id) => DesignTables.TrainingDesigns.Find(id);

    /// <summary>All trainings, the shortest first.</summary>
    public static List<TrainingDesign> GetTrainingDesignList() =>
        [.. DesignTables.TrainingDesigns.All.OrderBy(static design => design.Duration)
            .ThenBy(static design => design.TrainingDesignId)];

    public static bool TrainingDesignIsResearched(TrainingDesign design) =>
        QVResearch.IsCompleted(design.RequiredResearchDesignId);

    /// <summary>
    /// The best training of a line that research has opened. Only trainings with research of their own replace others.
    /// </summary>
    public static TrainingDesign GetTopAvailableTrainingDesign(TrainingDesign design) =>
        Chain.From(design, static step =>
            GetTrainingDesignList().Find(next => next.RequiredTrainingDesignId == step.TrainingDesignId
                && ResearchManager.HasCompletedResearch(next.RequiredResearchDesignId))).Last();

    /// <summary>The trainings in a gym: the best one of each line that research has opened.</summary>
    public static List<TrainingDesign> GetTrainingsFor(RoomDesign gym) => [.. GetTrainingDesignList()
        .Where(design => design.RequiredTrainingDesignId == 0 && design.RequiredRoomLevel <= gym.Capacity
            && design.Rank == gym.ItemRank && TrainingDesignIsResearched(design))
        .Select(GetTopAvailableTrainingDesign)];

    public void AddTraining(int trainingDesignId, int characterId, string trainingStartDate,
        Action<QVCharacter?, QVServerMessage?>? done)
    {
        QVCharacter? trained = null;
        Call("/TrainingService/AddTraining").With("trainingDesignId", trainingDesignId).With("characterId", characterId)
            .With("trainingStartDate", trainingStartDate).Post().Token()
            .Costs(GetTrainingDesignById(trainingDesignId)?.Cost)
            .Read<QVMainCharacter>("Character", member => trained = member)
            .Then(() => CharacterManager.Instance.TakeTraining(trained))
            .Send(failure => done?.Invoke(trained, failure));
    }

    /// <summary>
    /// Asks for a training's progress. The crew member in the reply has everything that it has gained so far.
    /// </summary>
    public void GetTrainingUpdate(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/GetTrainingUpdate", characterId, done,
            static member => member.UpdateStatsWithTrainingData());

    public void FinishTraining(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/FinishTraining", characterId, done);

    /// <summary>Cancels a training. The gains stay, and half of the price is paid back.</summary>
    public void CancelTraining(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/CancelTraining", characterId, done,
            more: static call => call.Read<QVUser>("User", UserManager.Instance.TakeBalances));

    /// <summary>Finishes a training at once, for the price of the time that is left.</summary>
    public void RushTraining(int characterId, string finishDate, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/SpeedUpTrainingUsingCredits", characterId, done,
            more: call => call.With("finishDate", finishDate)
                .Rushes(CharacterManager.Instance.GetCharacterByID(characterId)?.TrainingTimeRemaining ?? 0,
                    Haste.Training));

    public void RushTrainingBoostGauge(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/SpeedUpTrainingUsingBoostGauge", characterId, done,
            more: static call => call.With("clientDateTime", SharedManager.CurrentTime())
                .Read<QVUser>("User", UserManager.Instance.TakeBoost),
            action: "SpeedUpTrainingUsingBoostGauge");

    /// <summary>
    /// Shows in the window's title when a training is over, for players who are working in another window.
    /// </summary>
    public static void RemindOfEnd(QVCharacter member) =>
        NotificationController.SendNotification("Crew Training Complete".Translate(),
            "Training for {0} is now complete.".Filled(member.BareName),
            Clock.Current.DeviceUtc.AddSeconds(member.TrainingTimeRemaining), NotificationType.Training,
            member.CharacterId);

    private void Ask(string path, int characterId, TrainingResultsCompletionHandler? done,
        Action<QVCharacter>? prepare = null, Func<ServerCall, ServerCall>? more = null,
        [CallerMemberName] string action = "")
    {
        QVCharacter? trained = null;
        var call = Call(path, action).With("characterId", characterId).Post().Token()
            .Read<QVMainCharacter>("Character", member =>
            {
                prepare?.Invoke(member);
                trained = member;
            })
            .Read<QVMainItem>("Item", static item => ShipManager.Instance.PlayerShip?.AddItemToShip(item))
            .Unheard(done, () => CharacterManager.Instance.TakeTraining(trained));
        (more?.Invoke(call) ?? call).Send(failure =>
            done?.Invoke(trained, xpOverride: false, endAction: null, failure));
    }
}
