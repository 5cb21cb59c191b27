/*
 * Plays missions as a player would, mostly by clicking texts, and compares the ship's stores
 * before and after. Begin starts a mission and waits for its story scene; the test then makes its
 * choices, returns to MainScene and checks what was paid or won. The stores are read from the
 * current PlayerShip each time, since the ship object may have changed on the way home.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>A player goes through stories by clicks alone.</summary>
public sealed class StoryTests : IDisposable
{
    private readonly HomeGame game = new();
    public void Dispose() => game.Dispose();

    [Fact]
    public void A_choice_that_costs_is_paid_once_and_leads_home()
    {
        Begin(3);
        game.Game.Until(static () => World.Current.Find<StorySelection>() != null);
        game.Settle();
        Assert.Contains(World.Current.FindAll<StorySelection>(),
            static choice => choice is { priceText.Text: "100", buttonText.Text: "Pay" });
        // Noted only once the choice is on the screen, so the difference is the price of the
        // choice alone.
        var before = Minerals;
        game.Click("Pay");
        game.Click("Continue");
        game.Click("TAP to continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        Assert.Equal(before - 100, Minerals);
        game.BothCountTheSame();
    }

    [Fact]
    public void The_menu_offers_what_can_be_played_from_here()
    {
        game.Ask("/TestService/Complete?missionDesignId=1");
        // The request completes the mission on the server, and this line does the same for the
        // user held here, from which the menu is filled.
        UserManager.Instance.user.CompletedMissionDesignIds = [1];
        MainSceneUIManager.Instance!.OpenPanel(nameof(MissionsMenuPanel));
        game.Settle();
        // Nothing that needs a larger ship, a membership or a journey.
        Assert.Equal(["Toll Collectors"],
            World.Current.FindAll<MissionTile>().Select(static tile => tile.nameText.Text));
        game.Click("Toll Collectors");
        game.Game.Until(static () => Scenes.Current.ActiveName == "StoryScene");
    }

    [Fact]
    public void Members_see_and_get_half_as_much_again()
    {
        // The reward is 300 and half of it again: 450. The label and the ship must agree on it.
        Begin(7);
        var before = ShipManager.Instance.PlayerShip!.TotalGas;
        game.Game.Until(static () => World.Current.Find<StorySelection>() != null);
        game.Game.Frames(40);
        foreach (var choice in (string[])["Dance", "Continue"]) game.Click(choice);
        game.Game.Until(static () => World.Current.Find<SpoilColumn>() != null);
        game.Game.Frames(100);
        Assert.Contains(World.Current.FindAll<Label>(), static label => label is { IsRunning: true, Text: "+450" });
        // Someone who already gets the larger reward isn't invited to join.
        Assert.False(World.Current.Find<VictoryPanel>()!.victoryRewardsVIPJoinButton.Object.Active);
        // Anywhere, as it says below.
        Assert.True(World.Current.Find<StorySceneController>()!.gameOverButton.IsRunning);
        game.Click(new Vector2(60, 400));
        game.ArriveAtHome();
        Assert.Equal(before + 450, ShipManager.Instance.PlayerShip!.TotalGas);
        game.BothCountTheSame();
    }

    /// <summary>The hull itself has room for it.</summary>
    [Fact]
    public void Gear_can_be_won_without_a_store()
    {
        game.Give("item:40");
        game.SkipComparison();
        var ship = ShipManager.Instance.PlayerShip!;
        // The reward names no quantity and counts as one, which with the item given before makes
        // two. TakeItems is called without playing a mission, so the comparison is skipped
        // beforehand.
        MissionGains.TakeItems(ship, new QVMissionEvent { RewardString = "item:40" });
        Assert.Equal(2, ship.GetItemByItemDesignId(40)!.Quantity);
    }

    [Fact]
    public void A_tap_counts_while_the_scene_is_still_fading_in()
    {
        PracticeMission.Begin(7);
        // Until the controller exists the left side is null, and null < 1 is false, so the wait
        // ends only when the overlay has begun to fade.
        game.Game.Until(static () => World.Current.Find<StorySceneController>()?.startTransitionOverlay.Alpha < 1);
        game.Game.Frames(5);
        game.Hand.Click(World.Current.Find<StoryTeller>()!.tapArea!);
        game.Game.Frames(3);
        // Three frames after the tap the choices must be there. A tap swallowed by the overlay
        // would leave the first line standing.
        Assert.NotNull(World.Current.Find<StorySelection>());
        game.Settle();
        game.Click("Cancel");
        game.ArriveAtHome();
    }

    [Fact]
    public void An_instant_mission_gives_its_reward_at_once()
    {
        // This mission opens a panel where the player is and has no story scene, so Begin, which
        // waits for one, can't be used.
        PracticeMission.Begin(4);
        game.Game.Until(static () => World.Current.Find<InstantMissionPanel>() != null);
        game.Click("Ask who it is");
        game.Click("Finish");
        game.Click("OK");
        Assert.Null(World.Current.Find<InstantMissionPanel>());
        Assert.Equal(1, ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(5)?.Quantity);
        game.BothCountTheSame();
    }

    [Fact]
    public void The_first_mission_is_a_battle_that_opens_the_others()
    {
        // The clicks go through the texts in this order, and the one after them picks a spot by
        // its coordinates. The 61 seconds must pass before the mission starts.
        foreach (var text in (string[])["Battle", "Yes", "Mining Laser", "200"]) game.Click(text);
        game.Click(new System.Numerics.Vector2(775, 358));
        game.Pass(TimeSpan.FromSeconds(61));
        Begin(1);
        game.Click("Continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "InspectScene");
        game.Click("Attack");
        game.Game.Until(static () => BattleFrameController.battleRunning);
        game.Game.Frames(20);
        // The first fight begins without power.
        var frames = BattleController.CurrentBattleFrameController!;
        // First throws when the ship has no laser, so the test stops here rather than in a fight
        // it can't win.
        var laser =
            frames.attackingShipEntity.battleRooms.First(static room => room.RoomDesign?.RoomType == RoomType.Laser);
        // Power comes before the target, as a laser without power wouldn't fire at it.
        frames.AddCommand(laser, laser, BattleCommandType.SetPower, 2);
        frames.AddCommand(laser, frames.defendingShipEntity.Rooms[0], BattleCommandType.SetTarget, 0);
        // The report is kept because the loop below reads its outcome, and the minerals are noted
        // before the victory adds to them.
        var (report, minerals) = (BattleManager.Instance.currentBattleReport!, Minerals);
        // The limit of 10,000 frames of 0.05, or 500 seconds of battle, turns a fight without end
        // into a failed assertion.
        for (var i = 0; i < 10_000 && report.battleOutcome == OutcomeType.Playing; i++) game.Game.Frame(0.05);
        Assert.Equal(OutcomeType.AttackerWon, report.battleOutcome);
        game.Game.Frames(300);
        game.Click("Continue");
        game.Game.Until(static () => Scenes.Current.ActiveName == "MainScene");
        game.ArriveAtHome();
        Assert.Equal(minerals + 800, Minerals);
        Assert.Contains(1, UserManager.Instance.user.CompletedMissionDesignIds);
        game.BothCountTheSame();
    }

    private static int Minerals => ShipManager.Instance.PlayerShip!.TotalMinerals;

    /// <summary>
    /// Settles before returning, so a test that must act during the fade-in starts its mission
    /// without this method.
    /// </summary>
    private void Begin(int mission)
    {
        PracticeMission.Begin(mission);
        game.Game.Until(static () => Scenes.Current.ActiveName == "StoryScene");
        game.Settle();
    }
}
