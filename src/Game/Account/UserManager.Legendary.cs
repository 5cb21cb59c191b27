namespace Quorvane.Game;

/// <summary>The days of the legendary league.</summary>
public partial class UserManager
{
    public void CollectDailyLegendaryRewards(Action<QVServerMessage?> done) =>
        Call("/UserService/CollectDailyLegendaryRewards").Shared().Checked(ServerCall.Time, Configuration.ChecksumKey)
            .Token().Post().Read<QVUser>("User", TakeNewest).Then(() => user.RewardsCollectableAmount = 0).Send(done);

    public void OptOutLegendaryLeague(Action<QVServerMessage?> done) =>
        Call("/UserService/OptOutLegendaryLeague").Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post()
            .Read<QVUser>("User", TakeNewest).Send(done);
}
