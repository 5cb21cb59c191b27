using System.Globalization;
using Quorvane.Game;
using Quorvane.Server;
using Quorvane.Server.Tests;

namespace Quorvane.Bench;

/// <summary>A player who makes short sequences of calls again and again, and a friend who helps.</summary>
internal sealed class RoundWalker : IDisposable
{
    private const int Repeats = 8, MaxLength = 5, Tries = 30, Trials = 200;

    /// <summary>
    /// One call in this many has nothing to do with the others, and one in this many is the friend's.
    /// </summary>
    private const int Strangers = 12, Friends = 6;

    /// <summary>Calls about one thing, by their names without a version.</summary>
    private static readonly string[][] Topics =
    [
        ["BuyMissile", "SetTargetManufactureString", "RebuildAmmo", "DeleteAmmo", "RemoveRoom"],
        [
            "BuyRoom", "UpgradeRoom", "SetSkin", "CollectAllResources", "CollectResources",
            "SpeedUpRoomConstructionUsingBoostGauge"
        ],
        [
            "RemoveRoom", "SwapRoom", "GetShipLayout", "SaveShipLayout", "CollectAllResources", "CollectResources",
            "Refill"
        ],
        [
            "AddItemIdToRoom", "MoveItemIdToRoom", "UpdateItemIdsForRoom", "CombineItem", "RepairBrokenModules",
            "DeleteItem"
        ],
        ["WearItem", "UnequipItems", "DeleteItem", "SellItem", "GiftItem", "DeleteCharacter", "GiveCharacter"],
        ["AddResearch", "SpeedUpResearchUsingBoostGauge", "SpeedUpResearchUsingCredits", "RemoveRoom"],
        [
            "AddTraining", "SpeedUpTrainingUsingCredits", "SpeedUpTrainingUsingBoostGauge", "MoveCharacterToRoom",
            "ActivateItem"
        ],
        [
            "GiveCharacter", "BorrowCharacter", "ExtendDonatedCharacterDuration", "LeaveAlliance", "CreateAlliance",
            "WearItem", "SetMembership"
        ],
        ["SellItem", "Purchase", "CollectReward", "ConvertVorazirToItem", "DeleteItem", "CombineItem"],
        [
            "DonateItems", "DonateVorazir", "ConvertVorazirToSupply", "InteractWithStarbaseRoom",
            "CollectInfrastructureRewards", "UpgradeInfrastructure"
        ],
        ["CombineItem", "DeleteItem", "ConsumeItem", "ActivateItem", "RedeemItem", "ConvertVorazirToItems"],
        [
            "PrestigeCharacters", "ConsumeCharacter", "SpeedUpEgg", "Draw", "DeleteCharacter", "UpgradeCharacter",
            "BlendCharacter"
        ],
        [
            "UpgradeShip", "TransformShip", "SpeedUpShipConstructionUsingBoostGauge", "SpeedUpShipHp",
            "UpdateShipSkin", "CustomiseShip"
        ],
        [
            "JoinChallenge", "CollectReward", "PurchaseCatalog", "BuyReward", "RushToNextTier",
            "CollectTaskCompletion", "RerollDailyTask"
        ],
        [
            "GoTo", "SpeedUpTravelling", "SpeedUpExploring", "CollectExplorationReward", "CollectMarker",
            "PurchaseFromMarker", "SpeedUpMining"
        ],
    ];

