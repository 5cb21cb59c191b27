using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Builds, moves, swaps and stores rooms by hand.</summary>
public sealed class RoomPlacement : HomePart
{
    /// <summary>What the pointer does to a room on the ship or to a card.</summary>
    public void RoomInputEvent(SceneObject button, PointerKind type, PointerEvent data) => Later.Answer();

    /// <summary>Starts placing a new room.</summary>
    public void BuyRoom(RoomDesign roomDesign) => Later.Answer();

    public void StartRoomUpgrade(RoomEntity upgradingRoomEntity, Action? closeAction, RoomDesign upgradeRoomDesign, ServerPurchase? serverPurchase, Skin? skin) => Later.Answer();
}
