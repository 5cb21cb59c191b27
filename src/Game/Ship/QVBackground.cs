namespace Quorvane.Game;

/// <summary>
/// What lies behind a ship: a repeating picture, three layers of drifting objects, and in battles a hazard.
/// </summary>
[XmlName("Background")]
public partial class QVBackground : QVObject
{
    [XmlName("BackgroundId")] public int BackgroundDesignId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public int OrbitAnimationId { get; set; }
    public OrbitAnchorAlignment OrbitAnchorAlignment { get; set; }

    [XmlName("FarObjectSpriteId")] public List<int> FarObjectSpriteIds { get; set; } = [];
    [XmlName("MediumObjectSpriteId")] public List<int> MediumObjectSpriteIds { get; set; } = [];
    [XmlName("CloseObjectSpriteId")] public List<int> CloseObjectSpriteIds { get; set; } = [];
    public BackgroundEffectType BackgroundEffectType { get; set; }
    public BackgroundType BackgroundType { get; set; }
    public HazardCategory HazardCategory { get; set; }
    public HazardType HazardType { get; set; }
    /// <summary>How long the hazard harms what it hits, in steps of the battle, 40 a second.</summary>
    public int HazardArgument { get; set; }
    public int HazardIconSpriteId { get; set; }
    public int HazardEffectSpriteId { get; set; }

    /// <summary>Not used.</summary>
    public int MinHazardInterval { get; set; }

    /// <summary>Not used.</summary>
    public int MaxHazardInterval { get; set; }
    /// <summary>
    /// In percent, for each room or crew member and each time. It also holds for hazards at the start, which only hit
    /// everything at 100.
    /// </summary>
    public int HazardChance { get; set; }

    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? HazardIconSprite => Designs.Find<SpriteDesign>(HazardIconSpriteId);
    public SpriteDesign? HazardEffectSprite => Designs.Find<SpriteDesign>(HazardEffectSpriteId);
    public QVAnimation? OrbitAnimation => Designs.Find<QVAnimation>(OrbitAnimationId);

    public string HazardTitle => Hazard.Title.Translate();
    public string HazardDescription => Hazard.Description.Translate();

    private (string Title, string Description) Hazard => (HazardCategory, HazardType) switch
    {
        (HazardCategory.Initial, HazardType.EMP) =>
            ("EM Interference", "All rooms will be under the EMP effect at the start of the battle."),
        (HazardCategory.Initial, HazardType.Fire) =>
            ("Plasma Inferno", "All rooms will be on fire from the start of the battle."),
        (HazardCategory.Initial, HazardType.Freeze) =>
            ("Flash Freeze", "All crews will be initially frozen at the start of the battle."),
        (HazardCategory.Interval, HazardType.EMP) => ("Ion Storm",
            "All rooms will have a chance of being hit with the EMP status periodically over the duration of the battle."),
        (HazardCategory.Interval, HazardType.Fire) => ("Solar Flares",
            "All rooms will have a chance of being set on fire periodically over the duration of the battle."),
        (HazardCategory.Interval, HazardType.Freeze) => ("Cryo Space",
            "All crews will have a chance of being temporarily frozen periodically over the duration of the battle."),
        _ => ("", ""),
    };
}