    /// <summary>What undoes a call, or brings back what it has cost.</summary>
    private static readonly Dictionary<string, string> Undoing = new()
    {
        ["SetTargetManufactureString"] = "RebuildAmmo", ["RebuildAmmo"] = "BuyMissile", ["BuyMissile"] = "BuyMissile",
        ["BuyRoom"] = "CancelRoomUpgrade", ["UpgradeRoom"] = "CancelRoomUpgrade", ["SetSkin"] = "CancelRoomUpgrade",
        ["RemoveRoom"] = "MoveRoom", ["GetShipLayout"] = "MoveRoom", ["SwapRoom"] = "SwapRoom",
        ["AddItemIdToRoom"] = "RemoveItemIdFromRoom", ["MoveItemIdToRoom"] = "MoveItemIdToRoom",
        ["WearItem"] = "RemoveItem", ["AddResearch"] = "CancelResearch", ["AddTraining"] = "CancelTraining",
        ["LeaveAlliance"] = "JoinAlliance", ["JoinAlliance"] = "ApproveApplicant", ["SellItem"] = "Purchase",
        ["Purchase"] = "CollectReward", ["JoinChallenge"] = "JoinChallenge", ["TransformShip"] = "TransformShip",
    };

    /// <summary>Research, crew that can be merged, gear, and modules, spent ones too.</summary>
    private const string Goods = "research:212|character:12|character:12|character:12|character:13"
        + "|item:40x1|item:45x1|item:50x2|item:51x1|item:58x5|item:60x20";

    /// <summary>Fields that the server can do without.</summary>
    private static readonly Dictionary<string, string[]> Optional = new()
    {
        ["BuyMissile"] = ["itemDesignString", "targetItemDesignString", "manufactureStartDate"],
        ["SetTargetManufactureString"] = ["targetItemDesignString"], ["ActivateItem"] = ["targetId"],
        ["Purchase"] = ["allowConversion"], ["PurchaseCatalog"] = ["allowConversion"],
        ["PurchaseFromMarker"] = ["vorazirConversion"],
    };

    /// <summary>
    /// Calls that change something, by name: without battles, which take time, and coins, which float by only so often
    /// a day.
    /// </summary>
    private static readonly Dictionary<string, string> Paths = AnyCall.Paths
        .Where(static path => ActionList.Find(path) is { IsReadOnly: false, Open: false }
            && !path.StartsWith("/BattleService", StringComparison.Ordinal) && path != "/UserService/AddVorazir2")
        .GroupBy(ActionList.RootOf).ToDictionary(static same => same.Key, static same => same.First());

    public static readonly string[] Names = [.. Paths.Keys];

    /// <summary>The calls that belong with others about the same thing.</summary>
    public static readonly string[] Related = [.. Names.Intersect(Topics.SelectMany(static topic => topic)
        .Concat(Undoing.Values))];

    /// <param name="Made">Fields that name what the sequence itself makes, by its place among the new ones.</param>
    private sealed record Step(string Name, TestPlayer Who, Dictionary<string, string> Fields,
        List<(string Field, string Kind, long Place)> Made, string Answer)
    {
        public bool IsRefused => AnyCall.IsRefused(Answer);

        public override string ToString() =>
            $"{Name}({string.Join(' ', Fields.Select(static field => $"{field.Key}={field.Value}"))})";
    }

    private readonly TestServer server = new(isStill: true);
    private readonly DirectCall calls;
    private readonly TestPlayer player, friend;
    private readonly Random random;
    private readonly Dictionary<TestPlayer, CallValues> values = [];
    private readonly Dictionary<string, (int Row, int Column)> places = [];

    /// <summary>What each player's rooms can build, and what they can become.</summary>
    private readonly Dictionary<TestPlayer, Dictionary<string, string[]>> queues = [], upgrades = [];

    /// <summary>
    /// The fields that the server has asked for, by the names of the calls. Few rooms can become another one, so the
    /// new one is chosen before the room.
    /// </summary>
    private readonly Dictionary<string, string[]> needed = new() { ["UpgradeRoom"] = ["upgradeRoomDesignId"] };

    /// <summary>Values with which the player's calls changed something, so they fit each other.</summary>
    private readonly Dictionary<string, List<Dictionary<string, string>>> fitting = [];

    /// <summary>The things that the calls of a sequence are about, by the names of their ids.</summary>
    private readonly Dictionary<string, string> chosen = [];
    private int[] players = [];
    private int fleet;
    private Ask turn = null!;
    private Store store = null!;
    private Snapshot kept = null!;
    private Wealth start = null!;

