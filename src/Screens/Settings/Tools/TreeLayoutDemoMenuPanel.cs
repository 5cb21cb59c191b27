using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The first rooms of the player's ship as a tree.</summary>
public sealed class TreeLayoutDemoMenuPanel : MenuPanel
{
    private const int Children = 5, Grandchildren = 4;

    public RoomTreeLayoutGroup layoutGroup = null!;

    /// <summary>One room, five below it, and one below each of the first four.</summary>
    public static RoomDesignGenericTree? DemoContructor()
    {
        var rooms = (ShipManager.Instance.PlayerShip?.Rooms ?? []).Select(static room => room.RoomDesign)
            .OfType<RoomDesign>().Take(1 + Children + Grandchildren)
            .Select(static design => new RoomDesignGenericTree(design, parentChildLink: true)).ToList();
        for (var i = 1; i < rooms.Count; i++) (i <= Children ? rooms[0] : rooms[i - Children]).AddChild(rooms[i]);
        return rooms.FirstOrDefault();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (DemoContructor() is { } tree) layoutGroup.LayoutTree(tree);
    }
}
