namespace Quorvane.Game;

public partial class DivisionDesign : QVObject
{
    public int DivisionDesignId { get; set; }
    public string DivisionName { get; set; } = "";
    public int MinRank { get; set; }
    public int MaxRank { get; set; }
    public string RewardStrings { get; set; } = "";
    public DivisionType DivisionType { get; set; }
    public int LogoSpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public string BannerSpriteIds { get; set; } = "";
}
