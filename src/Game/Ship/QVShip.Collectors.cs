namespace Quorvane.Game;

public partial class QVShip
{
    /// <summary>
    /// When the last of the rooms that gather gas, minerals, Vorazir or supplies is full; long ago if there are none.
    /// </summary>
    public DateTime CollectorsFullDate => Rooms
        .Where(static room => room is { RoomStatus: RoomStatus.Normal, RoomDesign: { } design }
            && Production.Gathers(design))
        .Select(static room => room.ManufactureStartDate.AddSeconds(
            room.RoomDesign!.ManufactureCapacity / room.RoomDesign.ManufactureRate))
        .DefaultIfEmpty().Max();
}
