using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>A player who has earned the rank looks after the fleet's own ship, with its supplies.</summary>
internal sealed partial class Wishes
{
    private const int MaxAtOnce = 10;

    private DateTime lastVisit;
    private string lastWork = "";

    /// <summary>Visits the starbase once a day.</summary>
    private IEnumerable<Offer> Starbase()
    {
        if (AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 }
            && User.AlliancePermissions.canBuildRoom && lastVisit != game.Now.Date)
            yield return new("looks after the starbase", () =>
            {
                lastVisit = game.Now.Date;
                var done = new List<string>();
                game.Visit(() =>
                {
                    while (done.Count < MaxAtOnce && Jobs().FirstOrDefault(static work => work.IsPayable) is { } work)
                    {
                        work.Do();
                        game.Pass(work.Seconds);
                        game.Look();
                        done.Add($"{work}");
                    }
                });
                Look();
                lastWork = done.Count == 0 ? "nothing to do" : string.Join(", ", done);
            })
            { Entry = () => $"looks after the starbase: {lastWork}" };
    }

    /// <summary>The menus are the same as on the player's own ship, if the rank allows them.</summary>
    private IEnumerable<Offer> Jobs() => Rooms().Select(static room => room.Offer).Concat(Ammunition())
        .Concat(UserManager.MayAct(static may => may.canUpgradeShip) ? Hull() : [])
        .Concat(UserManager.MayAct(static may => may.canResearch) ? Research() : []).Concat(Attacks());
}
