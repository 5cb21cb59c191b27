using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's fleet, and all calls about fleets.</summary>
public sealed partial class AllianceManager : SingletonManager<AllianceManager>
{
    private List<QVAlliance> topAlliances = [];
    private List<QVAlliance> topAlliancesSeasonal = [];

    /// <summary>The numbers of the latest news of fleet and members, for <see cref="Received.IsNewer"/>.</summary>
    private int latestFleetNews, latestMemberNews;

    /// <summary>The fleet's members, kept for the next look at one of its gifts until the chat closes.</summary>
    [NotCopied] public List<QVUser>? userFleetMembers { get; set; }

    /// <summary>Raised when the player is no longer in a fleet.</summary>
    [NotCopied] public Signal leaveAllianceDelegate { get; } = new();
    [NotCopied] public Signal joinedAllianceDelegate { get; } = new();

    /// <summary>
    /// Raised when the fleet's record has changed: <see cref="PlayerQvAlliance"/> is another object then.
    /// </summary>
    [NotCopied] public Signal allianceUpdateDelegate { get; } = new();

    /// <summary>Raised with the present account of the fleet's starbase, which has its supplies.</summary>
    [NotCopied] public Signal<QVUser> starbaseUpdateDelegate { get; } = new();

    /// <summary>Raised when a member of the player's fleet has done something for it.</summary>
    [NotCopied] public Signal<QVUser> memberUpdateDelegate { get; } = new();

    /// <summary>The names of the elements for the starbase's account, and for a member's.</summary>
    public const string Starbase = "Starbase", Member = "FleetMember";

    /// <summary>The player's fleet; null without one.</summary>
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

    /// <summary>
    /// Takes over a change that any member has made. The fleet's badge on the player's ship changes, too.
    /// </summary>
    public void TakeFleet(QVAlliance newest)
    {
        var user = UserManager.Instance.user;
        if (user.AllianceId != newest.AllianceId) return;
        // Every change to a fleet is sent in full: the news has everything that an answer would bring.
        if (PlayerQvAlliance?.AllianceId == newest.AllianceId && Received.IsNewer(latestFleetNews)) return;
        // Only lists of fleets contain the ranking. Other answers leave it at 0.
        if (newest.Ranking == 0) newest.Ranking = PlayerQvAlliance?.Ranking ?? 0;
        PlayerQvAlliance = newest;
        user.AllianceSpriteId = newest.AllianceSpriteId;
        if (ShipManager.Instance.PlayerShip is { } ship) ship.AllianceSpriteId = newest.AllianceSpriteId;
        allianceUpdateDelegate.Raise();
        // Aboard a starbase the panels show the fleet's money.
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    /// <summary>
    /// Notes that the player is no longer in a fleet. The rank stays in the record, but means nothing without a fleet.
    /// </summary>
    public void ResetCurrentAlliance()
    {
        var user = UserManager.Instance.user;
        user.AllianceId = 0;
        user.AllianceName = "";
        user.AllianceSpriteId = 0;
        if (!TournamentManager.HasBonusPool) user.TournamentBonusScore = 0;
        PlayerQvAlliance = null;
        if (ShipManager.Instance.PlayerShip is { } ship)
        {
            ship.AllianceId = 0;
            ship.AllianceName = "";
            ship.AllianceSpriteId = 0;
        }
        MessageManager.Instance.allianceMessageDict.Clear();
        // The next fleet's chat has yet to be loaded.
        MessageManager.Instance.loadedChannels.Remove(ChatChannel.Alliance);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Alliance);
        leaveAllianceDelegate.Raise();
        EndLoans();
    }
}
