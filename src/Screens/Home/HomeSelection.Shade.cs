/*
 * Covers the other rooms of the player's ship with translucent shades while something is selected,
 * and fades them out once Tidy ends the selection.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Dims the rooms that aren't concerned.</summary>
public sealed partial class HomeSelection
{
    private const float Shade = 0.45f;
    private const double ShadeTime = 0.15;

    private SceneObject? shades;

    private void DimOthers(GameEntity selected)
    {
        if (Home.playerShipEntity.OrNull() is not { } ship) return;
        // Null spares no room, for example when a crew member's CurrentRoom is null.
        var spared = selected switch
        {
            CharacterEntity crew => crew.CurrentRoom,
            ModuleEntity module => module.roomEntity,
            _ => selected as RoomEntity,
        };
        shades = new SceneObject("Shades", Object);
        // Starts invisible, so that the one fade at the end brings in the shades together.
        shades.Add<OpacityGroup>().Alpha = 0;
        foreach (var room in ship.roomEntities)
        {
            if (room == spared || room.Room?.RoomStatus == RoomStatus.Inventory || !room.Object.ActiveInScene) continue;
            var shade = new SceneObject("Shade", shades) { Size = room.Object.Size }.Add<Image>();
            shade.Sprite = Sprites.Current.Find("white");
            shade.Color = Color.Of(11, 16, 32).WithAlpha(Shade);
            shade.SortingLayer = SortingLayer.Text;
            shade.SortingOrder = 20;
            // The pointer passes through to the dimmed room beneath.
            shade.CatchesPointer = false;
            shade.Object.Position = room.Object.ToWorldPoint(new Vector3(room.Object.Rect.Center, 0));
        }
        shades.Get<OpacityGroup>()!.FadeTo(1, ShadeTime);
    }

    private void Undim()
    {
        // The callback holds the old shades, since the field is cleared before the fade ends: a
        // selection made within those 0.15 seconds gets shades of its own.
        if (shades.OrNull() is { } old) old.Get<OpacityGroup>()!.FadeTo(0, ShadeTime).Then(old.Destroy);
        shades = null;
    }
}
