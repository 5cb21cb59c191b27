/*
 * Stages item screens with sample data. A scenario that needs an owned item gets it from Hold,
 * which puts it on the player's ship; the item then reaches its panel as an argument or through a
 * static field that is set before the panel opens. ItemScenario does this for the item panel and
 * calls Then for a further step, while the other scenarios do their own setup in Open or Play.
 * ShipManager's PlayerShip must exist before Hold runs. Changes to the ship and to the static
 * fields aren't undone here, so a later scenario can meet them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens an item that the player has just got.</summary>
public abstract class ItemScenario : Scenario
{
    protected abstract int Design { get; }

    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        // Set before the panel opens, because the parts of the panel read this same static field
        // through ItemPart.selectedItem, and ItemPart.Use does nothing while it is null.
        ItemInfoMenuPanel.selectedItem = Hold(Design, count: 3);
        Then(
            MenuPanelController.OpenMenuPanel(ItemOptionsMenuPanel.TemplateName, canvas)!.Get<ItemOptionsMenuPanel>()!);
    }

    /// <summary>
    /// Runs once the panel is open, so an override can reach its sub-panels. Without an override
    /// the main panel is left as it opened.
    /// </summary>
    protected virtual void Then(ItemOptionsMenuPanel panel) { }

    /// <summary>
    /// Returns the item as the ship holds it, so callers can go on changing it. Count is the final
    /// quantity of the returned stack and not an addition: ammunition of which 7 are held has 3
    /// after a call with 3.
    /// </summary>
    internal static QVMainItem Hold(int design, int count)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        // A second stack of the same ammunition would be taken for a mistake, and repaired.
        if (ship.GetItemByItemDesignId(design) is QVMainItem { ItemDesign.IsAmmo: true } stack)
        {
            stack.Quantity = count;
            return stack;
        }
        // Only ammunition is looked up first. For other kinds each call builds an item whose id is
        // 5,000,000 plus the design, so two calls for one design pass the same ItemId to
        // AddItemToShip.
        var item = new QVMainItem
        {
            ItemId = 5_000_000 + design, ItemDesignId = design, ShipId = ship.ShipId, Quantity = count
        };
        // The design is found through ItemDesignId and may be null, in which case no bonus is set.
        // The bonus has to be there before the item is handed to the ship.
        if (item.ItemDesign?.HasBonusStats == true)
        {
            item.BonusEnhancementType = EnhancementType.Ability;
            item.BonusEnhancementValue = 2.5;
        }
        // The ship's answer is returned instead of the local item, since callers need the object
        // that the ship works with.
        return (QVMainItem)ship.AddItemToShip(item);
    }
}

public sealed class ItemGear : ItemScenario
{
    protected override int Design => SampleItems.ShipsCat;
}

public sealed class ItemWorn : ItemScenario
{
    protected override int Design => SampleItems.BoardingArmor;
    protected override void Then(ItemOptionsMenuPanel panel) => panel.equipPanel.ShowEquipPanel();
}

public sealed class ItemCrate : ItemScenario
{
    protected override int Design => SampleItems.WishingCrate;
}

public sealed class ItemParcel : ItemScenario
{
    protected override int Design => SampleItems.SmallParcel;
}

public sealed class ItemForCrew : ItemScenario
{
    protected override int Design => SampleItems.StrongCoffee;

    protected override void Then(ItemOptionsMenuPanel panel)
    {
        // The item can only be used on tired crew.
        foreach (var member in ShipManager.Instance.PlayerShip!.Characters)
        {
            // Done for the whole crew before the panel is shown, so that it finds them tired and
            // with no training end still ahead.
            member.Fatigue = 60;
            member.TrainingEndDate = SharedManager.CurrentTime();
        }
        panel.useItemPanel.ShowUseItemPanel();
    }
}

public sealed class ItemForNames : ItemScenario
{
    protected override int Design => SampleItems.NewNamePlate;
    protected override void Then(ItemOptionsMenuPanel panel) => panel.renamePanel.ShowRenamePanel();
}

public sealed class ItemRecipes : ItemScenario
{
    protected override int Design => SampleItems.ScrapAlloy;
    protected override void Then(ItemOptionsMenuPanel panel) => panel.upgradePanel.ShowUpgradePanel();
}

public sealed class ItemRecipe : ItemScenario
{
    protected override int Design => SampleItems.ScrapAlloy;

    protected override void Then(ItemOptionsMenuPanel panel)
    {
        // The item panel is already open with the 3 pieces from the base class. More stock is
        // added before the upgrade panel is shown, while ItemInfoMenuPanel.selectedItem stays the
        // item of the first call.
        Hold(Design, count: 9);
        Hold(SampleItems.Circuit, count: 4);
        panel.upgradePanel.ShowUpgradePanel();
        // Picks the first entry by its index, which takes a list that ShowUpgradePanel has already
        // set up.
        panel.upgradePanel.UpgradeSelectionSet(0);
    }
}

/// <summary>Which pieces are spent is the player's choice; one of them is worn.</summary>
public sealed class ItemPieces : ItemScenario
{
    protected override int Design => SampleItems.LongRifle;

    protected override void Then(ItemOptionsMenuPanel panel)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        // Twelve single pieces with the ids 6,000,000 to 6,000,011, besides the item from the base
        // class. They are built by hand because Hold would give all of them one id, and then they
        // couldn't be told apart.
        foreach (var id in Enumerable.Range(6_000_000, 12))
            ship.AddItemToShip(new QVMainItem
            {
                ItemId = id, ItemDesignId = Design, ShipId = ship.ShipId, Quantity = 1,
                BonusEnhancementType = EnhancementType.Ability, BonusEnhancementValue = 2.5
            });
        // The third piece made is worn, in place of everything the character wore before. It is
        // looked up among the ship's items, and First throws if that id is missing, so the range
        // above must include it. This comes before the upgrade panel is shown, so that the panel
        // can take it into account.
        ship.PlayerQVCharacter!.EquippedItems = [ship.Items.OfType<QVItem>()
            .First(static item => item.ItemId == 6_000_002)];
        panel.upgradePanel.ShowUpgradePanel();
        panel.upgradePanel.UpgradeSelectionSet(0);
    }
}

/// <summary>A weapon that was just put together.</summary>
public sealed class ItemMade : HomeScenario
{
    protected override void Play() => BPItemInfoPanel.Reveal(ItemScenario.Hold(SampleItems.IronHandshake, count: 1));
}

public sealed class ItemEjected : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        EjectionMenuPanel.SelectedQvItem = ItemScenario.Hold(SampleItems.ScrapAlloy, count: 12);
        // Adds 4 to the amount with which the panel opens, well within the 12 held.
        MenuPanelController.OpenMenuPanel("EjectionMenuPanel", canvas)!.Get<EjectionMenuPanel>()!.AddAmount(4);
    }
}

public sealed class ItemRepaired : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        RepairMenuPanel.SelectedExpendedQvItem = ItemScenario.Hold(SampleItems.TornSandbags, count: 5);
        MenuPanelController.OpenMenuPanel("RepairMenuPanel", canvas)!.Get<RepairMenuPanel>()!.AddAmount(2);
    }
}

public sealed class ItemAmmoInfo : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        AmmoInfoPanel.selectedItem = ItemScenario.Hold(SampleItems.SeekerMissile, count: 3);
        MenuPanelController.OpenMenuPanel("AmmoInfoPanel", canvas);
    }
}

public sealed class ItemAmmoCompared : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        // The selection goes through the static field of AmmoInfoPanel although the panel opened
        // is AmmoInfoPanelOld, whose template name follows the class through nameof.
        AmmoInfoPanel.selectedItem = ItemScenario.Hold(SampleItems.SeekerMissile, count: 3);
        MenuPanelController.OpenMenuPanel(nameof(AmmoInfoPanelOld), canvas);
    }
}

public sealed class ItemBlender : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        SampleShip.Fill(SampleShip.Osprey, aboard: 0, stored: 6, stacks: 0);
        // First throws when no room design is of this type.
        var design = DesignTables.RoomDesigns.All.First(static design => design.RoomType == RoomType.Recycling);
        // This room lives only in the static field and isn't added to the ship, unlike the
        // launcher in ItemCrafting. It must be set before the panel opens.
        BlenderMenuPanel.BlenderQVRoom =
            new QVMainRoom { RoomId = 1, RoomDesignId = design.RoomDesignId, CapacityUsed = 40 };
        MenuPanelController.OpenMenuPanel("BlenderMenuPanel", canvas);
    }
}

/// <summary>The skins in which an android can fight.</summary>
public sealed class ItemAndroidSkins : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        AmmoInfoPanel.selectedItem = ItemScenario.Hold(SampleItems.DeckGuard, count: 2);
        MenuPanelController.OpenMenuPanel("AmmoInfoPanel", canvas)!.Get<AmmoInfoPanel>()!.ShowSkinsPanel();
    }
}

/// <summary>A launcher on the player's own ship, with two kinds of missiles in its queue.</summary>
public class ItemCrafting : Scenario
{
    public override void Open(SceneObject canvas)
    {
        // Fewer of each kind; the last is known, but used up.
        for (var step = 0; step < 5; step++)
        {
            // Five designs with consecutive ids end up with 4, 3, 2, 1 and 0 pieces. The count
            // given to Hold is overwritten at once, for a stack already held as for a new one.
            var stack = ItemScenario.Hold(SampleItems.SeekerMissile + step, count: 1);
            stack.Quantity = 4 - step;
        }
        // The numbers in these strings are literal and don't follow a change of
        // SampleItems.SeekerMissile.
        Open(canvas, RoomType.Missile, "item:10x2|item:11x1", "10x6|11x4");
    }

    /// <summary>
    /// Builds the room and its panel for all crafting scenarios, and returns the panel so that a
    /// caller can go one step further. The room gets the highest level design of the type; there
    /// must be one, as MaxBy gives null for an empty list.
    /// </summary>
    protected static AmmoCraftingMenuPanel Open(SceneObject canvas, RoomType type, string queue, string targets)
    {
        Backdrop.Make(canvas);
        var ship = ShipManager.Instance.PlayerShip!;
        var design =
            DesignTables.RoomDesigns.All.Where(design => design.RoomType == type).MaxBy(static design => design.Level)!;
        // Manufacture began 20 seconds ago, so the panel meets work that is under way.
        var room = new QVMainRoom
        {
            RoomId = 9_000_001, RoomDesignId = design.RoomDesignId, ShipId = ship.ShipId, ManufactureString = queue,
            TargetManufactureString = targets, ManufactureStartDate = SharedManager.CurrentTime().AddSeconds(-20),
        };
        ship.AddRoom(room);
        // The panel takes a scene object and not a room, so a bare entity is made to carry the
        // room.
        var entity = new SceneObject("Launcher", canvas).Add<RoomMainEntity>();
        entity.Room = room;
        // Created first, given its room, and only then made active, so that whatever runs on
        // activation finds selectedRoom set.
        var panel = MenuPanelController.CreateMenuPanel("AmmoCraftingMenuPanel", canvas)!;
        var crafting = panel.Get<AmmoCraftingMenuPanel>()!;
        crafting.selectedRoom = entity.Object;
        panel.Active = true;
        crafting.ammoCraftingMenuTargetQueuePanel.Active = true;
        crafting.ShowMenu();
        return crafting;
    }
}

public sealed class ItemCraftingAmount : ItemCrafting
{
    public override void Open(SceneObject canvas)
    {
        // The base setup is replaced, so one kind is held here and not the five of ItemCrafting.
        ItemScenario.Hold(SampleItems.SeekerMissile, count: 2);
        Open(canvas, RoomType.Missile, "item:10x2", "").ShowCraftingQuantityPanel(0);
    }
}

public sealed class ItemAndroid : ItemCrafting
{
    public override void Open(SceneObject canvas)
    {
        ItemScenario.Hold(SampleItems.DeckGuard, count: 2);
        Open(canvas, RoomType.Android, "", "").ShowAmmoCraftingSelectionInfoPanel(0);
    }
}

/// <summary>A card that scratches itself.</summary>
public sealed class ItemScratched : Scenario
{
    /// <summary>
    /// Has to outlast the delayed scratch in Open: raise it together with that delay.
    /// </summary>
    public override int Frames => 100;

    public override void Open(SceneObject canvas)
    {
        // Both static fields are filled before the scene is made, so that it can read them as it
        // starts.
        LotterySceneController.LotteryQvItem = ItemScenario.Hold(SampleItems.ScratchCard, count: 3);
        LotterySceneController.lotteryRewardItem = new QVResourceGroup(CurrencyType.Vorazir, 500);
        var scene = Templates.Current.Get("Scenes/LotteryScene").Make<LotterySceneController>(canvas);
        scene.Object.Fill();
        SharedManager.DelayAction(() => scene.ScratchAndReturn(), delay: 1);
    }
}

/// <summary>What a challenge has brought.</summary>
public sealed class ItemRewardBoxes : Scenario
{
    public override int Frames => 330;

    public override void Open(SceneObject canvas)
    {
        var scene = Templates.Current.Get("Scenes/RewardCollectionScene").Make<RewardCollectionSceneController>(canvas);
        scene.Object.Fill();
        scene.Show([new(CurrencyType.Vorazir, 300), new(CurrencyType.Gas, 1200),
            new(CurrencyType.Item, 1, SampleItems.ShipsCat)]);
        // Waits until the boxes have been on show for a while; Frames must leave time for this
        // delay and for what follows it.
        SharedManager.DelayAction(() => scene.CollectSingleBox(1), delay: 3.2f);
    }
}

/// <summary>What a tap on a reward shows.</summary>
public sealed class ItemExplained : HomeScenario
{
    /// <summary>
    /// Nothing is put on the ship: the panel explains the reward from its type and design alone.
    /// </summary>
    protected override void Play() =>
        SharedManager.ShowInfoPanel(new QVResourceGroup(CurrencyType.Item, 1, SampleItems.MidnightWrap));
}

public sealed class CrateExplained : HomeScenario
{
    protected override void Play() =>
        SharedManager.ShowInfoPanel(new QVResourceGroup(CurrencyType.Item, 1, SampleItems.SupplyCrate));
}
