using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the selection bar offers for a room.</summary>
public sealed partial class RoomPlacement
{
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is not RoomMainEntity { Room: { } room } entity) yield break;
        if (room.constructing)
        {
            var price = RushPrice(room);
            yield return new(ActionPlace.Rush, "Finish", "icon.speedUp", ActionColour.Amber, () => RushConstruction(entity)) { Cost = price.quantity > 0 ? price : null, IsUsable = !room.Locked };
            yield return new(ActionPlace.Second, "Cancel", "icon.cross", ActionColour.Red, () => CancelConstruction(entity)) { IsUsable = !room.Locked };
        }
        else yield return new(ActionPlace.Store, "Store", "icon.download", ActionColour.Steel, () => StoreRoom(room)) { IsUsable = !room.Locked };
    }
}
