using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Makes what belongs to a room but is on other layers of its ship: frame, outer part, overlay, and the home scene's
/// marks.
/// </summary>
internal static class RoomParts
{
    private const double FadeTime = 0.5;

    public static void Add(RoomEntity room, RoomDesign design)
    {
        if (!design.IsSingleGrid) AddFrame(room, design);
        ShowExterior(room);
    }

    /// <summary>Moves all parts to where the room is now.</summary>
    public static void Follow(RoomEntity room)
    {
        foreach (var part in (SceneObject?[])[room.frame, room.overlay, room.exterior])
        {
            if (part.IsAlive()) part.Position = room.Object.Position;
        }
        ApplySkin(room);
    }

    /// <summary>Shows the design that the room has now, or still has while it is being upgraded.</summary>
    public static void Refresh(RoomEntity room)
    {
        if (room.RoomDesign is not { } design) return;
        if (room.frame.OrNull()?.Get<RoomFrame>() is { } frame && room.shipEntity.OrNull()?.QVShip is { } ship)
        {
            frame.Show(design, ship.ShipDesign, ship.unlitShipHsbMaterial);
            // The bars are drawn again, all full: at home no room is damaged.
            if (room.Room is { } record) record.Hp = record.MaxHp;
            room.RecreateHpBars(RoomEntity.AllHpBars, bonusHPBars: 0);
        }
        var hadExterior = room.exterior.OrNull() is { Active: true };
        ShowExterior(room);
        if (!hadExterior && room.exterior.OrNull()?.Get<Image>() is { } image && room.exteriorSprite != null)
            image.FadeIn(FadeTime);
    }

    /// <summary>
    /// Shows a room's outer part on the hull; a room without one gets it with the upgrade that adds it.
    /// </summary>
    public static void ShowExterior(RoomEntity room)
    {
        // An outer part that an upgrade has brought goes when the upgrade is cancelled.
        if (room.exterior.IsAlive()) room.exterior.Active = room.exteriorSprite != null;
        if (room.exteriorSprite == null || room.shipEntity.OrNull() is not { } ship) return;
        if (!room.exterior.IsAlive())
        {
            room.exterior = Templates.Current.Get("RoomExteriorPrefabNew").Make(ship.exteriorWeaponsLayer);
            room.exterior.Name = room.Object.Name + "-Exterior";
            room.exterior.Position = room.Object.Position;
        }
        var image = room.exterior.Get<Image>()!;
        image.SetImageSprite(room.exteriorSprite);
        image.Material = ship.QVShip.LightingMaterial;
        image.FlipX = room.RoomDesign?.Metadata?.FlipExteriorSprite == true;
        ApplySkin(room);
        if (room.exteriorAnim == null || room.Room?.constructing == true) return;
        AnimationManager.AddAnimationToObject(room.exterior, room.exteriorAnim, nativeSize: true).Loops = true;
    }

    /// <summary>Shows the part of the hull's skin that covers the room.</summary>
    private static void ApplySkin(RoomEntity room)
    {
        if (room.exterior.IsAlive() && room.shipEntity is ShipMainEntity ship)
            ship.ApplySkin(room.exterior, ship.QVShip.SkinItemDesign?.LogoSprite);
    }

    private static void AddFrame(RoomEntity room, RoomDesign design)
    {
        var ship = room.shipEntity!;
        var frame = Templates.Current.Get("RoomFramePrefab").Make<RoomFrame>(ship.frameLayer);
        frame.Object.Name = room.Object.Name + "-Frame";
        frame.Show(design, ship.QVShip.ShipDesign, ship.QVShip.unlitShipHsbMaterial);
        room.frame = frame.Object;
        room.timerText = frame.timerText.Object;
        room.roomTargetingOverlay = frame.targetingOverlay.Object;
        if (ship.QVShip.ShipId == ShipManager.Instance.PlayerShip?.ShipId)
        {
            frame.targetingOverlay.Color = new Color(0, 1, 0);
            frame.targetingCross.Active = false;
        }

        var back = new SceneObject(room.Object.Name + "-DoorBack", room.Object);
        back.SetFirst();
        var door = back.Add<Image>();
        door.SortingLayer = SortingLayer.RoomInner;
        door.SortingOrder = 1;
        RoomFrame.ShowDoor(door, ship.QVShip.ShipDesign?.DoorFrameRightSprite, design,
            ship.QVShip.unlitShipHsbMaterial);
        back.LocalPosition = new Vector3(6.5f - room.Object.Width / 2, -5, 0);
        room.roomLight = RoomLight.Add(room.Object);
        room.door = [back, frame.door.Object];

        room.overlay = Templates.Current.Get("RoomOverlayNew").Make(ship.overlayLayer, active: false);
        room.overlay.Name = room.Object.Name + "-Overlay";
        room.overlay.Size = room.Object.Size;
        room.overlayIcon = room.overlay.Children[0];
        if (room is RoomMainEntity main) main.AddMarks();
        Follow(room);
        if (design.LogoSprite == null) return;
        room.statusIconContainer = frame.statusIconContainer;
        room.logo = frame.logo.Object;
        room.text = frame.frameText.Object;
        room.frameBarContainer = frame.powerBarContainer;
        // Rooms begin each scene undamaged: only battles damage them, and that isn't kept.
        if (room.Room is { } record) record.Hp = record.MaxHp;
        room.RecreateHpBars(RoomEntity.AllHpBars, bonusHPBars: 0);
    }
}
