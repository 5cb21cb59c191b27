using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's ship against one of the server's captains.</summary>
public abstract class BattleScenario : Scenario
{
    public override int Frames => 400;

    protected virtual string Captain => "Pim";
    protected virtual string Own => "Moth";
    protected virtual bool IsReplay => false;

    protected static BattleSceneController Scene => BattleSceneController.Instance!;
    protected static BattleSceneUIManager Hud => Scene.hud;

    public override void Open(SceneObject canvas) => PracticeBattle.Ask(Captain, Own, battle =>
    {
        battle.isReplay = IsReplay;
        Start(battle);
    });

    protected void Start(QVBattle battle)
    {
        BattleManager.Instance.currentBattle = battle;
        Templates.Current.Get("Scenes/BattleScene").Make().Run(Steps());
    }

    /// <summary>Runs once both ships fight.</summary>
    protected virtual void Play() { }

    private IEnumerator<Wait> Steps()
    {
        yield return Wait.Until(static () => BattleFrameController.battleRunning);
        yield return Wait.Seconds(0.5);
        Play();
    }
}

public sealed class BattleNear : BattleScenario
{
    protected override void Play() =>
        Hud.selection.Select(Scene.attackingShipEntity.battleRooms.Find(BattleOrders.Aims)!);
}

/// <summary>The launcher makes do with old stock.</summary>
public sealed class BattleWithoutMissiles : BattleScenario
{
    protected override string Own => "Hale";

    protected override void Play()
    {
        var launcher = Scene.attackingShipEntity.battleRooms.Find(static room => room is MissileRoomEntity)!;
        for (var i = 0; launcher.AmmoAt(i) is { } item; i++) item.Quantity = 0;
    }
}

public sealed class BattleFar : BattleScenario
{
    protected override string Captain => "Vesper";
    protected override string Own => "Gant";
}

/// <summary>The largest battle that there can be.</summary>
public class BattleLargest : BattleScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720)];

    protected override string Captain => "Zero";
    protected override string Own => "Aluu";
}

public sealed class BattleLargestFaceTapped : BattleLargest
{
    protected override void Play() => Hud.enemyStatus.Object.Get<Button>()!.Click();
}

/// <summary>A bed for each crew member that a player can have, and some of them aboard the enemy.</summary>
public class BattleLargeCrew : BattleLargest
{
    private const int Berths = 21;

    public override void Open(SceneObject canvas) => PracticeBattle.Ask(Captain, Own, battle =>
    {
        var ship = XElement.Parse(battle.AttackingShipXml);
        var crew = ship.Element("Characters")!;
        var rooms = ship.Element("Rooms")!.Elements().ToList();
        for (var i = crew.Elements().Count(); i < Berths; i++)
        {
            var member = new XElement(crew.Elements().First());
            member.SetAttributeValue("CharacterId", 900_000 + i);
            member.SetAttributeValue("RoomId", (string)rooms[i % rooms.Count].Attribute("RoomId")!);
            crew.Add(member);
        }
        battle.AttackingShipXml = ship.ToString(SaveOptions.DisableFormatting);
        battle.isReplay = IsReplay;
        Start(battle);
    });

    protected override void Play()
    {
        var defender = Scene.defendingShipEntity.Crew.Find(static member => member.CurrentRoom != null)!;
        foreach (var member in Scene.attackingShipEntity.Crew.Take(2))
            Scene.battle.frames.TeleportCharacterToTargetRoom(member, defender.CurrentRoom!, stunTime: 0);
        Hud.selection.Select(Scene.attackingShipEntity.battleRooms.Find(static room => room is MissileRoomEntity)!);
    }
}

/// <summary>The ship that most players have after their first days.</summary>
public class BattleSecondShip : BattleScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720)];

    protected override string Own => "Ting";
}

public sealed class BattleFaceTapped : BattleSecondShip
{
    protected override void Play() => Hud.playerStatus.Object.Get<Button>()!.Click();
}

