namespace Quorvane.Game.Tests;

/// <summary>The designs: what can't have just any value.</summary>
internal sealed partial class RandomFight
{
    private const int Missiles = 4, Crafts = 3;

    /// <summary>The ids of items: modules, missiles, craft, an android, gear, and what saves a ship.</summary>
    private const int Modules = 5, LastMissile = 7, LastCraft = 9, Android = 10, Gear = 11, Items = 12;

    private void SetDesigns()
    {
        Set(static d => d.MissileDesignId, lot.Many<MissileDesign>(Missiles, Fit));
        Set(static d => d.CraftDesignId, lot.Many<CraftDesign>(Crafts, Fit));
        Set(static d => d.CollectionDesignId, lot.Many<CollectionDesign>(CrewPerShip, Fit));
        Set(static d => d.ItemDesignId, lot.Many<ItemDesign>(Items, Fit));
        Set(static d => d.BackgroundDesignId,
            lot.Many<QVBackground>(1, static (place, id) => place.BackgroundDesignId = id));
    }

    private void Fit(MissileDesign shot, int id)
    {
        shot.MissileDesignId = id;
        shot.Speed = (1 + shot.Speed % 12) * (shot.MissileType == MissileType.LongDistanceMissile ? 40 : 1);
        shot.Volley = 1 + shot.Volley % 3;
        shot.VolleyDelay %= 8;
        shot.ExplosionRadius *= 5;
        shot.HullPercentageDamage %= 3;
        // Shields count in hundredths.
        if (shot.MissileEffect == MissileEffect.Pierce) shot.MissileEffectArgument *= 100;
        if (lot.Draw($"Blank {id}", 20) == 0) shot.MetadataString = """{"DisableFiring":true}""";
    }

    private static void Fit(CraftDesign craft, int id)
    {
        craft.CraftDesignId = id;
        craft.FlightSpeed += 1;
        craft.Hp += 0.1;
        craft.EntityCount = 1 + craft.EntityCount % 3;
        craft.Volley = 1 + craft.Volley % 2;
        craft.VolleyDelay %= 8;
        craft.Capacity %= 4;
        craft.AttackRange = 60 + 8 * craft.AttackRange;
        craft.MissileDesignId += 1;
        // Those that build craft build only later ones, or it would never end.
        craft.CraftAttackArgument = id + 1;
    }

    private void Fit(CollectionDesign collection, int id)
    {
        collection.CollectionDesignId = id;
        collection.MinCombo = 1;
        collection.MaxCombo %= 4;
        collection.BaseMaxUse += 1;
        collection.BaseChance += 60;
        collection.BaseEnhancementValue = 1 + lot.Draw($"Strength {id}", 100);
        collection.TriggerArgument %= 4;
        // Some abilities have a few ways to act, others name an item, a crew member or another ability.
        collection.Argument = lot.Draw($"Argument {id}", lot.Any($"Arguments {id}", [4, 4, 30]));
    }

    private static void Fit(ItemDesign item, int id)
    {
        item.ItemDesignId = id;
        (item.ItemType, item.ItemSubType) = id switch
        {
            <= Modules => (ItemType.None, ItemSubType.Module),
            <= LastMissile => (ItemType.Missile, ItemSubType.None),
            <= LastCraft => (ItemType.Craft, ItemSubType.None),
            Android => (ItemType.Android, ItemSubType.None),
            Gear => (ItemType.None, ItemSubType.EquipmentWeapon),
            _ => (ItemType.None, ItemSubType.Revive),
        };
        item.MissileDesignId = item.ItemType == ItemType.Missile ? 1 + item.MissileDesignId : 0;
        item.CraftDesignId = item.ItemType == ItemType.Craft ? 1 + item.CraftDesignId % Crafts : 0;
        item.CharacterDesignId += 1;
        item.Rank = 0;
        item.Flags = 0;
        item.ReloadModifier += 50;
        item.EnhancementValue = 1 + item.EnhancementValue * 10;
        item.ModuleArgument %= 6;
        item.Priority %= 3;
    }

    private static void Fit(CharacterDesign crew, int id)
    {
        crew.CollectionDesignId = id;
        crew.Hp += 5;
        crew.FinalHp += 5;
        crew.MaxCharacterLevel = 40;
        // Only the first may be unable to walk: then it has to run or be fetched.
        if (id > 1) crew.WalkingSpeed = Math.Max(1, crew.WalkingSpeed);
        crew.RunSpeed %= 5;
    }

    private void Fit(RoomDesign room, int id)
    {
        room.RoomType = id switch
        {
            // Without these hardly anybody acts or meets.
            1 => RoomType.Reactor,
            2 => RoomType.Carrier,
            3 => RoomType.Teleport,
            4 when lot.Draw("Guard", 2) == 0 => RoomType.AntiCraft,
            // The ship has a lift already.
            _ => room.RoomType == RoomType.Lift ? RoomType.Teleport : room.RoomType,
        };
        room.Rows = 2;
        room.Columns = 2;
        room.Flags = (int)RoomFlags.RequirePower | (room.Flags % 4 > 0 ? (int)RoomFlags.RequireTarget : 0);
        room.ServerMaxSystemPower = 1 + room.ServerMaxSystemPower % 5;
        room.ServerMaxPowerGenerated = room.RoomType == RoomType.Reactor ? 40 : 0;
        room.ActivationDelay %= 10;
        room.CooldownTime %= 30;
        room.MissileDesignId += 1;
        room.CraftDesignId = room.RoomType == RoomType.Carrier ? 1 + room.CraftDesignId % Crafts : 0;
        room.EnhancementType = EnhancementType.Hp + lot.Draw($"Stat {id}", 10);
        room.ItemRank = 0;
        room.MinRange %= 3;
        room.RoomVariantType %= 3;
        room.Range = room.RoomType switch
        {
            RoomType.Carrier or RoomType.Android => 1 + room.Range % 4,
            RoomType.AntiCraft => room.Range + 200,
            _ => room.Range,
        };
        room.ManufactureType = (room.RoomType, lot.Draw($"Ammunition {id}", 3)) switch
        {
            (_, 0) => ItemType.None,
            (RoomType.Missile or RoomType.Cannon, _) => ItemType.Missile,
            (RoomType.Carrier, _) => ItemType.Craft,
            (RoomType.Android, _) => ItemType.Android,
            (_, 1) => ItemType.Capacity,
            _ => ItemType.None,
        };
    }
}
