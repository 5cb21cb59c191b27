using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The next hull of a new player.</summary>
public sealed class ShipyardOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        Templates.Current.Get("MenuPrefabs/ShopShipMenuPanel").Make<ShipShopMenuPanel>(canvas).ShowMenu();
    }
}

/// <summary>A larger ship with saved layouts, and a hull that asks for more.</summary>
public sealed class ShipyardWithLayouts : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        ShipManager.Instance.PlayerShip!.ShipDesignId = 4;
        ShipManager.Instance.PlayerShip.TotalMinerals = 50000;
        foreach (var research in ResearchManager.GetResearchDesigns().Where(static design => design.ResearchDesignType == ResearchDesignType.ShipLayoutCapacity).Take(1))
            Designs.Current.Add(id => id == research.ResearchDesignId ? new QVResearch { ResearchDesignId = id, ResearchState = ResearchState.Completed } : null);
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
        var printer = DesignTables.RoomDesigns.All.First(static design => design.RefillCost.Count > 0 && design.Capacity > 1);
        var missile = DesignTables.ItemDesigns.All.First(item => item.ItemType == ItemType.Missile && item.Rank == launcher.ItemRank);
        ship.QVMainRooms.Add(new QVMainRoom { RoomId = 9001, RoomDesignId = launcher.RoomDesignId, TargetManufactureString = $"item:{missile.ItemDesignId}x3" });
        ship.QVMainRooms.Add(new QVMainRoom { RoomId = 9002, RoomDesignId = printer.RoomDesignId, CapacityUsed = 1 });
        Templates.Current.Get("MenuPrefabs/RearmMenuPanel").Make<RearmMenuPanel>(canvas).ShowMenu();
    }
}

/// <summary>A hull with holes.</summary>
public sealed class RepairsOpened : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        (ShipManager.Instance.PlayerShip!.Hp, ShipManager.Instance.PlayerShip.UpdateDate) = (2, SharedManager.CurrentTime());
        AlertController.ShowShipRepairsPanel();
    }
}
