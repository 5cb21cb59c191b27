using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a room gathers, and how it is taken out.</summary>
public partial class RoomMainEntity
{
    private bool isResting;

    /// <summary>The design that the laboratory was busy with when it last looked; 0 for none.</summary>
    private int researched;

    /// <summary>What lies in the room to be collected at this moment.</summary>
    public int Produced => ProducedAt(SharedManager.CurrentTime());

    private int ProducedAt(DateTime now)
    {
        if (Room is not { } room) return 0;
        // The map has no rooms that could end a construction, so it ends here. What the room held before is gone.
        if (room is QVMainRoom { Locked: false, HasConstruction: true, ConstructionTimeRemaining: <= 0 } own) own.FinishConstruction(now);
        return Production.Produced(room, now);
    }

    /// <summary>Begins to gather, to charge or to research, as the room's kind asks for.</summary>
    public void CheckRoomResources()
    {
        isResting = false;
        if (IsAtWork) Look();
    }

    public void StopResourceGeneration()
    {
        isResting = true;
        resourceObject.OrNone()?.Destroy();
        resourceObject = null;
    }

    public void StopProgressBarCoroutine(bool hide)
    {
        if (hide) ShowBar(0, 0);
    }

    public void UpdateManufactureProgressBar() => CheckRoomResources();
    public void StartResearchCheck() => CheckRoomResources();

    /// <summary>Takes what the room has gathered. What the store has no space for stays where it is.</summary>
    public void CollectResources(bool animate, bool notifyServer, bool updateResources, bool checkCapacity)
    {
        if (QVMainRoom is not { RoomDesign: { } design } room || shipEntity.OrNone()?.QVShip is not { } ship) return;
        // The server gets whole seconds. With a fraction the game would count more than the server gives.
        var now = XmlValues.WholeSecond(SharedManager.CurrentTime());
        Production.TakeCharges(room, now);
        var (amount, kind) = (ProducedAt(now), Production.Brings(design.ManufactureType));
        var space = checkCapacity ? SpaceFor(kind, ship) : int.MaxValue;
        if (amount < 1 || space < 1) return;
        // Purchases that are on their way may have emptied the server's store already. It would take more out of the
        // room than is shown here.
        var taken = Math.Min(amount, space);
        if (notifyServer) RoomManager.Instance.CollectResources(room.RoomId, taken, now);
        Production.Leave(room, amount - taken, now);
        if (updateResources) Add(kind, taken, ship);
        if (animate) SoundManager.Instance.PlaySound("collect.ogg");
        TakeAway(animate);
        TutorialManager.StepComplete(TutorialStep.CollectMineral);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    /// <summary>A tap on the goods. While there is no room for them it is meant for what lies behind.</summary>
    private void Collect(PointerEvent tap)
    {
        if (HasNoSpace)
        {
            IHomeScene.Current?.RoomInputEvent(Object, PointerKind.Click, tap);
            return;
        }
        CollectResources(true, true, true, true);
        NotificationController.UpdateResourceNotification();
    }

    /// <summary>Its store is full of what the room has gathered.</summary>
    private bool HasNoSpace => QVMainRoom is { SalvageItems.Count: 0, RoomDesign: { } design } && Production.Gathers(design)
        && shipEntity.OrNone() is { } ship && SpaceFor(Production.Brings(design.ManufactureType), ship.QVShip) < 1;

    /// <summary>More lies in the room than its store can take, which may be over full.</summary>
    public bool HoldsTooMuch => QVMainRoom?.RoomDesign is { } design && shipEntity.OrNone() is { } ship && Produced is > 0 and var held && held > SpaceFor(Production.Brings(design.ManufactureType), ship.QVShip);

    private void WatchProduction()
    {
        if (isResting || Room is not { RoomDesign: { } design } room || room.RoomStatus != RoomStatus.Normal) return;
        if (design.RoomType == RoomType.Bridge) ShowCollectAll();
        else if (design.RoomType != RoomType.Recycling && QVMainRoom?.SalvageItems is { Count: > 0 } goods) ShowSalvage(goods);
        else if (resourceObject.OrNone()?.Get<SalvageEntity>() != null) TakeAway(animate: false); // The salvage was collected elsewhere.
        else if (Production.Gathers(design)) ShowProduct(design, Produced);
        else if (design.ManufactureType == ItemType.Capacity) ShowBar(Production.Charges(room, SharedManager.CurrentTime()), design.Capacity);
        else if (design.RoomType == RoomType.Research) WatchResearch();
    }

    private void WatchResearch()
    {
        ResearchManager.CompleteWhatIsOver();
        var underWay = ResearchManager.GetCurrentResearch(false);
        var before = researched;
        researched = underWay?.ResearchDesignId ?? 0;
        // An open panel may have ended the research.
        hasNews |= before != 0 && researched != before && QVResearch.IsCompleted(before);
        if (underWay is { ResearchDesign: { } research } current) ShowBar(research.ResearchTime - current.ResearchTimeRemaining, research.ResearchTime);
        else ShowBar(0, 0);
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
