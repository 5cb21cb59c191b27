using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>
/// New players find out a lot for themselves, while the first weapon or a bed is being built: the lessons go on where
/// there is still something to learn.
/// </summary>
public sealed class EarlyLessonTests
{
    private const int Launcher = 5;

    private static readonly Dictionary<string, (TutorialStep In, Action<HomeGame> Do)[]> Players = new()
    {
        ["Recruits and adds a bed, and is still in the shop when the laser is finished"] = [(TutorialStep.WaitConstruction,
            static game =>
            {
                Recruit(game);
                AddBed(game);
                game.Click("Shop");
                game.Pass(TimeSpan.FromMinutes(5));
                Assert.False(TutorialBlocker.blockersAreUp);
                game.Click(Hand.Middle(MenuPanelController.GetVisibleMenuPanel()!.closeButton!));
            })],
        ["Wins before it is shown how, and gives up the new bed"] = [(TutorialStep.WaitConstruction,
            Win), (TutorialStep.WaitBedroomUpgrade, static game => GiveUp(game, RoomType.Bedroom))],
        ["Gives up the laser, and stores who was recruited"] = [(TutorialStep.WaitConstruction, static game =>
        {
            Recruit(game);
            game.Click(game.Seen(game.Home.playerShipEntity!.characterEntities.First(static member =>
                member.Character != ShipManager.Instance.PlayerShip!.PlayerQVCharacter).Object));
            game.Click("Stow");
            GiveUp(game, RoomType.Laser);
        })],
        ["Fills the store, which has no space for the first mineral"] = [(TutorialStep.WaitConstruction, FillUp)],
        ["Stores the captain"] = [(TutorialStep.WaitConstruction, static game =>
        {
            game.Click(game.Seen(game.Home.playerShipEntity!.characterEntities.Single().Object));
            game.Click("Stow");
        }), (TutorialStep.WaitBedroomUpgrade, FillUp)],
        ["Looks at the map while the first weapon is built, and flies to where there is ore"] = [(TutorialStep.WaitConstruction,
            static game =>
            {
                game.Click("Galaxy");
                game.Game.Frames(150);
                game.Click("Greenhouse - Drifting Ore");
                // Ore can be hurried from afar, too.
                game.Click("No");
                game.Click("Travel");
                game.Click("Ship");
                game.Game.Frames(90);
                Assert.Equal(MainSceneState.Default, HomeScene.currentMainSceneState);
                game.Click("Galaxy");
                game.Game.Frames(150);
                game.Hand.Key(Key.Escape);
                game.Game.Frames(90);
                Assert.Equal(MainSceneState.GalaxyMap, HomeScene.currentMainSceneState);
                game.Click("Ship");
                game.Game.Frames(90);
                Assert.Equal(MainSceneState.Default, HomeScene.currentMainSceneState);
            })],
        ["Has the next room in hand as soon as the new ship is there"] = [(TutorialStep.ExpMoreRoom, static game =>
        {
            game.Click("Resources");
            game.Click(Hand.Middle(World.Current.Find<RoomShopMenuPanel>()!.roomsSubMenuBuyButton.Object));
            game.Game.Frames(100);
            Assert.Equal((true, false), (game.Home.rooms.IsPlacing, TutorialBlocker.blockersAreUp));
            game.Click("Cancel");
        })],
    };