/// <summary>Against a fleet's starbase, which is wider than most ships.</summary>
public sealed class BattleStarbase : BattleScenario
{
    public override void Open(SceneObject canvas) => PracticeBattle.Raid("Last Orders", "Aluu", Start);
}

public sealed class BattleWatched : BattleScenario
{
    protected override bool IsReplay => true;
}

/// <summary>The faces aren't seen, so both ships are in the middle.</summary>
public sealed class BattleLargeCrewWatched : BattleLargeCrew
{
    protected override bool IsReplay => true;
    protected override void Play() { }
}

public sealed class BattleWatchedToTheEnd : BattleScenario
{
    protected override bool IsReplay => true;
    protected override void Play() => Hud.replay.RestartReplay(int.MaxValue);
}

public sealed class BattleWon : BattleScenario
{
    protected override void Play() => Scene.defendingShipEntity.TakeDamage((int)Scene.defendingShipEntity.MaxHp);
}

/// <summary>In the first fight against a captain the guide says where to aim.</summary>
public sealed class LessonFight : BattleScenario
{
    protected override string Captain => "Dot";

    protected override void Play()
    {
        TutorialManager.InitTutorialStatus();
        TutorialManager.CurrentStep = TutorialStep.AdvanceBattleIncreaseLaserPower;
        TutorialManager.LaunchTutorial();
    }
}

/// <summary>The gains of a battle stay in sight until the player has read them; then the guide goes on.</summary>
public sealed class LessonVictory : BattleScenario
{
    public override (int Width, int Height)[] Windows => [.. base.Windows, (1280, 720)];
    public override int Frames => 700;

    protected override void Play()
    {
        FeatureManager.allowSkipTutorial = true;
        TutorialManager.InitTutorialStatus();
        TutorialManager.CurrentStep = TutorialStep.WaitForBattleEnd;
        TutorialManager.LaunchTutorial();
        // The practice satellite of the lessons brings neither trophies nor gas.
        var battle = BattleManager.Instance.currentBattle!;
        battle.AttackerWinGasResult = 0;
        battle.WinTrophyResult = 0;
        Scene.defendingShipEntity.TakeDamage((int)Scene.defendingShipEntity.MaxHp);
    }
}

public sealed class BattleLost : BattleScenario
{
    protected override void Play() => Scene.attackingShipEntity.TakeDamage((int)Scene.attackingShipEntity.MaxHp);
}

/// <summary>A defeat with its advice, and the score below it.</summary>
public sealed class BattleLostInChallenge : BattleScenario
{
    private const int FourReminders = 22003;

    public override void Open(SceneObject canvas) => PracticeBattle.Ask(Captain, Own, battle =>
    {
        battle.ChallengeDesignId = FourReminders;
        Start(battle);
    });

    protected override void Play() => Scene.attackingShipEntity.TakeDamage((int)Scene.attackingShipEntity.MaxHp);
}

/// <summary>The result for a player who has switched on reports in the settings.</summary>
public sealed class BattleReported : BattleScenario
{
    private const string Wish = "BattleReportEnabled";

    protected override void Play()
    {
        Preferences.Current.SetInt(Wish, 1);
        Scene.defendingShipEntity.TakeDamage((int)Scene.defendingShipEntity.MaxHp);
        Motion.After(Hud, 2, static () =>
        {
            Preferences.Current.SetInt(Wish, 0);
            Hud.end.reportButton.Click();
        });
    }
}

public sealed class BattleDrawn : BattleScenario
{
    protected override void Play() => Scene.battle.frames.Ending.TimeoutEvent();
}

/// <summary>A cloaked ship, crew that has fallen, and a pet.</summary>
public sealed class BattleHidden : BattleScenario
{
    private const int Pet = 48;

