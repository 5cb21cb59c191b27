using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>What the player does in the laboratory. The server charges and decides.</summary>
public partial class ResearchManager
{
    public void StartResearch(int researchDesignId, DateTime startDate, Action<QVServerMessage?, QVResearch?>? done) =>
        AddResearch(researchDesignId, startDate.ToString("s", CultureInfo.InvariantCulture), done);

    public void AddResearch(int researchDesignId, string researchStartDate, Action<QVServerMessage?, QVResearch?>? done)
    {
        QVResearch? begun = null;
        Call("/ResearchService/AddResearch").With("researchDesignId", researchDesignId).With("researchStartDate", researchStartDate).Post().Token().Costs(Designs.Find<ResearchDesign>(researchDesignId)?.Cost)
            .Read<QVResearch>("Research", research => begun = Take(research)).Send(failure => done?.Invoke(failure, begun));
    }

    public void CancelResearch(int researchId, Action<QVServerMessage?>? done) =>
        Call("/ResearchService/CancelResearch").Shared().With("researchId", researchId).Post().Token()
            .Read<QVUser>("User", static user => UserManager.Instance.user.MapAllDataFromUser(user)).Read<QVMainItem>("Item", AddItem)
            .Then(() => RemoveResearch(researchId)).Send(done);

    public void RushResearch(QVResearch research, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Rush("/ResearchService/SpeedUpResearchUsingCredits", research).Read<QVUser>("User", static user => UserManager.Instance.user.Credits = user.Credits).Send(done.Invoke);

    /// <summary>Spends what the gauge holds, at most what is left.</summary>
    public void RushResearchBoostGauge(QVResearch research, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Rush("/ResearchService/SpeedUpResearchUsingBoostGauge", research, "SpeedUpResearchUsingBoostGauge")
            .With("clientDateTime", SharedManager.CurrentTime()).Read<QVUser>("User", UserManager.Instance.TakeBoost)
            .Send(done.Invoke);

    public void DownloadResearches(SimpleManager.DownloadDelegate? done = null) =>
        Call("/ResearchService/ListAllResearches").LostUnnamed().Token()
            .With("clientDateTime", SharedManager.CurrentTime()).ReadList<QVResearch>("Researches", TakeAll)
            .Kept("Researches").Send(done);

    /// <summary>As they were when they came last; false when none are kept.</summary>
    public bool LoadResearches() => Call("/ResearchService/ListAllResearches").ReadList<QVResearch>("Researches", TakeAll).Kept("Researches").Load();

    /// <summary>The research comes before its items: they take the place of older ones, also in queues. While the answer is on its way it doesn't end by itself.</summary>
    private ServerCall Rush(string path, QVResearch rushed, [CallerMemberName] string action = "")
    {
        rushed.rushedResearch = true;
        return Call(path, action).Shared().With("researchId", rushed.ResearchId).Post().Token()
            .Read<QVResearch>("Research", TakeNews).Read<QVMainItem>("Item", AddItem)
            .Then(() => rushed.rushedResearch = false).Failed(_ => rushed.rushedResearch = false);
    }

    /// <summary>One that was hurried on or given, and may be over now. What is new of its items comes with the same reply.</summary>
    internal void TakeNews(QVResearch newest)
    {
        if (Take(newest) is { ResearchState: ResearchState.Completed } ended) UpdateAffectedItems(ended, restartIfNew: false);
    }

    private static void AddItem(QVMainItem item) => ShipManager.Instance.PlayerShip?.AddItemToShip(item);
}
