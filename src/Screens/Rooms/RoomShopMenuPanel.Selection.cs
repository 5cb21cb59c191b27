/*
 * Shows the card of the design chosen in the room shop: picture, building time, two lists of
 * values and the buy button. SelectRoomItem takes the choice from a tile and stores it in listed,
 * upgrading and chosenRule; ShowCard then sets the two design properties that the buying part of
 * the class reads. In developer mode the level dropdown leads to ShowCard too, with a rule made on
 * the spot. ShowCard ends in ShowBuyButton, which reads chosenRule, so the rule has to be set
 * before.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The card of the chosen room, with its price.</summary>
public sealed partial class RoomShopMenuPanel
{
    public DetailCard roomsSubMenuSelectedRoom = null!;
    public Label upgradeNotice = null!;
    public SceneObject roomsSubMenuSelectedRoomWeaponInfoButton = null!;
    public StatList defaultStatsPanel = null!;
    public StatList weaponStatsPanel = null!;
    public CostButton roomsSubMenuBuyButton = null!;

    /// <summary>Shown to developers only.</summary>
    public DropDown roomLevelDropdownPanel = null!;

    /// <summary>
    /// The design of the tile last chosen. It stays the same while the dropdown shows other levels,
    /// so each level is looked up from the same starting point.
    /// </summary>
    private RoomDesign? listed;
    /// <summary>
    /// Where the first lesson's mark points until a laser is chosen. The tile may be gone by then,
    /// so ShowLesson checks that it is alive.
    /// </summary>
    private Tile? laser;

    /// <summary>What would be built, or what the room is now.</summary>
    [NotCopied] public RoomDesign? currentSelectedRoomDesign { get; private set; }
    /// <summary>
    /// The design an upgrade leads to, or null for a new room, whose design BuyRoom takes from
    /// chosenRule instead.
    /// </summary>
    [NotCopied] public RoomDesign? currentUpgradeRoomDesign { get; private set; }

    private QVRoomDesignPurchase? chosenRule;
    /// <summary>
    /// Outlasts a change of tile, so a player who compares weapons keeps the weapon list open.
    /// </summary>
    private bool showWeaponStats;

    /// <summary>A tile was chosen: a room to build by a rule, or another design for a room.</summary>
    public void SelectRoomItem(Tile tile, RoomDesign target, QVRoom? roomUpgradingFrom,
        QVRoomDesignPurchase? purchaseRule)
    {
        SoundManager.Instance.PlaySound("UISelect.ogg");
        listed = target;
        upgrading = roomUpgradingFrom != null;
        chosenRule = purchaseRule;
        roomsSubMenuRoomList.Mark(tile);
        // The level can be picked for a new room only; null hides the dropdown for an upgrade.
        RecreateDropdownMenu(roomUpgradingFrom == null ? target : null);
        ShowCard(target, roomUpgradingFrom);
    }

    public void ToggleWeaponInfoClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowStats(!showWeaponStats);
    }

    private void RoomLevelDropdownCellClicked(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (listed == null) return;
        // The index starts at 0 and levels at 1, so index 2 asks for level 3.
        var design = RoomManager.GetRoomDesignOfLevelInSameTechtree(listed, index + 1);
        // BuyRoom builds what chosenRule names. With the tile's rule left in place, the card would
        // show one level and the button would build another.
        chosenRule = new QVRoomDesignPurchase();
        chosenRule.SetDeveloperData(design);
        ShowCard(design, room: null);
    }

    private void RecreateDropdownMenu(RoomDesign? design)
    {
        // Outside developer mode, or for an upgrade, this is 0. The dropdown is then hidden but
        // still gets one option, so that index 0 exists when it is selected below.
        var highest = Configuration.DeveloperMode && design != null
            ? RoomManager.GetHighestLevelForRoomInCurrentTechtree(design)
            : 0;
        roomLevelDropdownPanel.Object.Active = highest > 1;
        roomLevelDropdownPanel.Options = [.. Enumerable.Range(1, Math.Max(1, highest))
            .Select(static level => "Lv.".Translate() + level)];
        roomLevelDropdownPanel.SetSilently(0);
    }

    private void ShowCard(RoomDesign target, QVRoom? room)
    {
        // From here on this alone tells the cases apart: null means a new room, anything else is
        // the design the room has now.
        var now = room?.RoomDesign;
        currentSelectedRoomDesign = now ?? target;
        currentUpgradeRoomDesign = now == null ? null : target;
        // Developers see all rooms. Those that only a starbase can have are yellow.
        var name = Configuration.DeveloperMode && target.IsStarbaseOnlyRoom
            ? $"<color=yellow>{target.RoomName}</color>"
            : target.RoomName;
        roomsSubMenuSelectedRoom.Show(RoomPicture.Of(target, room?.CurrentSkin), name, target.RoomDescription);
        RoomPicture.Animate(roomsSubMenuSelectedRoom.picture, target, room?.CurrentSkin);
        upgradeNotice.Object.Active = now is { IsBattleRoom: true };
        // A switch takes ROOM_SWITCH_TIME at most, and less if the design is built faster than
        // that. A new room or a real upgrade takes the full construction time.
        var seconds = now != null && RoomUpgrades.IsSwitch(now, target)
            ? Math.Min(target.ConstructionTime, QVRoom.ROOM_SWITCH_TIME)
            : target.ConstructionTime;
        roomsSubMenuSelectedRoom.time.Object.Active = seconds >= 1;
        roomsSubMenuSelectedRoom.time.Show(TimeSpan.FromSeconds(seconds));

        defaultStatsPanel.Show(now == null ? RoomStats.Build(target) : RoomStats.Upgrade(now, target));
        weaponStatsPanel.Show(now == null
            ? WeaponStats.Build(target)
            : WeaponStats.Upgrade(now, target));
        roomsSubMenuSelectedRoomWeaponInfoButton.Active = WeaponStats.Has(target);
        // Falls back to the room's own values for a design without weapon values, since its button
        // is hidden and the player could not switch back.
        ShowStats(showWeaponStats && WeaponStats.Has(target));
        ShowBuyButton(target, now);
    }

    private void ShowStats(bool weapon)
    {
        showWeaponStats = weapon;
        defaultStatsPanel.Object.Active = !weapon;
        weaponStatsPanel.Object.Active = weapon;
    }

    /// <summary>
    /// The first case that fits decides: developer mode, ship level, number allowed, other
    /// requirements, and last the price. Each case sets both the text and whether the button can be
    /// pressed, so nothing remains from the design shown before.
    /// </summary>
    private void ShowBuyButton(RoomDesign target, RoomDesign? now)
    {
        ShowLesson(target, now);
        // For an upgrade the guide's mark depends on the guide's type alone; for a new room the
        // design itself must be the goal.
        var leadsHere = now != null
            ? GuideController.Instance.GetCurrentGuideType() == GuideType.UpgradeRoom
            : IsGoal(target.RoomDesignId);
        GuideObject.Mark(roomsSubMenuBuyButton.Object,
            now != null ? GuideEvent.ShopUpgradeButtonClicked : GuideEvent.ShopItemBuyButtonClicked, leadsHere);
        var required = now == null ? RequiredLevel(target) : target.MinShipLevel;
        // With a rule for two rooms and two on the ship, the button says MAX. Without a rule the
        // comparison with its quantity is false, so that limit does not apply.
        if (Configuration.DeveloperMode) Say(now == null ? "ADD" : "Upgrade".Translate().Capitals());
        else if (ShipLevel < required)
            Say("Available at ship level {0}".Translate().Capitals().Replace("{0}", $"{required}"), canPress: false);
        else if (now == null && RoomManager.CountOf(Ship, target.RoomDesignId) >= chosenRule?.TotalQuantity)
            Say("MAX", canPress: false);
        // The button stays on: a press on it says what is missing.
        else if (!target.RequirementsMet) Say("Requirements Not Met");
        else if (RoomPrices.Change(now, target) is not { } price) Say("FREE");
        else
        {
            // Stays on even if the player lacks the currency; ShowCost is just told whether the
            // amount is covered, which is so when nothing is lacking.
            roomsSubMenuBuyButton.Interactable = true;
            roomsSubMenuBuyButton.ShowCost(price, PaymentHelper.CurrencyLackAmount(price) == 0);
        }
    }

    /// <summary>
    /// In the first lesson the list opens with another room. So the mark leads to the laser, and from there to its
    /// price.
    /// </summary>
    private void ShowLesson(RoomDesign target, RoomDesign? now)
    {
        if (now != null) TutorialObject.Mark(roomsSubMenuBuyButton.Object, TutorialStep.TapUpgradeBedRoom);
        else if (laser.IsAlive())
            TutorialManager.UpdateFocusObjectOfPhase(
                target.RoomType == RoomType.Laser ? roomsSubMenuBuyButton.Object : laser.Object,
                TutorialStep.PurchaseWeaponRoom);
    }

    private void Say(string text, bool canPress = true)
    {
        roomsSubMenuBuyButton.Interactable = canPress;
        roomsSubMenuBuyButton.ShowText(text.Translate());
    }
}
