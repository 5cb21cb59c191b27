namespace Quorvane.Game;

/// <summary>A squadron as a battle keeps it, and as the server tells of it.</summary>
[XmlName("Craft"), StepState]
public partial class QVCraft : QVObject
{
    /// <summary>Charged at 1.</summary>
    public decimal Progress { get; set => field = Math.Round(value, 5, MidpointRounding.AwayFromZero); }
    public int CraftId { get; set; }
    [XmlName("BattleHp")] public double Hp { get; set; }

    /// <summary>The frame in which it entered its orbit; 0 before.</summary>
    public int ArrivedFrame { get; set; }
    public double PositionX { get; set; }
    public double PositionY { get; set; }
    public int TargetRoomId { get; set; }

    [NotXml] public CraftDesign? CraftDesign { get; set; }

    /// <summary>Charges left. Below 0 for designs without a limit.</summary>
    [NotXml] public int CapacityUsed { get; set; }

    /// <summary>Another launch.</summary>
    public void Begin(CraftDesign design, int id) => (CraftDesign, CraftId, CapacityUsed, Progress, ArrivedFrame) = (design, id, design.Capacity, 0, 0);
}
