using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class LessonTests
{
    [Fact]
    public void A_player_who_rejects_an_opponent_and_loses_to_the_next_is_shown_how_to_go_on()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.MidBreak);
        pupil.RejectOpponent();
        pupil.MeetNextOpponent();
        pupil.Follow(until: TutorialStep.AdvanceBattleMonitor);
        pupil.Lose();
        pupil.AssertIsShownTheWay();
        pupil.RepairBeforeNextFight();
    }

    [Fact]
    public void A_player_who_wins_while_the_guide_is_still_speaking_sees_the_outcome()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.AdvanceBattleMonitor);
        pupil.Win();
    }

    [Fact]
    public void In_the_first_real_fight_the_player_learns_to_aim()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.AdvanceBattleMonitor);
        pupil.AimAsTold();
    }

    [Fact]
    public void The_first_room_may_be_put_down_anywhere()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.PlaceMiningRoom);
        pupil.ThinkAgain();
        pupil.Follow(until: TutorialStep.PlaceMiningRoom);
        pupil.PlaceRoomElsewhere();
        pupil.Follow(until: TutorialStep.WaitMineral);
    }

    /// <summary>All weapons aim there already, and the lesson is given all the same.</summary>
    [Fact]
    public void A_player_who_taps_the_enemy_in_the_first_fight_is_still_led_on()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.SelectUpgradeCharacter, freely: static (_, game) => TapTheEnemy(game),
            inTheDark: TapTheEnemy);
    }

    /// <summary>Nothing would happen in it without power until time is up.</summary>
    [Fact]
    public void Leaving_the_first_fight_before_the_weapon_has_power_starts_it_again()
    {
        using var pupil = new Pupil();
        pupil.Follow(until: TutorialStep.Aim);
        pupil.PullUpInsteadOfAiming();
        pupil.Follow(until: TutorialStep.PowerUp);
        pupil.Return();
        Assert.Equal("MainScene", Scenes.Current.ActiveName);
        pupil.Follow(until: TutorialStep.SelectUpgradeCharacter);
    }

    private static void TapTheEnemy(HomeGame game)
    {
        if (BattleSceneController.Instance.OrNull() is not { hud.allowInput: true } scene) return;
        var room = scene.defendingShipEntity.Rooms[0].Object;
        var place = scene.view.focusCamera.ToScreen(room.ToWorldPoint(new Vector3(room.Rect.Center, 0)));
        if (place.X < Screen.Current.Width) game.Click(place);
    }

    /// <summary>A panel would lie under the dark of the lesson, where nothing can be pressed.</summary>
    [Fact]
    public void A_link_opens_nothing_during_a_lesson()
    {
        using var game = new HomeGame();
        game.BeginLessons();
        Assert.True(TutorialManager.tutorialing);
        OutsideServices.Links.Opened.Raise("qvs://iap");
        game.Settle();
        Assert.False(MenuPanelController.IsMenuPanelOpen);
    }

    /// <summary>The lessons go on in the shipyard, where only what is lit could be pressed.</summary>
    [Fact]
    public void A_player_who_returns_to_the_shipyard_without_enough_money_isnt_left_in_the_dark()
    {
        using var game = new HomeGame();
        game.BeginLessons();
        UserManager.Instance.UpdateTutorialStep((int)TutorialStep.TapShopShipCategory);
        game.Settle();
        game.ComeBackAfter(TimeSpan.Zero);
        game.Click("Shop");
        game.Click("Ships");
        game.Game.Frames(200);
        Assert.Equal((TutorialStep.TapShopShipCategory, false),
            (TutorialManager.CurrentStep, TutorialManager.IsDark));
    }

    [Fact]
    public void A_crew_member_to_be_tapped_stays_where_the_hand_points()
    {
        using var game = new HomeGame();
        game.BeginLessons();
        TutorialManager.CurrentStep = TutorialStep.SelectUpgradeCharacter - 1;
        TutorialManager.LaunchTutorial();
        game.Game.Frames(300);
        Assert.Equal((true, TutorialStep.SelectUpgradeCharacter),
            (TutorialManager.ScreenLock, TutorialManager.CurrentStep));
        var captain = game.Home.playerShipEntity!.characterEntities.Find(static member =>
            member.Character.CharacterDesign!.IsCaptain)!;
        var place = captain.Object.LocalPosition.X;
        for (var second = 0; second < 60; second++)
        {
            game.Game.Frames(4, 0.25);
            Assert.Equal(place, captain.Object.LocalPosition.X);
        }
    }

    [Fact]
    public void A_command_center_is_explained()
    {
        using var pupil = new Pupil(captain: "Rusk");
        var view = pupil.View;
        pupil.Follow(until: TutorialStep.EndAITutorial);
        Assert.Equal(view, pupil.View);
    }
}