    public RoundWalker(int seed, bool isAboard)
    {
        (random, calls) = (new Random(seed), new DirectCall(server));
        (player, friend, _) = RichWorld.Settle(server);
        server.As(player, ask =>
        {
            fleet = ask.Player.AllianceId;
            players = [player.Id, friend.Id, Starbases.IdOf(ask, fleet)];
            return true;
        });
        // The ship is another one, with more room, once the call has ended.
        server.As(player, ask =>
        {
            RichWorld.Equip(ask, Goods);
            Equip(isAboard ? ask.Of(players[2]) : ask);
            return true;
        });
        server.Pass(TimeSpan.FromHours(1));
        if (isAboard) player.LogIn(aboard: true);
    }

    /// <summary>Sequences that make players rich, by their calls.</summary>
    public Dictionary<string, string> Found { get; } = [];

    /// <summary>The calls that have changed something.</summary>
    public HashSet<string> Done { get; } = [];

    public void Dispose()
    {
        calls.Dispose();
        server.Dispose();
    }

    /// <summary>Looks for values with which some calls change something.</summary>
    public void Learn(IEnumerable<string> names) => Act(() =>
    {
        foreach (var (who, other) in ((TestPlayer, TestPlayer)[])[(player, friend), (friend, player)])
        {
            values[who] = ValuesFor(who, turn.Of(who.Id), other);
            // A first call brings what was due.
            calls.Send("/RoomService/ListRoomsViaAccessToken", who, []).GetAwaiter().GetResult();
        }
        // One trader waits where the player is.
        if (Markers.RenewAndList(turn).Find(static each => each.MarkerType == MarkerType.MerchantShip) is { } trader)
        {
            (trader.NextStarSystemId, trader.MovementType) = (turn.Ship.NextStarSystemId, MovementType.None);
            Markers.Save(turn, trader);
        }
        store.Commit();
        kept = new Snapshot(store);
        start = Look();
        store.Undo();
        foreach (var name in names)
        {
            calls.Reseed(0);
            Learn(name);
        }
    });

    /// <summary>Takes over what the walker of a world like this one has learned.</summary>
    public void Learn(RoundWalker other)
    {
        calls.Learn(other.calls);
        foreach (var (name, known) in other.fitting) fitting.TryAdd(name, [.. known]);
    }

    public void Walk(int sequences) => Act(() =>
    {
        for (var sequence = 0; sequence < sequences; sequence++)
        {
            calls.Reseed(sequence);
            Try(Any(Topics));
        }
    });

    /// <summary>Everything happens in one turn of the server.</summary>
    private void Act(Action work) => server.As(player, ask =>
    {
        (turn, store) = (ask, TestServer.StoreOf(ask));
        calls.Begin(ask);
        work();
        return true;
    });

    /// <summary>
    /// Research, so that newer kinds replace older ones; one of each room that gathers, builds, burns or stores
    /// something, at its best; and stores with room for more.
    /// </summary>
    private static void Equip(Ask ask)
    {
        foreach (var research in Designs.All<ResearchDesign>().SkipLast(9)
            .Where(research => !ask.Researches.Exists(known => known.ResearchDesignId == research.ResearchDesignId)))
            Rewards.Give(ask, new QVResourceGroup(CurrencyType.Research, 1, research.ResearchDesignId), []);
        foreach (var design in Designs.All<RoomDesign>().Where(static room => Production.Gathers(room)
                || room.IsAmmoRoom || room.RefillCost.Count > 0 || room.RoomType == RoomType.Storage)
            .GroupBy(static room => room.RootRoomDesignId)
            .Select(static line => line.MaxBy(static room => room.Level)!))
            ask.Save(new QVMainRoom
            {
                RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Normal, Row = 1,
                Column = 1, ManufactureStartDate = ask.Now, CapacityUsed = design.Capacity,
            });
        foreach (var blender in ask.Ship.QVMainRooms.Where(static room => room.RoomType == RoomType.Recycling))
        {
            blender.CapacityUsed = Rooms.DesignOf(blender).Capacity / 2;
            ask.Save(blender);
        }
        // All others have learned everything.
        if (ask.Ship.QVMainCharacters.LastOrDefault() is { } beginner)
        {
            (beginner.Level, beginner.Xp) = (1, 1_000_000);
            ask.Save(beginner);
        }
        var ship = ask.ReadShip()!;
        foreach (var item in ship.QVMainItems)
        {
            if (item.ItemDesignId == QVResourceGroup.GasItemDesignId) item.Quantity = ship.GasCapacity / 2;
            else if (item.ItemDesignId == QVResourceGroup.MineralItemDesignId) item.Quantity = ship.MineralCapacity / 2;
            else if (item.ItemDesign?.ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android)
                item.Quantity = 1;
            ask.Save(item);
        }
    }

