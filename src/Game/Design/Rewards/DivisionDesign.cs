namespace Quorvane.Game;

public partial class DivisionDesign : QVObject
{
    public int DivisionDesignId { get; set; }
    public string DivisionName { get; set; } = "";

    /// <summary>The first place in the ranking of fleets or players that belongs to it.</summary>
    public int MinRank { get; set; }
    public int MaxRank { get; set; }

    /// <summary>
    /// The prizes by place within the division, with commas between them. The last one is for everybody below, too.
    /// </summary>
    public string RewardStrings { get; set; } = "";
    public DivisionType DivisionType { get; set; }
    public int LogoSpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }

    /// <summary>Pictures by place, with commas between them. The last one is for everybody below, too.</summary>
    public string BannerSpriteIds { get; set; } = "";
}
