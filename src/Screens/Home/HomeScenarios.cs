using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The home scene in one of its many states.</summary>
public abstract class HomeScenario : Scenario
{
    protected static MainSceneController Home => MainSceneController.Instance!;
    protected static MainSceneUIManager Hud => MainSceneUIManager.Instance!;

    public override int Frames => 150;

    public override void Open(SceneObject canvas)
    {
        // The season's introduction would cover the picture.
        Preferences.Current.SetInt("LastSeenSeasonDesignId",
            SeasonManager.CurrentActiveSeasonDesign?.SeasonDesignId ?? 0);
        Preferences.Current.SetInt("BP_First_Time_Showing", 0);
        Prepare();
        SimpleManager.NotifyPlayerDataArrived();
        var scene = Templates.Current.Get("Scenes/MainScene").Make();
        scene.Run(Steps());
    }

    /// <summary>Changes the player's records before the scene opens.</summary>
    protected virtual void Prepare() { }

    /// <summary>Runs once everything is built.</summary>
    protected virtual void Play() { }

    protected static void OpenLog()
    {
        // Unread news would open over it.
        Preferences.Current.SetInt("LastSeenNewsIndex", SettingsManager.Instance.GetNewsLastIndex());
        Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
    }

    protected static RoomEntity Room(RoomType type) =>
        Home.playerShipEntity!.roomEntities.Find(room => room.RoomDesign?.RoomType == type)!;

    private IEnumerator<Wait> Steps()
    {
        yield return Wait.Until(static () => Home.gameReady);
        yield return Wait.Seconds(1);
        Play();
    }
}

/// <summary>A captain some days into the game, as in most pictures.</summary>
public abstract class HomeOfACaptain : HomeScenario
{
    protected override void Prepare() => SampleShip.Fill(SampleShip.Osprey, aboard: 6, stored: 6, stacks: 24);
}

/// <summary>A large ship, full of rooms, crew and items.</summary>
public sealed class HomeFull : HomeScenario
{
    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Largest, aboard: 40, stored: 10, stacks: 60);
        UserManager.Instance.user.RibbonSpriteId = SpriteDesign.ByKey("ribbon.amber")!.SpriteId;
    }

    protected override void Play() => Hud.ShowEquipmentInventory();
}

/// <summary>All its rooms are to be visible beside the display.</summary>
public sealed class HomeLargest : HomeScenario
{
    public override (int Width, int Height)[] Windows => [(1280, 720), (1920, 1080)];
    protected override void Prepare() => SampleShip.Fill(SampleShip.Largest, aboard: 20, stored: 0, stacks: 10);
}

/// <summary>What most players see after their first days.</summary>
public sealed class HomeSecondShip : HomeScenario
{
    private const int Lyre = 13;

    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720)];

    protected override void Prepare() => SampleShip.Fill(Lyre, aboard: 4, stored: 2, stacks: 12);
}

/// <summary>Guided to a button at the top of the window.</summary>
public sealed class HomeGuided : HomeScenario
{
    protected override void Play() =>
        GuideController.Instance.StartGuide(new AchievementDesign { GuideType = GuideType.StartGuide });
}

/// <summary>The longest tip.</summary>
public sealed class HomeTip : HomeScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720)];
    public override int Frames => 600;

    protected override void Play()
    {
        FeatureManager.allowSkipTutorial = true;
        UserManager.Instance.user.TipStatus = 0;
        TutorialTips.ShowTip(TutorialTip.JoinEngagement);
    }
}

public sealed class HomeItemsFull : HomeOfACaptain
{
    protected override void Play()
    {
        Hud.ShowEquipmentInventory();
        FullInventoryController.instance!.OpenFullInventoryClick();
    }
}

/// <summary>A day with gifts for the fleet: the log mentions them above the bank's offer.</summary>
public sealed class HomeLogWithGifts : HomeScenario
{
    protected override void Prepare()
    {
        SampleShip.Fill(SampleShip.Largest, aboard: 6, stored: 0, stacks: 0);
        var (player, day, now) =
            (UserManager.Instance.user, SettingsManager.Instance.liveOps, SharedManager.CurrentTime());
        player.AllianceId = 1;
        player.TutorialStatus = (int)TutorialStep.EndAITutorial;
        player.CreationDate = now.AddYears(-1);
        day.SaleType = SaleType.FleetGift;
        day.SaleArgument = SampleItems.SupplyCrate;
        day.SaleQuantity = 5;
        day.SaleItemMask = 31;
        day.SaleEndDate = now.AddHours(9);
    }

    protected override void Play() => OpenLog();
}

/// <summary>In all common window sizes, since the ship makes way for what is beside it.</summary>
public sealed class HomeNear : HomeScenario
{
    public override (int Width, int Height)[] Windows =>
        [.. base.Windows, (1280, 720), (1366, 768), (1600, 900), (2560, 1440), (3840, 2160)];
}

/// <summary>The view is so close that the dropship is out of sight.</summary>
public sealed class HomeVeryNear : HomeScenario
{
    protected override void Play() => Home.view.EnvelopCanvasOverShip(scaleMod: 0.4f, time: 0);
}

public sealed class HomeFar : HomeScenario
{
    protected override void Play() => Home.EnvelopCanvasOverShip(scaleMod: 1.5f, time: 0.3f);
}

