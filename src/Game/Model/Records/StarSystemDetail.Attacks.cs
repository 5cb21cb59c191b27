namespace Quorvane.Game;

/// <summary>Whether a fleet may attack the star, and with how much.</summary>
public partial class StarSystemDetail
{
    /// <summary>How often each guard of a star has to be beaten.</summary>
    public const int GuardLives = 3;

    /// <summary>No member of the fleet that asks can fly there: its war would be fought without it.</summary>
    public bool IsOutOfReach { get; set; }

    /// <summary>Some member could, if the way were known.</summary>
    public bool IsUnexplored { get; set; }

    /// <summary>Why nobody may attack it now, and until when; of several reasons the one that holds longest.</summary>
    public (string Reason, DateTime Until)? AttackObstacle
    {
        get
        {
            const string recent = "This system cannot be attacked currently due to a recent attack.",
                council = "This system cannot be attacked currently as it is temporarily under the protection of the Galactic Council.",
                always = "This system cannot be attacked as it is under the protection of the Galactic Council.";
            (string, DateTime Until)[] all = [(recent, EngagementCooldownEndDate), (SharedManager.HasEnd(ImmunityEndDate) ? council : always, ImmunityEndDate), (recent, CooldownPenalty?.PenaltyEndDate ?? default)];
            return all.MaxBy(static each => each.Until) is var last && last.Until > SharedManager.CurrentTime() ? last : null;
        }
    }

    public string? ReachObstacle => !IsOutOfReach ? null : IsUnexplored ? "Explore the way there first." : "No ship of your fleet can fly to this star yet.";

    /// <summary>Why a fleet that owns so many stars can attack no other. {0} is the setting.</summary>
    public static string? PossessionObstacle(int owned) =>
        CurrentPlayer.Instance.Settings.MaxStarSystemsPerFleet is > 0 and var most && owned > most ? "Each fleet can only control up to {0} star systems!" : null;

    /// <summary>How strong those are who stand up against a force.</summary>
    public int DefenceAgainst(int power) => StandingUp(GuardPowers, static guard => guard, power).Sum();

    /// <summary>
    /// The world's captains stand up for a star until they are as strong as who comes. A fleet's star has only so many places for
    /// them, and they are never stronger: its own members come as well.
    /// </summary>
    public IEnumerable<T> StandingUp<T>(IEnumerable<T> guards, Func<T, int> strengthOf, int power)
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

    /// <summary>What a war here costs: the more supplies, the stronger the force may be.</summary>
    public (int Least, int Most) SuppliesFor(EngagementType type)
    {
        var settings = CurrentPlayer.Instance.Settings;
        var (least, most) = type == EngagementType.Raid ? (settings.MinRaidSupplyCost, settings.MaxRaidSupplyCost) : (settings.MinInvasionSupplyCost, settings.MaxInvasionSupplyCost);
        return (Math.Min((int)(least * (1 + (CostPenalty?.PenaltyArgument ?? 0))), most), most);
    }
}
