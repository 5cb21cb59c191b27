/*
 * Decides from an item's subtype what its use button does: when it is refused, what is opened or
 * asked, and what happens once the player confirms. Of looks the subtype up in one table that is
 * built when the class is first used, and falls back to an entry made of defaults. An entry sets
 * only what differs from the defaults of ItemUse; kinds that behave alike share one object or come
 * from Pack. The table is fixed, but its delegates read the ship, user and events when called, so
 * a refusal holds only for that moment and must be asked for again later.
 */
using System.Collections.Frozen;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All kinds of items that aren't simply opened.</summary>
internal static class ItemUses
{
    /// <summary>
    /// All defaults: not refused, asks with the chosen quantity and the item's name, and calls
    /// OpenPack on confirmation.
    /// </summary>
    private static readonly ItemUse Opened = new();

    /// <summary>
    /// For items that need a target. Open takes the place of the question, so Question and Activate
    /// keep defaults that don't matter here; the choice goes on in the other panel.
    /// </summary>
    private static readonly ItemUse OnTarget = new()
    {
        Open = static (part, _) => part.Panel.useItemPanel.ShowUseItemPanel()
    };

    /// <summary>
    /// Painting needs a permission, so a user without it gets the refusal, and the colors are meant
    /// to open only when Refused gives null.
    /// </summary>
    private static readonly ItemUse Look = new()
    {
        Refused = static _ => UserManager.MayAct(static may => may.canPaint)
            ? null
            : new CannotUse("Access Denied", AlliancePermissions.PermissionObstacle, IsError: true),
        Open = static (part, _) => part.OpenColors(),
    };

    /// <summary>
    /// Refused only while a PvP event raises the same reward. An AddLootBonusGas event stops the
    /// gas and loot items but not the mineral one; AddLoot stops all of these but the XP item;
    /// AddEXP stops only the XP item. Confirming merely keeps the item for the next battle.
    /// </summary>
    private static readonly ItemUse NextBattle = new()
    {
        Refused = static design => Situations.Exists(active => RaisesTheSame(active, design))
            ? new CannotUse("Active Situation Event",
                "You cannot use this item while there is an active situation event.", IsError: false)
            : null,
        Question = static (_, _) =>
            "Activate to apply item's bonus for the next battle? (Item will only be consumed when battle has started, regardless of outcome)".Translate(),
        Activate = static part => part.KeepForNextBattle(),
    };

    /// <summary>
    /// Must stay below Opened, OnTarget, Look and NextBattle: static fields are initialized in the
    /// order in which they are written, so an entry placed before its shared object would hold
    /// null. A kind listed twice raises no error, as the later line replaces the earlier. The
    /// immunity question passes EnhancementValue to TimeText, so that value counts as seconds
    /// there, while in Pack it is an amount.
    /// </summary>
    private static readonly FrozenDictionary<ItemSubType, ItemUse> All = new Dictionary<ItemSubType, ItemUse>
    {
        [ItemSubType.GasPack] = Pack("Gas Storage", ItemType.Gas, "Unlock this pack and receive {0} Gas?"),
        [ItemSubType.MineralPack] = Pack("Mineral Storage", ItemType.Mineral,
            "Unlock this pack and receive {0} Minerals?"),
        [ItemSubType.FillGasStorage] = new() { Activate = static part => part.FillStorage(ItemType.Gas) },
        [ItemSubType.FillMineralStorage] = new() { Activate = static part => part.FillStorage(ItemType.Mineral) },
        [ItemSubType.Immunity] = new()
        {
            Refused = static _ => UserManager.Instance.user.ImmunityObstacle is { } reason
                ? new CannotUse("Immunity On Cooldown", reason, IsError: false)
                : null,
            Question = static (_, design) =>
                "Activate this pack to obtain {0} of Immunity?".Filled(ItemPart.TimeText(design.EnhancementValue)),
            Activate = static part => part.ActivateImmunity(),
        },
        [ItemSubType.Revive] = new()
        {
            Refused = static _ =>
                Ship?.RepairObstacle is { } reason ? new CannotUse("Ship HP Full", reason, IsError: true) : null,
            Question = static (_, _) => "Activate to repair ship to full Hp?".Translate(),
            Activate = static part => part.Revive(),
        },
        [ItemSubType.Rearm] = new()
        {
            Refused = static _ =>
                Ship?.RearmObstacle is { } reason ? new CannotUse("Nothing to rearm", reason, IsError: true) : null,
            Question = static (_, _) => "Activate to rearm all ammo?".Translate(),
            Activate = static part => part.Use(part.RearmCompleted),
        },
        [ItemSubType.Situation] = new()
        {
            Refused = ObstacleToSituation,
            Question = static (_, _) => "Activate this item to apply the specified temporary situation?".Translate(),
            Activate = static part => part.Use(part.SituationItemUsed),
        },
        [ItemSubType.SpeedUpResearch] = new()
        {
            Refused = static _ => ResearchManager.SpeedUpObstacle is { } reason
                ? new CannotUse("No Active Research", reason, IsError: false)
                : null,
            Question = static (_, design) => design.ItemDesignName,
            Activate = static part => part.SpeedUpResearch(),
        },
        [ItemSubType.AIBook] = new()
        {
            Refused = static _ => Ship?.GetRoomsByType(RoomType.Command)
                    .Any(static room => room.RoomStatus is RoomStatus.Normal or RoomStatus.Upgrading) == true
                ? null
                : new CannotUse("Missing AI Room",
                    "You do not have a valid AI room on your ship. Place a Command Room on your ship to use this item.",
                    IsError: false),
            Open = static (part, _) => part.OpenBook(),
        },
        [ItemSubType.Scratchy] = new() { Activate = static part => part.Scratch() },
        [ItemSubType.CrewDraw] = new() { Activate = static part => part.DrawCrew() },
        [ItemSubType.Skin] = new() { Activate = static part => part.Use(part.ActivateSkinComplete) },
        [ItemSubType.SkipBattlePassTiers] = new()
        {
            Activate = static part => part.Use(part.GenericActivateItemComplete)
        },
        [ItemSubType.Module] = new() { Open = static (part, design) => part.ExplainModule(design) },
        [ItemSubType.Rename] = new() { Open = static (part, _) => part.Panel.renamePanel.ShowRenamePanel() },
        [ItemSubType.BlueprintShip] = new() { Open = static (_, design) => ShipShopMenuPanel.Open(design) },
        [ItemSubType.Sticker] = Look, [ItemSubType.ShipSkin] = Look,
        [ItemSubType.InstantTraining] = OnTarget, [ItemSubType.ReduceFatigue] = OnTarget,
        [ItemSubType.ReducePrestige] = OnTarget, [ItemSubType.ResetTraining] = OnTarget,
        [ItemSubType.SpeedUpConstruction] = OnTarget, [ItemSubType.BlueprintRoom] = OnTarget,
        [ItemSubType.InstantXP] = OnTarget, [ItemSubType.RerollBonusStats] = OnTarget,
        [ItemSubType.SpecialCRISPR] = OnTarget,
        [ItemSubType.IncreaseXPReward] = NextBattle, [ItemSubType.IncreaseMineralReward] = NextBattle,
        [ItemSubType.IncreaseGasReward] = NextBattle, [ItemSubType.IncreaseLootReward] = NextBattle,
    }.ToFrozenDictionary();

