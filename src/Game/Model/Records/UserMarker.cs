using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A player's own progress at a marker.</summary>
public class UserMarker : QVObject
{
    public int UserMarkerId { get; set; }
    public int UserId { get; set; }
    public int StarSystemMarkerId { get; set; }

    /// <summary>The offers that were bought from the merchant: bit n stands for slot n.</summary>
    public int PurchaseFlags { get; set; }
    public int MarkerProgressValue { get; set; }
    public DateTime LastUpdateDate { get; set; } = Clock.Current.DeviceUtc;
    public bool IsCollected { get; set; }

    /// <param name="index">The slot's number. The marker's own method takes a mask in its place.</param>
    public bool IsMerchantSaleIndexPurchased(int index) =>
        index is >= 0 and < 32 && (PurchaseFlags & (1 << index)) != 0;
}