/// <summary>
/// A new player who only taps what is lit, otherwise the middle of the window, and drags where the hand shows.
/// </summary>
internal sealed partial class Pupil : IDisposable
{
    private const float MinLit = 12;

    private readonly HomeGame game = new();

    /// <summary>The steps in the order in which they began.</summary>
    private readonly List<int> steps = [];

    /// <summary>The news of the new ship had gone when the next lesson began.</summary>
    private bool hasSeenNewShip;

    /// <summary>Where it has come to rest.</summary>
    public Vector2 View
    {
        get
        {
            game.Game.Frames(100);
            return game.Home.GetCamera(CameraType.Main)!.ToScreen(game.Home.playerShipEntity!.Object.Position);
        }
    }

    /// <param name="captain">Whose ship the pupil has.</param>
    public Pupil(string? captain = null)
    {
        if (captain != null)
        {
            game.SkipComparison();
            TutorialManager.SkipTutorial();
            game.Settle();
            game.Ask($"/TestService/Fly?captain={captain}");
        }
        game.BeginLessons();
        Log.Current.Add(line =>
        {
            if (StepSet().Match(line.Text) is not { Success: true } set) return;
            var step = int.Parse(set.Groups[1].Value, CultureInfo.InvariantCulture);
            if (step == (int)TutorialStep.ExpShipUpgraded && !steps.Contains(step))
                hasSeenNewShip = AlertController.IsTopFree;
            steps.Add(step);
        });
    }

    public void Dispose() => game.Dispose();

    /// <summary>After the last lesson nothing holds the player back any more, not even the next time.</summary>
    public void Leave()
    {
        // The first reactor feeds all rooms by now: nobody is taught to take power from one for another.
        TutorialStep[] needless =
        [
            TutorialStep.AdvancedBattleIntro, TutorialStep.AdvanceBattleReduceEngine,
            TutorialStep.AdvanceBattleIntroEnergyBar
        ];
        Assert.Equal(Enumerable.Range(2, 59).Except(needless.Select(static step => (int)step)), steps.Distinct());
        Assert.True(hasSeenNewShip);
        // No lesson was over before anything was done.
        Assert.Contains(game.Home.playerShipEntity!.QVShip.Characters,
            member => member.RoomId == game.Room(RoomType.Laser).Room!.RoomId);
        game.Game.Frames(150);
        game.Click(Screen.Current.Size / 2);
        Assert.Equal((true, false, false),
            (TutorialManager.TutorialCompleted, TutorialManager.tutorialing, TutorialBlocker.blockersAreUp));

        // Next time a stowaway may be aboard, but no teacher.
        Return();
        Assert.Equal((TutorialStep.EndPhase, false), (TutorialManager.CurrentStep, TutorialManager.tutorialing));
    }

    /// <summary>The button stands clear of the guide's words.</summary>
    public void ThinkAgain()
    {
        game.Game.Frames(70);
        game.Click("Cancel");
        Assert.False(game.Home.rooms.IsPlacing);
    }

    /// <summary>
    /// Clicks not where the hand points, but below it. The second half of a double click doesn't send the guide away.
    /// </summary>
    public void PlaceRoomElsewhere()
    {
        game.Game.Frames(100);
        var shown = World.Current.Find<TutorialBlocker>()!.rim.Object;
        var place = Hand.Middle(shown) - new Vector2(0, shown.Height * Canvas.RootOf(shown)!.ScaleFactor);
        game.Hand.Click(place);
        game.Until(static () => TutorialManager.CurrentStep == TutorialStep.WaitConstruction);
        game.Game.Frame();
        Assert.True(PointerRouter.Current.IsQuick(place));
        game.Click(place);
        Assert.Equal((RoomStatus.Building, true),
            (game.Room(RoomType.Laser).Room!.RoomStatus, TutorialBlocker.blockersAreUp));
    }

    /// <summary>Goes to the map as told, and leaves it before anything is done there.</summary>
    public void TurnBackAfter(int frames)
    {
        game.Game.Frames(100);
        var step = TutorialManager.CurrentStep;
        game.Hand.Click(Hand.Middle(World.Current.Find<TutorialBlocker>()!.rim.Object));
        game.Game.Frames(frames);
        LeaveMap();
        game.Game.Frames(200);
        Assert.Equal((MainSceneState.Default, step, true),
            (HomeScene.currentMainSceneState, TutorialManager.CurrentStep, TutorialBlocker.blockersAreUp));
        Assert.Equal(Hand.Middle(game.Hud.galaxyButton),
            Hand.Middle(World.Current.Find<TutorialBlocker>()!.rim.Object));
    }

