using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

// Benchmarks compile this file, too, and see the program's own Hand.
using Hand = Kit.Hand;

/// <summary>
/// Taps, collects, moves and rebuilds without waiting. Answers come up to a few seconds late: not by the machine's
/// clock, but after the hand has done something else, so a slow machine changes little.
/// </summary>
internal sealed class HastyHand : IDisposable
{
    private const int StepsPerRush = 30, StepsPerSupply = 300;
    private const string Goods = "item:40x2|item:42x1|item:70x2|item:90x1|vorazir:300|gas:3000|mineral:3000";

    private readonly HomeGame home = new();
    private readonly Random random;
    private readonly Action[] actions;
    private readonly HashSet<string> panels = [];
    private TaskCompletionSource way = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public HastyHand(int seed)
    {
        random = new Random(seed);
        home.Hand.MayMiss = true;
        home.Ask("/TestService/Fly?captain=Zero");
        home.Give("character:12|character:13");
        actions =
        [
            Collect, Collect, () => Move(Any(Ship.Rooms)), () => Move(Any(Mines)), () => Move(Any(Mines)),
            () => Upgrade(Any(Ship.Rooms)), () => Store(Any(Ship.Rooms)), Fit, Dress, Undress, MarkAsFavorite, Buy,
            ThrowAway,
        ];
    }

    private static List<QVMainRoom> Mines =>
        [.. Ship.QVMainRooms.Where(static room => room.RoomDesign is { } design && Production.Gathers(design))];
    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    /// <summary>What was done last, to help find the cause of a difference.</summary>
    public List<string> Diary { get; } = [];

