namespace Quorvane.Game;

public sealed partial class Grid
{
    /// <summary>Whether a room can't be placed with its upper left cell here.</summary>
    /// <param name="isValidForSwap">Whether it would change places with the one room that stands here.</param>
    public bool IsAreaInvalid(RoomEntity? movingRoomEntity, RoomDesign roomDesign, ShipEntity shipEntity,
        out bool isValidForSwap, out string? errorMessage)
    {
        var verdict = RoomSpace.Judge(shipEntity.QVShip, roomDesign, row, column, movingRoomEntity?.Room);
        isValidForSwap = verdict.Swap != null;
        errorMessage = verdict.Message?.Translate();
        return verdict.IsInvalid;
    }
}