    private CallValues ValuesFor(TestPlayer who, Ask ask, TestPlayer other)
    {
        var names = RichWorld.Names(ask, other.Id, store);
        var rooms = ask.Ship.QVMainRooms.DistinctBy(static room => room.RoomDesignId).ToList();
        foreach (var room in rooms) places[$"{room.RoomId}"] = (room.Row, room.Column);
        queues[who] = rooms.Where(static room => room.RoomDesign is { IsAmmoRoom: true })
            .ToDictionary(static room => $"{room.RoomId}", static room => Queues(room.RoomDesign!));
        upgrades[who] = rooms.Select(room => (room.RoomId, Next: Designs.All<RoomDesign>()
                .Where(next => RoomUpgrades.Follows(Rooms.DesignOf(room), next)).ToList()))
            .Where(static room => room.Next.Count > 0).ToDictionary(static room => $"{room.RoomId}",
                static room => room.Next.Select(static next => $"{next.RoomDesignId}").ToArray());
        // The last one is the starbase's printer, from which all members take.
        names["RoomId"] = [.. rooms.Select(static room => $"{room.RoomId}"), names["RoomId"][^1]];
        // A game collects everything that it knows of.
        names["amount"] = ["1000000"];
        names["allianceName"] = names["newName"];
        names["StarSystemInfrastructureId"] = [.. Systems.All(ask)
            .SelectMany(static star => star.StarSystemInfrastructures)
            .Select(static building => $"{building.StarSystemInfrastructureId}")];
        // Half of the skins are the first look.
        names["SkinId"] = [.. names["SkinId"].Select(static _ => "0"), .. names["SkinId"]];
        names["ammoCategory"] = [nameof(AmmoCategory.None), nameof(AmmoCategory.Ammo)];
        names["skinType"] = [nameof(SkinType.RoomSkin), nameof(SkinType.ItemSkin)];
        return new CallValues(names, "1", "0", "2", "5", "10", "100");
    }

    /// <summary>
    /// Each reason why a call is refused shows how far it came: from there one value after another is changed.
    /// </summary>
    private void Learn(string name)
    {
        var (reached, state) = (new Dictionary<string, Dictionary<string, string>>(), State());
        store.Change("savepoint sequence");
        for (var trial = 0; trial < Trials; trial++)
        {
            chosen.Clear();
            Dictionary<string, string> like = reached.Count == 0 ? [] : new(Any([.. reached.Values]));
            if (like.Count > 0) like.Remove(Any([.. like.Keys]));
            var step = Make(name, player, like);
            if (step.IsRefused)
            {
                reached.TryAdd(step.Answer, step.Fields);
                // No value would change that.
                if (step.Fields.Count == 0) break;
                continue;
            }
            if (State() != state) Keep(step);
            // What a call has kept takes long to undo.
            if (!Restore() || fitting.ContainsKey(name)) return;
            store.Change("savepoint sequence");
        }
        Restore();
    }

    private void Keep(Step step)
    {
        Done.Add(step.Name);
        // What a sequence makes is gone after it.
        if (step.Who != player || step.Made.Count > 0) return;
        if (!fitting.TryGetValue(step.Name, out var known)) fitting[step.Name] = known = [];
        known.Add(new(step.Fields));
    }

