using System.Globalization;
using System.Runtime.CompilerServices;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The training of crew members. Every call answers with the crew member as it is then, which the caller shows and maps onto the held one.</summary>
public partial class TrainingManager : SingletonManager<TrainingManager>
{
    public static TrainingDesign? GetTrainingDesignById(int id) => DesignTables.TrainingDesigns.Find(id);

    /// <summary>The shortest first.</summary>
    public static List<TrainingDesign> GetTrainingDesignList() =>
        [.. DesignTables.TrainingDesigns.All.OrderBy(static design => design.Duration).ThenBy(static design => design.TrainingDesignId)];

    public static bool TrainingDesignIsResearched(TrainingDesign design) => QVResearch.IsCompleted(design.RequiredResearchDesignId);

    /// <summary>How far research has taken a training. Only what has a research of its own replaces another.</summary>
    public static TrainingDesign GetTopAvailableTrainingDesign(TrainingDesign design) => Chain.From(design, static step =>
        GetTrainingDesignList().Find(next => next.RequiredTrainingDesignId == step.TrainingDesignId && ResearchManager.HasCompletedResearch(next.RequiredResearchDesignId))).Last();

    /// <summary>What a gym offers: of each line the best that is researched.</summary>
    public static List<TrainingDesign> GetTrainingsFor(RoomDesign gym) => [.. GetTrainingDesignList()
        .Where(design => design.RequiredTrainingDesignId == 0 && design.RequiredRoomLevel <= gym.Capacity && design.Rank == gym.ItemRank && TrainingDesignIsResearched(design))
        .Select(GetTopAvailableTrainingDesign)];

    public void AddTraining(int trainingDesignId, int characterId, string trainingStartDate, Action<QVCharacter?, QVServerMessage?>? done)
    {
        QVCharacter? trained = null;
        Call("/TrainingService/AddTraining").With("trainingDesignId", trainingDesignId).With("characterId", characterId).With("trainingStartDate", trainingStartDate).Post().Token().Costs(GetTrainingDesignById(trainingDesignId)?.Cost)
            .Read<QVMainCharacter>("Character", member => trained = member).Then(() => CharacterManager.Instance.TakeTraining(trained)).Send(failure => done?.Invoke(trained, failure));
    }

    /// <summary>How far it has come; the crew member that comes back has what it gained so far.</summary>
    public void GetTrainingUpdate(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/GetTrainingUpdate", characterId, done, static member => member.UpdateStatsWithTrainingData());

    public void FinishTraining(int characterId, TrainingResultsCompletionHandler? done) => Ask("/TrainingService/FinishTraining", characterId, done);

    /// <summary>What was gained stays, and half of the price comes back.</summary>
    public void CancelTraining(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/CancelTraining", characterId, done, null, static call => call.Read<QVUser>("User", UserManager.Instance.TakeBalances));

    /// <summary>For the price of what is left by now.</summary>
    public void RushTraining(int characterId, string finishDate, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/SpeedUpTrainingUsingCredits", characterId, done, null, call => call.With("finishDate", finishDate)
            .Costs(CharacterManager.Instance.GetCharacterByID(characterId) is { TrainingTimeRemaining: > 0 and var left } ? SharedManager.GetSpeedUpCostWithConstructionTime(left, freeTime: false).ToVorazirObject() : null));

    public void RushTrainingBoostGauge(int characterId, TrainingResultsCompletionHandler? done) =>
        Ask("/TrainingService/SpeedUpTrainingUsingBoostGauge", characterId, done, null,
            static call => call.With("clientDateTime", SharedManager.CurrentTime())
                .Read<QVUser>("User", UserManager.Instance.TakeBoost),
            "SpeedUpTrainingUsingBoostGauge");

    /// <summary>Has the device tell the player when it is over, even if the game is closed then.</summary>
    public static void RemindOfEnd(QVCharacter member) => NotificationController.SendNotification("Crew Training Complete".Translate(),
        string.Format(CultureInfo.InvariantCulture, "Training for {0} is now complete.".Translate(), member.BareName),
        Clock.Current.DeviceUtc.AddSeconds(member.TrainingTimeRemaining), NotificationType.Training, member.CharacterId);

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
        (more?.Invoke(call) ?? call).Send(failure => done?.Invoke(trained, false, null, failure));
    }
}
