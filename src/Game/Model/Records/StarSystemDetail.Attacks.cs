namespace Quorvane.Game;

/// <summary>Whether a fleet may attack the star, and with how much.</summary>
public partial class StarSystemDetail
{
    /// <summary>Why nobody may attack it now, and until when; of several reasons the one that holds longest.</summary>
    public (string Reason, DateTime Until)? AttackObstacle
    {
        get
        {
            const string recent = "This system cannot be attacked currently due to a recent attack.",
                council = "This system cannot be attacked currently as it is temporarily under the protection of the Galactic Council.";
            (string, DateTime Until)[] all = [(recent, EngagementCooldownEndDate), (council, ImmunityEndDate), (recent, CooldownPenalty?.PenaltyEndDate ?? default)];
            return all.MaxBy(static each => each.Until) is var last && last.Until > SharedManager.CurrentTime() ? last : null;
        }
    }

    /// <summary>Why a fleet that owns so many stars can attack no other. {0} is the setting.</summary>
    public static string? PossessionObstacle(int owned) =>
        CurrentPlayer.Instance.Settings.MaxStarSystemsPerFleet is > 0 and var most && owned > most ? "Each fleet can only control up to {0} star systems!" : null;

    /// <summary>What a war here costs: the more supplies, the stronger the force may be.</summary>
    public (int Least, int Most) SuppliesFor(EngagementType type)
    {
        var settings = CurrentPlayer.Instance.Settings;
        var (least, most) = type == EngagementType.Raid ? (settings.MinRaidSupplyCost, settings.MaxRaidSupplyCost) : (settings.MinInvasionSupplyCost, settings.MaxInvasionSupplyCost);
        return (Math.Min((int)(least * (1 + (CostPenalty?.PenaltyArgument ?? 0))), most), most);
    }
}
