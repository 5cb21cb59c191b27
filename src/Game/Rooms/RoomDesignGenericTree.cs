namespace Quorvane.Game;

/// <summary>A design in the tree of what it can become.</summary>
public sealed class RoomDesignGenericTree : GenericTree<RoomDesignGenericTree>
{
    public RoomDesignGenericTree(RoomDesign roomDesign, bool parentChildLink)
    {
        this.roomDesign = roomDesign;
        this.parentChildLink = parentChildLink;
    }

    public RoomDesign roomDesign { get; }
}
