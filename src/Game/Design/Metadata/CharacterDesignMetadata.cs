/*
 * Holds the sprites and animation for crew in melee and death as ids, which the last three
 * properties look up in the design tables at each read.
 */
namespace Quorvane.Game;

/// <summary>The way in which crew of a design fights and dies.</summary>
public partial class CharacterDesignMetadata : QVJsonObject
{
    public int WeaponSpriteId { get; set; }
    public int DeathSpriteId { get; set; }
    public bool HideOnDeath { get; set; }
    public int MeleeHitAnimationId { get; set; }
    public CharacterAttackType CharacterAttackType { get; set; }
    /// <summary>
    /// Set explicitly, since an unset enum would be None and not Explode.
    /// </summary>
    public CharacterDeathType CharacterDeathType { get; set; } = CharacterDeathType.Explode;

    public SpriteDesign? WeaponSprite => Designs.Find<SpriteDesign>(WeaponSpriteId);
    public SpriteDesign? DeathSprite => Designs.Find<SpriteDesign>(DeathSpriteId);
    public QVAnimation? MeleeHitAnimation => Designs.Find<QVAnimation>(MeleeHitAnimationId);
}
