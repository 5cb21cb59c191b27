/*
 * Finds the rooms, missiles, craft, androids and modules that change nothing in battle. Each Trial
 * knows how to build a ship with the thing aboard and how to make the thing idle. Acting has Watch
 * record an idle battle, then repeats it with the same seed and the thing at work; the first
 * difference proves an effect. Rooms and androids are idled through the room's power setting when
 * the ship is built, the others by swapping their design in its table.
 */
using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// Everything that players can own for battles does something there. Each thing fights the same battles twice, once
/// idle: if nothing else in them changes, it never acts.
/// </summary>
internal static class ActAims
{
    /// <summary>
    /// The length is in frames. Watch looks once every FRAME_SIZE frames, so a run has no more than
    /// 120 looks.
    /// </summary>
    private const int Battles = 4, MaxBattleLength = 120 * BattleFrameController.FRAME_SIZE, Enough = 20, NoPower = 3;
    private const int Launcher = 5, Rack = 8001, Hangar = 17, HelperHangar = 8002, AndroidBay = 20;

    /// <summary>Makes a design idle, or restores it.</summary>
    private delegate void Switch(bool isIdle);

    [Aim("Everything a player can own has an effect in battle", TakesLong = true)]
    public static IEnumerable<string> Acting(BattleSession world)
    {
        var names = Trials().Select(static trial => trial.Name).ToList();
        var acts = new bool[names.Count];
        ParallelBattles.Run(names.Count, (session, at) =>
        {
            TrialShip.GivePower();
            // Built anew for each battle series and picked by position, so Trials must give the
            // same order every time, or results would go to the wrong names.
            var trial = Trials().ElementAt(at);
            for (var seed = 1; seed <= Battles && !acts[at]; seed++)
            {
                // Idle first, since its record is what the second run is held against. Switching
                // back comes before that run and also leaves the table restored for the next seed.
                trial.Switch(true);
                var idle = Watch(session.Captains, trial, seed, isIdle: true, null);
                trial.Switch(false);
                // Null means that the runs differed, so the thing acts and no further seeds are
                // needed.
                acts[at] = Watch(session.Captains, trial, seed, isIdle: false, idle) == null;
            }
        });
        return names.Where((_, at) => !acts[at]);
    }

    private static IEnumerable<Trial> Trials() => [.. Rooms(), .. Shots(), .. Crafts(), .. Androids(), .. Modules()];

    /// <summary>
    /// The ship is the same in both runs but for the room's orders, so there's no design to switch.
    /// </summary>
    private static IEnumerable<Trial> Rooms() =>
        from design in DesignTables.RoomDesigns.All
        where design.IsBattleRoom && design.Level == 1
        select new Trial(design.RoomName, (captains, isIdle) => TrialShip.Own(captains,
            TrialShip.Room(design.RoomDesignId, isIdle ? [NoPower] : RuleActions.First(design)),
            Stocks(design)), static _ => { });

    /// <summary>
    /// The check for other effects must come before they're cleared. A missile with a FireLength of
    /// 5 keeps its damage when idle, so its trial turns on the fire alone; one without effects
    /// loses its damage instead.
    /// </summary>
    private static IEnumerable<Trial> Shots() =>
        from item in Items(ItemType.Missile)
        let shot = item.MissileDesign!
        select Loaded(item, item.Rank > 0 ? Rack : Launcher, Swap(DesignTables.MissileDesigns, shot, static idle =>
        {
            // A missile without other effects is idle when it does no damage.
            if (idle.MissileEffect == MissileEffect.None && idle.EMPLength + idle.FireLength + idle.StunLength == 0)
                idle.SystemDamage = idle.HullDamage = idle.ShieldDamage = idle.CharacterDamage = 0;
            (idle.MissileEffect, idle.EMPLength, idle.FireLength, idle.StunLength) = (MissileEffect.None, 0, 0, 0);
        }));

    private static IEnumerable<Trial> Crafts() =>
        from item in Items(ItemType.Craft)
        let craft = item.CraftDesign!
        let fights = craft.CraftAttackType is CraftAttackType.Default or CraftAttackType.Fighter
            or CraftAttackType.Bomber or CraftAttackType.Kamikaze or CraftAttackType.Spawner
        // Fighters are there for the enemy's ship, not only for its craft.
        select Loaded(item, item.Rank > 0 ? HelperHangar : Hangar, Swap(DesignTables.CraftDesigns, craft, static idle =>
        {
            // Without a missile the craft can't shoot. Shields and blockers work through their
            // type, so they also become ordinary craft.
            idle.MissileDesignId = 0;
            if (idle.CraftAttackType is CraftAttackType.Shield or CraftAttackType.Blocker)
                idle.CraftAttackType = CraftAttackType.Default;
        })) with
        { MeetsCraft = !fights };