    private void Try(string[] topic)
    {
        chosen.Clear();
        store.Change("savepoint sequence");
        var (sequence, before, state) = (new List<Step>(), start, State());
        for (var tries = 0; tries < Tries && sequence.Count < MaxLength; tries++)
        {
            var (name, who) = (Next(topic, sequence.LastOrDefault()), random.Next(Friends) == 0 ? friend : player);
            // Later calls are about the things of the first one.
            var like = who == player && random.Next(chosen.Count == 0 ? 2 : 6) == 0
                && fitting.TryGetValue(name, out var known) ? Any(known) : [];
            var step = Make(name, who, like);
            if (step.IsRefused || State() is var changed && changed == state)
            {
                if (sequence.Count == 0) chosen.Clear();
                continue;
            }
            sequence.Add(step);
            state = changed;
            Keep(step);
            var now = Look();
            if (now.GrownSince(before).Length > 0)
            {
                store.Change("savepoint again");
                if (Grows(sequence, now).Length > 0)
                {
                    AddFound(sequence);
                    return;
                }
                if (!calls.End("rollback to again")) break;
                before = now;
            }
        }
        Restore();
    }

    private string Next(string[] topic, Step? last)
    {
        if (random.Next(Strangers) == 0) return Any(Names);
        return last != null && random.Next(4) > 0 && Undoing.TryGetValue(last.Name, out var undoing)
            ? undoing
            : Any(topic);
    }

    /// <summary>Notes a sequence without the calls that it doesn't need.</summary>
    private void AddFound(List<Step> sequence)
    {
        for (var i = sequence.Count - 1; i >= 0; i--)
        {
            List<Step> rest = [.. sequence[..i], .. sequence[(i + 1)..]];
            if (rest.Count > 0 && GrowthOf(rest).Length > 0) sequence = rest;
        }
        Found.TryAdd(string.Join(' ', sequence.Select(static step => step.Name).Distinct().Order()),
            $"{GrowthOf(sequence)} by {string.Join(", ", sequence)}");
        Restore();
    }

    private string GrowthOf(List<Step> sequence)
    {
        Restore();
        store.Change("savepoint sequence");
        return Grows(sequence, start);
    }

    /// <summary>
    /// Makes a sequence eight times, and returns what grows each time; empty if the growth ends. The times are looked
    /// at in pairs, since one may change back what the other has changed.
    /// </summary>
    private string Grows(List<Step> sequence, Wealth before)
    {
        var grown = "";
        for (var made = 1; made <= Repeats; made++)
        {
            var newest = sequence.SelectMany(static step => step.Made).Select(static made => made.Kind).Distinct()
                .ToDictionary(static kind => kind, kind => Newest(kind));
            foreach (var step in sequence)
            {
                foreach (var (field, kind, place) in step.Made) step.Fields[field] = $"{newest[kind] + place}";
                calls.Send(Paths[step.Name], step.Who, step.Fields).GetAwaiter().GetResult();
            }
            if (made % 2 == 1) continue;
            var now = Look();
            grown = now.GrownSince(before);
            if (grown.Length == 0) return "";
            before = now;
        }
        return grown;
    }

    /// <summary>Makes a call with the values of a similar one, and random others.</summary>
    private Step Make(string name, TestPlayer who, Dictionary<string, string> like)
    {
        var (fields, optional) = (new Dictionary<string, string>(), Optional.GetValueOrDefault(name, []));
        foreach (var field in optional.Where(_ => random.Next(4) > 0).Concat(needed.GetValueOrDefault(name, [])))
            fields[field] = Fitting(field);
        var answer = calls.Make(Paths[name], who, fields, Fitting).GetAwaiter().GetResult();
        if (AnyCall.IsRefused(answer)) return new Step(name, who, fields, [], answer);
        needed[name] = [.. fields.Keys.Except(optional)];
        var made = new List<(string, string, long)>();
        foreach (var (field, value) in fields)
        {
            if (values[who].IdOf(field) is not { } id
                    || !long.TryParse(value, CultureInfo.InvariantCulture, out var number))
                continue;
            var place = number - Newest(id[..^2], "kept_counts");
            if (place > 0 && number <= Newest(id[..^2])) made.Add((field, id[..^2], place));
        }
        return new Step(name, who, fields, made, answer);

        string Fitting(string field)
        {
            var id = values[who].IdOf(field);
            // Merging crew and moving things takes two different ids of the same kind.
            var isSecond = id != null && fields.Keys.Any(other => values[who].IdOf(other) == id);
            if (!like.TryGetValue(field, out var value))
                return isSecond ? values[who].Any(id!, random) : Value(who, field);
            if (id != null && !isSecond) chosen[id] = value;
            return value;
        }
    }

