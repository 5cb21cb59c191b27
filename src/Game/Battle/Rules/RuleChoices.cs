/*
 * Narrows the game's lists of condition and action designs to those that one rule owner, a room or
 * a crew member, can use. Categories yields the pairs of category and parameter to offer,
 * Conditions lists the designs for one such pair, and Actions lists what may follow the chosen
 * condition. Their filters end in private predicates that read the room design, crew design and
 * items taken from the owner at construction.
 */
namespace Quorvane.Game;

/// <summary>The conditions and actions that make sense for a room or crew member.</summary>
public sealed class RuleChoices(RuleOwner owner)
{
    /// <summary>An action that asks for more means as much as the room can take.</summary>
    private const int MaxFixedPower = 100;

    /// <summary>The categories of conditions, in the order of the editor.</summary>
    public static readonly IReadOnlyList<ConditionTypeCategory> ConditionTypeCategoryArray =
    [
        ConditionTypeCategory.None, ConditionTypeCategory.YourShip, ConditionTypeCategory.YourRoom,
        ConditionTypeCategory.YourCharacter, ConditionTypeCategory.YourCraft,
        ConditionTypeCategory.YourMissiles, ConditionTypeCategory.AllFriendlyRoom, ConditionTypeCategory.EnemyShip,
        ConditionTypeCategory.EnemyRoom, ConditionTypeCategory.EnemyCharacter,
        ConditionTypeCategory.EnemyCraft, ConditionTypeCategory.EnemyMissiles, ConditionTypeCategory.AllEnemyRoom,
        ConditionTypeCategory.Current, ConditionTypeCategory.TargetRoom,
        ConditionTypeCategory.CurrentRoom, ConditionTypeCategory.OriginRoom,
    ];

    /// <summary>
    /// Null for a crew member, and also for a room without a design. The tests below that begin
    /// with room == null let such an owner pass.
    /// </summary>
    private readonly RoomDesign? room = (owner as RoomRules)?.Room.RoomDesign;
    private readonly CharacterDesign? crew = (owner as CrewRules)?.Member.CharacterDesign;
    /// <summary>
    /// The position in this list is the number that ammunition conditions and item actions carry,
    /// so its order must stay that of the owner's items.
    /// </summary>
    private readonly List<QVItem> items = owner.Items;

    private bool IsAntiCraft => room?.RoomType == RoomType.AntiCraft;
    private bool MayTarget => room == null || room.HasFlag(RoomFlags.RequireTarget) || IsAntiCraft;
    private bool HoldsAmmunition => room == null || room.IsAmmoRoom || room.HasCharges;

    /// <summary>The subjects that a condition can have: a category, and a value in it.</summary>
    public IEnumerable<(ConditionTypeCategory Category, ConditionTypeParameter Parameter)> Categories =>
        from category in ConditionTypeCategoryArray
        where category != ConditionTypeCategory.None && (category != ConditionTypeCategory.TargetRoom || MayTarget)
        from parameter in Enum.GetValues<ConditionTypeParameter>()
        where Has(parameter)
            && AIManager.AreConditionsAvailable(room?.RoomType ?? RoomType.None, owner.Kind, category, parameter)
        select (category, parameter);

    /// <summary>
    /// Names are compared by the current culture, so the order can differ between languages. Plain
    /// numbers come before percentages, because false sorts before true, and OrderIndex settles
    /// what is still equal.
    /// </summary>
    public List<ConditionTypeDesign> Conditions(ConditionTypeCategory category, ConditionTypeParameter parameter) =>
    [
        .. AIManager.GetConditionTypeList().Where(condition => condition.ConditionTypeCategory == category
            && condition.ConditionTypeParameter == parameter && AIManager.IsFor(condition, owner.Kind)
            && Fits(condition))
            .OrderByDescending(static condition => condition.RoomCategory)
            .ThenBy(static condition => condition.RoomTypeName, StringComparer.CurrentCulture)
            .ThenBy(static condition => condition.IsPercentageComparison)
            .ThenBy(static condition => condition.OrderIndex),
    ];

    /// <param name="condition">The rule's condition. Some actions aim at what it has found.</param>
    public List<ActionTypeDesign> Actions(ConditionTypeDesign condition) =>
    [
        .. AIManager.GetActionTypeList().Where(action => action.IsAvailable && Fits(action, condition))
            .OrderBy(static action => action.ActionTypeCategory == ActionTypeCategory.Target)
            .ThenBy(static action => action.ActionTypeCategory)
            .ThenBy(static action => action.ConditionTypeCategory).ThenBy(static action => action.OrderIndex),
    ];

