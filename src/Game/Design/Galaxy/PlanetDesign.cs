/*
 * Holds the data of one planet as plain settable values and looks up its two pictures by id
 * through Designs.Find at each read, so a changed id counts at once.
 */
namespace Quorvane.Game;

/// <summary>A planet. Nothing shows it yet.</summary>
[XmlName("Planet")]
public partial class PlanetDesign : QVObject
{
    public int PlanetId { get; set; }
    public string PlanetName { get; set; } = "";
    public string PlanetDescription { get; set; } = "";
    public int StarSystemId { get; set; }
    public int SpriteId { get; set; }
    public int IconSpriteId { get; set; }
    public int Radius { get; set; }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
}
