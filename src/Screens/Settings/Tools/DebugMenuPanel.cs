/*
 * Switches two layers of the player's ship on and off and mirrors the debug console into a label.
 * Each toggle handler passes its own key and layer selector to Show, which changes the layer and
 * stores the choice as 1 or 0. OnCreated reads the stored values back into the toggles, and
 * OnStart begins the loop that follows the log.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// For the staff: hides the crew or the rooms of the ship, to see what is behind them, and shows the log.
/// </summary>
public sealed class DebugMenuPanel : MenuPanel
{
    private const string CrewKey = "character_layer", RoomKey = "room_layer";

    public SceneObject debugContainer = null!;
    public Toggle characterLayerToggle = null!;
    public Toggle roomLayerToggle = null!;
    public Label log = null!;

    public void OnCharacterLayerToggle() => Show(characterLayerToggle, CrewKey, static ship => ship.characterLayer);
    public void OnRoomLayerToggle() => Show(roomLayerToggle, RoomKey, static ship => ship.roomLayer);

    /// <summary>Draws the bars above the crew's heads in front of everything, even with the hull closed.</summary>
    public void MoveCharacterUIToWorldTransform()
    {
        // Without a scene controller or a ship the loop runs over an empty list.
        foreach (var member in MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull()?.characterEntities
            ?? [])
        {
            if (member.OrNull()?.barContainer.OrNull()?.GetOrAdd<SortingGroup>() is { } above)
            {
                above.SortingLayer = SortingLayer.Outside;
                above.SortingOrder = 7;
            }
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // A key that was never stored reads as 1, so its toggle starts on.
        characterLayerToggle.SetSilently(Preferences.Current.GetInt(CrewKey, 1) > 0);
        roomLayerToggle.SetSilently(Preferences.Current.GetInt(RoomKey, 1) > 0);
    }

    protected override void OnStart()
    {
        base.OnStart();
        debugContainer.Active = true;
        Run(FollowLog());
    }

    private void OpenRoomTree() => GameController.CurrentUIManager?.OpenMenuPanel(nameof(TreeLayoutDemoMenuPanel));

    private IEnumerator<Wait> FollowLog()
    {
        // The loop has no end of its own; the wait in each turn hands control back, and without it
        // the program would hang here.
        while (true)
        {
            log.Text = Markup.Plain(DebugConsole.Text);
            yield return Wait.Seconds(1);
        }
    }

    private static void Show(Toggle toggle, string key, Func<ShipEntity, SceneObject> layer)
    {
        // Without a ship, neither the layer nor the stored value changes.
        if (MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull() is not { } ship) return;
        layer(ship).Active = toggle.IsOn;
        Preferences.Current.SetInt(key, toggle.IsOn ? 1 : 0);
    }
}
