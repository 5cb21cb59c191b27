namespace Quorvane.Game;

/// <summary>One thing that a trader of the map sells.</summary>
/// <param name="Index">Its place in the marker's texts: where one is empty, the others keep theirs.</param>
public sealed record TraderOffer(int Index, QVResourceGroup Reward, QVResourceGroup Cost, bool IsVip)
{
    private const string Vip = "vip";

    /// <param name="bought">Bit n: the player has bought offer n of this trader.</param>
    public string? PurchaseObstacle(QVSystemMarker trader, int bought) =>
        (bought >> Index & 1) != 0 && trader.StarSystemMarkerGenerator is not { AllowRepeatPurchase: true } ? "You have bought this already." : null;

    /// <summary>Premium currency can stand in for what the player lacks of a price.</summary>
    public static bool AllowsConversion(QVSystemMarker trader) => trader.StarSystemMarkerGenerator is { AllowVorazirConversion: true };

    public static List<TraderOffer> Of(QVSystemMarker marker)
    {
        var rewards = marker.RewardString.Split('|');
        var costs = marker.CostString.Split('|');
        var slots = marker.StarSystemMarkerGenerator?.Slots.Split('|') ?? [];
        var offers = new List<TraderOffer>();
        for (var i = 0; i < Math.Min(rewards.Length, costs.Length); i++)
        {
            if (Read(rewards[i]) is { quantity: > 0 } reward && Read(costs[i]) is { } cost) offers.Add(new(i, reward, cost, i < slots.Length && slots[i] == Vip));
        }
        return offers;
    }

    private static QVResourceGroup? Read(string text) => SharedManager.ParseRewardStrings(text, true, '|').FirstOrDefault();
}
