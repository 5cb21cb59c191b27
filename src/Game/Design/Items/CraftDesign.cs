using System.Globalization;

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
    [UnknownAs(CraftAttackType.Default)] public CraftAttackType CraftAttackType { get; set; } = CraftAttackType.Default;
    public int CraftAttackArgument { get; set; }
    [UnknownAs(CraftTargetType.Single)] public CraftTargetType CraftTargetType { get; set; } = CraftTargetType.Single;
    [UnknownAs(CraftPathingType.Attack)]
    public CraftPathingType CraftPathingType { get; set; } = CraftPathingType.Attack;
    public int EntityCount { get; set; }
    public int Capacity { get; set; }

    public CraftDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public CraftDesign(int craftDesignId) =>
        (CraftDesignId, CraftName, SpriteId) = (craftDesignId, Unknown.Name("Craft"), Unknown.SpriteId);

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public MissileDesign? MissileDesign => Designs.Find<MissileDesign>(MissileDesignId);

    public bool IsCombatCraft => CraftAttackType is CraftAttackType.Default or CraftAttackType.Repair
        or CraftAttackType.Cloak or CraftAttackType.Recall
        or CraftAttackType.Beacon or CraftAttackType.Fighter or CraftAttackType.Bomber;

    private bool BuildsCrafts => CraftAttackType == CraftAttackType.Spawner;

    /// <summary>The key of what is seen when it acts; most only fly and shoot.</summary>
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