/// <summary>A ship under repair, safe from attacks, and with another hull on its way.</summary>
public sealed class HomeShipUpgrade : HomeOfACaptain
{
    protected override void Prepare()
    {
        base.Prepare();
        var (ship, now) = (ShipManager.Instance.PlayerShip!, SharedManager.CurrentTime());
        ship.UpgradeShipDesignId = 2;
        ship.UpgradeStartDate = now.AddMinutes(-3);
        ship.Hp = 4.5;
        ship.UpdateDate = now;
        ship.ImmunityDate = now.AddHours(4);
    }

    protected override void Play() => Hud.LookAtShipUpgrade();
}

public sealed class HomeRoomSelected : HomeOfACaptain
{
    protected override void Play() => Hud.selectedObject = Room(RoomType.Shield).Object;
}

/// <summary>A cannon that has fired: no bar has more buttons.</summary>
public sealed class HomeRefill : HomeScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720), (3840, 2160)];

    protected override void Prepare() => SampleShip.Fill(SampleShip.Largest, aboard: 6, stored: 0, stacks: 0);

    protected override void Play()
    {
        var cannon = Room(RoomType.Cannon);
        cannon.Room!.CapacityUsed = 7;
        Hud.selectedObject = cannon.Object;
    }
}

/// <summary>The crew tab, with pets and packs, an egg, and a guest from the fleet.</summary>
public sealed class HomeCrewTab : HomeOfACaptain
{
    protected override void Prepare()
    {
        base.Prepare();
        var ship = ShipManager.Instance.PlayerShip!;
        var crew = ship.CharactersInInventory.ToList();
        int[] worn = [SampleItems.ShipsCat, SampleItems.JumpPack, SampleItems.LuckyAmulet, SampleItems.PatientSlime];
        foreach (var (member, gear) in crew.Zip(worn))
        {
            ship.AddItemToShip(
                new QVMainItem { ItemId = gear, ItemDesignId = gear, ShipId = ship.ShipId, Quantity = 1 });
            member.EquippedItemIds = [gear];
        }
        crew[^1].AvailableDate = SharedManager.CurrentTime().AddHours(5.5);
    }

    protected override void Play()
    {
        var ship = ShipManager.Instance.PlayerShip!;
        ship.AllianceSpriteId = SpriteDesign.ByKey("fleet.badge.2")!.SpriteId;
        ship.AddCharacterToShip(new QVMainCharacter
        {
            CharacterId = -1, CharacterDesignId = 2, CharacterName = "Guest", ShipId = ship.ShipId, OwnerShipId = -1,
            DeploymentDate = SharedManager.CurrentTime().AddHours(-2)
        });
        Hud.UpdateInventories(refreshCrews: true);
        Hud.ShowCharacterInventory();
    }
}

public sealed class HomeRoomTab : HomeOfACaptain
{
    protected override void Play()
    {
        Hud.ShowRoomInventory();
        Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Minerals);
    }
}

public sealed class HomeItemTab : HomeOfACaptain
{
    protected override void Play()
    {
        Hud.ShowEquipmentInventory();
        Hud.inventory.ShowFilterPanel(InventoryFilterType.Item);
    }
}

public sealed class HomeNews : HomeOfACaptain
{
    protected override void Play()
    {
        SampleAttacks.AddToLog();
        OpenLog();
    }
}

/// <summary>A gift for the whole fleet waits behind the chat button.</summary>
public sealed class HomeGift : HomeOfACaptain
{
    protected override void Play()
    {
        MessageManager.Instance.allianceMessageDict[1] = new QVMessage
        {
            MessageId = 1, UserId = 2, UserName = "Neeva", ActivityType = ActivityType.Gift,
            ActivityArgument = "item:70x3", MessageDate = SharedManager.CurrentTime()
        };
        Hud.notices.RefreshGiftMessageUI(enable: true);
    }
}

public sealed class HomeNewsPages : HomeOfACaptain
{
    protected override void Play() => Hud.OpenMenuPanel(nameof(WhatsNewMenuPanel));
}

public sealed class HomeWelcome : HomeOfACaptain
{
    protected override void Play()
    {
        SampleAttacks.AddToLog();
        LoginSummaryMenuPanel.CalculateSummaries();
        Hud.OpenMenuPanel(nameof(LoginSummaryMenuPanel));
    }
}

/// <summary>A pack of Vorazir was bought, with a crew member as a bonus.</summary>
public sealed class HomePurchase : HomeScenario
{
    public override int Frames => 100;

    protected override void Play()
    {
        var sale = SettingsManager.Instance.liveOps;
        sale.SaleType = SaleType.Character;
        sale.SaleArgument = Designs.All<CharacterDesign>().First(static design => !design.IsCaptain).CharacterDesignId;
        Hud.CreateUINotificationForPurchasingSuccessfully(packageIndex: 0, isSale: true, Home.GetUICanvas()!,
            Hud.resourcePanel.vorazirIcon, Hud.resourcePanel.crewPanel.icon.Object);
    }
}

/// <summary>Another captain flies past and says something.</summary>
public sealed class HomePassingShip : HomeOfACaptain
{
    public override int Frames => 1100;
    protected override void Play() => MessageManager.newMessageDelegate.Raise((new QVMessage
    {
        UserId = 99, UserName = "Pell", ShipDesignId = 7, MessageString = "Rematch? My turn to bring sandbags."
    }, IsPusher: true));
}

/// <summary>The construction of a room has ended.</summary>
public sealed class HomeRoomFinished : HomeScenario
{
    public override int Frames => 90;
    protected override void Play() => ((RoomMainEntity)Room(RoomType.Engine)).ConstructionFinished(canceled: false);
}
