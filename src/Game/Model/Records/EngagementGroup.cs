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

    /// <summary>What counts for the limit: a star's own guards take nobody's place.</summary>
    public int PowerOfPlayers => (EngagementGroupUsers ?? []).Where(static user => user.UserType != UserType.Mission).Sum(static user => user.PowerScore);

    /// <summary>0 when there is none.</summary>
    [NotXml]
    public int EngagementGroupIconSpriteId
    {
        get => ServerEngagementGroupIconSpriteId ?? 0;
        set => ServerEngagementGroupIconSpriteId = value == 0 ? null : value;
    }

    public SpriteDesign? EngagementGroupIconSprite => Designs.Find<SpriteDesign>(EngagementGroupIconSpriteId);
}