    /// <summary>
    /// The bay has its androids in stock in both runs; without power it's the idle one.
    /// </summary>
    private static IEnumerable<Trial> Androids() =>
        from item in Items(ItemType.Android)
        select new Trial(item.ItemDesignName, (captains, isIdle) => TrialShip.Own(captains,
            TrialShip.Room(AndroidBay,
                isIdle ? [NoPower] : RuleActions.First(DesignTables.RoomDesigns.Find(AndroidBay)!)),
            (item.ItemDesignId, Enough)), static _ => { });

    /// <summary>
    /// The module stays aboard in both runs and loses just its type, so that its mere presence
    /// doesn't count as an effect.
    /// </summary>
    private static IEnumerable<Trial> Modules() =>
        from item in DesignTables.ItemDesigns.All
        where item is { ItemSubType: ItemSubType.Module, IsDestroyed: false }
        select new Trial(item.ItemDesignName, (captains, _) => TrialShip.WithModule(captains, item.ItemDesignId),
            Swap(DesignTables.ItemDesigns, item, static idle => idle.ModuleType = ModuleType.None));

    private static IEnumerable<ItemDesign> Items(ItemType type) =>
        DesignTables.ItemDesigns.All.Where(design => design.ItemType == type);

    /// <summary>A ship with only one kind of ammunition, and the room that loads it.</summary>
    private static Trial Loaded(ItemDesign item, int room, Switch idle) =>
        new(item.ItemDesignName, (captains, _) => TrialShip.Own(captains,
            TrialShip.Room(room, TrialShip.FullPower, TrialShip.LoadFirst, TrialShip.TargetAny),
            (item.ItemDesignId, Enough)), idle);

    /// <summary>The stocks that each login gives: a stack of every kind, empty.</summary>
    private static IEnumerable<(int, int)> Stocks(RoomDesign room) =>
        Items(room.ManufactureType).Where(item => item.Rank == room.ItemRank)
            .Select(static item => (item.ItemDesignId, item.ItemType == ItemType.Android ? Enough : 0));

    private static Switch Swap<T>(DesignTable<T> table, T design, Action<T> makeIdle) where T : QVObject
    {
        // A round trip through the serialized form gives a separate copy, so makeIdle leaves the
        // real design untouched and switching back puts that same object into the table.
        var idle = QVObject.Deserialize<T>(design.Serialize());
        makeIdle(idle);
        return isIdle => table.Update(isIdle ? idle : design);
    }

    /// <summary>
    /// Everything in the battle but the tried room, second by second; null as soon as it differs from the other run.
    /// </summary>
    private static List<int>? Watch(Captains captains, Trial trial, int seed, bool isIdle, List<int>? other)
    {
        // Even seeds give the foe a gun, odd ones don't: of the four battles, two are of each
        // kind. An effect that needs incoming fire, or is hidden by it, still gets its chance.
        var run = new BattleRun(captains.Fight(trial.Own(captains, isIdle),
            TrialShip.Foe(captains, trial.MeetsCraft, hasGun: seed % 2 == 0), seed, BattleSession.Date));
        var seen = new List<int>();
        while (run.Step() && run.Frames.currentFrame < MaxBattleLength)
        {
            if (run.Frames.currentFrame % BattleFrameController.FRAME_SIZE != 0) continue;
            seen.Add(Look(run.Frames));
            // One difference is enough, so the rest of the battle is skipped.
            if (other != null && (other.Count < seen.Count || other[seen.Count - 1] != seen[^1])) break;
        }
        // This also compares lengths. If the idle run had 60 looks and this one ends after 45
        // equal ones, the loop never broke off, yet the battles differ.
        var isSame = other == null || other.SequenceEqual(seen);
        run.Close();
        return isSame ? seen : null;
    }

    /// <summary>
    /// The tried room and androids are left out, because their own state may differ without any
    /// effect on the rest. HashCode is seeded anew for each process, so looks can be compared
    /// within one run of the program but not stored.
    /// </summary>
    private static int Look(BattleFrameController frames)
    {
        var hash = new HashCode();
        foreach (var ship in new[] { frames.attackingShipEntity, frames.defendingShipEntity })
        {
            hash.Add(ship.Hp);
            hash.Add(ship.AvailableShield);
            foreach (var room in ship.Rooms.Where(static room => !TrialShip.IsTried(room))) hash.Add(room.Hp);
            foreach (var member in ship.Crew.Where(static member => member.QVBattleCharacter?.AndroidItem == null))
                hash.Add((member.Hp, member.CurrentRoom?.Id));
        }
        return hash.ToHashCode();
    }

    private sealed record Trial(string Name, Func<Captains, bool, XElement> Own, Switch Switch)
    {
        /// <summary>
        /// Whether the foe is built to bring craft. Crafts turns it off for those that fight, so
        /// that they must have an effect on the ship itself.
        /// </summary>
        public bool MeetsCraft { get; init; } = true;
    }
}
