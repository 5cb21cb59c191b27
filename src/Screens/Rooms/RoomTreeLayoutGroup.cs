using System.Globalization;
using System.Numerics;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows each design of a tree as a room. Where they stand is left to the layout that they are in.</summary>
public sealed class RoomTreeLayoutGroup : TreeLayoutGroup<RoomDesignGenericTree>
{
    public override void LayoutTree(GenericTree<RoomDesignGenericTree> tree)
    {
        currentGenericTree = tree;
        Object.DestroyChildren();
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        tree.TraverseDFS(node =>
        {
            var thing = RoomManager.Instance.CreateRoomPrefab(node.roomDesign, ship, ghostRoom: false, skin: null,
                isUI: false, useHsbMaterial: true).container!;
            thing.SetParent(Object, keepPlace: false);
            thing.Name = string.Create(CultureInfo.InvariantCulture,
                $"Tree-{node.depth}-{node.roomDesign.RoomName}-lvl{node.roomDesign.Level}");
            thing.LocalScale = Vector3.One;
            thing.LocalPosition = default;
            node.nodeObject = thing;
        });
    }
}
