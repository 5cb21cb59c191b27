namespace Quorvane.Game;

/// <summary>One offer of a trader on the map.</summary>
/// <param name="Index">The offer's place in the marker's texts. An empty text doesn't change the places of
/// others.</param>
public sealed record TraderOffer(int Index, QVResourceGroup Reward, QVResourceGroup Cost, bool IsVip)
{
    private const string Vip = "vip";

    /// <param name="bought">The offers that the player has bought from this trader: bit n stands for offer n.</param>
    public string? PurchaseObstacle(QVSystemMarker trader, int bought) =>
        (bought >> Index & 1) != 0 && trader.StarSystemMarkerGenerator is not { AllowRepeatPurchase: true }
            ? "You have already bought this."
            : null;

    /// <summary>Whether premium currency can make up for what the player is short of.</summary>
    public static bool AllowsConversion(QVSystemMarker trader) =>
        trader.StarSystemMarkerGenerator is { AllowVorazirConversion: true };

    public static List<TraderOffer> Of(QVSystemMarker marker)
    {
        var rewards = marker.RewardString.Split('|');
        var costs = marker.CostString.Split('|');
        var slots = marker.StarSystemMarkerGenerator?.Slots.Split('|') ?? [];
        var offers = new List<TraderOffer>();
        for (var i = 0; i < Math.Min(rewards.Length, costs.Length); i++)
        {
            if (Read(rewards[i]) is { quantity: > 0 } reward && Read(costs[i]) is { } cost)
                offers.Add(new(i, reward, cost, i < slots.Length && slots[i] == Vip));
        }
        return offers;
    }

    private static QVResourceGroup? Read(string text) =>
        SharedManager.ParseRewardStrings(text, includeZero: true).FirstOrDefault();
}
