/*
 * Handles pointer input on crew figures and inventory cards, and offers the actions for selected
 * crew and bedrooms. A click selects crew or opens a panel, while a drag creates the object in
 * hand, which follows the pointer each frame until the drag ends or PutBack removes it. The end of
 * a drag leads to storing, entering a room, or possibly firing, depending on what lies under the
 * pointer. Entering a room branches further into lending, borrowing through the fleet, or a plain
 * move. Paths that change who is aboard or where they serve finish by recomputing collection
 * bonuses and the resource panels.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Moves crew by hand: into rooms, and back into the player's list.</summary>
public sealed partial class CrewHandling : HomePart
{
    private readonly ShelfDrag shelf = new();
    /// <summary>
    /// Alive only during a drag. Other code tests it with IsAlive rather than for null, since the
    /// object can be destroyed while the field still refers to it.
    /// </summary>
    private CrewInHand? hand;

    [LivesWithOwner]
    private static ShipMainEntity? Ship => Home.playerShipEntity.OrNull();

    /// <summary>What the pointer does to a figure on the ship or to a card.</summary>
    public void CrewInputEvent(SceneObject button, PointerKind type, PointerEvent data)
    {
        if (button.Get<CharacterEntity>() is not { } crew) return;
        // Cards pass through the shelf first, which may turn the event into another kind; figures
        // on the ship use the kind as it came. The order of the cases matters, because the first
        // match wins.
        switch (crew is CharacterUIEntity ? shelf.Handle(button, type, data) : type)
        {
            // A click that arrives while crew is in hand is swallowed here, so it neither selects
            // nor opens anything.
            case PointerKind.Click when hand.IsAlive(): break;
            case PointerKind.Click when crew is CharacterUIEntity: CharacterMenuPanel.Open(crew.Object); break;
            // Matches only training that has run out: with a nonzero TrainingDesignId and 0
            // remaining the result is shown, but with 30 remaining the click falls to the plain
            // selection below.
            case PointerKind.Click when crew is CharacterMainEntity
            {
                Character:
                {
                    TrainingDesignId: not 0,
                    TrainingTimeRemaining: <= 0
                }
            } trained:
                ShowTraining(trained); break;
            case PointerKind.Click: Choose(crew); break;
            case PointerKind.BeginDrag when crew is CharacterUIEntity || Hud.selectedObject == button:
                BeginDrag(crew);
                break;
            // Without a live hand this case fails and the event can reach the room below, so a
            // room that was given the start of a drag is also given its end.
            case PointerKind.EndDrag when hand.IsAlive(): EndDrag(data); break;
            // A drag on crew that isn't selected belongs to its room, which moves if it is selected.
            case PointerKind.BeginDrag or PointerKind.EndDrag when crew.CurrentRoom.OrNull() is { } room:
                Home.RoomInputEvent(room.Object, type, data);
                break;
        }
    }

    /// <summary>
    /// The checks are independent, so one selection can yield several actions. An available member
    /// with TrainingDesignId 0 gets its training actions and Stow, while one in training gets no
    /// Stow.
    /// </summary>
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is CharacterMainEntity { Character: QVMainCharacter { IsAvailable: true } } member)
            foreach (var action in TrainingActions(member)) yield return action;
        if (selected
            is CharacterMainEntity { Character: QVMainCharacter { IsAvailable: false, IsOwnedByPlayer: true } } egg)
            yield return new(ActionPlace.Rush, "Finish", "icon.speedUp", ActionColor.Amber,
                () => AskToHatch(egg))
            { Cost = HatchPrice(egg) };
        if (selected
            is CharacterMainEntity { Character: QVMainCharacter { TrainingDesignId: 0, IsAvailable: true } } crew)
            yield return new(ActionPlace.Store, "Stow", "icon.box", ActionColor.Steel, () => Store(crew));
        if (selected is RoomEntity { CanPrestigeCharacters: true, RoomDesign.RoomType: RoomType.Bedroom } room
            && QVResearch.IsCompleted(CharacterManager.MergeResearch))
            yield return new(ActionPlace.Second, "Merge", "icon.crew", ActionColor.Green, () => AskToMerge(room))
            {
                Cost = room.MergeObstacle == null ? room.PrestigeCost.ToMineralObject() : null
            };
    }

    /// <summary>
    /// Ends the drag without moving the crew, and returns whether there was anything to put back.
    /// EndDrag uses it too, so the hand is cleared and drag mode switched off in one place.
    /// </summary>
    public override bool PutBack()
    {
        if (!hand.IsAlive()) return false;
        hand.Object.Destroy();
        hand = null;
        Drag(isOn: false);
        return true;
    }

    protected override void OnFrame()
    {
        if (hand.IsAlive()) hand.Follow(Home.mouseTracker.Position);
    }

    private static void Choose(CharacterEntity crew)
    {
        // Crew that is already selected returns here, so a repeated click doesn't play the sound
        // or report the tutorial step again.
        if (Hud.selectedObject == crew.Object) return;
        Hud.selectedObject = crew.Object;
        TutorialManager.StepComplete(TutorialStep.SelectCharacterForAssigningJob);
        if (crew.Character.CharacterDesign?.TapSoundFileId is > 0 and var sound) SoundManager.Instance.PlaySound(sound);
        crew.ShowBubbleAnimation();
    }

    private void BeginDrag(CharacterEntity crew)
    {
        // A second drag can't start while one is in hand, or the first object would be left
        // without a reference to destroy it.
        if (Ship is not { } ship || hand.IsAlive()) return;
        // Crew in training and eggs stay in their rooms. Those in the inventory, whose room was stowed, can go aboard.
        if (crew.Character is { RoomId: not 0 } member && (member.TrainingDesignId != 0 || !member.IsAvailable))
        {
            crew.ShowBubbleAnimation();
            return;
        }
        Drag(isOn: true);
        hand = CrewInHand.Take(Hud.selectionGhostLayerContainer, ship, crew);
        hand.Follow(Home.mouseTracker.Position);
    }

    private void EndDrag(PointerEvent data)
    {
        // All of this is read before PutBack, which destroys the hand that holds it.
        var crew = hand!.Moving;
        var room = hand.Room;
        var obstacle = hand.Obstacle;
        var isInSpace = hand.IsInSpace;
        PutBack();
        if (!crew.IsAlive()) return;
        // Lessons may be about the crew member that is dragged, and couldn't go on if it were stowed.
        if (IsInventory(data.Over) && !TutorialManager.IsDark) Store(crew);
        else if (!IsDisplay(data.Over) && room != null && room != crew.CurrentRoom) Enter(crew, room, obstacle);
        else
        {
            // Crew that was dropped nowhere useful, or on its own room, resumes wandering if it is
            // a figure aboard. Only a drop in space, clear of the display, goes on to the question
            // of firing.
            if (crew is CharacterMainEntity) crew.BeginWander(delay: 0);
            if (isInSpace && !IsDisplay(data.Over)) AskToFire(crew.Character);
        }
    }

    /// <summary>
    /// The order of the checks decides the outcome: lending to the office comes before any
    /// obstacle, then obstacles, then the permission, and only then does anything change.
    /// </summary>
    private static void Enter(CharacterEntity crew, RoomEntity room, string? obstacle)
    {
        if (Ship is not { } ship) return;
        if (room.Room?.RoomType == RoomType.Council && !UserManager.stationLogin
            && crew.Character is { IsOwnCrewNotDonated: true, IsTraining: false })
        {
            Lend(crew, room, ship);
            return;
        }
        // The obstacle found during the drag takes precedence; the ship is asked for a berth only
        // if there was none.
        if ((obstacle ?? ship.QVShip.BerthObstacle(crew.Character)) is { } reason)
        {
            AlertController.ShowAlert("Oops".Translate(), reason.Translate(), isError: true);
            return;
        }
        if (!UserManager.RequirePermission(static may => may.canDeployCrew)) return;
        if (!ship.QVShip.HasCharacter(crew.Character.CharacterId))
        {
            Deploy(crew, room, ship);
            return;
        }
        Hud.Deselect(Hud.selectedObject);
        CharacterManager.Instance.MoveCharacterToRoom(crew.Character.CharacterId, room.Room!.RoomId,
            AlertController.ReloadOnFailure);
        // The later steps use the entity returned here rather than the one that was dragged.
        var member = CharacterManager.Instance.MoveCrewToRoom(crew, room, ship);
        member.InitializeAnimation();
        RefreshCrewAndCounters();
        if (room.RoomDesign?.RoomType == RoomType.Laser)
            TutorialManager.StepComplete(TutorialStep.DragCharacterToLaserRoom);
        // The lesson asks for another drag, and only selected crew can be dragged.
        else if (TutorialManager.tutorialing && TutorialManager.currentStep == TutorialStep.DragCharacterToLaserRoom)
            Hud.selectedObject = member.Object;
    }

    /// <summary>Crew that was hired at home and has a bed appears beside it at once.</summary>
    internal static void Arrive(QVCharacter member)
    {
        // A member whose RoomId matches no room of the ship gets no figure.
        if (Ship is not { } ship || ship.roomEntities.Find(room => room.Room?.RoomId == member.RoomId) is not { } room)
            return;
        CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, room, member, Home.CrewInputEvent,
            showsStats: false);
        RefreshCrewAndCounters();
    }

    /// <summary>Brings a member's crew from the inventory to its post, aboard the starbase.</summary>
    private static void Deploy(CharacterEntity card, RoomEntity room, ShipMainEntity ship)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        AllianceManager.Instance.BorrowCharacter(card.Character.CharacterId, (error, guest) =>
        {
            AlertController.HideWaitPanel();
            if (error != null) AlertController.ShowRefusal(error);
            if (guest == null) return;
            // The ship or the room may have gone while the answer was awaited; then nothing is
            // shown.
            if (!ship.IsAlive() || !room.IsAlive()) return;
            if (card.IsAlive()) card.Object.Destroy();
            Hud.Deselect(Hud.selectedObject);
            // The answer may name another room than the one chosen: if it says 12 and the drop was
            // on 15, a move to 15 is requested, and RoomId is set to 15 before the figure is
            // created.
            if (guest.RoomId != room.Room!.RoomId)
                CharacterManager.Instance.MoveCharacterToRoom(guest.CharacterId, room.Room.RoomId,
                    AlertController.ReloadOnFailure);
            guest.RoomId = room.Room.RoomId;
            CharacterManager.Instance.CreateCrew(EntityCategory.Main, ship, room, guest, Home.CrewInputEvent,
                showsStats: false)
                .Get<CharacterEntity>()!.StartDonationTimer();
            RefreshCrewAndCounters();
        });
    }

    /// <summary>Crew that goes to the office serves the fleet for a day.</summary>
    private static void Lend(CharacterEntity crew, RoomEntity office, ShipMainEntity ship)
    {
        if (UserManager.Instance.user is not { AllianceId: not 0, AllianceMembership: > AllianceMembership.Candidate })
        {
            AlertController.ShowAlert("Fleet".Translate(), "Only crew lent to a fleet can work here.".Translate(),
                isError: true);
            return;
        }
        AlertController.ShowOptionPanel("Fleet".Translate(),
            "Lend {0} to your fleet for a day?".Filled(crew.Character.ShownName), () =>
            {
                AlertController.ShowWaitPanel("Please wait...".Translate());
                AllianceManager.Instance.DonateCharacter(crew.Character.CharacterId, error =>
                {
                    AlertController.HideWaitPanel();
                    if (error != null)
                    {
                        AlertController.ShowRefusal(error);
                        return;
                    }
                    // The loan has already succeeded at this point; only its display is skipped if
                    // the figure or the office is gone.
                    if (!crew.IsAlive() || !office.IsAlive()) return;
                    Hud.Deselect(Hud.selectedObject);
                    CharacterManager.Instance.MoveCrewToRoom(crew, office, ship).InitializeAnimation();
                    RefreshCrewAndCounters();
                });
            });
    }

    private static void Store(CharacterEntity crew)
    {
        // A card is not a CharacterMainEntity, so dropping one back on the inventory changes
        // nothing. The permission comes last and is required only when there is a figure to stow.
        if (Ship == null || crew is not CharacterMainEntity
                || !UserManager.RequirePermission(static may => may.canDeployCrew))
            return;
        Hud.Deselect(Hud.selectedObject);
        CharacterManager.Instance.MoveCharacterToRoom(crew.Character.CharacterId, roomId: 0,
            AlertController.ReloadOnFailure);
        CharacterManager.StoreCharacter(crew);
        RefreshCrewAndCounters();
        TutorialTips.ShowTip(TutorialTip.RemoveCrew);
    }

    /// <summary>
    /// A crew member was let go in space. Lessons need the whole crew, and a starbase has none of its own.
    /// </summary>
    private static void AskToFire(QVCharacter member)
    {
        if (TutorialManager.tutorialing || UserManager.stationLogin) return;
        if (member.LeavingObstacle is { } reason)
        {
            AlertController.ShowAlert(member.ShownName, reason.Translate(), isError: true);
            return;
        }
        AlertController.ShowOptionPanel("Fire Crew".Translate(),
            "Would you like to fire \"{0}\"?".Filled(member.ShownName), () =>
                CharacterManager.Instance.DeleteCharacter(member.CharacterId, error =>
                {
                    if (error != null) AlertController.ShowRefusal(error);
                    else if (Hud.IsAlive())
                    {
                        // The dismissed crew member takes no more orders. By now the player may have selected something
                        // else, which stays.
                        if (Hud.selectedObject.OrNull()?.Get<CharacterEntity>()?.Character == member)
                            Hud.Deselect(Hud.selectedObject);
                        Hud.UpdateInventories(refreshItems: true, refreshCrews: true);
                        RefreshCrewAndCounters();
                    }
                }));
    }

    /// <summary>Recomputes the bonus of crew from one collection that serves together.</summary>
    public void CheckCharacterCollections()
    {
        if (Ship is not { } ship) return;
        // Only living crew in a living room counts towards a bonus. The list is fixed once, so the
        // same crew is used for the calculation and for the update of each figure after it.
        var aboard = ship.characterEntities.Where(static crew => crew.IsAlive() && crew.CurrentRoom.IsAlive()).ToList();
        CollectionManager.Instance.ProcessCharacterCollections(aboard.Select(static crew => crew.Character),
            "MainScene");
        foreach (var crew in aboard) crew.CheckCollections("MainScene");
    }

    private static void RefreshCrewAndCounters()
    {
        Home.CheckCharacterCollections();
        Hud.UpdateAllResourcePanels();
    }
}
