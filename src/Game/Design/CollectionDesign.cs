/*
 * Holds the data of one crew collection: its combo limits, its enhancement and what triggers it.
 * Cooldown, enhancement value, chance and number of uses each come as a pair of a base and a step
 * value. The pairs are only stored here, not combined.
 */
namespace Quorvane.Game;

public partial class CollectionDesign : QVObject
{
    public int CollectionDesignId { get; set; }
    public string CollectionName { get; set; } = "";
    public int MinCombo { get; set; }
    public int MaxCombo { get; set; }
    /// <summary>
    /// The name in the data is CooldownTime, without the Base that sets it apart from the step
    /// here.
    /// </summary>
    [XmlName("CooldownTime")] public int BaseCooldownTime { get; set; }
    public int StepCooldownTime { get; set; }
    public EnhancementType EnhancementType { get; set; }
    public double BaseEnhancementValue { get; set; }
    public int Flags { get; set; }
    public CollectionType CollectionType { get; set; }
    public string CollectionDescription { get; set; } = "";
    public int SpriteId { get; set; }
    public int IconSpriteId { get; set; }
    public string AbilityName { get; set; } = "";
    public int AbilityIconSpriteId { get; set; }
    public int TriggerAnimationId { get; set; }
    public string ColorString { get; set; } = "";
    /// <summary>
    /// The step to BaseEnhancementValue; this pair holds fractions, while the other pairs are whole
    /// numbers.
    /// </summary>
    public double StepEnhancementValue { get; set; }
    public int HaloAnimationId { get; set; }
    public CollectionTriggerType TriggerType { get; set; }
    public int Argument { get; set; }
    public int BaseChance { get; set; }
    public int StepChance { get; set; }
    [XmlName("MaxUse")] public int BaseMaxUse { get; set; }
    public int StepMaxUse { get; set; }
    public int TriggerArgument { get; set; }
    public CollectionTriggerArgumentComparison TriggerArgumentComparison { get; set; }
}
