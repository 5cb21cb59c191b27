using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>Rooms as the server lists them.</summary>
public partial class RoomManager
{
    public static ObservableCollection<T> SortRoomsByID<T>(IEnumerable<T> roomList)
        where T : QVRoom => new(roomList.OrderBy(static room => room.RoomId));

    /// <summary>Asks for the rooms of the player's ship. They go to the caller, the last one on top.</summary>
    public void DownloadRooms(QVSDownloadObjectCompletionHandler<Stack<QVMainRoom>> del)
    {
        var rooms = new Stack<QVMainRoom>();
        Call("/RoomService/ListRoomsViaAccessToken", "ListRoomsViaAccessToken").Token()
            .With("clientDateTime", SharedManager.CurrentTime())
            .ReadList<QVMainRoom>("Rooms", all => all.ForEach(rooms.Push))
            .Send((message, success, code) => del.Invoke(success ? rooms : null, message, success, code));
    }
}
