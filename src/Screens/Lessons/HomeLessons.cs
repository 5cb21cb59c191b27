using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Marks the things on the ship that lessons are about. Buttons and panels have their marks in their templates, or set
/// them themselves.
/// </summary>
public sealed class HomeLessons : HomePart
{
    private const double SearchInterval = 0.25;
    private const int ColumnsOfBridgeAndLift = 3;
    private const float Cell = (float)Grid.GRID_WIDTH;

    private SceneObject? place;

    private static bool IsAboutCrew => TutorialManager.ScreenLock
        && TutorialManager.CurrentStep is >= TutorialStep.SelectUpgradeCharacter and <= TutorialStep.CrewDescription
            or >= TutorialStep.SelectCharacterForAssigningJob and <= TutorialStep.PostAssigningCharacter2
            or TutorialStep.TapAICrew;

    private static ShipMainEntity? Ship() => Home.playerShipEntity.OrNull();

    protected override void OnStart() => Run(Watch());

    /// <summary>Keeps looking for things to mark, since rooms, crew and what they produce come and go.</summary>
    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Until(static () => Home.gameReady && TutorialManager.tutorialing && Ship() != null);
        TutorialManager.CatchUp();
        var reached = TutorialManager.CurrentStep;
        while (true)
        {
            // The last lessons have led the view to one crew member. It goes back to the whole ship.
            if (reached != TutorialManager.CurrentStep && TutorialManager.CurrentStep == TutorialStep.EndAITutorial)
                Home.EnvelopCanvasOverShip(scaleMod: 1, time: 0.5f);
            reached = TutorialManager.CurrentStep;
            var next = reached + 1;
            if (Ship() is { } ship) MarkCrew(ship);
            MarkRooms(next);
            TryAgain(next);
            FollowTimers();
            HideGoods();
            if (place.IsAlive() && !Home.rooms.IsPlacing) place.Destroy();
            yield return Wait.Seconds(SearchInterval);
        }
    }

    private static void MarkCrew(ShipMainEntity ship)
    {
        var laser = RoomsOf(RoomType.Laser).FirstOrDefault();
        var captain = ship.QVShip.PlayerQVCharacter;
        foreach (var member in ship.characterEntities.Where(static member => member.IsAlive()
            && member.CurrentRoom.IsAlive()))
        {
            // Crew that the player has to tap must not walk away.
            member.shouldWander = !IsAboutCrew;
            // Each figure is marked only once. A new mark would begin the next lesson before the player has done what
            // this one asks.
            if (member.Object.Get<TutorialObject>() is { } mark) mark.reference = laser?.Object;
            else if (member.Character == captain)
                TutorialObject.Mark(member.Object, TutorialStep.SelectUpgradeCharacter, TutorialStep.UpgradeDescription,
                    TutorialStep.CrewDescription);
            else TutorialObject.Mark(member.Object, laser?.Object, TutorialStep.SelectCharacterForAssigningJob,
                TutorialStep.DragCharacterToLaserRoom, TutorialStep.PostAssigningCharacter,
                TutorialStep.PostAssigningCharacter2);
        }
    }

    private void MarkRooms(TutorialStep next)
    {
        foreach (var bedroom in RoomsOf(RoomType.Bedroom))
            TutorialObject.Mark(bedroom.Object, TutorialStep.SelectBedRoom);
        // The player may have cancelled the construction that the lesson is waiting for.
        if (next == TutorialStep.WaitMineral && RoomsOf(RoomType.Laser).Count == 0)
            TutorialManager.DropTutorialStep(TutorialStep.WaitConstruction);
        if (!TutorialManager.tutorialing) return;
        var isPlacing = next == TutorialStep.PlaceMiningRoom && Home.rooms.IsPlacing;
        if ((isPlacing ? MarkPlace() : Find(next)) is { } thing) TutorialObject.Mark(thing, next);
    }

    /// <summary>
    /// Some lessons can't begin at once: minerals for the next ship come slowly, its name is shown for a while, and the
    /// next battle needs an intact hull.
    /// </summary>
    private static void TryAgain(TutorialStep next)
    {
        if (next is TutorialStep.UpgradeShipTapShop or TutorialStep.ExpShipUpgraded)
            Hud.shopButton.Get<TutorialObject>()?.runCallTutorial();
        if (next == TutorialStep.TapSecondMission) Hud.galaxyButton.Get<TutorialObject>()?.runCallTutorial();
    }

    /// <summary>Lessons that are waiting for something point to where the remaining time is shown.</summary>
    private static void FollowTimers()
    {
        if (TutorialManager.NeedsRepair)
            TutorialManager.UpdateFocusObjectOfPhase(Hud.hpRepairIcon.Object,
                TutorialStep.SecondBattleTapMissionButton);
        // The time until the next ship is shown below the closed hull, or among the notices if the hull is open.
        var time = Ship() is { IsClosed: true } ? World.Current.Find<ShipUpgradeTimer>()?.Object : null;
        TutorialManager.UpdateFocusObjectOfPhase(time ?? Hud.shipUpgradePanel, TutorialStep.ShipUpgradingExplaination);
    }

    /// <summary>Goods that are waiting to be collected would cover the crew that a lesson is about.</summary>
    private static void HideGoods()
    {
        foreach (var room in Ship()?.roomEntities ?? [])
            room.OrNull()?.resourceObject.OrNull()?.Active = !IsAboutCrew;
    }

    private static SceneObject? Find(TutorialStep next) => next switch
    {
        TutorialStep.WaitConstruction => RoomsOf(RoomType.Laser).Find(static room => room.Room!.constructing)?.Object,
        TutorialStep.WaitMineral => RoomsOf(RoomType.Laser).Find(static room => !room.Room!.constructing)?.Object,
        TutorialStep.CollectMineral =>
            RoomsOf(RoomType.Laser).Find(static room => room.resourceObject.IsAlive())?.Object,
        // A stowed captain can't be tapped, so the ship asks for the lesson, which is then skipped.
        TutorialStep.SelectUpgradeCharacter when Ship() is { QVShip.PlayerQVCharacter.RoomId: 0 } ship => ship.Object,
        TutorialStep.WaitBedroomUpgrade =>
            RoomsOf(RoomType.Bedroom).Find(static room => room.Room!.constructing)?.Object,
        TutorialStep.StartAITutorial => Ship()?.roomEntities.Find(static room =>
            room.RoomDesign?.RootRoomDesignId == TutorialManager.CommandCenter && !room.Room!.constructing)?.Object,
        TutorialStep.TapAICrew => Ship()?.characterEntities.Find(member => member.IsAlive()
            && member.Character is { IsAvailable: true, AICommandLimitReached: false } crew
            && crew.OwnerShipId == Ship()!.QVShip.ShipId)?.Object,
        _ => null,
    };

    private static List<RoomEntity> RoomsOf(RoomType type) =>
        Ship()?.roomEntities.FindAll(room => room.IsAlive() && room.RoomDesign?.RoomType == type && room.Room != null)
        ?? [];

    /// <summary>
    /// Marks the free cells nearest to those to the right of the bridge and its lift, unless they are already marked.
    /// </summary>
    private SceneObject? MarkPlace()
    {
        if (place.IsAlive()) return place;
        if (Ship() is not { } ship || Home.rooms.InHand is not { } design
                || RoomsOf(RoomType.Bridge).FirstOrDefault()?.Room is not { } bridge)
            return null;
        var free =
            from at in Enumerable.Range(0, ship.QVShip.rows * ship.QVShip.columns)
            let cell = (Row: at / ship.QVShip.columns, Column: at % ship.QVShip.columns)
            where RoomSpace.Judge(ship.QVShip, design, cell.Row, cell.Column, moving: null)
                is { IsInvalid: false, Swap: null }
            orderby Math.Abs(cell.Row - bridge.Row) + Math.Abs(cell.Column - bridge.Column - ColumnsOfBridgeAndLift)
            select cell;
        var (row, column) = free.FirstOrDefault();
        place = new SceneObject("Place", ship.Object) { Size = new Vector2(design.Columns, design.Rows) * Cell };
        place.LocalPosition = new Vector3((column + design.Columns / 2f) * Cell - (float)ship.Width / 2,
            (float)ship.Height / 2 - (row + design.Rows / 2f) * Cell, 0);
        place.Add<TutorialObject>().about = Home.rooms.Bar;
        return place;
    }
}
