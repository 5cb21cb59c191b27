/*
 * Carries out what an item does once UseActions.Activate has taken it off its stack. Activate
 * picks the effect from All by sub type and passes one ItemUse, which holds the request, the
 * design, the target and the reply. Goods passed to ItemUse.Give are handed out and noted in
 * Given, from which Activate builds its result text; other changed objects are added to the Reply
 * by the effect. An effect that can't do its work throws a Refusal.
 */
using System.Collections.Frozen;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The effect of each kind of item that <see cref="UseActions.Activate"/> uses up. Others are worn, fitted, fired or
/// combined, or have calls of their own, like those in <see cref="CrewEffects"/>.
/// </summary>
internal static class ItemEffects
{
    /// <summary>
    /// The design's value means something else for each kind: an amount for packs, a percentage for
    /// Fill and Grow, seconds for immunity and a collection id for Consumable. Casts to int drop
    /// the fraction. Activate refuses a sub type that has no entry here before it spends anything.
    /// </summary>
    public static readonly FrozenDictionary<ItemSubType, Action<ItemUse>> All =
        new Dictionary<ItemSubType, Action<ItemUse>>
        {
            [ItemSubType.GasPack] = static use => use.Give(((int)use.Value).ToGasObject()),
            [ItemSubType.MineralPack] = static use => use.Give(((int)use.Value).ToMineralObject()),
            [ItemSubType.FillGasStorage] = static use =>
                Fill(use, CurrencyType.Gas, use.Ask.Ship.TotalGas, use.Ask.Ship.GasCapacity),
            [ItemSubType.FillMineralStorage] = static use =>
                Fill(use, CurrencyType.Mineral, use.Ask.Ship.TotalMinerals, use.Ask.Ship.MineralCapacity),
            [ItemSubType.BoostGasPercentage] = static use => Grow(use, CurrencyType.Gas, use.Ask.Ship.TotalGas),
            [ItemSubType.BoostMineralPercentage] = static use =>
                Grow(use, CurrencyType.Mineral, use.Ask.Ship.TotalMinerals),
            [ItemSubType.Immunity] = Protect,
            [ItemSubType.Revive] = static use =>
            {
                // The obstacle has to be read before the hull is restored, since it judges the
                // ship as it was.
                Refusal.If(use.Ask.Ship.RepairObstacle);
                use.Ask.Ship.RestoreHull();
                SaveHull(use);
            },
            [ItemSubType.Rearm] = Rearm,
            [ItemSubType.Scratchy] = Scratch,
            [ItemSubType.InstantPrize] = static use => Crates.Open(use, use.Give),
            [ItemSubType.Consumable] = HireOneOf,
            [ItemSubType.CrewDraw] = HireByDraw,
            [ItemSubType.SpeedUpConstruction] = static use => Hurry(use, Rooms.Find(use.Ask, use.TargetId)),
            [ItemSubType.SpeedUpResearch] = SpeedUpResearch,
            [ItemSubType.Situation] = Begin,
            [ItemSubType.Skin] = static use =>
            {
                // Activate itself asks only for canView, so the stricter right is checked here.
                use.Ask.Need(static may => may.canPaint);
                use.Reply.Add(SkinActions.Unlock(use.Ask, use.Design.ModuleArgument));
            },
            [ItemSubType.RerollBonusStats] = static use =>
            {
                // The target is the gear to change, while use.Item is the item being spent. A
                // stack that was used up stays in the list with a quantity of 0, hence the check
                // on Quantity. Draw replaces both the kind of bonus and its value, and may pick
                // the same kind again.
                var gear = Items.Find(use.Ask, use.TargetId);
                if (!gear.ItemDesign!.HasBonusStats || gear.Quantity < 1)
                    throw new Refusal("This can't be used here.", ErrorCode.Warning);
                GearBonus.Draw(use.Ask.Random, gear, gear.ItemDesign.Rarity);
                use.Ask.Save(gear);
                use.Reply.Add(gear);
            },
            [ItemSubType.AIBook] = Teach,
            [ItemSubType.SkipBattlePassTiers] = static use =>
            {
                // An argument of 0 or less still gives one step; an argument of 3 gives three.
                for (var steps = 0; steps < Math.Max(1, use.Design.ModuleArgument); steps++)
                    Seasons.Rush(use.Ask, isPaid: false);
            },
        }.ToFrozenDictionary();

