namespace Quorvane.Game;

/// <summary>The record of a squadron, as a battle keeps it and the server sends it.</summary>
[XmlName("Craft"), StepState]
public partial class QVCraft : QVObject
{
    /// <summary>The squadron's charge; 1 is full.</summary>
    public decimal Progress { get; set => field = Math.Round(value, 5, MidpointRounding.AwayFromZero); }
    public int CraftId { get; set; }

    /// <summary>Hit points: in hundredths until the squadron is first hit, then in the design's units.</summary>
    [XmlName("BattleHp")] public double Hp { get; set; }

    /// <summary>The frame in which the squadron entered its orbit; 0 before.</summary>
    public int ArrivedFrame { get; set; }
    public double PositionX { get; set; }
    public double PositionY { get; set; }
    public int TargetRoomId { get; set; }

    [NotXml] public CraftDesign? CraftDesign { get; set; }

    /// <summary>The charges that are left; 0 or less for designs without a limit.</summary>
    [NotXml] public int CapacityUsed { get; set; }

    /// <summary>Begins another launch with the same record.</summary>
    public void Begin(CraftDesign design, int id)
    {
        CraftDesign = design;
        CraftId = id;
        CapacityUsed = design.Capacity;
        Progress = 0;
        ArrivedFrame = 0;
    }
}