    /// <summary>
    /// Null while there is no player ship, and the entries differ in what follows. Revive and Rearm
    /// find no obstacle then and aren't refused, whereas the packs and AIBook compare with false or
    /// true, which null never equals, and so are refused. Keep this in mind when changing one of
    /// those comparisons.
    /// </summary>
    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;
    /// <summary>
    /// Asks the manager again at each access, so a refusal sees the events that are active at that
    /// moment. Don't keep the list in a field.
    /// </summary>
    private static List<Situation> Situations => SituationManager.Instance.GetActiveSituations();

    /// <summary>
    /// A kind without an entry isn't an error but is treated as a pack to open, so a new subtype
    /// that needs anything else must be added to the table.
    /// </summary>
    public static ItemUse Of(ItemSubType kind) => All.GetValueOrDefault(kind, Opened);

    /// <summary>
    /// Makes the entry for a pack that fills one storage. The storage name is translated before it
    /// goes into the message, and the amount is cut to a whole number, so 750.9 is shown as 750.
    /// These lambdas can't be static where they use the parameters.
    /// </summary>
    private static ItemUse Pack(string storage, ItemType type, string question) => new()
    {
        Refused = _ => Ship?.HasFullResources(type) == false
            ? null
            : new CannotUse("Storage Full", "Your {0} has reached maximum capacity!".Filled(storage.Translate()),
                IsError: true),
        Question = (_, design) => question.Filled((int)design.EnhancementValue),
        Activate = static part => part.Use(part.RewardsReceived),
    };

    private static CannotUse? ObstacleToSituation(ItemDesign design)
    {
        // Checked first, so the daily limit is the reason shown when an active event is in the way
        // too. It takes an event of the item's own design with no count left and an end still
        // ahead; one with a count of 0 that ended an hour ago doesn't refuse.
        if (IsUsedUp(design))
            return new CannotUse("Daily Limit Reached", "You have reached today's limit.", IsError: false);
        // An item whose situation design is unknown isn't refused here, since the null passes
        // through to the last branch. Otherwise the design itself judges whether it can begin
        // beside the active events, and its reason becomes the message.
        return design.SituationDesign?.BeginObstacle(Situations) is { } reason
            ? new CannotUse("Active Situation Event", reason, IsError: false)
            : null;
    }

    /// <summary>Whether an event already raises the rewards that the item would raise.</summary>
    private static bool RaisesTheSame(Situation active, ItemDesign design) =>
        active.SituationDesign is { TriggerType: TriggerType.PvP } situation && situation.ChangeType switch
        {
            ChangeType.AddEXP => design.ItemSubType == ItemSubType.IncreaseXPReward,
            ChangeType.AddLoot => design.ItemSubType != ItemSubType.IncreaseXPReward,
            ChangeType.AddLootBonusMineral =>
                design.ItemSubType is ItemSubType.IncreaseMineralReward or ItemSubType.IncreaseLootReward,
            ChangeType.AddLootBonusGas =>
                design.ItemSubType is ItemSubType.IncreaseGasReward or ItemSubType.IncreaseLootReward,
            _ => false,
        };

    /// <summary>The event that the item would begin has happened as often today as it can.</summary>
    private static bool IsUsedUp(ItemDesign design) =>
        SituationManager.Instance.Situations.Exists(known => known.SituationDesignId == design.SituationDesignId
            && known.RemainingCount < 1 && known.EndDate > SharedManager.CurrentTime());
}
