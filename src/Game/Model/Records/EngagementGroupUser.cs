namespace Quorvane.Game;

/// <summary>A fighter of one side.</summary>
public class EngagementGroupUser : QVObject
{
    /// <summary>
    /// The player with the values that others see: name, picture, ribbon and trophies. Guards have none.
    /// </summary>
    [OmitDefaults] public QVUser? User { get; set; }
    public int EngagementGroupUserId { get; set; }
    public int EngagementGroupId { get; set; }
    public string EngagementGroupUserName { get; set; } = "";
    public int UserId { get; set; }
    public EngagementApprovalState ApprovalState { get; set; }
    public EngagementGroupUserState EngagementGroupUserState { get; set; }
    public DateTime UpdateDate { get; set; } = new(2000, 1, 1);
    public double Hp { get; set; }
    public int LivesUsed { get; set; }
    public int AttacksUsed { get; set; }
    public int ShipDesignId { get; set; } = 1;
    public int MaxAttacks { get; set; } = 1;
    public int MaxLives { get; set; } = 1;
    public string AttackedEngagementGroupUserIds { get; set; } = "";
    public int Score { get; set; }
    public int PowerScore { get; set; }
    public UserType UserType { get; set; }

    public int AttacksLeft => MaxAttacks - AttacksUsed;
    public int LivesLeft => MaxLives - LivesUsed;

    /// <summary>
    /// Whether the player has left the fleet, so that another member can take the place. One who has won, lost a life
    /// or is under attack keeps it: otherwise lives and points would change whenever somebody comes or goes.
    /// </summary>
    public bool GivesWay => ApprovalState == EngagementApprovalState.Pending && Score == 0 && LivesUsed == 0
        && EngagementGroupUserState == EngagementGroupUserState.None;

    public string? AttackObstacle =>
        AttacksLeft < 1 || LivesLeft < 1 ? "You can no longer attack for the remainder of this Engagement." : null;

    /// <summary>The fighter's score. Each life that is left adds the ship's power.</summary>
    public int ClientScore => unchecked(Score + LivesLeft * PowerScore);
    public ShipDesign? ShipDesign => Designs.Find<ShipDesign>(ShipDesignId);
}