    public void Play(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            if (i % StepsPerRush == 0) Rest(isSupplied: i % StepsPerSupply == 0);
            Act();
            if (MenuPanelController.GetVisibleMenuPanel() is { } panel) panels.Add(panel.GetType().Name);
            // Nobody quits yet.
            GameController.WantsToQuit = false;
            home.Game.Frames(random.Next(12));
            if (random.Next(3) == 0 || Scenes.Current.ActiveName != "MainScene") Deliver();
            if (World.Current.Find<AlertPanel>() is { IsError: true } alert && alert.IsOpen())
                Note("REFUSED " + alert.message.Text);
        }
        Compare();
        Note($"{home.Server.Released} answers came late, {panels.Count} panels were open: {string.Join(", ", panels.Order())}");
        Assert.True(home.Server.Released > steps / 8 && panels.Count >= Math.Min(steps / 60, 20),
            $"Whoever does nothing loses nothing. {Diary[^1]}");
    }

    /// <summary>The rooms gather something for the next rush.</summary>
    private void Rest(bool isSupplied)
    {
        Compare();
        if (Scenes.Current.ActiveName == "MainScene")
        {
            if (isSupplied) home.Give(Goods);
            home.Pass(TimeSpan.FromMinutes(10));
        }
        way = new(TaskCreationOptions.RunContinuationsAsynchronously);
        home.Server.Trouble = _ => new Trouble(Until: way.Task);
    }

    /// <summary>Compares both sides once all answers have come.</summary>
    private void Compare()
    {
        home.Server.Trouble = static _ => null;
        way.TrySetResult();
        home.Settle();
        // Behind the picture of both ships a battle is about to open.
        home.Until(static () => Scenes.Current.ActiveName != "LoadingScene"
            && World.Current.Find<VSTransitionScreen>() is not { IsVisible: true });
        home.BothCountTheSame();
    }

    public void Dispose()
    {
        way.TrySetResult();
        home.Dispose();
    }

    private void Act()
    {
        var isHome = MainSceneController.Instance.OrNull() is { IsCurrent: true, gameReady: true }
            && home.Home.playerShipEntity.IsAlive();
        var isCovered = AlertController.IsAnyAlertOpen || MenuPanelController.IsMenuPanelOpen;
        if (isCovered && random.Next(4) == 0) home.Hand.Key(Key.Escape);
        else if (!isHome || isCovered || random.Next(4) == 0) PressSomething<Pressable>();
        else if (random.Next(12) == 0) home.Game.Frame(random.Next(10));
        else if (random.Next(5) == 0) Choose();
        else Any(actions)();
    }

    /// <summary>The actions that rooms and crew offer lead to most things that can be changed.</summary>
    private void Choose()
    {
        var ship = home.Home.playerShipEntity!;
        home.Hand.Click(home.Seen(Any<GameEntity>([.. ship.roomEntities, .. ship.characterEntities]).Object));
        home.Game.Frames(2);
        PressSomething<ActionButton>();
    }

    /// <summary>
    /// Lets through the answers that the server has ready. The next call in the line then leaves, and waits for its
    /// turn.
    /// </summary>
    private void Deliver()
    {
        for (var times = random.Next(1, 4); times > 0; times--)
        {
            home.Game.Until(() => !SimpleManager.IsAsking || home.Server.Held > 0);
            var (sent, last) = (way, home.Server.Released + home.Server.Held);
            way = new(TaskCreationOptions.RunContinuationsAsynchronously);
            sent.SetResult();
            home.Game.Until(() => home.Server.Released >= last);
            for (var i = 0; i < 5; i++, Thread.Sleep(1)) home.Game.Frame();
        }
    }

    /// <summary>Most buttons lie under a panel or a question, where no finger meets them.</summary>
    private void PressSomething<T>() where T : Component
    {
        var shown = World.Current.FindAll<T>().Select(static part => part.Get<Pressable>()).OfType<Pressable>()
            .Where(static button => button.IsRunning && button.IsUsable && button.Object.ActiveInScene
                && Hand.Middle(button.Object) is { X: >= 0 and < 1280, Y: >= 0 and < 720 }).ToArray();
        random.Shuffle(shown);
        foreach (var button in shown)
        {
            var at = Hand.Middle(button.Object);
            home.Hand.MoveTo(at);
            if (PointerRouter.Current.Over.OrNull()?.GetAbove<Pressable>() != button) continue;
            Note($"{MenuPanelController.GetVisibleMenuPanel()?.GetType().Name} {button.Object.Name} {string.Join(' ', button.Object.GetAll<Label>(includeInactive: false).Select(static label => label.Text))}");
            home.Hand.Click(at);
            return;
        }
    }

    private void Collect()
    {
        var before = (Ship.TotalMinerals, Ship.TotalGas);
        foreach (var room in home.Home.playerShipEntity!.roomEntities.OfType<RoomMainEntity>().ToList())
            room.CollectResources(true, true, true, true);
        Note($"collect {Ship.TotalMinerals - before.TotalMinerals} minerals, {Ship.TotalGas - before.TotalGas} gas");
    }

    private void Move(QVRoom room)
    {
        if (room.Locked || room.RoomDesign is not { } design) return;
        var places = (from row in Enumerable.Range(0,
            Ship.rows) from column in Enumerable.Range(0, Ship.columns) select (row, column)).ToArray();
        random.Shuffle(places);
        foreach (var (row, column) in places)
        {
            if (RoomSpace.Judge(Ship, design, row, column, room) is not { IsInvalid: false } verdict) continue;
            home.Home.rooms.Place(room, row, column, verdict.Swap);
            Note($"move {room.RoomName} to {column}, {row}");
            return;
        }
    }

    private void Upgrade(QVRoom room)
    {
        if (Ship.Rooms.Count(static other => other.constructing) >= ResearchManager.GetMaxConstructionLimit()) return;
        if (home.Home.playerShipEntity!.GetRoomEntityOnShipByID(room.RoomId) is not RoomMainEntity entity
                || RoomUpgrades.Of(room.RoomDesign!).FirstOrDefault() is not { } next)
            return;
        CostCheck.Cover(entity.Object, RoomPrices.Change(room.RoomDesign, next) is { } price ? [price] : [],
            () => home.Home.rooms.StartRoomUpgrade(entity, null, next, null, null));
        if (random.Next(2) == 0) RoomPlacement.RushConstruction(entity);
        Note($"upgrade {room.RoomName}");
    }

    private void Store(QVRoom room)
    {
        if (room.RoomStatus != RoomStatus.Normal || room.Locked) return;
        home.Home.rooms.StoreRoom(room);
        Note($"store {room.RoomName}");
    }

    /// <summary>Does what dropping a module on a room does.</summary>
    private void Fit()
    {
        var (room, modules) = (Any(Ship.QVMainRooms), Ship.QVMainItems.Where(static item =>
            item is { ItemDesign.ModuleType: not ModuleType.None, QuantityAvailable: > 0 }).ToList());
        if (modules.Count == 0 || room.RoomStatus != RoomStatus.Normal || room.Locked
                || room.ModuleItems.Count >= RoomEntity.ModulesFor(room.RoomDesign!))
            return;
        var item = Any(modules);
        room.ModuleItems = [.. room.ModuleItems, item];
        RoomManager.Instance.AddItemIdToRoom(room.RoomId, item.ItemId, AlertController.ReloadOnFailure);
        Note($"fit {item.ItemDesign!.ItemDesignName} to {room.RoomName}");
    }

    private void Dress()
    {
        var member = Any(Ship.QVMainCharacters);
        if (Ship.QVMainItems.FirstOrDefault(item => Wardrobe.CanWear(member, item)) is not { } piece) return;
        Wardrobe.Wear(member, piece);
        Note($"{member.CharacterName} puts on {piece.ItemDesign!.ItemDesignName}");
    }

    private void Undress()
    {
        if (Ship.QVMainCharacters.FirstOrDefault(static member => member.EquippedItems.Count > 0) is not { } member)
            return;
        Wardrobe.AskToTakeOffAll(member);
        Note($"{member.CharacterName} takes off all");
    }

    private void MarkAsFavorite()
    {
        var (member, done) = (Any(Ship.QVMainCharacters), ShortLivedCallback());
        AlertController.ShowWaitPanel("Please wait...");
        CharacterManager.Instance.SetCharacterFlags(member, (failure, _) => done(failure));
        Note($"mark {member.CharacterName}");
    }

    private void Buy()
    {
        var (goods, price) = (random.Next(1, 50).ToGasObject(),
            SharedManager.GetVorazirRequiredToPurchaseResources(50).ToVorazirObject());
        SharedManager.ConvertVorazirToResource(goods, price, new(home.Home.Object, static _ => { }));
        Note("buy gas");
    }

    private void ThrowAway()
    {
        if (Ship.QVMainItems.Where(static item => item is
            {
                QuantityAvailable: > 0,
                ItemDesign.ItemType: ItemType.Equipment
            }).ToList() is not { Count: > 0 } all)
            return;
        var (item, done) = (Any(all), ShortLivedCallback());
        AlertController.ShowWaitPanel("Please wait...");
        ItemManager.Instance.DeleteItem(item.ItemId, item.Quantity - 1, (failure, left) =>
        {
            left.ForEach(static each => Ship.AddItemToShip(each));
            done(failure);
        });
        Note($"throw away {item.ItemDesign!.ItemDesignName}");
    }

    /// <summary>A callback whose owner is often gone when the answer comes.</summary>
    private Action<QVServerMessage?> ShortLivedCallback()
    {
        var panel = new SceneObject("Passer").Add<Asker>();
        if (random.Next(2) == 0) panel.Object.Destroy();
        return panel.Heard;
    }

    private sealed class Asker : Component
    {
        public void Heard(QVServerMessage? failure)
        {
            AlertController.HideWaitPanel();
            AlertController.ReloadOnFailure(failure);
            Object.Destroy();
        }
    }

    private T Any<T>(IReadOnlyList<T> all) => all[random.Next(all.Count)];

    private void Note(string what) => Diary.Add($"{Scenes.Current.ActiveName}: {what}");
}