    private bool Has(ConditionTypeParameter parameter) => parameter switch
    {
        ConditionTypeParameter.ReloadTime => room == null || room.ReloadTime > 0,
        ConditionTypeParameter.CooldownTime => room == null || room.CooldownTime > 0,
        ConditionTypeParameter.ShipPower => room == null || room.MaxSystemPower > 0,
        ConditionTypeParameter.InQueue => room == null || room.HasQueue,
        ConditionTypeParameter.Ammo => HoldsAmmunition,
        _ => true,
    };

    /// <summary>
    /// Argument 0 passes for a room with charges even if there is no item at that index. Otherwise
    /// the argument is an index into items: with two items, 0 and 1 can pass and 2 can't. A
    /// condition on DeployCount must name the room's own type.
    /// </summary>
    private bool Fits(ConditionTypeDesign condition) => condition.ConditionTypeParameter switch
    {
        ConditionTypeParameter.DeployCount => room == null || condition.RoomType == room.RoomType,
        ConditionTypeParameter.Ammo =>
            room != null && HoldsAmmunition && (condition.ConditionParameterArgument == 0 && room.HasCharges
                || IsKnown(condition.ConditionParameterArgument)),
        _ => true,
    };

    /// <summary>
    /// The two keys are tested first, so these actions never reach the rules for their category.
    /// The others are judged by category, and one that isn't listed offers nothing. In SetPower,
    /// the pattern on room must stay in front of IsBeyond, which reads room without a null check.
    /// </summary>
    private bool Fits(ActionTypeDesign action, ConditionTypeDesign condition) => action.ActionTypeKey switch
    {
        ActionKeys.SetTargetMode => IsAntiCraft,
        ActionKeys.TargetConditionRoom => FindsTarget(condition),
        _ => action.ActionTypeCategory switch
        {
            ActionTypeCategory.Target => MayTarget && Aims(action),
            ActionTypeCategory.SetPower => room is { MaxSystemPower: > 0 } && !IsBeyond(action),
            ActionTypeCategory.SetItem => room is { IsAmmoRoom: true, RefillCost.Count: 0 }
                && room.HasFlag(RoomFlags.RequireItem) && Loads(room, action)
                && (!action.IsOrderIndexAction || IsKnown(action.ActionTypeParameterValue)),
            ActionTypeCategory.UseSpecialPower => crew is { SpecialAbilityType: not SpecialAbilityType.None },
            _ => false,
        },
    };

    /// <summary>Whether a room can load items by this action. No android damages a hull.</summary>
    private static bool Loads(RoomDesign loader, ActionTypeDesign action)
    {
        if (action.RoomType != RoomType.None) return action.RoomType == loader.RoomType;
        return action.ConditionTypeParameter != ConditionTypeParameter.HullDamage
            || loader.ManufactureType != ItemType.Android;
    }

    private bool Aims(ActionTypeDesign action)
    {
        // This comes before the anti-craft test, so an anti-craft room is offered SetNoTarget as
        // well as the two keys below.
        if (action.ActionTypeKey == ActionKeys.SetNoTarget) return room != null;
        if (IsAntiCraft) return action.ActionTypeKey is ActionKeys.TargetCurrentTarget or ActionKeys.SkipSetTarget;
        return room == null || action.ConditionTypeCategory is not (ConditionTypeCategory.YourShip
            or ConditionTypeCategory.CurrentRoom or ConditionTypeCategory.OriginRoom);
    }

    /// <summary>
    /// An ordinary room that may target can follow EnemyRoom but not YourRoom. Crew with a design
    /// can follow both, and an anti-craft room neither.
    /// </summary>
    private bool FindsTarget(ConditionTypeDesign condition) => MayTarget && condition.ConditionTypeCategory switch
    {
        ConditionTypeCategory.EnemyRoom => !IsAntiCraft,
        ConditionTypeCategory.YourRoom => crew != null,
        _ => false,
    };

    /// <summary>
    /// Whether an action sets a fixed power that is all the room can take, or more. "Full power" does the same.
    /// </summary>
    private bool IsBeyond(ActionTypeDesign action) =>
        action is
        {
            // One step of fixed power is 100 of MaxSystemPower. With a maximum of 300, a value of
            // 2 gives 200 and stays on offer, while 3 gives 300 and is dropped. A value of 101
            // fails this pattern and is kept.
            ActionTypeParameterRelativity: ActionTypeParameterRelativity.Absolute,
            ActionTypeParameterValue: <= MaxFixedPower
        }
        && action.ActionTypeParameterValue * 100 >= room!.MaxSystemPower;

    /// <summary>
    /// A negative index, or one past the end, yields null and thus false. A required research of 0
    /// means that none is needed.
    /// </summary>
    private bool IsKnown(int index) => items.ElementAtOrDefault(index)?.ItemDesign is { } design
        && (design.RequiredResearchDesignId == 0 || QVResearch.IsCompleted(design.RequiredResearchDesignId));
}
