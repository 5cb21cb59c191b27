/*
 * Describes one body part by its ids and flag bits. The two sprites aren't kept here but looked up
 * at each read, so a changed id takes effect at once.
 */
namespace Quorvane.Game;

/// <summary>The head, the body or the legs of a crew member.</summary>
[XmlName("CharacterPart")]
public partial class QVCharacterPart : QVObject
{
    public int CharacterPartId { get; set; }
    public string CharacterPartName { get; set; } = "";
    public CharacterPartType CharacterPartType { get; set; }
    public int StandardSpriteId { get; set; }
    public int ActionSpriteId { get; set; }
    public int Flags { get; set; }

    public SpriteDesign? StandardSprite => Designs.Find<SpriteDesign>(StandardSpriteId);
    public SpriteDesign? ActionSprite => Designs.Find<SpriteDesign>(ActionSpriteId);
    /// <summary>
    /// Tests a single bit, so other bits in Flags don't matter.
    /// </summary>
    public bool IsPrimary => (Flags & (int)CharacterPartsFlags.IsPrimary) != 0;
}