    /// <summary>
    /// Goes to the map as told, and touches it before the lesson there has begun. A player in the dark always has
    /// something to press.
    /// </summary>
    public void TouchMapAfter(int frames, Action<HomeGame> touch)
    {
        game.Game.Frames(100);
        game.Hand.Click(Hand.Middle(World.Current.Find<TutorialBlocker>()!.rim.Object));
        game.Game.Frames(frames);
        touch(game);
        game.Game.Frames(200);
        Assert.True(!TutorialBlocker.blockersAreUp || World.Current.Find<TutorialBlocker>()!.rim.Object.Active,
            $"Touched after {frames} frames, the map stays dark.");
        Assert.False(GalaxySceneView.Instance!.matches.IsUnderWay,
            $"Touched after {frames} frames, a captain comes before the lesson.");
        LeaveMap();
        game.Game.Frames(200);
    }

    private void LeaveMap() =>
        game.Hand.Click(Hand.Middle(GalaxySceneView.Instance!.hud.returnToShipButton.Object));

    public void DropOnTheTabs()
    {
        game.Game.Frames(100);
        game.Drag(World.Current.Find<TutorialBlocker>()!.DragShown!.Value.From,
            new Vector2(Screen.Current.Width / 2f, 20));
        Assert.Equal((TutorialStep.DragCharacterToLaserRoom, true),
            (TutorialManager.CurrentStep, TutorialBlocker.blockersAreUp));
    }

    /// <summary>The guide doesn't lead away from the map, where the next opponent waits.</summary>
    public void RejectOpponent()
    {
        game.Game.Until(static () =>
            World.Current.Find<InspectUI>() is { matchmakingStartBattleButton.IsUsable: true });
        game.Game.Frames(100);
        game.Click("Run Away");
        game.Settle();
        game.Game.Frames(200);
        Assert.Equal((MainSceneState.GalaxyMap, false),
            (HomeScene.currentMainSceneState, TutorialBlocker.blockersAreUp));
        Assert.True(World.Current.Find<GuideCanvas>()!.arrow.Object.ActiveInScene);
    }

    /// <summary>Nothing gets dark before there is something to choose.</summary>
    public void MeetNextOpponent()
    {
        game.Click(Hand.Middle(GalaxySceneView.Instance!.hud.pvpButton.Object));
        game.Until(static () => TutorialBlocker.blockersAreUp, frame: 0.05);
        Assert.True(World.Current.Find<InspectUI>()!.matchmakingStartBattleButton.Object.Active);
    }

    /// <summary>The next lesson asks for power, which mustn't be there yet.</summary>
    public void PullUpInsteadOfAiming()
    {
        game.Game.Frames(100);
        var place = World.Current.Find<TutorialBlocker>()!.DragShown!.Value.From;
        game.Drag(place, place + new Vector2(0, 60));
        Assert.Equal((TutorialStep.Aim, 0),
            (TutorialManager.CurrentStep, BattleSceneController.Instance!.attackingShipEntity.battleRooms
                .Sum(static room => room.Room!.AssignedPower)));
    }

    /// <summary>Players who fight press all the time. That doesn't send away a guide who hasn't spoken yet.</summary>
    public void AimAsTold()
    {
        var (scene, guide) = (BattleSceneController.Instance!, World.Current.Find<TutorialBlocker>()!);
        game.Game.Until(static () => TutorialBlocker.blockersAreUp);
        game.Game.Frames(10);
        game.Hand.Click(new Vector2(Screen.Current.Width / 2f, 200));
        game.Game.Frames(100);
        Assert.Contains("their weapon", guide.tutorialDialogText.Text, StringComparison.Ordinal);
        game.Hand.Click(Hand.Middle(guide.rim.Object));
        game.Game.Frames(10);
        var weapon = scene.defendingShipEntity.battleRooms.Find(BattleOrders.Aims)!;
        Assert.All(scene.attackingShipEntity.battleRooms.OfType<WeaponRoomEntity>(),
            own => Assert.True(own.IsToldToAimAt(weapon)));
        Assert.False(TutorialBlocker.blockersAreUp);
    }

