/*
 * Holds the core of the menu for one room on the ship: it fills the header, values and charges,
 * and calls the bonus, priority, upgrade and skin parts of the class. They share
 * selectedRoomEntity, mostly read through Room. It has to be set, directly or through
 * ISelectionPanel.Show, before ShowMenu fills everything from it in one pass. Later a press on a
 * tab refills just the list of values, and CloseMenu sends a priority change that is still
 * waiting.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One room with everything that can be done with it: what it is and can do, its priority, its looks, the way to its
/// next level.
/// </summary>
public sealed partial class RoomMenuPanel : MenuPanel, ISelectionPanel
{
    public SceneObject mainPanel = null!;
    public Label roomMenuSelectedRoomNameText = null!;
    public Label roomMenuSelectedRoomCategoryText = null!;
    public Label roomMenuSelectedRoomDescriptionText = null!;
    public Image roomMenuSelectedRoomContainer = null!;
    public SceneObject roomMenuChargesPanel = null!;
    public Image roomMenuChargesBar = null!;
    public Label roomMenuChargesText = null!;
    public StatList statsContentList = null!;
    public Button roomStatsHeaderTab = null!;
    public Button ammoStatsHeaderTab = null!;
    /// <summary>
    /// True while the ammo tab is chosen. It decides which profile the list shows and which tab is
    /// marked.
    /// </summary>
    private bool showWeaponStats;

    /// <summary>The room, which must be set before the panel opens.</summary>
    [NotCopied] public RoomEntity? selectedRoomEntity { get; set; }

    /// <summary>
    /// Looked up anew on each read instead of being kept, so a handler that runs after the room has
    /// gone gets null and can stop.
    /// </summary>
    private QVRoom? Room => selectedRoomEntity.OrNull()?.Room;

    void ISelectionPanel.Show(SceneObject selected) => selectedRoomEntity = selected.Get<RoomEntity>();

    public override void ShowMenu()
    {
        // Without a room or its design the panel still opens, but nothing in it is filled.
        // ShowBonuses relies on this check when it takes selectedRoomEntity as not null.
        if (Room is { RoomDesign: { } design } room)
        {
            ShowHeader(room, design);
            ShowBonuses(room, design);
            ShowPriority(room, design);
            UpdateRoomStatsList();
            ShowUpgradeButton(room, design);
            ShowCharges(room);
            InitializeSkins(room, design);
        }
        base.ShowMenu();
    }

    public override void CloseMenu()
    {
        // A change made within the last second may not have been sent by RefreshCurrentView yet,
        // so it goes out before the panel closes.
        UpdateServerPriorityChange();
        base.CloseMenu();
        GuideController.Instance.EndGuide();
    }

    public void ToggleRoomStatsClicked(bool showAmmoStats)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        showWeaponStats = showAmmoStats;
        UpdateRoomStatsList();
    }

    public void ShowHelpPanel() => HelpMenuPanel.Open(HelpMenuPanel.HelpMenuType.RoomMenu);

    private void ShowHeader(QVRoom room, RoomDesign design)
    {
        roomMenuSelectedRoomNameText.Text = design.RoomName;
        roomMenuSelectedRoomDescriptionText.Text = design.RoomDescription;
        roomMenuSelectedRoomCategoryText.Text = (design.CategoryType switch
        {
            CategoryType.Weapon => "Weapon Room",
            CategoryType.Defence => "Defense Room",
            CategoryType.Support => "Support Room",
            CategoryType.Resources => "Resource Room",
            CategoryType.Superweapon => "Superweapon Room",
            _ => "Unknown Room",
        }).Translate();
        // Set first because ShowWhole adds nothing when there is no player ship; the inside of the
        // room is then still shown.
        roomMenuSelectedRoomContainer.SetImageSprite(RoomPicture.Of(design, room.CurrentSkin));
        RoomPicture.ShowWhole(roomMenuSelectedRoomContainer, design, room.CurrentSkin, moves: true);
    }

    private void ShowCharges(QVRoom room)
    {
        // Charges are worked out against the player's ship. Without a ship, or when RoomCharges.Of
        // gives null, the whole panel is hidden.
        var charges = ShipManager.Instance.PlayerShip is { } ship
            ? RoomCharges.Of(room, ship, SharedManager.CurrentTime())
            : null;
        roomMenuChargesPanel.Active = charges != null;
        if (charges is not { } shown) return;
        roomMenuChargesText.Text = $"{shown.Used}/{shown.Capacity}";
        roomMenuChargesBar.Fill = shown.Share;
    }

    private void UpdateRoomStatsList()
    {
        if (Room?.RoomDesign is not { } design) return;
        ammoStatsHeaderTab.Object.Active = WeaponStats.Has(design);
        roomStatsHeaderTab.IsSelected = !showWeaponStats;
        ammoStatsHeaderTab.IsSelected = showWeaponStats;
        var room = RoomStats.Profile(design);
        // Both profiles are needed whichever tab is open, because Show takes the hidden one as
        // others. A design without weapon values gets an empty one.
        var ammo = WeaponStats.Has(design) ? WeaponStats.Profile(design) : [];
        statsContentList.Show(showWeaponStats ? ammo : room, others: showWeaponStats ? room : ammo);
    }
}