    /// <summary>Opens a scratch card. The player is told at once what it brings, and gets that by letter.</summary>
    private static void Scratch(ItemUse use)
    {
        // Passes Given.Add instead of Give, so the prizes are only noted and shown in the result.
        // The letter carries the goods themselves; with Give the player would get them twice. A
        // card that brings nothing sends no letter.
        Crates.Open(use, use.Given.Add);
        if (use.Given.Count > 0)
            Messages.Letter(use.Ask, use.Ask.PlayerId, "What was under the foil.",
                string.Join('|', use.Given.Select(static prize => prize.rewardString)));
    }

    /// <summary>
    /// Hires the crew member named by the item, or one of the crew collection whose id is its value. Tasks count it as
    /// a draw.
    /// </summary>
    private static void HireOneOf(ItemUse use)
    {
        // A design that names a crew member leaves just one choice.
        var among = use.Design.CharacterDesign is { } member
            ? [member]
            : CharacterManager.ListCharacterDesignsInCollection((int)use.Value);
        use.Give(Recruits.OneOf(use.Ask, among).ToResourceGroup());
        use.Ask.Count(ObjectiveType.RecruitCrew);
    }

    /// <summary>
    /// Unlike HireOneOf, this puts the outcome straight into the reply and not into Given, so
    /// Activate's result text doesn't mention it.
    /// </summary>
    private static void HireByDraw(ItemUse use)
    {
        var draw = CharacterManager.GetDrawDesignById(use.Design.ModuleArgument)
            ?? throw new Refusal("This draw is unknown.", ErrorCode.Warning);
        use.Reply.Add(Recruits.DrawByItem(use.Ask, draw));
        use.Ask.Count(ObjectiveType.RecruitCrew);
    }

    /// <summary>Fills a store, never beyond its capacity.</summary>
    private static void Fill(ItemUse use, CurrencyType currency, int held, int capacity)
    {
        // Ensures that there is room for at least 1. The percentage is of the capacity, not of
        // what is held: 20 percent of 1000 is 200, but with 900 held only 100 are given.
        if (held >= capacity) throw new Refusal("This store is full.", ErrorCode.Warning);
        use.Give(new QVResourceGroup(currency,
            Math.Min(capacity - held, (int)Math.Floor(use.Value * capacity / 100))));
    }

    /// <summary>
    /// Adds a percentage of what is held and, unlike Fill, doesn't look at the capacity. With 450
    /// held, 10 percent brings 45; with 5 held it comes to 0.5, which is cut to 0 and refused.
    /// </summary>
    private static void Grow(ItemUse use, CurrencyType currency, int held)
    {
        var more = (int)(held * use.Value / 100);
        if (more < 1) throw Ask.TooLittle(currency);
        use.Give(new QVResourceGroup(currency, more));
    }

    private static void Protect(ItemUse use)
    {
        var ask = use.Ask;
        var player = use.Ask.Player;
        var ship = use.Ask.Ship;
        // The ship is asked only if the player has no obstacle. Both must be asked before the
        // dates below are set.
        Refusal.If(player.ImmunityObstacle ?? ship.ImmunityObstacle(use.Value));
        ship.ImmunityDate = ask.Now.AddSeconds(use.Value);
        // Runs from now, as the immunity does, and not from the end of the immunity.
        player.CooldownExpiryDate = ask.Now.AddSeconds(use.Design.BuildTime);
        SaveHull(use);
        ask.Save(player);
        use.Reply.Add(player);
    }

    /// <summary>
    /// Saves the whole ship but reports only the fields below. An effect that changes another field
    /// of the ship must add it here, or the game won't hear of it.
    /// </summary>
    private static void SaveHull(ItemUse use)
    {
        var ship = use.Ask.Ship;
        use.Ask.Save(ship);
        use.Reply.Add(new QVShip
        {
            ShipId = ship.ShipId, UserId = ship.UserId, ShipDesignId = ship.ShipDesignId, Hp = ship.Hp,
            UpdateDate = ship.UpdateDate, ImmunityDate = ship.ImmunityDate
        });
    }

