/*
 * Checks for nine kinds of work that the price shown, the amount taken at once and the amount gone
 * after the server's answer are the same. Begin starts the work and wraps it in a Work record: how
 * much is left, how to rush it and, where a screen names it, the price. Approach then plays on
 * until 200 seconds remain, and Finish rushes the work and reports the prices. The order matters,
 * because the price depends on what is left.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>The last minutes of some kinds of work are free, and panel and server have to agree which.</summary>
public sealed partial class HasteTests : IDisposable
{
    /// <summary>
    /// Left is the remainder at which the rush is tried. The others are ids: Launcher of a room
    /// design, Slipway of the star system where the map tests begin, Haven of the one they travel
    /// to.
    /// </summary>
    private const int Left = 200, Launcher = 5, Haven = 1, Slipway = 7;

    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    [GeneratedRegex(@"\d+")] private static partial Regex Number { get; }

    /// <summary>
    /// Null while the ship is away during its upgrade. ShipUpgrade then reports 1 second left, so
    /// that the wait for the end goes on.
    /// </summary>
    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>
    /// With 200 seconds left six kinds are free, while training, ammunition and boost cost 3.
    /// </summary>
    [Theory]
    [InlineData(Haste.Construction, 0), InlineData(Haste.ShipUpgrade, 0), InlineData(Haste.Research, 0),
        InlineData(Haste.Travel, 0), InlineData(Haste.Exploration, 0), InlineData(Haste.Mining, 0),
        InlineData(Haste.Training, 3), InlineData(Haste.Ammunition, 3), InlineData(Haste.Boost, 3)]
    public void Rushing_the_last_minutes_costs_what_the_player_is_told(Haste haste, int price)
    {
        var work = Begin(haste);
        // Stored boost would pay for it.
        if (haste != Haste.Boost) SettingsManager.Instance.settings.BoostGaugeMobile = 0;
        Approach(work);
        // Read after the preparation, so that what Begin may have spent does not enter the
        // difference.
        var before = UserManager.Vorazir;
        var (shown, taken) = Finish(work);
        Assert.Equal((price, price, price), (shown, taken, before - UserManager.Vorazir));
    }

    /// <summary>
    /// Work with 500 seconds left is played on for 300; work with less than 200 is left as it is,
    /// since the difference would be negative.
    /// </summary>
    private void Approach(Work work) => game.PlayOn(TimeSpan.FromSeconds(Math.Max(0, work.Left() - Left)));

    /// <summary>
    /// Finishes it at once. Returns the price that was shown, and what the game took before the server had answered.
    /// </summary>
    private (int Shown, int Taken) Finish(Work work)
    {
        // The price is read before the rush, which may empty the panel that shows it. Work without
        // a price counts as free unless a question names one.
        var (before, shown) = (UserManager.Vorazir, work.Price?.Invoke() ?? "0");
        work.Rush();
        // No frame runs in between, so this is the game's own deduction before an answer can have
        // come.
        var taken = before - UserManager.Vorazir;
        game.Game.Frames(60);
        // Some rushes ask first. Then the first number in the question is the shown price, and the
        // deduction is measured again after the answer. A question without digits makes int.Parse
        // throw.
        if (World.Current.Find<OptionPanel>() is { IsRunning: true } question)
        {
            shown = Number.Match(question.content.Text).Value;
            question.HideOptionPanel(0);
            taken = before - UserManager.Vorazir;
        }
        game.Settle();
        // Waits for the work itself to end, so a rush that takes the price but finishes nothing
        // does not pass.
        game.Until(() => work.Left() <= 0);
        return (int.Parse(shown, CultureInfo.InvariantCulture), taken);
    }

    private Work Begin(Haste haste) => haste switch
    {
        Haste.Construction => Construction(),
        Haste.ShipUpgrade => ShipUpgrade(),
        Haste.Research => Research(),
        Haste.Training => Training(),
        Haste.Ammunition => Ammunition(),
        Haste.Boost => Boost(),
        _ => OnTheMap(haste)
    };

    private Work Construction()
    {
        Fly("Zero", "mineral:150000");
        // Takes a mineral-making room that has an upgrade, as the rush needs a construction to
        // begin with.
        var mine = (RoomMainEntity)game.Home.playerShipEntity!.roomEntities.First(static room =>
            room.RoomDesign is { ManufactureType: ItemType.Mineral } design && RoomUpgrades.Of(design).Any());
        game.Home.rooms.StartRoomUpgrade(mine, null, RoomUpgrades.Of(mine.RoomDesign!).First(), null, null);
        game.Settle();
        return new Work(() => mine.Room!.constructing ? mine.Room.ConstructionTimeRemaining : 0,
            () => RoomPlacement.RushConstruction(mine), () => $"{RoomPlacement.RushPrice(mine.Room!).quantity}");
    }

    private Work ShipUpgrade()
    {
        game.Give("mineral:3000|vorazir:50");
        ShipManager.Instance.UpgradeShip(2, null);
        game.Settle();
        // The ship is away while the larger one comes.
        return new Work(static () => Ship is { UpgradeShipDesignId: 0 }
            ? 0
            : Ship?.UpgradeSecondsLeft(UserManager.Instance.user, SharedManager.CurrentTime()) ?? 1,
            game.Hud.RushShipUpgradeClicked);
    }

    private Work Research()
    {
        Fly("Neeva", "mineral:2000");
        var laboratory = Open<ResearchMenuPanel>(panel => panel.selectedRoom = game.Room(RoomType.Research).Object);
        game.Settle();
        game.Click(laboratory.researchMenuBuyButton.Object);
        // No current research means zero left, which is also how Finish learns that it has ended.
        return new Work(static () => ResearchManager.GetCurrentResearch(false)?.ResearchTimeRemaining ?? 0,
            laboratory.BuyResearch);
    }

    private Work Training()
    {
        Fly("Gant", "mineral:9000|gas:9000");
        var gym = game.Room(RoomType.Training);
        // Keeps the id and not the figure, because the game is reopened below and the figure has
        // to be looked up again.
        var pupil = game.Home.playerShipEntity!.characterEntities.Find(static one => !one.Character.IsCaptain)!.Id;
        CharacterManager.Instance.MoveCharacterToRoom(pupil, gym.Room!.RoomId, null);
        TrainingManager.Instance.AddTraining(TrainingManager.GetTrainingsFor(gym.RoomDesign!)[0].TrainingDesignId,
            pupil, "", null);
        game.ComeBackAfter(TimeSpan.Zero);
        var figure = game.Home.playerShipEntity!.GetCharacterEntityByCharacterId(pupil)!;
        // No price is passed, so the 3 that the test expects has to come from the question after
        // Finish is clicked.
        return new Work(() => figure.Character.IsTraining ? figure.Character.TrainingTimeRemaining : 0, () =>
        {
            game.Click(game.Seen(figure.Object));
            game.Click("Finish");
        });
    }

    private Work Ammunition()
    {
        game.Give($"room:{Launcher}|gas:1000|vorazir:50");
        // The launcher is placed by a direct request to the server, so the game has to be reopened
        // before it knows the room's position.
        game.Ask($"/RoomService/MoveRoom?roomId={Ship!.Rooms.First(static room => room.RoomDesignId == Launcher).RoomId}&row=3&column=6");
        game.ComeBackAfter(TimeSpan.FromSeconds(1));
        var launcher = game.Room(RoomType.Missile);
        var panel = Open<AmmoCraftingMenuPanel>(panel => panel.selectedRoom = launcher.Object);
        panel.CraftItem(0, 9);
        game.Settle();
        // An empty queue counts as finished.
        return new Work(() => launcher.Room is QVMainRoom { ManufactureItemQueue.Count: > 0 } room
            ? RoomPrices.SecondsToBuild(room, SharedManager.CurrentTime())
            : 0, panel.RushCraftingQueue, () => panel.ammoCraftingMenuRushCostText.Text);
    }

    /// <summary>The gauge lacks the boost that was spent on finishing the training.</summary>
    private Work Boost()
    {
        // This training is finished with the stored boost still in place, unlike in the training
        // case, so that the gauge has something missing afterwards.
        var training = Training();
        Approach(training);
        Finish(training);
        MenuPanelController.CloseAllMenuPanels();
        var panel = Open<BoostGaugeMenuPanel>(static _ => { });
        // What is left here is an amount and not a time: the cap minus the content, which is zero
        // for a full gauge.
        return new Work(static () => BoostGaugeUI.GetBoostGaugeCap() - BoostGaugeUI.GetBoostGaugeAmount(),
            () => game.Click(panel.vorazirRefillButton.Object),
            () => Number.Match(panel.vorazirRefillButtonText.Text).Value);
    }

    private Work OnTheMap(Haste haste)
    {
        game.Ask($"/TestService/Arrive?starSystemId={Slipway}");
        game.ComeBackAfter(TimeSpan.Zero);
        game.Click("Galaxy");
        game.Game.Frames(200);
        var (map, view) = (GalaxySceneController.Instance!, GalaxySceneView.Instance!);
        if (haste == Haste.Mining)
        {
            var rock = GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers()
                .Find(static marker => marker is { MarkerType: MarkerType.Mining, IsCompleted: false })!;
            // The marker is looked up by id at each call, so the remaining time comes from the map
            // as it is now.
            return new Work(() => GalaxyManager.Instance.galaxyMap.GetMarkerById(rock.StarSystemMarkerId)!
                .CompletionTimeRemaining, () => view.markers.RushMarker(rock));
        }
        // Nothing is started for this case: the exploration has to be running since the arrival at
        // Slipway.
        if (haste == Haste.Exploration)
            return new Work(static () => GalaxyManager.GetStarSystemExplorationTimeRemaining(Slipway),
                view.voyage.RushExplorationClicked);
        // The star's place on the map is turned into a window point, as the hand clicks in window
        // coordinates.
        game.Click(map.gameCamera.ToScreen(map.map.Node(Haven)!.Object.Position));
        game.Game.Frames(60);
        game.Click("Travel");
        return new Work(static () => Ship is { IsTraveling: true } ship ? ship.NextStarSystemTravelTimeRemaining : 0,
            view.voyage.RushTravelRequested);
    }

    private T Open<T>(Action<T> fill)
        where T : MenuPanel
    {
        MenuPanelController.Open(fill);
        game.Settle();
        // Found by its type after settling; the result is null if no such panel is open by then.
        return MenuPanelController.GetOpenMenuPanelOfType<T>()!;
    }

    private void Fly(string captain, string rewards)
    {
        game.Ask("/TestService/Fly?captain=" + captain);
        // The extra 50 cover the price of a rush in the cases that are not free.
        game.Give(rewards + "|vorazir:50");
    }

    /// <summary>What a player can finish at once.</summary>
    /// <param name="Left">The seconds until it ends by itself.</param>
    /// <param name="Price">The price on its screen, unless a question names it.</param>
    private sealed record Work(Func<double> Left, Action Rush, Func<string>? Price = null);
}
