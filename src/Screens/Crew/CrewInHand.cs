using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member that hangs on the pointer. Its outline shows whether it can stay in the room below.</summary>
public sealed class CrewInHand : Component
{
    private static readonly Vector3 Hanging = new(0, -6, 0);

    private CharacterMainEntity figure = null!;
    private ShipMainEntity ship = null!;

    /// <summary>The crew member that is being moved; it stays where it was until it is let go.</summary>
    public CharacterEntity Moving { get; private set; } = null!;
    [LivesWithOwner]
    public RoomEntity? Room { get; private set; }
    public string? Obstacle { get; private set; }

    /// <summary>The figure is held beside the ship.</summary>
    public bool IsInSpace { get; private set; }

    public static CrewInHand Take(SceneObject layer, ShipMainEntity ship, CharacterEntity moving)
    {
        var hand = new SceneObject("CrewInHand", layer).Add<CrewInHand>();
        hand.ship = ship;
        hand.Moving = moving;
        hand.Object.GetOrAdd<SortingGroup>().SortingLayer = SortingLayer.Outside;
        hand.Get<SortingGroup>()!.SortingOrder = 20;
        hand.figure = CharacterManager.Instance.CreateNonStandardCrewNew(ship: null, hand.Object, moving.Character,
            del: null, showsStats: false, changeLayer: true).Get<CharacterMainEntity>()!;
        hand.figure.container.Get<BoxCollider>()!.Enabled = false;
        hand.figure.Status = CharacterStatus.Stand;
        Show(moving, 0.35f);
        return hand;
    }

    /// <summary>Follows a point of the world.</summary>
    public void Follow(Vector3 point)
    {
        Object.Position = point;
        figure.Object.LocalPosition = Hanging;
        var local = ship.Object.ToLocalPoint(new Vector2(point.X, point.Y));
        IsInSpace = !ship.Covers(point);
        Room = IsInSpace ? null : ship.ConvertPositionToGrid(new Vector2Double(local.X, local.Y))?.RoomEntity.OrNull();
        // In its own room the crew member already has a place.
        var others = Room == null || Room == Moving.CurrentRoom ? 0 : Room.friendlyCharactersInRoom.Count;
        Obstacle = Room?.Room is { } room
            ? Moving.Character.PostObstacle(room) ?? CharacterManager.RoomObstacle(room, others)
            : null;
        figure.OverrideGroupColor(
            Room != null && Obstacle == null ? CharacterPartBorderColor.Green : CharacterPartBorderColor.Red);
    }

    protected override void OnDestroyed()
    {
        if (Moving.IsAlive()) Show(Moving, 1);
    }

    private static void Show(CharacterEntity crew, float alpha) => crew.Object.GetOrAdd<OpacityGroup>().Alpha = alpha;
}
