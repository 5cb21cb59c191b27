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
            case EnhancementType.DestroyModules when enemy && HasModule():
                Activate();
                room.DestroyRoomModules(Whole, (ModuleType)option);
                return true;
            case EnhancementType.EMPModules when enemy && HasModule():
                Activate();
                room.EMPRoomModules(Whole, (ModuleType)option);
                return true;
            case EnhancementType.ApplyArmorSkill when own:
                Activate();
                room.TempDefense = option < 1 ? room.TempDefense + Whole : Math.Min(option, room.TempDefense + Whole);
                ShowGain(crew, "Defense".Translate());
                return true;
            case EnhancementType.RoomDamageBoost when own && room is WeaponRoomEntity:
                Activate();
                room.AddDamageModToQueue(value / 100, option, allowStacking: false);
                return true;
            case EnhancementType.RoomDamageBoostInstance when own && room is WeaponRoomEntity:
                Activate();
                room.AddDamageModToQueue(option / 100.0, Whole, allowStacking: false);
                return true;
            case EnhancementType.ReduceRoomStatusSkill when own: return RelieveRoom();
            case EnhancementType.RepairModuleSkill when own: return MendModule();
            case EnhancementType.SpawnModuleSkill when !crew.IsOnAnotherShip: return FitModule();
            default: return false;
        }
    }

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
        // Option 1 is for fire alone, 2 for an EMP, 3 for poison. Any other number is for everything.
        bool onlyFire = option == 1, onlyPause = option == 2, onlyPoison = option == 3;
        var left = Math.Clamp((100 - value) / 100, 0, 1);
        var burns = room.BurningCount >= 1;
        var isPaused = room.PauseCount >= 1;
        var isPoisoned = room.PoisonCount >= 1;
        var helps = onlyFire ? burns : onlyPause ? isPaused : onlyPoison ? isPoisoned : burns || isPaused;
        if (!helps) return false;
        Activate();
        if (onlyFire) room.BurningCount = Part(room.BurningCount, left);
        else if (onlyPause) room.PauseCount = Part(room.PauseCount, left);
        else if (onlyPoison) room.PoisonCount = Part(room.PoisonCount, left);
        else
        {
            room.BurningCount = Part(room.BurningCount, left);
            room.PauseCount = Part(room.PauseCount, left);
            room.PoisonCount = Part(room.PoisonCount, left);
            room.BreakCount = Part(room.BreakCount, left);
            room.SlowCount = Part(room.SlowCount, left);
            room.WeakenCount = Part(room.WeakenCount, left);
            room.HackCount = Part(room.HackCount, left);
            room.DisableCount = Part(room.DisableCount, left);
            foreach (var module in Frames.Lists.Modules.Copy(room.modules))
            {
                if (module is ModuleBattleEntity fitted) fitted.PauseCount = Part(fitted.PauseCount, left);
            }
        }
        return true;
    }

    private bool MendModule()
    {
        foreach (var module in room.modules)
        {
            if (module is not ModuleBattleEntity
                {
                    HpRemaining: >= 1, _damageTaken: > 0,
                    Item.ItemDesign: { Priority: >= 1, IsDestroyed: false }
                } worn)
                continue;
            Activate();
            worn.Repair(Whole);
            return true;
        }
        return false;
    }

    private bool FitModule()
    {
        if (room.modules.Count >= (room.RoomDesign?.Columns ?? 0) - 1
                || Designs.Find<ItemDesign>(option) is not { } fitted)
            return false;
        var ship = ((ShipBattleEntity)room.shipEntity!).QVBattleShip;
        QVBattleItem? item = null;
        foreach (var held in ship.QVBattleItems)
        {
            if (held.ItemDesignId == option) item ??= held;
        }
        if (item == null)
        {
            item = new()
            {
                ItemId = -1 - ship.QVBattleItems.Count, Quantity = 1, ItemDesignId = option, ShipId = ship.ShipId
            };
            ship.AddItemToShip(item);
        }
        Activate();
        room.AddModule(item, string.Create(CultureInfo.InvariantCulture,
            $"{room.Object.Name}-{fitted.ItemDesignName}-{room.modules.Count}({fitted.Priority})"));
        return true;
    }
}
