/*
 * Holds one league's trophy bounds, its rewards and the ids of its sprites, which it resolves
 * through the designs.
 */
namespace Quorvane.Game;

/// <summary>A rank that players hold by their trophies.</summary>
[XmlName("League")]
public partial class QVLeague : QVObject
{
    public int LeagueId { get; set; }
    public string LeagueName { get; set; } = "";
    public int MinTrophy { get; set; }
    public int MaxTrophy { get; set; }
    public int MineralReward { get; set; }
    public int GasReward { get; set; }
    public int LogoSpriteId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public int LargeLogoSpriteId { get; set; }

    /// <summary>
    /// The lookup runs at each access and nothing is kept, so a changed id takes effect at once.
    /// </summary>
    public SpriteDesign? LogoSprite => Designs.Find<SpriteDesign>(LogoSpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? LargeLogoSprite => Designs.Find<SpriteDesign>(LargeLogoSpriteId);
}
