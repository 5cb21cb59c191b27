using Quorvane.Engine;

namespace Quorvane.Game;

public partial class DataUnionManager
{
    [PerSession(From = nameof(NoOwners))] private static partial List<(string Element, Func<string, Action> Read)> PlayerData { get; }

    /// <summary>
    /// Says once who holds a kind of the player's records. <paramref name="read"/> makes new records from the element's text; the
    /// change that it returns puts them in place. What travels along with any reply is taken by <see cref="Received"/>, from this one too.
    /// </summary>
    public static void HoldPlayerData(string element, Func<string, Action> read) => PlayerData.Add((element, read));

    /// <summary>All that the player owns, after the ship itself was downloaded.</summary>
    public void DownloadCombinedData(DownloadDelegate? done = null)
    {
        var call = Call(FeatureManager.finalizeBattleCompression ? "/UserService/ListAllUserDataFirst2" : "/UserService/ListAllUserDataFirst")
            .With("userId", UserManager.Instance.user.Id).Token();
        foreach (var (element, read) in PlayerData) call.Prepare(element, read);
        call.Send(done);
    }

    private static List<(string Element, Func<string, Action> Read)> NoOwners() => [];
}
