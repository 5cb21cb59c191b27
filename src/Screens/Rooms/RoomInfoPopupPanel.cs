/*
 * Fills a read-only popup for one room design with its name, description, animated picture and two
 * lists of values. Open and ShowDesign both end in UpdateRoomInfo, which fills both lists up
 * front. ToggleWeaponInfoClicked then just swaps which list is active, and showWeaponStats
 * remembers which one that is.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Explains a room that is neither built nor upgraded here: a reward, an offer, a card.</summary>
public sealed class RoomInfoPopupPanel : MenuPanel, IDesignInfoPanel<RoomDesign>
{
    public StatList defaultStatsPanel = null!;
    public StatList weaponStatsPanel = null!;
    public SceneObject roomWeaponInfoButton = null!;
    public Image roomContainer = null!;
    public Label roomNameText = null!;
    public Label roomDescriptionText = null!;
    private bool showWeaponStats;

    public static void Open(RoomDesign roomDesign, Skin? skin) =>
        MenuPanelController.Open<RoomInfoPopupPanel>(panel => panel.UpdateRoomInfo(roomDesign, skin));

    public void ShowDesign(RoomDesign design) => UpdateRoomInfo(design, skin: null);

    public void UpdateRoomInfo(RoomDesign roomDesign, Skin? skin)
    {
        roomNameText.Text = roomDesign.RoomName;
        roomDescriptionText.Text = roomDesign.RoomDescription;
        roomContainer.SetImageSprite(RoomPicture.Of(roomDesign, skin));
        RoomPicture.Animate(roomContainer, roomDesign, skin);
        roomWeaponInfoButton.Active = WeaponStats.Has(roomDesign);
        var room = RoomStats.Short(roomDesign);
        // A design without weapon values gets an empty list, and its button is hidden above, so no
        // press leads to that list.
        var weapon = WeaponStats.Has(roomDesign) ? WeaponStats.Short(roomDesign) : [];
        defaultStatsPanel.Show(room, others: weapon);
        weaponStatsPanel.Show(weapon, others: room);
        // The panel can be filled again while the weapon list is open, so a new design starts at
        // the room's own values.
        ShowStats(weapon: false);
    }

    public void ToggleWeaponInfoClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowStats(!showWeaponStats);
    }

    private void ShowStats(bool weapon)
    {
        showWeaponStats = weapon;
        defaultStatsPanel.Object.Active = !weapon;
        weaponStatsPanel.Object.Active = weapon;
    }
}
