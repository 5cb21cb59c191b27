/*
 * Carries the stored values of one kind of shot: its damage, effects, flight, volley, pictures and
 * sounds. Other members of the class derive from them, such as FlownSpeed from the speed and type,
 * or Metadata from its text.
 */
namespace Quorvane.Game;

public partial class MissileDesign : QVObject
{
    public int MissileDesignId { get; set; }
    public int RootMissileDesignId { get; set; }
    public string MissileDesignName { get; set; } = "";
    public double SystemDamage { get; set; }
    public double HullDamage { get; set; }
    public double ShieldDamage { get; set; }
    public double DirectSystemDamage { get; set; }
    /// <summary>
    /// GetProperty has no case for craft damage, so it can't return this value.
    /// </summary>
    public double CraftDamage { get; set; }
    public int StunLength { get; set; }
    public int EMPLength { get; set; }
    public double CharacterDamage { get; set; }
    public int FireLength { get; set; }
    public double BreachChance { get; set; }
    public int BreachLength { get; set; }
    /// <summary>
    /// The attribute and the start value both name Laser; change them together, as with the two
    /// enums below.
    /// </summary>
    [UnknownAs(MissileType.Laser)] public MissileType MissileType { get; set; } = MissileType.Laser;
    public int LogoSpriteId { get; set; }
    public int SpriteId { get; set; }
    [UnknownAs(FlightType.Immediate)] public FlightType FlightType { get; set; } = FlightType.Immediate;
    [UnknownAs(ExplosionType.Single)] public ExplosionType ExplosionType { get; set; } = ExplosionType.Single;
    public int ExplosionRadius { get; set; }
    /// <summary>
    /// FlownSpeed divides this by 40 in whole numbers for a LongDistanceMissile: 100 becomes 2, and
    /// 39 becomes 0.
    /// </summary>
    public int Speed { get; set; }
    public int Volley { get; set; }
    public int VolleyDelay { get; set; }
    public int LaunchAnimationId { get; set; }
    public int LaunchSoundFileId { get; set; }
    public int HitAnimationId { get; set; }
    public int HitSoundFileId { get; set; }
    public int AnimationId { get; set; }
    public int HullPercentageDamage { get; set; }
    public int FlightArgumentX { get; set; }
    public int FlightArgumentY { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public MissileEffect MissileEffect { get; set; }
    public int MissileEffectArgument { get; set; }
}