    /// <summary>Most often the same thing as in the calls before it, or what they have made.</summary>
    private string Value(TestPlayer who, string field)
    {
        if (field.Contains("Date", StringComparison.Ordinal))
            return $"{turn.Now.AddSeconds(Any([-200, -100, -6, 0, 4, 5, 6])):s}";
        if (field.EndsWith("DesignString", StringComparison.OrdinalIgnoreCase))
            return random.Next(2) == 0 ? "" : ForRoom(queues[who]);
        if (field == "upgradeRoomDesignId") return ForRoom(upgrades[who]);
        if (field is "row" or "column" && places.TryGetValue(chosen.GetValueOrDefault("RoomId", ""), out var place))
            return $"{(field == "row" ? place.Row : place.Column)}";
        if (field == "id") field = Any(["RoomId", "RoomId", "ItemId"]);
        // Lists may be empty.
        if (field.EndsWith("Ids", StringComparison.Ordinal) && random.Next(2) == 0) return "";
        if (values[who].IdOf(field) is not { } id) return values[who].Any(field, random);
        if (random.Next(2) == 0 && Newest(id[..^2]) is var newest && newest > Newest(id[..^2], "kept_counts"))
            return $"{newest}";
        if (!chosen.TryGetValue(id, out var same) || random.Next(8) == 0)
            chosen[id] = same = values[who].Any(id, random);
        return same;
    }

    /// <summary>
    /// Something for the chosen room. If there is nothing for it, a room for which there is something takes its place.
    /// </summary>
    private string ForRoom(Dictionary<string, string[]> known)
    {
        if (known.Count == 0) return "";
        if (!known.TryGetValue(chosen.GetValueOrDefault("RoomId", ""), out var some))
            (chosen["RoomId"], some) = Any([.. known]);
        return Any(some);
    }

    /// <summary>All kinds that a room builds, and more often those that a newer one has replaced.</summary>
    private static string[] Queues(RoomDesign maker)
    {
        var kinds = Designs.All<ItemDesign>().Where(maker.Builds).ToList();
        var older = kinds.FindAll(kind => kinds.Exists(other => other.ParentItemDesignId == kind.ItemDesignId));
        return [.. kinds.Concat(older).Concat(older).Select(static kind => $"{kind.ItemDesignId}x10")];
    }

    /// <summary>The id of the newest record of a kind.</summary>
    private long Newest(string kind, string table = "counts") =>
        store.First<long>($"select count from {table} where owner = 0 and name = $0 and day = 0", kind);

    /// <summary>Everything that the players have, to see whether a call has changed anything.</summary>
    private string State() => string.Concat(store.All<string>(
        "select text from records where owner in ($0, $1, $2, $3, $4)", players[0], players[1], players[2],
        Server.World.OfFleet(fleet), Market.Owner(turn)));

    private Wealth Look() => new(calls.Ask(), players, fleet);

    /// <summary>Returns false if a call has kept something, which takes long to undo.</summary>
    private bool Restore()
    {
        var isWhole = calls.End("rollback to sequence");
        store.Undo();
        if (isWhole) return true;
        kept.Restore();
        return false;
    }

    private T Any<T>(IReadOnlyList<T> among) => among[random.Next(among.Count)];
}
