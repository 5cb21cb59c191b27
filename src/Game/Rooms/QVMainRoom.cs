using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A room of the player's own ship, with its queues.</summary>
[XmlName("Room")]
public partial class QVMainRoom : QVRoom
{
    /// <summary>What the room builds now, in its order.</summary>
    [NotXml]
    public virtual List<QVResourceGroup> ManufactureItemQueue
    {
        get => Later.Answer<List<QVResourceGroup>>();
        set => Later.Answer();
    }

    /// <summary>The stock towards which the room rearms.</summary>
    [NotXml]
    public List<QVResourceGroup> TargetManufactureItemQueue
    {
        get => Later.Answer<List<QVResourceGroup>>();
        set => Later.Answer();
    }

    /// <summary>Ids of the crew members in a recycling room.</summary>
    [NotXml]
    public List<int> BlendedCrews
    {
        get => Later.Answer<List<int>>();
        set => Later.Answer();
    }

    /// <summary>What waits to be collected after a battle.</summary>
    public List<QVResourceGroup> SalvageItems => Later.Answer<List<QVResourceGroup>>();

    public int ManufactureSpaceUsed => Later.Answer<int>();
}
