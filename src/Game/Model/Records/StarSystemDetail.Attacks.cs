namespace Quorvane.Game;

/// <summary>The conditions for an attack on the star, and its strength.</summary>
public partial class StarSystemDetail
{
    /// <summary>The number of times that each guard of a star has to be beaten.</summary>
    public const int GuardLives = 3;

    /// <summary>
    /// Whether no member of the player's fleet can fly there. A war would be fought without the fleet.
    /// </summary>
    public bool IsOutOfReach { get; set; }

    /// <summary>Whether some member could fly there if the route were explored.</summary>
    public bool IsUnexplored { get; set; }

    /// <summary>
    /// The reason why the star can't be attacked now, and when that ends. Of several reasons it is the one that lasts
    /// longest.
    /// </summary>
    public (string Reason, DateTime Until)? AttackObstacle
    {
        get
        {
            const string recent = "This system cannot be attacked currently due to a recent attack.",
                council = "This system cannot be attacked currently as it is temporarily under the protection of the Galactic Council.",
                always = "This system cannot be attacked as it is under the protection of the Galactic Council.";
            (string, DateTime Until)[] all =
            [
                (recent, EngagementCooldownEndDate),
                (SharedManager.HasEnd(ImmunityEndDate) ? council : always, ImmunityEndDate),
                (recent, CooldownPenalty?.PenaltyEndDate ?? default)
            ];
            var last = all.MaxBy(static each => each.Until);
            return last.Until > SharedManager.CurrentTime() ? last : null;
        }
    }

    public string? ReachObstacle
    {
        get
        {
            if (!IsOutOfReach) return null;
            return IsUnexplored ? "Explore the way there first." : "No ship in your fleet can fly to this star yet.";
        }
    }

    /// <summary>
    /// The reason why a fleet with this many stars can't attack another one. {0} is the limit from the settings.
    /// </summary>
    public static string? PossessionObstacle(int owned) =>
        CurrentPlayer.Instance.Settings.MaxStarSystemsPerFleet is > 0 and var max && owned > max
            ? "Each fleet can only control up to {0} star systems!"
            : null;

    /// <summary>The strength of the guards that a force would meet.</summary>
    public int DefenseAgainst(int power) => DefendingGuards(GuardPowers, static guard => guard, power).Sum();

    /// <summary>
    /// The guards that defend the star. The world's captains come until they are as
    /// strong as the attackers. A fleet's star has only so many places for them, and
    /// they never get stronger than the attackers, since its members defend it, too.
    /// </summary>
    public IEnumerable<T> DefendingGuards<T>(IEnumerable<T> guards, Func<T, int> strengthOf, int power)
    {
        var isFleets = OwnerType == StarSystemOwnerType.Alliance;
        var places = isFleets ? GetStarSystemShipCapacity() : int.MaxValue;
        if (power <= 0 || places <= 0) yield break;
        foreach (var guard in guards)
        {
            var strength = strengthOf(guard);
            if (isFleets && strength > power) yield break;
            yield return guard;
            power -= strength;
            places--;
            if (power <= 0 || places <= 0) yield break;
        }
    }

    /// <summary>The minimum and maximum supplies for a war here. More supplies allow a stronger force.</summary>
    public (int Min, int Max) SuppliesFor(EngagementType type)
    {
        var settings = CurrentPlayer.Instance.Settings;
        var (min, max) = type == EngagementType.Raid
            ? (settings.MinRaidSupplyCost, settings.MaxRaidSupplyCost)
            : (settings.MinInvasionSupplyCost, settings.MaxInvasionSupplyCost);
        return (Math.Min((int)(min * (1 + (CostPenalty?.PenaltyArgument ?? 0))), max), max);
    }
}