    /// <summary>Immediately builds everything that rearming would bring, and whatever is being built.</summary>
    private static void Rearm(ItemUse use)
    {
        var ask = use.Ask;
        Refusal.If(ask.Ship.RearmObstacle);
        const AmmoCategory all = AmmoCategory.None;
        // Here None stands for no limit to one category. Refill comes first, and the loop below
        // then finishes what is still queued or not full.
        var (rooms, items) = RearmActions.Refill(ask, new RearmPlan(ask.Ship), all);
        // A set, because Refill and Finish can bring the same stack, which should be reported
        // once.
        var stacks = items.ToHashSet<QVItem>();
        foreach (var room in ask.Ship.QVMainRooms.Where(static room =>
            room is { RoomStatus: RoomStatus.Normal, RoomDesign: not null }))
        {
            // Finishes the queue of ammunition rooms and fills rooms that make capacity. Rooms
            // that need neither are skipped, so they aren't saved or reported by this loop.
            if (room.RoomDesign!.IsAmmoRoom && room.ManufactureItemQueue.Count > 0)
                stacks.UnionWith(AmmunitionActions.Finish(ask, room));
            else if (room.RoomDesign.ManufactureType == ItemType.Capacity
                    && room.CapacityUsed < room.RoomDesign.Capacity)
                room.CapacityUsed = room.RoomDesign.Capacity;
            else continue;
            ask.Save(room);
            rooms.Add(room);
        }
        use.Reply.Add(stacks).Add(rooms);
    }

    private static void Hurry(ItemUse use, QVMainRoom room)
    {
        if (!room.IsConstructing) throw new Refusal("This room is already finished.", ErrorCode.Warning);
        // An item without a value finishes the room at once.
        Rooms.Hurry(use.Ask, room, use.Value > 0 ? use.Value : double.MaxValue);
        use.Reply.Add(room);
    }

    private static void SpeedUpResearch(ItemUse use)
    {
        Refusal.If(ResearchManager.SpeedUpObstacle);
        // Relies on the check above having ruled out that no research is running.
        var research = ResearchManager.GetCurrentResearch()!;
        // Moving the start back shortens the time that remains: with 500 seconds left, a value of
        // 600 completes the research at once. The save comes after Complete so that it covers both
        // changes.
        research.ResearchStartDate = research.ResearchStartDate.AddSeconds(-use.Value);
        if (research.ResearchTimeRemaining <= 0) Researches.Complete(use.Ask, research);
        use.Ask.Save(research);
        use.Reply.Add(research);
        use.Reply.Add(Researches.BringStacks(use.Ask, research));
    }

    private static void Begin(ItemUse use)
    {
        // The event lasts for the item's value in seconds, or for a day if the item has none.
        var design = use.Design.SituationDesign ?? throw new Refusal("This event is unknown.", ErrorCode.Warning);
        Refusal.If(design.BeginObstacle(Situations.Of(use.Ask)));
        use.Reply.Add(Situations.BeginFor(use.Ask, design, use.Value > 0 ? use.Value : SecondsInDay));
    }

    /// <summary>The book's rules replace all others.</summary>
    private static void Teach(ItemUse use)
    {
        // Activate asks only for canView, but replacing rules needs the right to edit them.
        use.Ask.Need(static may => may.canEditAI);
        var ask = use.Ask;
        var rules = ItemManager.GetItemDesignActionsByItemDesignId(use.Design.ItemDesignId)
            .ConvertAll(static rule => (rule.ConditionTypeId, rule.ActionTypeId));
        if (use.Design.HasFlag(ItemDesignFlagType.UseOnCrew))
            use.Reply.Add("CharacterActions", CrewRuleActions.Book.Write(ask, Crews.Find(ask, use.TargetId), rules));
        else if (use.Design.HasFlag(ItemDesignFlagType.UseOnRoom))
        {
            // A room that doesn't handle ammunition, or has no design, gets the book without the
            // actions that set an item. Actions of an unknown type are kept. ConvertAll has made a
            // new list, so removing rules leaves the book's own list alone.
            var room = Rooms.Find(ask, use.TargetId);
            if (room.RoomDesign is not { IsAmmoRoom: true })
                rules.RemoveAll(static rule =>
                    AIManager.GetActionTypeByID(rule.ActionTypeId)?.ActionTypeCategory == ActionTypeCategory.SetItem);
            use.Reply.Add("RoomActions", RuleActions.Book.Write(ask, room, rules));
        }
        else throw new Refusal("This can't be used here.", ErrorCode.Warning);
    }

    private const int SecondsInDay = 86400;
}