    /// <summary>Neither the guide nor the menu covers the outcome.</summary>
    public void Lose()
    {
        var scene = BattleSceneController.Instance!;
        foreach (var room in scene.attackingShipEntity.battleRooms) scene.hud.orders.SetPower(room, 0);
        AlertController.ShowEscapeMenu();
        for (var i = 0; i < 200 && BattleFrameController.battleRunning; i++) game.Game.Frames(64);
        game.Until(() => scene.hud.end.continueButton.IsRunning, frame: 0.05);
        game.Game.Frames(100);
        Assert.Equal((OutcomeType.DefenderWon, false, false), (scene.battle.frames.CurrentBattle!.OutcomeType,
            TutorialBlocker.blockersAreUp, AlertController.IsAnyAlertOpen));
    }

    /// <summary>At home only when the hand rests, on the map always.</summary>
    public void AssertIsShownTheWay()
    {
        game.LeaveBattle();
        Assert.False(TutorialBlocker.blockersAreUp);
        AssertIsLed(game.Hud.wrench.Object, game.Hud.battleButton.Object);
        game.Click(game.Hud.galaxyButton);
        var map = GalaxySceneView.Instance!.hud;
        AssertIsLed(map.hpRepairIcon, map.pvpButton.Object);
    }

    /// <summary>To the wrench, and after the repair to the next fight.</summary>
    private void AssertIsLed(SceneObject wrench, SceneObject fight)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        var left = ship.Hp;
        foreach (var (hull, goal) in (ReadOnlySpan<(double, SceneObject)>)[(left, wrench), (ship.MaxHp / 100, fight)])
        {
            ship.Hp = hull;
            game.Game.Until(() => World.Current.Find<GuideCanvas>() is { arrow.Object.ActiveInScene: true } arrow
                && arrow.Target == goal);
        }
        ship.Hp = left;
    }

    public void Win()
    {
        var scene = BattleSceneController.Instance!;
        game.Game.Until(static () => TutorialBlocker.blockersAreUp);
        scene.defendingShipEntity.Hp = 0;
        game.Until(() => scene.hud.end.continueButton.IsRunning, frame: 0.05);
        Assert.Equal((OutcomeType.AttackerWon, false),
            (scene.battle.frames.CurrentBattle!.OutcomeType, TutorialBlocker.blockersAreUp));
    }

    /// <summary>
    /// A player who comes back with a broken ship is led to the wrench, and only then to the next fight.
    /// </summary>
    public void RepairBeforeNextFight()
    {
        Return();
        game.Until(static () => TutorialBlocker.blockersAreUp, frame: 0.05);
        game.Game.Frames(100);
        var overlay = World.Current.Find<TutorialBlocker>()!;
        Assert.Contains("Please repair it", overlay.tutorialDialogText.Text, StringComparison.Ordinal);
        game.Click(Hand.Middle(overlay.rim.Object));
        game.Click("Free (<color=yellow>1</color>)");
        game.Game.Frames(100);
        Assert.Equal(TutorialStep.SecondBattleTapMissionButton, TutorialManager.CurrentStep);
        game.Click("Yes");
        game.Settle();
        game.Click("OK");
        game.Until(static () => TutorialManager.CurrentStep == TutorialStep.TapSecondMission, frame: 0.05);
    }

    /// <param name="leavesIn">The lessons in which the pupil closes the game and comes back.</param>
    /// <param name="freely">What the pupil does where no lesson holds the game.</param>
    /// <param name="inTheDark">And where only what is lit can be pressed.</param>
    public void Follow(TutorialStep until, Func<TutorialStep, bool>? leavesIn = null,
        Action<TutorialStep, HomeGame>? freely = null, Action<HomeGame>? inTheDark = null)
    {
        var left = new HashSet<TutorialStep>();
        for (var i = 0; i < 900 && TutorialManager.CurrentStep < until; i++)
        {
            if (leavesIn?.Invoke(TutorialManager.CurrentStep) == true && left.Add(TutorialManager.CurrentStep))
                Return();
            if (!TutorialBlocker.blockersAreUp)
            {
                freely?.Invoke(TutorialManager.CurrentStep, game);
                DoAsTold();
                continue;
            }
            game.Game.Frames(70);
            if (TutorialManager.IsDark) inTheDark?.Invoke(game);
            // Dragging from one dark block to another moves nothing.
            if (leavesIn != null) game.Drag(new Vector2(20, 20), new Vector2(60, 60));
            var overlay = World.Current.Find<TutorialBlocker>()!;
            if (!overlay.guidingSymbol.Object.Active)
            {
                game.Click(Screen.Current.Size / 2);
                continue;
            }
            var (lit, over) =
                (overlay.rim.Object, new[] { overlay.tutorialDialogText.Object, overlay.tutorialSkipButton.Object });
            Assert.True(MathF.Min(lit.Width, lit.Height) > MinLit
                    && !Points(lit).Any(point => over.Any(part => part.Rect.Contains(part.ToLocalPoint(point)))),
                $"In step {TutorialManager.CurrentStep} it can't be seen what to press.");
            if (overlay.DragShown is { } stroke) game.Drag(stroke.From, stroke.To);
            else game.Click(Hand.Middle(overlay.rim.Object));
        }
        Assert.True(TutorialManager.CurrentStep >= until,
            $"Stuck after {string.Join(' ', steps)} in {Scenes.Current.ActiveName}: "
                + string.Join(" | ",
                    World.Current.FindAll<Label>().Where(static label => label.IsRunning && label.Text.Length > 0)
                        .Select(static label => label.Text).Distinct().TakeLast(40)));
    }

    private static IEnumerable<Vector2> Points(SceneObject thing)
    {
        foreach (var part in (Vector2[])[new(0.5f), Vector2.Zero, Vector2.UnitX, Vector2.UnitY, Vector2.One])
        {
            var point = thing.ToWorldPoint(new Vector3(thing.Rect.X + part.X * thing.Rect.Width,
                thing.Rect.Y + part.Y * thing.Rect.Height, 0));
            yield return new(point.X, point.Y);
        }
    }

    public void Return()
    {
        AlertController.ForceDisconnect();
        foreach (var isLoading in (bool[])[true, false])
            game.Game.Until(() => Scenes.Current.ActiveName is "LoadingScene" or "DownloadScene" == isLoading);
        game.Game.Frames(200);
    }

    /// <summary>Does what the last line said, or just waits.</summary>
    private void DoAsTold()
    {
        var map = GalaxySceneView.Instance.OrNull();
        var opponent = World.Current.Find<InspectUI>();
        // After losing the second fight, the pupil waits for the hull to be repaired first.
        if (TutorialManager.CurrentStep is TutorialStep.TapSecondMission or TutorialStep.MidBreak
            && opponent is not { IsRunning: true } && Scenes.Current.ActiveName == "MainScene"
            && ShipManager.Instance.PlayerShip is { } ship && ship.ShipCurrentHP < ship.MaxHp / 100.0)
        {
            game.ComeBackAfter(TimeSpan.FromHours(1));
            return;
        }
        switch (TutorialManager.CurrentStep)
        {
            case TutorialStep.TapBootCamp when Scenes.Current.ActiveName == "StoryScene": game.Click("Continue"); break;
            case TutorialStep.TapRecruit when Scenes.Current.ActiveName == "CrewDisplayScene":
                game.Click("ACCEPT");
                break;
            case TutorialStep.SecondBattleTapMissionButton or TutorialStep.TapSecondMission when map != null
                && opponent is not { IsRunning: true }:
                game.Click(Hand.Middle(map.hud.pvpButton.Object)); break;
            case TutorialStep.MidBreak when opponent is { IsRunning: true }
                    && opponent.matchmakingStartBattleButton.IsUsable:
                game.Click(Hand.Middle(opponent.matchmakingStartBattleButton.Object));
                break;
            case not TutorialStep.WaitForBattleEnd when World.Current.Find<BattleEndPanel>()
                is { continueButton.IsRunning: true } end:
                game.Click(Hand.Middle(end.continueButton.Object)); break;
            // The next ship has to be paid for.
            case TutorialStep.AdvanceBattleMonitor when Scenes.Current.ActiveName == "MainScene":
                game.Pass(TimeSpan.FromMinutes(1));
                game.Home.CollectAllResources();
                game.Settle();
                break;
            case TutorialStep.ShipUpgradingExplaination when Scenes.Current.ActiveName == "TournamentRewardScene":
                game.Click("Continue");
                break;
            case TutorialStep.ExpMoreRoom or TutorialStep.TapOption when MenuPanelController.IsMenuPanelOpen:
                game.Click(Hand.Middle(MenuPanelController.GetVisibleMenuPanel()!.closeButton!));
                break;
            default: game.Pass(TimeSpan.FromSeconds(10)); break;
        }
    }

    [GeneratedRegex(@"^Current Tutorial Step set to: \w+\((\d+)\)")] private static partial Regex StepSet();
}
