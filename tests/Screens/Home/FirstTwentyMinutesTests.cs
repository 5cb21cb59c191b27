/*
 * Follows a new player from the opening story to the order of a second ship, in one long test.
 * Each stage needs what the one before left behind: the laser must stand before it can be
 * collected from, and the crew is recruited into a ship that already flies. Clicks go by button
 * text, by fixed window points or by the place where a room or crew member is seen. Time is
 * skipped with Pass and ComeBackAfter, whereas Wait plays frames.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>What a new player does first, by mouse and keys against the real server.</summary>
public sealed class FirstTwentyMinutesTests : IDisposable
{
    /// <summary>
    /// With the intro the game opens on the story, which ChooseCaptainAndShip has to click through
    /// first.
    /// </summary>
    private readonly HomeGame game = new(intro: true);

    public void Dispose() => game.Dispose();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    [Fact]
    public void From_the_first_word_to_the_second_ship()
    {
        ChooseCaptainAndShip();
        // Single demands that exactly one ship design is unlocked, and it must be the chosen one.
        Assert.Equal(("Juno", Ship.ShipDesignId),
            (UserManager.Instance.user.Name, UserManager.Instance.user.UnlockedShipDesignIds.Single()));

        BuildLaser();
        var minerals = Ship.TotalMinerals;
        game.Pass(TimeSpan.FromSeconds(90));
        Collect();
        // Both ends count: from 500 minerals, 501 to 510 would pass. The lower end proves that the
        // click collected something.
        Assert.InRange(Ship.TotalMinerals, minerals + 1, minerals + 10);

        UpgradeQuarters();
        Recruit();

        game.ComeBackAfter(TimeSpan.FromHours(8));
        Collect();
        OrderSecondShip();
    }

    private void ChooseCaptainAndShip()
    {
        Answer("Continue");
        Answer("Mister Captain");
        Answer("Continue");
        Wait(3);
        game.Click(new Vector2(640, 460));
        Wait(4);
        game.Type("Juno");
        Wait(2);
        Answer("Confirm");
        Answer("Continue");
        // The ship that is shown first is random.
        while (World.Current.Find<IntroShips>()!.shipNameText.Text != "Sparrow") game.Click(new Vector2(1120, 128));
        // A tap on the ship itself leads to no other.
        game.Click(new Vector2(660, 280));
        Assert.Equal("Sparrow", World.Current.Find<IntroShips>()!.shipNameText.Text);
        Answer("Choose");
        Wait(4);
        Answer("Continue");
        game.ArriveAtHome();
        // This player wants to find out alone.
        game.Click("Skip Tutorial");
        game.Click("Yes");
    }

    private void BuildLaser()
    {
        foreach (var text in (string[])["Shop", "Weapons", "Mining Laser", "200"]) game.Click(text);
        game.Click(new Vector2(775, 358));
        // Checked before and after the 61 seconds, so a laser that is finished at once fails as
        // well as one that takes too long.
        Assert.Equal(RoomStatus.Building, game.Room(RoomType.Laser).Room!.RoomStatus);
        game.Pass(TimeSpan.FromSeconds(61));
        Assert.Equal(RoomStatus.Normal, game.Room(RoomType.Laser).Room!.RoomStatus);
    }

    /// <summary>
    /// The room is looked up again at each call, so the click also finds it after the game was left
    /// and reopened.
    /// </summary>
    private void Collect() => game.Click(game.Seen(game.Room(RoomType.Laser).Object));

    private void UpgradeQuarters()
    {
        game.Click(game.Seen(game.Room(RoomType.Bedroom).Object));
        foreach (var text in (string[])["Details", "UPGRADE", "600"]) game.Click(text);
        game.Pass(TimeSpan.FromMinutes(5));
        Assert.Equal(2, game.Room(RoomType.Bedroom).RoomDesign!.Level);
        // Waited for instead of asserted, as the task may count the upgrade some frames after the
        // room shows level 2.
        game.Game.Until(static () => TaskManager.GetAllTasks().Exists(static task =>
            task is { TaskDesign.ObjectiveType: ObjectiveType.UpgradeRooms, ProgressValue: 1 }));
    }

    private void Recruit()
    {
        foreach (var text in (string[])["Shop", "Crew", "250", "ACCEPT"]) game.Click(text);
        game.ArriveAtHome();
        // The first member who is no captain, which is the recruit as long as nobody else has
        // joined.
        var recruit = game.Home.playerShipEntity!.characterEntities.Find(static member =>
            !member.Character.CharacterDesign!.IsCaptain)!;
        var engine = game.Room(RoomType.Engine);
        game.Click(game.Seen(recruit.Object));
        game.Drag(game.Seen(recruit.Object), game.Seen(engine.Object));
        // Asks the ship's data and not the figure on screen, so a drag that merely moved the
        // picture would fail.
        Assert.Contains(Ship.Characters, crew => crew.RoomId == engine.Room!.RoomId);
        Assert.Equal("2/4", game.Hud.resourcePanel.crewPanel.value.Text);
    }

    private void OrderSecondShip()
    {
        foreach (var text in (string[])["Shop", "Ships", "UPGRADE", "Yes"]) game.Click(text);
        // An unknown design gives null here, which fails the comparison with a readable message
        // instead of throwing.
        Assert.Equal("Heron", ShipManager.GetShipDesignById(Ship.UpgradeShipDesignId)?.ShipDesignName);
    }

    /// <summary>Pages of the story come and go slowly.</summary>
    private void Answer(string text)
    {
        game.Click(text);
        Wait(3);
    }

    private void Wait(int seconds)
    {
        // Counts 64 frames to the second, so Wait(3) plays 192 frames before settling.
        game.Game.Frames(64 * seconds);
        game.Settle();
    }
}
