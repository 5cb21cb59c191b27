using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Rooms to build, or what a room can become.</summary>
public sealed partial class RoomShopMenuPanel : MenuPanel
{
    /// <summary>Ships below this level aren't yet told what awaits them.</summary>
    private const int FirstLevelWithLockedRooms = 3;

    public TileList roomsSubMenuRoomList = null!;

    [NotCopied] public bool upgrading { get; private set; }

    private static QVShip? Ship => ShipManager.Instance.PlayerShip;
    private static int ShipLevel => Ship?.ShipDesign?.ShipLevel ?? 0;

    /// <summary>
    /// Shows what a room can become. It must be <see cref="MainSceneUIManager.selectedRoom"/>, which is then changed.
    /// </summary>
    public static void OpenUpgrades(QVRoom room) =>
        MenuPanelController.OpenMenuPanel("ShopRoomsMenuPanel", GameController.CurrentSceneController?.GetMenuPanel())
            ?.Get<RoomShopMenuPanel>()?.UpdateUpgradeList(room);

    /// <summary>What the player may build of a category, then what a larger ship could.</summary>
    public void UpdateRoomsList(CategoryType category, bool beginsWithLaser = false)
    {
        StartList(category);
        if (Ship is not { } ship) return;
        var rules = RoomManager.GetRoomDesignPurchaseList()
            .Where(rule => rule.RoomDesign?.CheckPurchaseCategory(category) == true && rule.IsForPlayer
                && rule.IsMetBy(ship)).ToArray();
        var open =
            rules.Where(static rule => ShipLevel >= rule.Level).DistinctBy(static rule => rule.RoomDesignId).ToArray();
        var locked = rules.Where(static rule => ShipLevel < rule.Level)
            .ExceptBy(open.Select(static rule => rule.RoomDesignId), static rule => rule.RoomDesignId)
            .DistinctBy(static rule => rule.RoomDesignId).ToArray();
        AddRules("Available", open);
        if (ShipLevel >= FirstLevelWithLockedRooms && FeatureManager.showAllShopRooms) AddRules("Unavailable", locked);
        if (beginsWithLaser && laser.IsAlive()) laser.Get<Button>()!.Clicked.Raise();
        else ChooseFirst();
    }

    /// <summary>Every first design of a category, whatever the rules say.</summary>
    public void UpdateDeveloperRoomsList(CategoryType roomCategory)
    {
        StartList(roomCategory);
        foreach (var design in Designs.All<RoomDesign>()
            .Where(design => design.Level <= 1 && design.CheckPurchaseCategory(roomCategory)))
        {
            var rule = new QVRoomDesignPurchase();
            rule.SetDeveloperData(design);
            roomsSubMenuRoomList.Add(design, skin: null,
                tile => SelectRoomItem(tile, design, roomUpgradingFrom: null, rule));
        }
        ChooseFirst();
    }

    /// <summary>The next levels of a room, and others of its level that it can be switched to.</summary>
    public void UpdateUpgradeList(QVRoom roomUpgradingFrom)
    {
        titleText.Text = "Upgrade".Translate();
        roomsSubMenuRoomList.Clear();
        if (roomUpgradingFrom.RoomDesign is not { } now) return;
        var candidates = RoomUpgrades.Of(now).OrderByDescending(static design => design.Level).ToArray();
        var skin = roomUpgradingFrom.CurrentSkin;
        AddUpgrades("Upgrade", candidates.Where(design => design.Level > now.Level), roomUpgradingFrom, skin);
        AddUpgrades("Switch", candidates.Where(design => design.Level == now.Level), roomUpgradingFrom,
            shownSkin: null);
        roomsSubMenuRoomList.Narrow(Object);
        ChooseFirst();
    }

    private void StartList(CategoryType category)
    {
        string? title = category switch
        {
            CategoryType.Weapon => "Weapons",
            CategoryType.Defence => "Defense",
            CategoryType.Support => "Support",
            CategoryType.Resources => "Resources",
            _ => null,
        };
        if (title != null) titleText.Text = title.Translate();
        roomsSubMenuRoomList.Clear();
    }

    private void AddRules(string header, QVRoomDesignPurchase[] rules)
    {
        if (rules.Length > 0) roomsSubMenuRoomList.AddHeader(header);
        foreach (var rule in rules)
        {
            var tile = roomsSubMenuRoomList.Add(rule.RoomDesign!, skin: null,
                tile => SelectRoomItem(tile, rule.RoomDesign!, roomUpgradingFrom: null, rule));
            if (rule.RoomDesign!.RoomType == RoomType.Laser) laser = tile;
            var owned = RoomManager.CountOf(Ship, rule.RoomDesignId);
            tile.count.Text = $"{owned}/{rule.TotalQuantity}";
            GuideObject.Mark(tile.Object, GuideEvent.ShopItemClicked, IsGoal(rule.RoomDesignId));
            if (ShipLevel < rule.Level) tile.ShowLock("Lv.".Translate() + RequiredLevel(rule.RoomDesign!));
            else tile.ShowFull(owned >= rule.TotalQuantity);
        }
    }

    private void AddUpgrades(string header, IEnumerable<RoomDesign> designs, QVRoom room, Skin? shownSkin)
    {
        var all = designs.ToArray();
        if (all.Length > 0) roomsSubMenuRoomList.AddHeader(header);
        foreach (var design in all)
            roomsSubMenuRoomList.Add(design, shownSkin, tile => SelectRoomItem(tile, design, room, purchaseRule: null));
    }

    private void ChooseFirst()
    {
        if (roomsSubMenuRoomList.Tiles.FirstOrDefault() is not { } first) return;
        first.Get<Button>()!.Clicked.Raise();
        // A guide that leads to this room goes on to its price, since the room is already chosen.
        if (first.Get<GuideObject>() != null)
            GuideController.Instance.ToggleGuideEvent(GuideEvent.ShopItemClicked, forceToggle: true);
    }

    /// <summary>A guide leads to this room.</summary>
    private static bool IsGoal(int roomDesignId) =>
        GuideController.Instance.GetCurrentGuideAchievementDesign(out var goal) && goal.GuideType == GuideType.BuyRoom
        && goal.GuideArgument == roomDesignId;

    /// <summary>The ship's level from which a player may have the first room of a tree.</summary>
    private static int RequiredLevel(RoomDesign design) =>
        RoomManager.GetRootRoomDesignPurchaseForRoomDesign(design.RootRoomDesignId)?.Level ?? 1;
}
