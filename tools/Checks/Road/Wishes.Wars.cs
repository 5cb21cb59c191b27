/*
 * Begins raids, joins them and fights in them, on the basis of the wars that LookAtWars loaded
 * last. That method fills the dictionary by star; Attacks offers a raid only while it is empty,
 * and WarAt looks up a star's war and drops it if the player can't act. Join turns such a war into
 * an offer, first to join and, on a later listing, to fight. The actions end by loading the wars
 * again, so that the next listing sees their result.
 */
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Fleet wars: begun aboard the starbase, fought with the player's ship at the star.</summary>
internal sealed partial class Wishes
{
    /// <summary>Fleet wars by their stars.</summary>
    private readonly Dictionary<int, Engagement> wars = [];

    /// <summary>Attacks the weakest star first, with as few supplies as it takes.</summary>
    private IEnumerable<Offer> Attacks() =>
        from star in DesignTables.StarSystems.All.OrderBy(static star => star.ShipLevel)
        let detail = GalaxyManager.Instance.GetStarSystemDetailByStarSystemId(star.StarSystemId)
        where UserManager.MayAct(static may => may.canRaidSystem) && wars.Count == 0
            && detail is { AttackObstacle: null } && detail.OwnerId != User.AllianceId
        let price = new QVResourceGroup(CurrencyType.Supply, detail.SuppliesFor(EngagementType.Raid).Min, 0)
        select new Offer($"begins a raid on {star.StarSystemTitle}", () =>
        {
            // Sends the smallest amount of supplies a raid accepts, the same amount that the offer
            // names as its price.
            game.Ask(done => GalaxyManager.Instance.CreateEngagementMarker(star.StarSystemId, EngagementType.Raid,
                price.quantity, (failure, _) => done(failure?.Message)));
            LookAtWars();
        }, 30, price);

    /// <summary>The war at a star, if the player can still do something in it.</summary>
    private Engagement? WarAt(int star) =>
        wars.GetValueOrDefault(star) is { DurationRemaining: > 0 } war && war.AttackingAllianceId == User.AllianceId
            && (war.PlayerEngagementGroupUser is { } self
                    ? self.AttacksLeft > 0 && Foe(war) != null
                    : User.EngagementCooldownEndDate <= game.Now && Ship.BattleObstacle == null)
                ? war
                : null;

    /// <summary>
    /// The first defender with lives left, or null if there is no group, no list or nobody
    /// standing. WarAt rules out null for a player who has joined, and Join relies on that.
    /// </summary>
    private static EngagementGroupUser? Foe(Engagement war) =>
        war.DefendingEngagementGroup?.EngagementGroupUsers?.Find(static foe => foe.LivesLeft > 0);

    private Offer Join(Engagement war) => war.PlayerEngagementGroupUser is { } self
        ? Battle($"fights in the {war.EngagementTitle}", () =>
        {
            // The battle is read only if its creation succeeded.
            if (game.Call((QVSDownloadCompletionHandler done) => BattleManager.Instance.CreateEngagementBattle(
                    war.EngagementId, self.EngagementGroupUserId, Foe(war)!.EngagementGroupUserId, done)))
                Fight(BattleManager.Instance.currentBattle!);
            // Runs after a failed creation, too.
            LookAtWars();
            return null;
        })
        : new($"joins the {war.EngagementTitle}", () =>
        {
            game.Ask(done => BattleManager.Instance.JoinEngagement(war.EngagementId, EngagementSide.Attacker,
                (_, failure) => done(failure?.Message)));
            LookAtWars();
        });

    private void LookAtWars()
    {
        wars.Clear();
        // ToList fixes the markers before the requests in the loop can change them.
        foreach (var marker in DesignTables.StarSystems.All.SelectMany(static star =>
                GalaxyManager.Instance.GetAllSystemMarkersForStarSystem(star.StarSystemId))
            .Where(static marker => marker is { EngagementId: not 0, IsExpired: false }).ToList())
        {
            game.Ask(done => BattleManager.Instance.GetEngagement(marker.EngagementId, (war, failure) =>
            {
                // Without a war the star stays absent, and WarAt then returns null for it.
                if (war != null) wars[marker.NextStarSystemId] = war;
                done(failure?.Message);
            }));
        }
    }
}
