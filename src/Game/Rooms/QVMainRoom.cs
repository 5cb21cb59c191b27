namespace Quorvane.Game;

/// <summary>A room of the player's own ship, with what it builds and holds to be collected.</summary>
[XmlName("Room")]
public partial class QVMainRoom : QVRoom
{
    /// <summary>Ids of the crew members in a recycling room; they take the place of its queue.</summary>
    [NotXml]
    public List<int> BlendedCrews
    {
        get => RoomType == RoomType.Recycling && XmlValues.Read(ManufactureString, out List<int> ids) ? ids : [];
        set => ManufactureString = XmlValues.Write(value) ?? "";
    }

    /// <summary>What waits to be collected after a battle.</summary>
    public List<QVResourceGroup> SalvageItems => RewardText.Read(SalvageString);
}
