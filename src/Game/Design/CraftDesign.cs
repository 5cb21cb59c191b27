/*
 * Holds the values that describe one kind of craft, as plain settable properties without checks.
 * Numbers start at 0 and texts empty, so a craft that was never filled in has no hp, speed or
 * volley.
 */
namespace Quorvane.Game;

public partial class CraftDesign : QVObject
{
    public int CraftDesignId { get; set; }
    public int RootCraftDesignId { get; set; }
    public string CraftName { get; set; } = "";
    public string AchievementDescription { get; set; } = "";
    public double FlightSpeed { get; set; }
    public int AttackDistance { get; set; }
    public int AttackRange { get; set; }
    public int Reload { get; set; }
    public int SpriteId { get; set; }
    public int MissileDesignId { get; set; }
    public int Volley { get; set; }
    public int VolleyDelay { get; set; }
    public double Hp { get; set; }
    /// <summary>
    /// The initial value names the same member as UnknownAs, as with the two enums below, so change
    /// both together.
    /// </summary>
    [UnknownAs(CraftAttackType.Default)] public CraftAttackType CraftAttackType { get; set; } = CraftAttackType.Default;
    public int CraftAttackArgument { get; set; }
    [UnknownAs(CraftTargetType.Single)] public CraftTargetType CraftTargetType { get; set; } = CraftTargetType.Single;
    [UnknownAs(CraftPathingType.Attack)] public CraftPathingType CraftPathingType { get; set; } = CraftPathingType.Attack;
    public int EntityCount { get; set; }
    public int Capacity { get; set; }
}