    protected override void Play()
    {
        Scene.defendingShipEntity.CloakingFrame = 10000;
        var crew = Scene.attackingShipEntity.Crew;
        crew[0].WearView(Designs.Find<ItemDesign>(Pet), ItemSubType.EquipmentPet);
        crew[^1].TakeDamage(crew[^1].MaxHp);
    }
}

/// <summary>Two crickets that help each other, one behind the other.</summary>
public sealed class BattleSquadronHelped : BattleScenario
{
    private const int Cricket = 11;

    public override int Frames => 620;

    protected override string Captain => "Vesper";
    protected override string Own => "Vesper";

    protected override void Play()
    {
        Launch();
        Motion.After(Hud, 2, Launch);
    }

    private static void Launch()
    {
        var carrier = Scene.attackingShipEntity.Rooms.OfType<CarrierRoomEntity>().First();
        carrier.crafts.Add(Scene.battle.effects.AttackFromRoomWithCraft(carrier, Scene.defendingShipEntity.Rooms[0],
            Designs.Find<CraftDesign>(Cricket)!, shotInVolley: 1, maxVolley: 1, craftItem: null, damageMod: 1));
    }
}

/// <summary>
/// A station that fires beside the defender, and the superweapon, whose flash is as high as the ship that it hits.
/// </summary>
public sealed class BattleSupported : BattleScenario
{
    private const int SupportMissile = 35, SolarFlare = 14;

    public override int Frames => 560;

    protected override string Captain => "Vesper";
    protected override string Own => "Vesper";

    public override void Open(SceneObject canvas) => PracticeBattle.Ask(Captain, Own, battle =>
    {
        // The station's weapon reloads fast, so that a shot is under way in the picture.
        Designs.Find<RoomDesign>(SupportMissile)!.ReloadTime = 60;
        battle.StationShipDesignId =
            Designs.All<ShipDesign>().First(static design => design.ShipType == ShipType.Alliance).ShipDesignId;
        battle.StationRoomDesignIds = SupportMissile.ToString(CultureInfo.InvariantCulture);
        Start(battle);
    });

    protected override void Play() => Motion.After(Hud, 7.9, static () =>
    {
        var weapon = Scene.attackingShipEntity.Rooms.OfType<WeaponRoomEntity>().First();
        Scene.battle.effects.SetVolleyAnimationForRoom(weapon, Scene.defendingShipEntity.Rooms[0],
            Designs.Find<MissileDesign>(SolarFlare)!, shotInVolley: 1, maxVolley: 1, skin: null);
    });
}

/// <summary>An enemy without secrets, and the distance to each room.</summary>
public sealed class BattleExposed : BattleScenario
{
    protected override string Captain => "Vesper";
    protected override string Own => "Gant";
    protected override void Play() => Scene.defendingShipEntity.ExposeValue = 3;
}

/// <summary>Everything that can happen to a room, one thing each.</summary>
public sealed class BattleRoomsHurt : BattleScenario
{
    protected override string Captain => "Pell";
    protected override string Own => "Pell";

    protected override void Play()
    {
        Action<RoomBattleEntity>[] harms =
        [
            static room => room.TakeBurningLength(4000), static room => room.AffectedByEMP(4000),
            static room => room.TakePoisonLength(4000),
            static room => room.ReceiveDamage(100000), static room => room.AffectedByBreach(4000),
            static room =>
            {
                room.HackCount = 4000;
                room.SlowCount = 4000;
            },
            static room => room.InvulnerableCount = 4000,
        ];
        foreach (var (harm, room) in harms.Zip(Scene.defendingShipEntity.Rooms.Concat(Scene.attackingShipEntity.Rooms)
                .Where(static room => room.Room is { MaxHp: > 0 })))
            harm(room);
    }
}

public sealed class BattleVersus : Scenario
{
    public override int Frames => 120;

    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        PracticeBattle.Ask("Pim", "Moth",
            static battle => AlertController.ToggleVSTransitionScreen(show: true, battle));
    }
}
