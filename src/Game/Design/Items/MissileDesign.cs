namespace Quorvane.Game;

/// <summary>
/// One kind of shot. Lengths and delays count the steps of a battle, 40 a second; damage below 0 repairs.
/// </summary>
public partial class MissileDesign : QVObject
{
    /// <summary>The divisor for the speed of torpedoes.</summary>
    private const int Slow = 40;

    private Meaning<MissileDesignMetadata> metadata;

    public int MissileDesignId { get; set; }
    public int RootMissileDesignId { get; set; }
    public string MissileDesignName { get; set; } = "";

    /// <summary>Damage to the room. What the room can't take goes on to the hull.</summary>
    public double SystemDamage { get; set; }

    /// <summary>Damage to the hull, lessened by the armour of the room that was hit.</summary>
    public double HullDamage { get; set; }

    /// <summary>Damage to the shield. Missiles are evaded less often by the same percentage.</summary>
    public double ShieldDamage { get; set; }

    /// <summary>Damage to the room that its armour doesn't lessen.</summary>
    public double DirectSystemDamage { get; set; }
    public double CraftDamage { get; set; }

    /// <summary>How long crew in the room is frozen.</summary>
    public int StunLength { get; set; }
    public int EMPLength { get; set; }
    public double CharacterDamage { get; set; }
    public int FireLength { get; set; }

    /// <summary>The chance in percent that the room breaks at once.</summary>
    public double BreachChance { get; set; }

    /// <summary>How long a room that broke at once can't be repaired; 0 for the rest of the battle.</summary>
    public int BreachLength { get; set; }
    [UnknownAs(MissileType.Laser)] public MissileType MissileType { get; set; } = MissileType.Laser;
    public int LogoSpriteId { get; set; }
    public int SpriteId { get; set; }
    [UnknownAs(FlightType.Immediate)] public FlightType FlightType { get; set; } = FlightType.Immediate;
    [UnknownAs(ExplosionType.Single)] public ExplosionType ExplosionType { get; set; } = ExplosionType.Single;

    /// <summary>
    /// In hundredths of a cell. With 0 explosions of the type All and random ones reach the whole ship.
    /// </summary>
    public int ExplosionRadius { get; set; }

    /// <summary>
    /// How far it flies in a step, where a cell is 25 wide. A station's missiles arrive after this many steps, and
    /// craft aim for this many before a beam.
    /// </summary>
    public int Speed { get; set; }

    /// <summary>The number of shots.</summary>
    public int Volley { get; set; }

    /// <summary>The pause between two shots of a volley; with 0, craft fire them all at once.</summary>
    public int VolleyDelay { get; set; }
    public int LaunchAnimationId { get; set; }
    public int LaunchSoundFileId { get; set; }
    public int HitAnimationId { get; set; }
    public int HitSoundFileId { get; set; }
    public int AnimationId { get; set; }

    /// <summary>Extra damage to the hull, in percent of its full strength.</summary>
    public int HullPercentageDamage { get; set; }

    /// <summary>
    /// How far homing missiles swing back at most, and by <see cref="FlightArgumentY"/> sideways; a cell is 25 wide.
    /// </summary>
    public int FlightArgumentX { get; set; }
    public int FlightArgumentY { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    public MissileEffect MissileEffect { get; set; }

    /// <summary>
    /// The length of the effect; for piercing ones the strength of a shield that they pass, in hundredths. Piercing
    /// beams pass every shield.
    /// </summary>
    public int MissileEffectArgument { get; set; }

    public MissileDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public MissileDesign(int missileDesignId)
    {
        MissileDesignId = missileDesignId;
        MissileDesignName = Unknown.Name("Missile");
        LogoSpriteId = Unknown.SpriteId;
        SpriteId = Unknown.SpriteId;
    }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public QVAnimation? QvAnimation => Designs.Find<QVAnimation>(AnimationId);
    public QVAnimation? HitQvAnimation => Designs.Find<QVAnimation>(HitAnimationId);
    public QVAnimation? LaunchQvAnimation => Designs.Find<QVAnimation>(LaunchAnimationId);
    public MissileDesign? RootMissileDesign => Designs.Find<MissileDesign>(RootMissileDesignId);
    public MissileDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<MissileDesignMetadata>);
    public int FlownSpeed => MissileType == MissileType.LongDistanceMissile ? Speed / Slow : Speed;
    public bool IsMissile => MissileType is MissileType.Rocket or MissileType.LongDistanceMissile;

    public string MissileTypeReadableString => (MissileType switch
    {
        MissileType.Teleport => "Teleport",
        MissileType.Laser => FlightType == FlightType.Immediate ? "Beam" : "Projectile",
        _ => "Missile",
    }).Translate();

    public string ExplosionTypeName => ExplosionType switch
    {
        ExplosionType.RandomUnique => "Unique Random",
        ExplosionType.RandomOnce => "Random Once",
        var other => other.ToString(),
    };

    /// <summary>The value of the missile that a rule about ammunition compares.</summary>
    public double GetProperty(ConditionTypeParameter key) => key switch
    {
        ConditionTypeParameter.SystemDamage => SystemDamage,
        ConditionTypeParameter.HullDamage => HullDamage,
        ConditionTypeParameter.StunLength => StunLength,
        ConditionTypeParameter.EMPLength => EMPLength,
        ConditionTypeParameter.CharacterDamage => CharacterDamage,
        ConditionTypeParameter.FireLength => FireLength,
        ConditionTypeParameter.BreachChance => BreachChance,
        ConditionTypeParameter.Speed => FlownSpeed,
        ConditionTypeParameter.DirectSystemDamage => DirectSystemDamage,
        ConditionTypeParameter.ShieldDamage => ShieldDamage,
        _ => 0,
    };
}
