/*
 * Applies passive abilities to the room of the event, for the enhancement types that Use doesn't
 * handle itself. UseOnRoom picks the effect by type and by side: harmful ones need an enemy's
 * room, most helpful ones an own room. Conditions are checked before Activate spends a use, so a
 * result of false means that nothing was spent or changed. The strength (value, or Whole as an
 * integer) and the design's number (option) change roles from case to case.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Effects of passive abilities on rooms.</summary>
internal readonly partial struct PassiveAbility
{
    private bool IsOwnRoom => room.OwnerId == crew.OwnerId;

    private bool UseOnRoom()
    {
        var (own, enemy) = (IsOwnRoom, !IsOwnRoom);
        switch (design.EnhancementType)
        {
            case EnhancementType.EmpSkill when enemy:
                Activate();
                room.AffectedByEMP(Whole);
                return true;
            case EnhancementType.FireSkill when enemy:
                Activate();
                room.TakeBurningLength(Whole);
                return true;
            // HasModule belongs to the condition, so without a fitting module the case falls
            // through to false and no use is spent.
            case EnhancementType.DestroyModules when enemy && HasModule():
                Activate();
                room.DestroyRoomModules(Whole, (ModuleType)option);
                return true;
            case EnhancementType.EMPModules when enemy && HasModule():
                Activate();
                room.EMPRoomModules(Whole, (ModuleType)option);
                return true;
            // With 8 points of defense, a strength of 5 and option 10, the room ends at 10, not
            // 13.
            case EnhancementType.ApplyArmorSkill when own:
                Activate();
                // The option is the maximum; below 1 there is no limit.
                room.TempDefense = option < 1 ? room.TempDefense + Whole : Math.Min(option, room.TempDefense + Whole);
                ShowGain(crew, "Defense".Translate());
                return true;
            // Here the strength is the percentage and the option the number of instances; the next
            // case swaps them.
            case EnhancementType.RoomDamageBoost when own && room is WeaponRoomEntity:
                Activate();
                room.AddDamageModToQueue(bonus: value / 100, instances: option, allowStacking: false);
                return true;
            case EnhancementType.RoomDamageBoostInstance when own && room is WeaponRoomEntity:
                Activate();
                // Dividing by 100.0 keeps the fraction: option 25 gives 0.25, where integer
                // division would give 0.
                room.AddDamageModToQueue(bonus: option / 100.0, instances: Whole, allowStacking: false);
                return true;
            case EnhancementType.ReduceRoomStatusSkill when own: return RelieveRoom();
            case EnhancementType.RepairModuleSkill when own: return RepairModule();
            case EnhancementType.SpawnModuleSkill when !crew.IsOnAnotherShip: return FitModule();
            default: return false;
        }
    }

    /// <summary>
    /// Only living modules count. Option 0 accepts any type; a module without a design matches only
    /// then.
    /// </summary>
    private bool HasModule()
    {
        foreach (var module in room.modules)
        {
            if (module is ModuleBattleEntity { IsAlive: true }
                    && (option == 0 || (int?)module.Item.ItemDesign?.ModuleType == option))
                return true;
        }
        return false;
    }

    private bool RelieveRoom()
    {
        // The options for one effect alone. Any other number is for all, but only if the room burns or is stopped.
        const int Fire = 1, Emp = 2, Poison = 3;
        // The part that remains: strength 30 leaves 0.7 of each count. The clamp keeps a strength
        // above 100 from making counts negative, and a negative one from raising them.
        var left = Math.Clamp((100 - value) / 100, 0, 1);
        var helps = option switch
        {
            Fire => room.BurningCount >= 1,
            Emp => room.PauseCount >= 1,
            Poison => room.PoisonCount >= 1,
            _ => room.BurningCount >= 1 || room.PauseCount >= 1,
        };
        if (!helps) return false;
        Activate();
        switch (option)
        {
            case Fire: room.BurningCount = Part(room.BurningCount, left); break;
            case Emp: room.PauseCount = Part(room.PauseCount, left); break;
            case Poison: room.PoisonCount = Part(room.PoisonCount, left); break;
            default: RelieveOfAll(left); break;
        }
        return true;
    }

    private void RelieveOfAll(double left)
    {
        room.BurningCount = Part(room.BurningCount, left);
        room.PauseCount = Part(room.PauseCount, left);
        room.PoisonCount = Part(room.PoisonCount, left);
        room.BreakCount = Part(room.BreakCount, left);
        room.SlowCount = Part(room.SlowCount, left);
        room.WeakenCount = Part(room.WeakenCount, left);
        room.HackCount = Part(room.HackCount, left);
        room.DisableCount = Part(room.DisableCount, left);
        // Only this path shortens the modules' own pauses; the option Emp sets just the room's
        // count.
        foreach (var module in Frames.Lists.Modules.Copy(room.modules))
        {
            if (module is ModuleBattleEntity fitted) fitted.PauseCount = Part(fitted.PauseCount, left);
        }
    }

    private bool RepairModule()
    {
        // Repairs one barrier per use: the first damaged one in list order that still has at least
        // 1 hit point, not the worst.
        foreach (var module in room.modules)
        {
            if (RoomBattleEntity.AsBarrier(module) is not { HpRemaining: >= 1, _damageTaken: > 0 } worn) continue;
            Activate();
            worn.Repair(Whole);
            return true;
        }
        return false;
    }

    /// <summary>
    /// With 3 columns, a module is fitted while the room has 0 or 1. A room without a design counts
    /// as 0 columns and is always refused.
    /// </summary>
    private bool FitModule()
    {
        // Abilities leave one of the room's columns without a module.
        if (room.modules.Count >= (room.RoomDesign?.Columns ?? 0) - 1
                || Designs.Find<ItemDesign>(option) is not { } fitted)
            return false;
        var ship = ((ShipBattleEntity)room.shipEntity!).QVBattleShip;
        QVBattleItem? item = null;
        foreach (var held in ship.QVBattleItems)
        {
            if (held.ItemDesignId != option) continue;
            item = held;
            break;
        }
        // An item of this design that the ship already holds is used first; otherwise a new one is
        // added to the ship before it is fitted.
        if (item == null)
        {
            item = new()
            {
                ItemId = ship.NewItemId, Quantity = 1, ItemDesignId = option, ShipId = ship.ShipId
            };
            ship.AddItemToShip(item);
        }
        Activate();
        // The name is built before the module is added, so the count in it starts at 0 for an
        // empty room.
        room.AddModule(item, string.Create(CultureInfo.InvariantCulture,
            $"{room.Object.Name}-{fitted.ItemDesignName}-{room.modules.Count}({fitted.Priority})"));
        return true;
    }
}