    [Fact]
    public void A_player_who_is_ahead_of_the_lessons_still_gets_through_them() =>
    Parts.Run(Players.Count, static part =>
    {
        var left = Players.Values.ElementAt(part).ToList();
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.EndPhase, freely: (step, game) =>
        {
            if (left.Find(one => one.In == step) is not { Do: { } act } now) return;
            left.Remove(now);
            act(game);
        });
        Assert.Empty(left);
    });

    /// <summary>In the dark it does nothing, unless the cross is lit.</summary>
    [Fact]
    public void Escape_closes_panels_during_the_lessons()
    {
        using var pupil = new Pupil();
        var (isPressed, hasClosed) = (false, false);
        pupil.Follow(until: TutorialStep.AssignJobOverview, freely: (_, game) =>
        {
            if (isPressed) return;
            isPressed = true;
            game.Click("Shop");
            game.Hand.Key(Key.Escape);
            game.Settle();
            Assert.Equal((false, false), (MenuPanelController.IsMenuPanelOpen, AlertController.IsAnyAlertOpen));
        }, inTheDark: game =>
        {
            var isOpen = MenuPanelController.IsMenuPanelOpen;
            var isCrossLit = TutorialManager.CurrentStep == TutorialStep.CloseAchievementPanel;
            hasClosed |= isCrossLit;
            game.Hand.Key(Key.Escape);
            Assert.Equal((isOpen && !isCrossLit, false),
                (MenuPanelController.IsMenuPanelOpen, AlertController.IsAnyAlertOpen));
        });
        Assert.Equal((true, true), (isPressed, hasClosed));
    }

    /// <summary>Weapons get their power before the engine, so a launcher leaves none to take from it.</summary>
    [Fact]
    public void Nobody_is_taught_to_power_down_an_engine_without_power()
    {
        using var pupil = new Pupil();
        var hasLauncher = false;
        pupil.Follow(until: TutorialStep.AdvancedBattleIntro, freely: (step, game) =>
        {
            if (hasLauncher || step != TutorialStep.WaitBedroomUpgrade) return;
            FillUp(game);
            AboardTests.Build(game, Designs.Find<RoomDesign>(Launcher)!);
            pupil.Return();
            hasLauncher = true;
        });
        Assert.Equal((true, TutorialStep.AdvanceBattleMonitor), (hasLauncher, TutorialManager.CurrentStep));
    }

    /// <summary>
    /// The lesson on the map has begun by then, and the one about the new hand would have nobody left.
    /// </summary>
    [Fact]
    public void A_player_who_leaves_the_map_at_once_or_stores_the_new_recruit_can_try_again()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.TapMissionButton);
        foreach (var frames in (int[])[60, 100, 110]) pupil.TurnBackAfter(frames);
        pupil.Follow(until: TutorialStep.DragCharacterToLaserRoom);
        pupil.DropOnTheTabs();
        pupil.Follow(until: TutorialStep.TapSecondMission);
        pupil.TurnBackAfter(110);
    }

    /// <summary>
    /// The mission that the lesson would point at leaves with its star, or a captain comes before any lesson.
    /// </summary>
    [Theory]
    [InlineData(60)]
    [InlineData(90)]
    [InlineData(110)]
    public void A_player_who_touches_the_map_while_it_opens_isnt_left_in_the_dark(int frames)
    {
        foreach (var touch in (Action<HomeGame>[])
        [
            static game => game.Hand.Click(At(0.4f)), static game => game.Drag(At(0.4f), At(0.8f)),
            static game => game.Hand.Click(Hand.Middle(GalaxySceneView.Instance!.hud.pvpButton.Object))
        ])
        {
            using var pupil = new Pupil();
            pupil.Follow(until: TutorialStep.TapMissionButton);
            pupil.TouchMapAfter(frames, touch);
            pupil.Follow(until: TutorialStep.FirstBattleStart);
        }

        static Vector2 At(float part) => Screen.Current.Size * new Vector2(part, 0.2f);
    }

    private static void Recruit(HomeGame game)
    {
        game.Click("Shop");
        game.Click("Crew");
        game.Click(Hand.Middle(World.Current.Find<ShopCrewDrawItem>()!.buyButton.Object));
        game.Until(static () => Scenes.Current.ActiveName == "CrewDisplayScene");
        game.Click("ACCEPT");
        game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
    }

    private static void AddBed(HomeGame game)
    {
        game.Click(game.Seen(game.Room(RoomType.Bedroom).Object));
        game.Click("Details");
        game.Click("UPGRADE");
        game.Click(Hand.Middle(World.Current.Find<RoomShopMenuPanel>()!.roomsSubMenuBuyButton.Object));
        Assert.True(game.Room(RoomType.Bedroom).Room!.constructing);
    }

    private static void FillUp(HomeGame game)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        var missing = ship.MineralCapacity - ship.TotalMinerals;
        game.Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Minerals);
        game.Click("FILL");
        game.Click($"{SharedManager.GetVorazirRequiredToPurchaseResources(missing)}");
        Assert.Equal(ship.MineralCapacity, ship.TotalMinerals);
    }

    private static void GiveUp(HomeGame game, RoomType type)
    {
        game.Click(game.Seen(game.Room(type).Object));
        game.Click("Cancel");
        game.Click("Yes");
    }

    private static void Win(HomeGame game)
    {
        game.Click("Galaxy");
        game.Pass(TimeSpan.FromMinutes(2));
        game.Click("Maiden Voyage");
        game.Click("Continue");
        game.Click("Attack");
        game.Until(static () => BattleFrameController.battleRunning);
        var scene = BattleSceneController.Instance!;
        var laser =
            scene.attackingShipEntity.battleRooms.Find(static room => room.RoomDesign?.RoomType == RoomType.Laser)!;
        scene.hud.orders.SetPower(laser, 2);
        scene.hud.orders.Aim(laser, scene.defendingShipEntity.Rooms[0]);
        game.Until(() => scene.hud.end.continueButton.IsRunning, frame: 0.05);
        game.Click(Hand.Middle(scene.hud.end.continueButton.Object));
        game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
    }
}
