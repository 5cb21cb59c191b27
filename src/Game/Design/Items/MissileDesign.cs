namespace Quorvane.Game;

public partial class MissileDesign : QVObject
{
    /// <summary>The divisor for the speed of torpedoes.</summary>
    private const int Slow = 40;

    private Meaning<MissileDesignMetadata> metadata;

    public int MissileDesignId { get; set; }
    public int RootMissileDesignId { get; set; }
    public string MissileDesignName { get; set; } = "";
    public double SystemDamage { get; set; }
    public double HullDamage { get; set; }
    public double ShieldDamage { get; set; }
    public double DirectSystemDamage { get; set; }
    public double CraftDamage { get; set; }
    public int StunLength { get; set; }
    public int EMPLength { get; set; }
    public double CharacterDamage { get; set; }
    public int FireLength { get; set; }
    public double BreachChance { get; set; }
    public int BreachLength { get; set; }
    [UnknownAs(MissileType.Laser)] public MissileType MissileType { get; set; } = MissileType.Laser;
    public int LogoSpriteId { get; set; }
    public int SpriteId { get; set; }
    [UnknownAs(FlightType.Immediate)] public FlightType FlightType { get; set; } = FlightType.Immediate;
    [UnknownAs(ExplosionType.Single)] public ExplosionType ExplosionType { get; set; } = ExplosionType.Single;
    public int ExplosionRadius { get; set; }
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

    public MissileDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public MissileDesign(int missileDesignId)
    {
        (MissileDesignId, MissileDesignName) = (missileDesignId, Unknown.Name("Missile"));
        LogoSpriteId = SpriteId = Unknown.SpriteId;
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
