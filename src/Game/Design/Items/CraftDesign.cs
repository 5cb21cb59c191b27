using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// One kind of squadron. Times count the steps of a battle, 40 a second; in distances a cell is 25 wide.
/// </summary>
public partial class CraftDesign : QVObject
{
    public int CraftDesignId { get; set; }
    public int RootCraftDesignId { get; set; }
    public string CraftName { get; set; } = "";

    /// <summary>Not used.</summary>
    public string AchievementDescription { get; set; } = "";

    /// <summary>The distance that it flies in a step.</summary>
    public double FlightSpeed { get; set; }

    /// <summary>How far from the ship it circles, beyond the minimum distance of all craft.</summary>
    public int AttackDistance { get; set; }

    /// <summary>The distance at which it reaches its target.</summary>
    public int AttackRange { get; set; }

    /// <summary>
    /// The time between two attacks of each of its craft. A buffer's effect on others lasts as long.
    /// </summary>
    public int Reload { get; set; }
    public int SpriteId { get; set; }
    public int MissileDesignId { get; set; }

    /// <summary>The number of squadrons that a hangar sends out together.</summary>
    public int Volley { get; set; }

    /// <summary>The time between two squadrons of a volley.</summary>
    public int VolleyDelay { get; set; }

    /// <summary>The hit points of each craft.</summary>
    public double Hp { get; set; }
    [UnknownAs(CraftAttackType.Default)] public CraftAttackType CraftAttackType { get; set; } = CraftAttackType.Default;

    /// <summary>
    /// For spawners, the id of the craft that they build; for buffers, how much faster others reload, in percent.
    /// </summary>
    public int CraftAttackArgument { get; set; }
    [UnknownAs(CraftTargetType.Single)] public CraftTargetType CraftTargetType { get; set; } = CraftTargetType.Single;
    [UnknownAs(CraftPathingType.Attack)]
    public CraftPathingType CraftPathingType { get; set; } = CraftPathingType.Attack;

    /// <summary>The number of craft in the squadron.</summary>
    public int EntityCount { get; set; }

    /// <summary>
    /// How many times it attacks before it flies home; 0 sets no limit. Spawners have at most this many craft out.
    /// </summary>
    public int Capacity { get; set; }

    public CraftDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public CraftDesign(int craftDesignId)
    {
        CraftDesignId = craftDesignId;
        CraftName = Unknown.Name("Craft");
        SpriteId = Unknown.SpriteId;
    }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(MissileDesignId);

    public bool IsCombatCraft => CraftAttackType is CraftAttackType.Default or CraftAttackType.Repair
        or CraftAttackType.Cloak or CraftAttackType.Recall
        or CraftAttackType.Beacon or CraftAttackType.Fighter or CraftAttackType.Bomber;

    private bool BuildsCrafts => CraftAttackType == CraftAttackType.Spawner;

    /// <summary>The key of the animation that is shown when it acts; most only fly and shoot.</summary>
    public string? PulseAnimation => CraftAttackType switch
    {
        CraftAttackType.Recall => "CraftRecallAnimation",
        CraftAttackType.Beacon => "CraftBeaconAnimation",
        CraftAttackType.Blocker => "ECMDronePulse",
        CraftAttackType.Buffer => "CraftBufferAnimation",
        _ => null,
    };

    public string GetAttackArgumentTitleText() => (BuildsCrafts ? "Construct Unit" : "Role Effect").Translate();

    public string GetAttackArgumentValueText()
    {
        if (!BuildsCrafts) return CraftAttackArgument.ToString(CultureInfo.InvariantCulture);
        return Designs.Find<CraftDesign>(CraftAttackArgument)?.CraftName is { Length: > 0 } name
            ? name
            : "Unknown".Translate();
    }

    public string GetCapacityTitleText() => (BuildsCrafts ? "Max Constructs" : "Capacity").Translate();
}
