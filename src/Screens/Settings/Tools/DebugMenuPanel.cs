using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Hides the crew or the rooms of the player's ship, to see what is behind them.</summary>
public sealed class DebugMenuPanel : Component
{
    private const string CrewKey = "character_layer", RoomKey = "room_layer";

    public Toggle characterLayerToggle = null!;
    public Toggle roomLayerToggle = null!;

    public void OnCharacterLayerToggle() => Show(characterLayerToggle, CrewKey, static ship => ship.characterLayer);
    public void OnRoomLayerToggle() => Show(roomLayerToggle, RoomKey, static ship => ship.roomLayer);

    protected override void OnCreated()
    {
        characterLayerToggle.SetSilently(Preferences.Current.GetInt(CrewKey, 1) > 0);
        roomLayerToggle.SetSilently(Preferences.Current.GetInt(RoomKey, 1) > 0);
    }

    private static void Show(Toggle toggle, string key, Func<ShipEntity, SceneObject> layer)
    {
        if (MainSceneController.Instance.OrNone()?.playerShipEntity.OrNone() is not { } ship) return;
        layer(ship).Active = toggle.IsOn;
        Preferences.Current.SetInt(key, toggle.IsOn ? 1 : 0);
    }
}
