namespace Quorvane.Game;

public class EngagementGroup : QVObject
{
    public int EngagementGroupId { get; set; }
    public string EngagementGroupName { get; set; } = "";
    public bool RequiresApproval { get; set; }
    public DateTime UpdateDate { get; set; } = new(2000, 1, 1);
    [XmlName("EngagementGroupIconSpriteId")] public int? ServerEngagementGroupIconSpriteId { get; set; }
    public int? EngagementId { get; set; }
    public int PowerLimit { get; set; }
    public int UserLimit { get; set; }
    public List<EngagementGroupUser>? EngagementGroupUsers { get; set; }

    /// <summary>
    /// The power that counts for the limit: without the star's own guards, and without those who give way.
    /// </summary>
    public int PowerOfPlayers => (EngagementGroupUsers ?? []).Where(static user => user.UserType != UserType.Mission
        && !user.GivesWay).Sum(static user => user.PowerScore);

    /// <summary>
    /// The reason why a ship of this power can't get a place. The first one can always join, however strong it is:
    /// otherwise a fleet could pay for a war that none of its members can join.
    /// </summary>
    public string? PlaceObstacle(int power)
    {
        const string full = "There are no places left on your side.";
        if (UserLimit > 0 && EngagementGroupUsers?.Count >= UserLimit) return full;
        if (PowerLimit <= 0) return null;
        if (PowerOfPlayers >= PowerLimit) return full;
        return PowerOfPlayers > 0 && PowerOfPlayers + power > PowerLimit
            ? "Your side has a power limit, and your ship would exceed it."
            : null;
    }

    /// <summary>The id of the side's icon; 0 if it has none.</summary>
    [NotXml]
    public int EngagementGroupIconSpriteId
    {
        get => ServerEngagementGroupIconSpriteId ?? 0;
        set => ServerEngagementGroupIconSpriteId = value == 0 ? null : value;
    }

    public SpriteDesign? EngagementGroupIconSprite => Designs.Find<SpriteDesign>(EngagementGroupIconSpriteId);
}
