using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>The player's actions in the laboratory. The server charges and decides.</summary>
public partial class ResearchManager
{
    public void StartResearch(int researchDesignId, DateTime startDate, Action<QVServerMessage?, QVResearch?>? done) =>
        AddResearch(researchDesignId, startDate.ToString("s", CultureInfo.InvariantCulture), done);

    public void AddResearch(int researchDesignId, string researchStartDate, Action<QVServerMessage?, QVResearch?>? done)
    {
        QVResearch? begun = null;
        Call("/ResearchService/AddResearch").With("researchDesignId", researchDesignId)
            .With("researchStartDate", researchStartDate).Post().Token()
            .Costs(Designs.Find<ResearchDesign>(researchDesignId)?.Cost)
            .Read<QVResearch>("Research", research => begun = AddObjectToResearchDict(research))
            .Send(failure => done?.Invoke(failure, begun));
    }

    public void CancelResearch(int researchId, Action<QVServerMessage?>? done) =>
        Call("/ResearchService/CancelResearch").Shared().With("researchId", researchId).Post().Token()
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Read<QVMainItem>("Item", AddItem).Then(() => RemoveResearch(researchId)).Send(done);

    public void RushResearch(QVResearch research, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Rush("/ResearchService/SpeedUpResearchUsingCredits", research)
            .Read<QVUser>("User", static user => UserManager.Instance.user.Credits = user.Credits).Send(done.Invoke);

    /// <summary>Speeds research up by the boost that the gauge holds, at most by the time that is left.</summary>
    public void RushResearchBoostGauge(QVResearch research, QVSTypedActionCompletionHandler<QVServerMessage> done) =>
        Rush("/ResearchService/SpeedUpResearchUsingBoostGauge", research, "SpeedUpResearchUsingBoostGauge")
            .With("clientDateTime", SharedManager.CurrentTime()).Read<QVUser>("User", UserManager.Instance.TakeBoost)
            .Send(done.Invoke);

    public void DownloadResearches(SimpleManager.DownloadDelegate? done = null) =>
        Call("/ResearchService/ListAllResearches").LostUnnamed().Token()
            .With("clientDateTime", SharedManager.CurrentTime()).ReadList<QVResearch>("Researches", TakeAll)
            .Kept("Researches").Send(done);

    /// <summary>
    /// Makes a call that speeds research up. The reply has the research before its items, which replace older ones,
    /// also in queues. Until it arrives the research doesn't end by itself.
    /// </summary>
    private ServerCall Rush(string path, QVResearch rushed, [CallerMemberName] string action = "")
    {
        rushed.rushedResearch = true;
        return Call(path, action).Shared().With("researchId", rushed.ResearchId).Post().Token()
            .Read<QVResearch>("Research", TakeNews).Read<QVMainItem>("Item", AddItem)
            .Then(() => rushed.rushedResearch = false).Failed(_ => rushed.rushedResearch = false);
    }

    /// <summary>
    /// Takes over research that was sped up or given, and may have ended. Its new items come with the same reply.
    /// </summary>
    internal void TakeNews(QVResearch newest)
    {
        if (AddObjectToResearchDict(newest) is { ResearchState: ResearchState.Completed } ended)
            UpdateAffectedItems(ended, restartIfNew: false);
    }

    private static void AddItem(QVMainItem item) => ShipManager.Instance.PlayerShip?.AddItemToShip(item);
}
