using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The goods that a room gathers, and their collection.</summary>
public partial class RoomMainEntity
{
    private bool isResting;

    /// <summary>The design that the laboratory researched at the last look; 0 for none.</summary>
    private int researched;

    /// <summary>
    /// Counts the goods that can be collected from the room at this moment. A construction that is over is ended first.
    /// </summary>
    public int CountProduced() => CountProduced(SharedManager.CurrentTime());

    private int CountProduced(DateTime now)
    {
        if (Room is not { } room) return 0;
        // The map has no rooms that could end a construction, so it ends here. What the room held before is gone.
        if (room is QVMainRoom { Locked: false, HasConstruction: true, ConstructionTimeRemaining: <= 0 } own)
            own.FinishConstruction(now);
        return Production.Produced(room, now);
    }

    /// <summary>Begins to gather, charge or research, depending on the kind of room.</summary>
    public void CheckRoomResources()
    {
        isResting = false;
        if (IsAtWork) Look();
    }

    public void StopResourceGeneration()
    {
        isResting = true;
        resourceObject.OrNull()?.Destroy();
        resourceObject = null;
    }

    /// <summary>Only hides the bar: the room's one task updates it together with everything else.</summary>
    public void StopProgressBarCoroutine(bool hide)
    {
        if (hide) HideBar();
    }

    public void UpdateManufactureProgressBar() => CheckRoomResources();
    public void StartResearchCheck() => CheckRoomResources();

    /// <summary>
    /// Collects the goods that the room has gathered. Those for which the store has no space stay in the room.
    /// </summary>
    public void CollectResources(bool animate, bool notifyServer, bool updateResources, bool checkCapacity)
    {
        if (QVMainRoom is not { RoomDesign: { } design } room || shipEntity.OrNull()?.QVShip is not { } ship) return;
        // The server gets whole seconds. With a fraction the game would count more than the server gives.
        var now = XmlValues.WholeSecond(SharedManager.CurrentTime());
        Production.TakeCharges(room, now);
        var amount = CountProduced(now);
        var kind = Production.Brings(design.ManufactureType);
        var space = checkCapacity ? SpaceFor(kind, ship) : int.MaxValue;
        if (amount < 1 || space < 1) return;
        // Purchases that are on their way may already have emptied the server's store. It would take more out of the
        // room than is shown here.
        var taken = Math.Min(amount, space);
        if (notifyServer) RoomManager.Instance.CollectResources(room.RoomId, taken, now);
        Production.Leave(room, amount - taken, now);
        if (updateResources) Add(kind, taken, ship);
        if (animate) SoundManager.Instance.PlaySound("collect.ogg");
        RemoveCollectable(animate);
        TutorialManager.StepComplete(TutorialStep.CollectMineral);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    /// <summary>
    /// Collects the goods after a tap. If the store has no space for them, the tap goes to what is behind.
    /// </summary>
    private void Collect(PointerEvent tap)
    {
        if (HasNoSpace)
        {
            IHomeScene.Current?.RoomInputEvent(Object, PointerKind.Click, tap);
            return;
        }
        CollectResources(animate: true, notifyServer: true, updateResources: true, checkCapacity: true);
        NotificationController.UpdateResourceNotification();
    }

    /// <summary>Whether the store has no space for what the room gathers.</summary>
    private bool HasNoSpace =>
        QVMainRoom is { SalvageItems.Count: 0, RoomDesign: { } design } && Production.Gathers(design)
            && shipEntity.OrNull() is { } ship && SpaceFor(Production.Brings(design.ManufactureType), ship.QVShip) < 1;

    /// <summary>Whether the room holds more than the store can take, which may already be too full.</summary>
    public bool HoldsTooMuch => QVMainRoom?.RoomDesign is { } design && shipEntity.OrNull() is { } ship
        && CountProduced() is > 0 and var held
        && held > SpaceFor(Production.Brings(design.ManufactureType), ship.QVShip);

    private void WatchProduction()
    {
        if (isResting || Room is not { RoomDesign: { } design } room || room.RoomStatus != RoomStatus.Normal) return;
        if (design.RoomType == RoomType.Bridge) ShowCollectAll();
        else if (design.RoomType != RoomType.Recycling && QVMainRoom?.SalvageItems is { Count: > 0 } goods)
            ShowSalvage(goods);
        // The salvage was collected elsewhere.
        else if (resourceObject.OrNull()?.Get<SalvageEntity>() != null) RemoveCollectable(animate: false);
        else if (Production.Gathers(design)) ShowProduct(design, CountProduced());
        else if (design.ManufactureType == ItemType.Capacity)
            ShowBar(Production.Charges(room, SharedManager.CurrentTime()), design.Capacity);
        else if (design.RoomType == RoomType.Research) WatchResearch();
    }

    private void WatchResearch()
    {
        ResearchManager.CompleteWhatIsOver();
        var underWay = ResearchManager.GetCurrentResearch();
        var before = researched;
        researched = underWay?.ResearchDesignId ?? 0;
        // An open panel may have ended the research.
        hasNews |= before != 0 && researched != before && QVResearch.IsCompleted(before);
        if (underWay is { ResearchDesign: { } research } current)
            ShowBar(research.ResearchTime - current.ResearchTimeRemaining, research.ResearchTime);
        else HideBar();
    }

    private static int SpaceFor(CurrencyType kind, QVShip ship) => kind switch
    {
        CurrencyType.Mineral => ship.MineralCapacity - ship.TotalMinerals,
        CurrencyType.Gas => ship.GasCapacity - ship.TotalGas,
        CurrencyType.Supply => ship.SupplyCapacity - UserManager.Supplies,
        _ => int.MaxValue,
    };

    private static void Add(CurrencyType kind, int amount, QVShip ship)
    {
        switch (kind)
        {
            case CurrencyType.Mineral: ship.TotalMinerals += amount; break;
            case CurrencyType.Gas: ship.TotalGas += amount; break;
            case CurrencyType.Supply: UserManager.Supplies += amount; break;
            case CurrencyType.Vorazir: UserManager.Vorazir += amount; break;
        }
    }
}
