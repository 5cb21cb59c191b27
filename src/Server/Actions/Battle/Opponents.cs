using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Finds an opponent: a real player with a similar number of trophies, otherwise one of the world's captains. Opponents
/// who were turned down come again after some others or the next battle, and captains who were fought after some more
/// battles. After several players in a row, all turned down, a captain comes.
/// </summary>
internal static class Opponents
{
    /// <summary>
    /// How many of the opponents found last, and of those fought last, are remembered: others come first.
    /// </summary>
    public const int Remembered = 4;

    private const int MaxExamined = 60, Margin = 30;
    private const double Share = 0.2;

    public static int Find(Ask ask)
    {
        var sortie = ask.Sortie;
        var (trophies, last) = (ask.Player.Trophy, sortie.LastOpponents);
        var reach = Margin + (int)(trophies * Share);
        var near =
            ask.World.PlayersNear(Math.Max(0, trophies - reach), trophies + reach, trophies, MaxExamined).ToArray();
        ask.Random.Shuffle(near);
        var attacked = Attacked(ask);
        // The lessons lead to a battle before the player can have made friends. In a friend's world that battle would
        // rob the friend.
        // Some strong ships with few trophies would otherwise keep a player from every fight that can be won.
        var isCaptainsTurn =
            last.Count == Remembered && last.TrueForAll(other => ask.World.Captains.Find(other) == null);
        var found = isCaptainsTurn || IsNew(ask, ask.Player) ? 0 : near.FirstOrDefault(CanBeFound);
        return found != 0 ? found : ask.World.Captains.Next(ask.Player, last, sortie.Fought, ask.Random);

        bool CanBeFound(int player) => !last.Contains(player) && !attacked.Contains(player) && player != ask.PlayerId
            && ask.World.Captains.Find(player) == null && ask.World.User(player) is { } other && !IsNew(ask, other)
            && IsStranger(ask, player) && CanBeAttacked(ask, player);
    }

    /// <summary>Neither a friend nor somebody who takes turns with the player on the same computer.</summary>
    public static bool IsStranger(Ask ask, int player) =>
        !ask.Household.Contains(player) && !FriendActions.AreFriends(ask, ask.PlayerId, player);

    /// <summary>
    /// Only the game itself reports how far its player is: a larger ship proves that the lessons' battles are over.
    /// </summary>
    private static bool IsNew(Ask ask, QVUser user) =>
        user.IsInLessons && Ships.Of(ask, user.Id)?.ShipDesign is not { ShipLevel: > 1 };

    /// <summary>
    /// Players whom this one attacked a short while ago: if only two play, one would otherwise rob the other with every
    /// second search.
    /// </summary>
    private static HashSet<int> Attacked(Ask ask) =>
    [
        .. ask.World.All<QVBattle>(ask.PlayerId)
            .Where(battle => battle.AttackingUserId == ask.PlayerId && battle.IsRanked
                && (ask.Now - battle.BattleDate).Duration() < Visits.Pause)
            .Select(static battle => battle.DefendingUserId),
    ];

    /// <summary>Whether a search may find the player's ship.</summary>
    public static bool CanBeAttacked(Ask ask, int player) =>
        ask.World.User(player) is
        {
            UserType: not (UserType.Banned or UserType.UserTypeDisabled
                or UserType.UserTypeAlliance or UserType.SyncUser)
        } user
        && (user.AllianceId == 0 || user.AllianceId != ask.Player.AllianceId)
        && Ships.Of(ask, player) is { } ship && ship.ImmunityDate <= ask.Now && ship.HpAt(ask.Now) >= 1
        && Ships.CanBeHit(ship);
}
