using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>The player's actions on the map. When a callback runs, everything from the reply is in place.</summary>
public partial class GalaxyManager
{
    /// <summary>Begins a journey. A ship that is already flying first goes on to the end of its link.</summary>
    public void GoToSystem(int starSystemId, Action<QVServerMessage?>? done) =>
        Call("/GalaxyService/GoTo").With("starSystemId", starSystemId)
            .Checked(ServerCall.Time, starSystemId, ServerCall.LoginToken, Configuration.ChecksumKey).Token()
            .Read<QVShip>("Ship", static ship => CurrentPlayer.Instance.Ship?.UpdateTravelData(ship))
            .Read<QVUserStarSystem>("UserStarSystem", StoreUserStarSystem).Send(done);

    public void SpeedUpTravelling(Action<QVServerMessage?>? done) =>
        Call("/GalaxyService/SpeedUpTravelling")
            .Checked(ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token()
            .Rushes(CurrentPlayer.Instance.Ship?.NextStarSystemTravelTimeRemaining ?? 0, Haste.Travel)
            .Read<QVShip>("Ship", static ship => CurrentPlayer.Instance.Ship?.UpdateTravelData(ship)).Send(done);

    public void SpeedUpExploring(int userStarSystemId, Action<QVServerMessage?>? done) =>
        Call("/GalaxyService/SpeedUpExploring").Once().With("userStarSystemId", userStarSystemId)
            .Checked(userStarSystemId, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token()
            .Rushes(GetStarSystemExplorationTimeRemaining(GetAllUserStarSystems()
                .Find(system => system.UserStarSystemId == userStarSystemId)?.StarSystemId ?? 0), Haste.Exploration)
            .Read<QVUserStarSystem>("UserStarSystem", StoreUserStarSystem).Send(done);

    /// <summary>Collects what was found by exploring. Goods come with the balances, not with the reply.</summary>
    public void CollectExplorationReward(int missionDesignId, Action<QVMissionEvent?, QVServerMessage?>? done)
    {
        QVMissionEvent? found = null;
        Call("/MissionService/CollectExplorationReward").Shared().With("missionDesignId", missionDesignId)
            .Checked(ServerCall.Time, missionDesignId, ServerCall.LoginToken, Configuration.ChecksumKey).Token()
            .Read<QVMissionEvent>("MissionEvent", gift =>
            {
                found = gift;
                MissionManager.Instance.CompleteMissionEvent(gift);
            })
            .Then(ShipManager.Instance.Recount).Send(failure => done?.Invoke(found, failure));
    }

    /// <param name="count">Called with the quantity of each reward that was collected, which is less than was offered
    /// when a store is full.</param>
    public void CollectMarker(int starSystemMarkerId, Action<List<QVSystemMarker>, QVServerMessage?>? done,
        Action<List<int>>? count = null) =>
            Trade(MarkerCall("/GalaxyService/CollectMarker2", starSystemMarkerId).Root(reply =>
            {
                if (XmlValues.Read(reply("got") ?? "", out List<int> got)) count?.Invoke(got);
            }), static newest =>
            {
                var user = UserManager.Instance.user;
                user.CompletedMissionDesignIds = newest.CompletedMissionDesignIds;
                user.CompletedMissionEventIds = newest.CompletedMissionEventIds;
                user.Credits = newest.Credits;
            }, (failure, markers) => done?.Invoke(markers, failure));

    /// <summary>Asks for the next destination of a ship that has arrived.</summary>
    public void UpdateMarkerMovement(int starSystemMarkerId, Action<QVServerMessage?, QVSystemMarker?>? done) =>
        Change(MarkerCall("/GalaxyService/UpdateMarkerMovement", starSystemMarkerId),
            (failure, markers) => done?.Invoke(failure, markers.LastOrDefault()));

    public void SpeedUpMining(int starSystemMarkerId, Action<QVServerMessage?, List<QVSystemMarker>>? done) =>
        Change(MarkerCall("/GalaxyService/SpeedUpMining", starSystemMarkerId).Shared()
            .Rushes(galaxyMap.GetMarkerById(starSystemMarkerId)?.CompletionTimeRemaining ?? 0, Haste.Mining), done);

    /// <summary>Asks whether a marker is completed by now.</summary>
    public void CheckMarker(int starSystemMarkerId, Action<QVServerMessage?, List<QVSystemMarker>>? done) =>
        Change(MarkerCall("/GalaxyService/CheckMarker", starSystemMarkerId), done);

    /// <param name="argument">The offer's number.</param>
    /// <param name="purchaseItemString">The offer's text, so that the player can't pay for another offer by
    /// mistake.</param>
    public void PurchaseFromMarker(int starSystemMarkerId, int argument, string purchaseItemString,
        bool vorazirConversion, Action<QVServerMessage?, List<QVSystemMarker>>? done) =>
            Trade(Call("/GalaxyService/PurchaseFromMarker3").With("starSystemMarkerId", starSystemMarkerId)
                .With("argument", argument).Converts("vorazirConversion", vorazirConversion)
                .With("purchaseItemString", purchaseItemString).Token(), UserManager.Instance.TakeNewest,
                    done);

    /// <summary>Raises a star's building by one level. The fleet's supplies pay for it.</summary>
    public void UpgradeInfrastructure(int starSystemId, int starSystemInfrastructureId,
        Action<StarSystemInfrastructure?, QVServerMessage?>? done)
    {
        StarSystemInfrastructure? built = null;
        var known = galaxyMap.GetStarSystemDetailByStarSystemId(starSystemId)
            ?.StarSystemInfrastructures.Find(each => each.StarSystemInfrastructureId == starSystemInfrastructureId);
        Call("/GalaxyService/UpgradeInfrastructure").Shared().With("starSystemId", starSystemId)
            .With("starSystemInfrastructureId", starSystemInfrastructureId)
            .Checked(starSystemId, starSystemInfrastructureId, ServerCall.Time, ServerCall.LoginToken,
                    Configuration.ChecksumKey)
            .Token().Costs(known?.CalculatedCost)
            .Read<StarSystemInfrastructure>("StarSystemInfrastructure", news =>
            {
                built = news;
                galaxyMap.AddStarSystemInfrastructure(news);
            })
            .Send(failure => done?.Invoke(built, failure));
    }

    /// <summary>Begins a fleet war over a star.</summary>
    public void CreateEngagementMarker(int starSystemId, EngagementType engagementType, int cost,
        Action<QVServerMessage?, List<QVSystemMarker>>? done) =>
            Trade(Call("/GalaxyService/CreateEngagementMarker").With("starSystemId", starSystemId)
                .Checked(starSystemId, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey)
                .With("engagementType", engagementType).With("cost", cost).Token()
                .Read<StarSystemDetail>("StarSystemDetail",
                    news => GetStarSystemDetailByStarSystemId(starSystemId)?.UpdateNewPenaltiesData(news))
                .Read<QVAlliance>("Alliance", AllianceManager.Instance.TakeFleet),
                    UserManager.Instance.TakeNewest, done);

    private ServerCall MarkerCall(string path, int id, [CallerMemberName] string action = "") =>
        Call(path, action).With("starSystemMarkerId", id)
            .Checked(id, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey).Token();

    /// <summary>Sends a call whose reply has the new state of markers.</summary>
    private void Change(ServerCall call, Action<QVServerMessage?, List<QVSystemMarker>>? done)
    {
        var markers = new List<QVSystemMarker>();
        call.Read<QVSystemMarker>("StarSystemMarker", marker =>
        {
            galaxyMap.AddMarker(marker);
            markers.Add(marker);
        }).Send(failure => done?.Invoke(failure, markers));
    }

    /// <summary>Sends a call that also trades goods. Prices and gains come with their new totals.</summary>
    private void Trade(ServerCall call, Action<QVUser> takeUser,
        Action<QVServerMessage?, List<QVSystemMarker>>? done) =>
            Change(new RewardHelper.Gains().Read(call).Read("User", takeUser), done);
}
