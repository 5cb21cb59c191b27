using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's fleet, and all calls about fleets.</summary>
public sealed partial class AllianceManager : SingletonManager<AllianceManager>
{
    private const string Service = "/AllianceService/";

    private List<QVAlliance> topAlliances = [];
    private List<QVAlliance> topAlliancesSeasonal = [];

    /// <summary>Who was listed last. Whoever downloads the members keeps them here for others.</summary>
    [NotCopied] public List<QVUser>? userFleetMembers { get; set; }

    /// <summary>The player is in no fleet any more.</summary>
    [NotCopied] public Signal leaveAllianceDelegate { get; } = new();
    [NotCopied] public Signal joinedAllianceDelegate { get; } = new();

    /// <summary>The fleet was edited.</summary>
    [NotCopied] public Signal allianceUpdateDelegate { get; } = new();

    /// <summary>The player's fleet; none without one.</summary>
    public QVAlliance? PlayerQvAlliance
    {
        get => UserManager.HasInstance ? UserManager.Instance.user.Alliance : null;
        set
        {
            if (UserManager.HasInstance) UserManager.Instance.user.Alliance = value;
        }
    }

    public bool PlayerIsInDivision => PlayerQvAlliance is { DivisionDesignId: not 0 };

    public List<QVAlliance> GetTopAlliances() => [.. topAlliances];
    public List<QVAlliance> GetTopAlliancesSeasonal() => [.. topAlliancesSeasonal];

    /// <summary>The player is in no fleet any more.</summary>
    public void ResetCurrentAlliance()
    {
        var user = UserManager.Instance.user;
        (user.AllianceId, user.AllianceName, user.AllianceSpriteId, user.AllianceMembership) = (0, "", 0, AllianceMembership.None);
        if (SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.NewTournamentChanges)) user.TournamentBonusScore = 0;
        PlayerQvAlliance = null;
        if (ShipManager.Instance.PlayerShip is { } ship) (ship.AllianceId, ship.AllianceName, ship.AllianceSpriteId) = (0, "", 0);
        MessageManager.Instance.allianceMessageDict.Clear();
        // The next fleet has said something else.
        MessageManager.Instance.loadedChannels.Remove(ChatChannel.Alliance);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Alliance);
        leaveAllianceDelegate.Raise();
        EndLoans();
    }
}
