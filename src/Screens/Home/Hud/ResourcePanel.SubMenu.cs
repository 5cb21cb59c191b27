/*
 * Fills and places one menu that the counters share. ShowResourceSubMenu stores the chosen Kind,
 * makes the parts visible and calls UpdateResourceSubMenu, which resets the shared parts and lets
 * one method per kind fill them from the ship, its rooms and completed research. AlignWithCounter
 * then moves the panel at the end of the frame. The selection and the panel's Active flag are the
 * shared state: both are set before filling and cleared together by CloseResourceSubMenu. The
 * invisible screen behind the menu is switched off separately.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The menu beside a counter: the amount, where its store comes from, one action, and collecting from all rooms.
/// </summary>
public sealed partial class ResourcePanel
{
    /// <summary>
    /// The numbers travel as plain ints through CounterTapped and ShowResourceSubMenu and are cast
    /// back in UpdateResourceSubMenu, so callers that pass a literal depend on them. None lies
    /// outside the counters' range.
    /// </summary>
    public enum Kind { None = -1, Vorazir = 0, Crew = 1, Minerals = 2, Gas = 3, Items = 4, Supplies = 5 }

    private static readonly Color Hint = new(1, 0.92156863f, 0.015686275f), Quiet = Color.Of(125, 156, 192);

    /// <summary>How far a menu reaches below the middle of its counter.</summary>
    private const float BelowCounter = 14;

    /// <summary>Is behind the open menu: a tap outside the menu closes it.</summary>
    public Image uiInvisibleScreen = null!;
    public SceneObject resourceSubMenuPanel = null!;
    public SceneObject resourceSubMenuIndicator = null!;
    public Image resourceSubMenuIcon = null!;
    public SceneObject resourceSubMenuCurrentAmountBarFrame = null!;
    public Image resourceSubMenuCurrentAmountBar = null!;
    public Label resourceSubMenuCurrentAmountText = null!;
    public Label resourceSubMenuTitleText = null!;
    public SceneObject resourceSubMenuInfoPanel = null!;
    public Label resourceSubMenuInfoTitle = null!;
    public Button resourceSubMenuButton = null!;
    public Label resourceSubMenuButtonText = null!;
    public Button resourceSubMenuCollectButton = null!;
    public Label resourceSubMenuCollectButtonText = null!;
    public Template resourceSubMenuTextTemplate = null!;

    /// <summary>The research that the grey buttons above it need.</summary>
    public Label resourceSubMenuNotice = null!;

    /// <summary>A <see cref="Kind"/>; <see cref="Kind.None"/> while it is closed.</summary>
    public int resourcesSubMenuSelection { get; private set; } = (int)Kind.None;

    public bool IsSubMenuOpen => resourcesSubMenuSelection != (int)Kind.None;

    /// <summary>
    /// Works as a toggle: the type that is already open closes the menu, while another type refills
    /// the open panel and fades it in again from zero.
    /// </summary>
    public void ShowResourceSubMenu(int type)
    {
        if (type == resourcesSubMenuSelection)
        {
            ResourceSubMenuCloseButtonClicked();
            return;
        }
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        resourcesSubMenuSelection = type;
        resourceSubMenuIndicator.Active = true;
        uiInvisibleScreen.Object.Active = true;
        resourceSubMenuPanel.Active = true;
        uiInvisibleScreen.Alpha = 0;
        resourceSubMenuPanel.GetOrAdd<OpacityGroup>().Alpha = 0;
        // Has to follow the lines that set the selection and activate the panel, since it returns
        // at once for an inactive panel and picks the content by the selection.
        UpdateResourceSubMenu();
        resourceSubMenuPanel.Get<OpacityGroup>()!.FadeTo(1, seconds: 0.2);
    }

    public void ResourceSubMenuCloseButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CloseResourceSubMenu();
        DeactivateInvisibleScreen();
    }

    /// <summary>
    /// Leaves the invisible screen active. ResourceSubMenuCloseButtonClicked switches that off at
    /// once and FadeInvisibleScreen after half a second; whoever calls this method alone has to see
    /// to it.
    /// </summary>
    public void CloseResourceSubMenu()
    {
        resourceSubMenuPanel.Active = false;
        resourceSubMenuIndicator.Active = false;
        resourcesSubMenuSelection = (int)Kind.None;
    }

    public void DeactivateInvisibleScreen() => uiInvisibleScreen.Object.Active = false;

    /// <summary>
    /// The screen is deactivated only when the fade ends. If the panel isn't in the scene, no fade
    /// starts and the screen keeps its state.
    /// </summary>
    public void FadeInvisibleScreen()
    {
        if (Object.ActiveInScene) uiInvisibleScreen.FadeTo(0, seconds: 0.5).Then(DeactivateInvisibleScreen);
    }

    /// <summary>A tap on a counter also ends the selection on the ship.</summary>
    private void CounterTapped(int type) => MainSceneUIManager.Instance!.ShowResourceSubMenu(type);

    /// <summary>
    /// Also serves to refresh an open menu after amounts or research have changed. With an inactive
    /// panel or no player ship it returns before touching anything.
    /// </summary>
    public void UpdateResourceSubMenu()
    {
        if (!resourceSubMenuPanel.Active || Ship is not { } ship) return;
        // Line adds a new child for each entry, so without this a refresh would append the list a
        // second time.
        resourceSubMenuInfoPanel.DestroyChildren();
        // The kinds share these parts and set only what differs: Vorazir hides the bar frame and
        // may recolour the title, Items may show the notice. Without the reset such a change would
        // carry over to the next kind.
        resourceSubMenuInfoTitle.Color = Quiet;
        resourceSubMenuButton.Object.Active = true;
        resourceSubMenuCurrentAmountBarFrame.Active = true;
        resourceSubMenuNotice.Object.Active = false;
        switch ((Kind)resourcesSubMenuSelection)
        {
            case Kind.Vorazir: ShowVorazirResourceSubMenu(ship); break;
            case Kind.Crew: ShowCrewResourceSubMenu(ship); break;
            case Kind.Minerals: ShowMineralsResourceSubMenu(ship); break;
            case Kind.Gas: ShowGasResourceSubMenu(ship); break;
            case Kind.Items: ShowItemsResourceSubMenu(ship); break;
            case Kind.Supplies: ShowSuppliesResourceSubMenu(ship); break;
        }
        Run(AlignWithCounter());
    }

    /// <summary>Level with the column's top; a low menu comes down to its counter.</summary>
    private IEnumerator<Wait> AlignWithCounter()
    {
        // The menu's height is known only after the layout of this frame.
        yield return Wait.EndOfFrame;
        // How far the panel must drop for its bottom to lie 14 below the indicator. With the
        // indicator at -300 and a height of 200 this is 14 + 300 - 200 = 114, so Y becomes -114
        // and the bottom -314. With the indicator at -100 it is -86, and Max keeps the panel at
        // the top.
        var missing = BelowCounter - resourceSubMenuIndicator.AnchoredPosition.Y - resourceSubMenuPanel.Height;
        resourceSubMenuPanel.AnchoredPosition =
            resourceSubMenuPanel.AnchoredPosition with { Y = -MathF.Max(0, MathF.Round(missing)) };
    }

    private void ShowVorazirResourceSubMenu(QVShip ship)
    {
        ShowHead("Vorazir", vorazirPanel, UserManager.stationLogin ? "iconCash2" : "iconCash",
            Plain(UserManager.Vorazir), filled: 0);
        resourceSubMenuCurrentAmountBarFrame.Active = false;
        ShowButton(isThere: !UserManager.stationLogin, isUsable: true, "BANK");
        // Only printers that make Vorazir count towards the sum on the button.
        ShowCollectButton(isThere: !UserManager.stationLogin,
            room => room.RoomDesign is { RoomType: RoomType.Printer, ManufactureType: ItemType.Vorazir });
        // A sale text replaces the standing sentence and gets the hint colour; null, which also
        // stands for a station login, brings the sentence back. The current title is passed in
        // because SaleHint may hand it back unchanged.
        var sale = UserManager.stationLogin ? null : SaleHint.Text(resourceSubMenuInfoTitle.Text);
        if (sale != null) resourceSubMenuInfoTitle.Color = Hint;
        resourceSubMenuInfoTitle.Text = sale ?? "Currency accepted all over the galaxy.".Translate();
    }

    private void ShowCrewResourceSubMenu(QVShip ship)
    {
        ShowHead("Crew", crewPanel, "iconCrew", $"{Plain(ship.TotalOwnedCrewOnShip)}/{Plain(ship.CrewCapacity)}",
            Share(ship.TotalOwnedCrewOnShip, ship.CrewCapacity));
        ShowButton(isThere: !UserManager.stationLogin, isUsable: true, "RECRUIT");
        resourceSubMenuCollectButton.Object.Active = false;
        resourceSubMenuInfoTitle.Text = "CAPACITY".Translate();
        // Crew capacity is listed from council rooms on a station login and from bedrooms
        // otherwise.
        foreach (var room in Rooms(UserManager.stationLogin ? RoomType.Council : RoomType.Bedroom))
            Line(room.RoomDesign!.RoomShortName, $"<color=lime>+{Plain(room.RoomDesign.Capacity)}</color>");
    }

    private void ShowMineralsResourceSubMenu(QVShip ship) =>
        ShowStore("Minerals", mineralPanel, "iconMineral", ItemType.Mineral, ship.TotalMinerals, ship.MineralCapacity,
            ship.ShipDesign?.MineralCapacity ?? 0);

    private void ShowGasResourceSubMenu(QVShip ship) =>
        ShowStore("Gas", gasPanel, "iconFuel", ItemType.Gas, ship.TotalGas, ship.GasCapacity,
            ship.ShipDesign?.GasCapacity ?? 0);

    /// <summary>
    /// Common to minerals and gas. The total is written exactly and the capacity rounded up, while
    /// the bar and the button use the unrounded numbers: 750 of 1000 fills 0.75 and offers FILL,
    /// 1000 of 1000 greys the button and says FULL.
    /// </summary>
    private void ShowStore(string title, ResourceRow row, string icon, ItemType type, int total, int capacity,
        int shipCapacity)
    {
        ShowHead(title, row, icon, $"{Plain(total)}/{Rounded(capacity)}", Share(total, capacity));
        ShowButton(isThere: true, isUsable: total < capacity, total < capacity ? "FILL" : "FULL");
        ShowCollectButton(isThere: true, room => room.RoomDesign?.ManufactureType == type);
        resourceSubMenuInfoTitle.Text = "CAPACITY".Translate();
        Line("SHIP".Translate(), $"<color=lime>+{Short(shipCapacity)}</color>");
        foreach (var room in Stores(type))
            Line(room.RoomDesign!.RoomShortName, $"<color=lime>+{Short(room.RoomDesign.Capacity)}</color>");
    }

    private void ShowItemsResourceSubMenu(QVShip ship)
    {
        ShowHead("Items", itemStoragePanel, "itemIcon",
            $"{Plain(ship.TotalItemSpaceUsed)}/{Rounded(ship.ItemCapacity)}",
            Share(ship.TotalItemSpaceUsed, ship.ItemCapacity));
        // Trading is open to everyone unless the feature flag ties it to research; then any
        // completed TradeCapacity research will do.
        var mayTrade = !FeatureManager.marketButtonDisabledNoResearch
            || ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.TradeCapacity) != null;
        ShowButton(isThere: !Configuration.ShouldHideChat && !UserManager.stationLogin, isUsable: mayTrade, "MARKET");
        resourceSubMenuCollectButton.Object.Active = true;
        // Adds up the salvage lying in all rooms but the recycling ones. Without the research it
        // stays 0, which greys the button below.
        var salvage = MayCollect
            ? Entities.Where(static room => room.Room!.RoomType != RoomType.Recycling)
                .Sum(static room => room.QVMainRoom?.SalvageItems.Sum(static item => item.quantity) ?? 0)
            : 0;
        // Unlike ShowCollectButton, this menu keeps the button visible without the research and
        // labels it as locked, so the notice can say what is wanted.
        resourceSubMenuCollectButton.Interactable = salvage > 0;
        resourceSubMenuCollectButtonText.Text = MayCollect
            ? "Salvage".Translate().Capitals().WithValue($"{Short(salvage)} {"Ammo".Translate().Capitals()}")
            : "Locked".Translate().Capitals();
        List<string> missing = [];
        if (!MayCollect && !UserManager.stationLogin)
            missing.Add(ResearchManager.Wanted(ResearchDesignType.CollectAll));
        // Reads the active state that ShowButton set above, so it must run after it: a hidden
        // market button needs no explanation.
        if (!mayTrade && resourceSubMenuButton.Object.Active)
            missing.Add(ResearchManager.Wanted(ResearchDesignType.TradeCapacity));
        resourceSubMenuNotice.Object.Active = missing.Count > 0;
        resourceSubMenuNotice.Text = string.Join('\n', missing);
        resourceSubMenuInfoTitle.Text = "CAPACITY".Translate();
        Line("SHIP".Translate(), $"<color=yellow>+{Short(ship.ShipDesign?.EquipmentCapacity ?? 0)}</color>");
        var increase = ResearchManager.GetHighestCompletedResearchOfType(
            ResearchDesignType.StorageIncrease)?.ResearchDesign?.Argument ?? 0;
        var percent = ResearchManager.GetHighestCompletedResearchOfType(
            ResearchDesignType.StorageModifier)?.ResearchDesign?.Argument ?? 0;
        foreach (var design in Stores(ItemType.Equipment).Select(static room => room.RoomDesign!))
        {
            // Whole-number arithmetic, so the multiplication has to come first: a capacity of 25
            // with 10 percent and an increase of 2 gives 2 + 250 / 100 = 4, whereas 10 / 100 alone
            // would be 0. A bonus below 1 is left out of the line.
            var bonus = increase + design.Capacity * percent / 100;
            Line(design.RoomShortName, $"<color=yellow>+{Short(design.Capacity)}</color>"
                + (bonus < 1 ? "" : $" <color=lime>(+{Short(bonus)})</color>"));
        }
    }

    private void ShowSuppliesResourceSubMenu(QVShip ship)
    {
        var (supplies, capacity) = (UserManager.Supplies, ship.ShipDesign?.MineralCapacity ?? 0);
        ShowHead("Supplies", supplyPanel, "Supply_Icon", $"{Plain(supplies)}/{Rounded(capacity)}",
            Share(supplies, capacity));
        // A full store hides this button, where minerals and gas only grey it.
        ShowButton(isThere: supplies < capacity, isUsable: true, "FILL");
        ShowCollectButton(isThere: true, static _ => true);
        resourceSubMenuInfoTitle.Text = "";
    }

    private void ShowHead(string title, ResourceRow row, string icon, string amount, float filled)
    {
        resourceSubMenuTitleText.Text = title.Translate();
        resourceSubMenuIcon.SetImageSprite(SpriteDesign.ByKey(icon), nativeSize: false);
        resourceSubMenuCurrentAmountText.Text = amount;
        resourceSubMenuCurrentAmountBar.Fill = filled;
        // Only the height follows the counter's icon. AlignWithCounter reads the indicator later
        // in the frame, so every kind has to pass through here first.
        resourceSubMenuIndicator.Position = resourceSubMenuIndicator.Position with { Y = row.icon.Object.Position.Y };
    }

    private void ShowButton(bool isThere, bool isUsable, string text)
    {
        resourceSubMenuButton.Object.Active = isThere;
        resourceSubMenuButton.Interactable = isUsable;
        resourceSubMenuButtonText.Text = text.Translate();
    }

    /// <summary>Collecting from afar needs research.</summary>
    private void ShowCollectButton(bool isThere, Predicate<QVRoom> counts)
    {
        // Hidden without the research; with it, the button stays visible but is greyed while the
        // chosen rooms have produced nothing.
        resourceSubMenuCollectButton.Object.Active = isThere && MayCollect;
        var sum = Entities.Where(room => counts(room.Room!)).Sum(static room => room.CountProduced());
        resourceSubMenuCollectButton.Interactable = sum > 0;
        resourceSubMenuCollectButtonText.Text = "Collect".Translate().Capitals().WithValue(Short(sum));
    }

    private void Line(string name, string amount) =>
        resourceSubMenuTextTemplate.Make<AttributeMenuItem>(resourceSubMenuInfoPanel).Show(new Stat(name, amount));

    private static bool MayCollect =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.CollectAll) != null;
    /// <summary>
    /// Empty when there is no home scene or no player ship entity. Entities without a room are
    /// dropped here, which is what lets the callers write Room! without a check. The query is lazy,
    /// so each use walks the current rooms again.
    /// </summary>
    private static IEnumerable<RoomMainEntity> Entities => IHomeScene.Current?.playerShipEntity.OrNull()
        ?.roomEntities.OfType<RoomMainEntity>().Where(static room => room.Room != null) ?? [];
    private static IEnumerable<QVRoom> Rooms(RoomType type) =>
        Entities.Select(static room => room.Room!).Where(room => room.RoomType == type);
    /// <summary>
    /// Stores still being built are left out, so their capacity isn't listed.
    /// </summary>
    private static IEnumerable<QVRoom> Stores(ItemType type) => Rooms(RoomType.Storage)
        .Where(room => room.RoomStatus != RoomStatus.Building && room.RoomDesign?.ManufactureType == type);
    private static string Plain(int amount) => amount.ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// Rounds up, whereas Short rounds down; the menu uses this one for capacities.
    /// </summary>
    private static string Rounded(int amount) => amount.ToFormattedString(roundUp: true);
}
