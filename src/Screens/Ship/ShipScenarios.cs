/*
 * Puts the player's ship into chosen states and opens the ship screens on them, one scenario class
 * for each state. Most scenarios make a backdrop, change the ship or the research held by the
 * shared managers, and then open a panel from its template. The change comes before the opening,
 * because the panels read the managers when they draw. Scenarios based on HomeScenario split this
 * into Prepare for the state and Play for the actions in the scene. ShipScenarios holds the steps
 * that several of them share.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

internal static class ShipScenarios
{
    /// <summary>Completes the first research of a type.</summary>
    public static void Complete(ResearchDesignType type)
    {
        // Takes the first design of the type in the manager's order; First throws if the type has
        // no design.
        var design = ResearchManager.GetResearchDesigns().First(design => design.ResearchDesignType == type);
        // Goes through the manager's own parser with a one-element XML text, so the research is
        // recorded by the same code that reads such data elsewhere.
        ResearchManager.Instance.ParseResearch(
            $"<Research ResearchDesignId=\"{design.ResearchDesignId}\" ResearchState=\"Completed\" />");
    }

    public static void PutOnSticker()
    {
        const int Sticker = 80;
        var ship = ShipManager.Instance.PlayerShip!;
        // The item is added just when it is missing, because PaintOpened may already have given
        // the ship this design under the same id, 9000 + 80 = 9080.
        if (!ship.HasItem(Sticker))
            ship.AddItemToShip(
                new QVMainItem { ItemId = 9000 + Sticker, ItemDesignId = Sticker, ShipId = ship.ShipId, Quantity = 2 });
        // Replaces the whole list of placed stickers, so further stickers have to be added after
        // this call.
        ship.UsedStickers = [new QVSticker { itemDesignId = Sticker, xPos = -30, yPos = 10, Scale = 1 }];
    }
}

/// <summary>The next hull of a new player.</summary>
public sealed class ShipyardOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        Templates.Current.Get("MenuPrefabs/ShopShipMenuPanel").Make<ShipShopMenuPanel>(canvas).ShowMenu();
    }
}

/// <summary>
/// A larger ship with a sticker, whose layout can be saved, and a requirement that the player doesn't meet.
/// </summary>
public sealed class ShipyardWithLayouts : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        ShipManager.Instance.PlayerShip!.ShipDesignId = 4;
        ShipManager.Instance.PlayerShip.TotalMinerals = 50000;
        ShipScenarios.PutOnSticker();
        // Gives the shipyard's LayoutResearch a completed research, whose Argument is the number
        // of layout slots that saving opens.
        ShipScenarios.Complete(ResearchDesignType.ShipLayoutCapacity);
        Templates.Current.Get("MenuPrefabs/ShopShipMenuPanel").Make<ShipShopMenuPanel>(canvas).ShowMenu();
    }
}

/// <summary>Foreign yards want research first.</summary>
public sealed class ShipyardLocked : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        ShipManager.Instance.PlayerShip!.ShipDesignId = 4;
        var panel = Templates.Current.Get("MenuPrefabs/ShopShipMenuPanel").Make<ShipShopMenuPanel>(canvas);
        panel.ShowMenu();
        // The steps come after ShowMenu, since they move the selection of a yard that is already
        // open.
        panel.NextShip();
        panel.NextShip();
        panel.SwitchShipImage();
    }
}

/// <summary>Some rooms have spent what they had.</summary>
public sealed class RearmOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        var ship = ShipManager.Instance.PlayerShip!;
        var launcher = DesignTables.RoomDesigns.All.First(static design => design.ManufactureType == ItemType.Missile);
        // A capacity above 1 matters: with CapacityUsed = 1 below, the room is partly used and not
        // used up.
        var printer =
            DesignTables.RoomDesigns.All.First(static design => design.RefillCost.Count > 0 && design.Capacity > 1);
        // The missile must have the rank that the launcher accepts. First throws if the design
        // tables hold no such pair.
        var missile = DesignTables.ItemDesigns.All.First(item => item.ItemType == ItemType.Missile
            && item.Rank == launcher.ItemRank);
        // The target names an item design and a count: design 57 would give "item:57x3".
        ship.QVMainRooms.Add(new QVMainRoom
        {
            RoomId = 9001, RoomDesignId = launcher.RoomDesignId,
            TargetManufactureString = $"item:{missile.ItemDesignId}x3"
        });
        ship.QVMainRooms.Add(new QVMainRoom { RoomId = 9002, RoomDesignId = printer.RoomDesignId, CapacityUsed = 1 });
        Templates.Current.Get("MenuPrefabs/RearmMenuPanel").Make<RearmMenuPanel>(canvas).ShowMenu();
    }
}

/// <summary>A hull with holes, and every way to repair it.</summary>
public sealed class RepairsOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        FeatureManager.enableRewardedVideoAds = true;
        Backdrop.Make(canvas);
        // The repairs panel closes itself when no repair time is left, so the hull has to be
        // damaged. The date is set to now so that no past time counts towards its repair.
        ShipManager.Instance.PlayerShip!.Hp = 2;
        ShipManager.Instance.PlayerShip.UpdateDate = SharedManager.CurrentTime();
        AlertController.ShowShipRepairsPanel();
    }
}

/// <summary>The home scene while the hull is painted.</summary>
public sealed class PaintOpened : HomeScenario
{
    protected override void Prepare()
    {
        ShipScenarios.Complete(ResearchDesignType.Paint);
        ShipScenarios.Complete(ResearchDesignType.StickerCapacity);
        // Gives the ship two of each sticker and skin. Adding the design id to 9000 keeps the item
        // ids distinct.
        foreach (var design in DesignTables.ItemDesigns.All.Where(static item =>
            item.ItemSubType is ItemSubType.Sticker or ItemSubType.ShipSkin))
            ShipManager.Instance.PlayerShip!.AddItemToShip(new QVMainItem
            {
                ItemId = 9000 + design.ItemDesignId, ItemDesignId = design.ItemDesignId,
                ShipId = ShipManager.Instance.PlayerShip.ShipId, Quantity = 2
            });
        ShipScenarios.PutOnSticker();
        // Added after PutOnSticker, which would otherwise replace the list and drop this one.
        ShipManager.Instance.PlayerShip!.UsedStickers.Add(
            new() { itemDesignId = SampleItems.HeartSticker, xPos = 30, yPos = -15, Scale = 2 });
    }

    protected override void Play()
    {
        Hud.OpenShipColorPickerMenu();
        // The menu has to be open by now, as the panel is looked up in the visible one.
        var panel = MenuPanelController.GetVisibleMenuPanel()!.Get<ShipColorPickerPanel>()!;
        panel.SwitchSkinIcon(step: 2);
        panel.hueBar.Value = 0.4f;
        // Raised by hand once the value is set, so that the listeners run and find 0.4.
        panel.hueBar.Changed.Raise();
    }
}

/// <summary>Neither paint nor stickers are known yet.</summary>
public sealed class PaintLocked : HomeScenario
{
    protected override void Play() => Hud.OpenShipColorPickerMenu();
}

/// <summary>One ship in all skins, with what flies over them.</summary>
public sealed class ShipSkins : Scenario
{
    public override int Frames => 200;

    public override void Open(SceneObject canvas)
    {
        var place = 0;
        foreach (var skin in DesignTables.ItemDesigns.All.Where(static item =>
            item.ItemSubType == ItemSubType.ShipSkin))
        {
            // Lays the ships out in rows of three, 200 apart across and 110 down. The fifth has
            // place 4: column 1 gives x = 200 - 200 = 0, row 1 gives y = 100 - 110 = -10.
            var picture = new SceneObject(skin.ItemDesignName, canvas)
            {
                LocalPosition = new(place % 3 * 200 - 200, 100 - place / 3 * 110, 0), LocalScale = new(0.5f, 0.5f, 1)
            };
            picture.Add<ShipPicture>()
                .Show(new QVShip { ShipDesignId = 3, SkinItemDesignId = skin.ItemDesignId, SkinOpacityValue = 0.7f });
            place++;
        }
    }
}
