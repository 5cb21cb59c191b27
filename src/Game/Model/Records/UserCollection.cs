using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A player's collection from a source that yields something now and then.</summary>
public abstract class UserCollection : QVObject
{
    private Meaning<List<QVResourceGroup>> rewards;

    public int UserId { get; set; }
    public DateTime StartDate { get; set; } = Clock.Current.DeviceUtc;
    public DateTime CollectionDate { get; set; } = Clock.Current.DeviceUtc;
    public string RewardsString { get; set; } = "";

    [NotXml]
    public List<QVResourceGroup> Rewards
    {
        get => rewards.Of(RewardsString, RewardText.Read)!;
        set => rewards.Set(value);
    }
}
