/*
 * Finds the entities that make a rule's condition true at the present moment of a battle.
 * IsConditionSatisfied chooses the ship and the rooms, craft, missiles or single entity that the
 * category names, and ProcessCondition adds the id of each one that passes to a list. The number
 * of entities tested is kept as well, for conditions on Count. An empty list means that the
 * condition fails, and ActionNow turns that into null. The list belongs to the frame controller
 * and is cleared by each call, so a result must be read before the next one.
 */
namespace Quorvane.Game;

/// <summary>Tests whether a rule's condition holds. Every rule asks in every step, so this allocates nothing.</summary>
public static class RuleConditions
{
    /// <summary>
    /// AnyPathing accepts craft of any pathing type. EnoughForPercentages lets counting run on,
    /// since a share can't be judged from a count that stopped early.
    /// </summary>
    private const int AnyPathing = -1, EnoughForPercentages = 99999;

    /// <summary>Used among the ids when a condition holds, but not because of an entity.</summary>
    private const int Holds = 1;

    /// <summary>
    /// The ids of all entities that satisfy the condition, as <paramref name="gameEntity"/> sees it. If there are none,
    /// the condition doesn't hold.
    /// </summary>
    public static List<int> IsConditionSatisfied(this BattleFrameController frames, ConditionTypeDesign condition,
        GameEntity gameEntity)
    {
        var found = frames.conditionReturnArray;
        found.Clear();
        // An entity that isn't on the defending ship is taken to be the attacker's.
        var own = gameEntity.shipEntity == frames.defendingShipEntity
            ? frames.defendingShipEntity
            : frames.attackingShipEntity;
        var enemy = frames.EnemyOf(own);
        // Stays 0 if no entity fits, so a Count condition with Lower and 1 holds then.
        var tested = 0;
        switch (condition.ConditionTypeCategory)
        {
            case ConditionTypeCategory.YourShip: TestOne(own); break;
            case ConditionTypeCategory.EnemyShip: TestOne(enemy); break;
            case ConditionTypeCategory.Current: TestOne(gameEntity); break;
            case ConditionTypeCategory.None: found.Add(Holds); break;
            case ConditionTypeCategory.YourRoom: tested = TestRooms(own, found, condition, gameEntity); break;
            case ConditionTypeCategory.EnemyRoom: tested = TestRooms(enemy, found, condition, gameEntity); break;
            case ConditionTypeCategory.AllFriendlyRoom: tested = TestAllRooms(own, found, condition, gameEntity); break;
            case ConditionTypeCategory.AllEnemyRoom: tested = TestAllRooms(enemy, found, condition, gameEntity); break;
            case ConditionTypeCategory.YourCraft: tested = TestCrafts(own, found, condition, gameEntity); break;
            case ConditionTypeCategory.EnemyCraft: tested = TestCrafts(enemy, found, condition, gameEntity); break;
            case ConditionTypeCategory.YourMissiles: tested = TestMissiles(own, found, condition, gameEntity); break;
            case ConditionTypeCategory.EnemyMissiles: tested = TestMissiles(enemy, found, condition, gameEntity); break;
            case ConditionTypeCategory.TargetRoom:
                TestRoom(gameEntity is CharacterBattleEntity c
                    ? c.TargetRoom
                    : (gameEntity as RoomBattleEntity)?.TargetRoom);
                break;
            case ConditionTypeCategory.OriginRoom:
                // A room counts as its own origin. Any other entity that isn't crew gives null,
                // which TestRoom skips.
                TestRoom(gameEntity is CharacterBattleEntity o ? o.OriginRoom : gameEntity as RoomBattleEntity);
                break;
            case ConditionTypeCategory.CurrentRoom:
                // Crew in a corridor or a lift is in no room.
                if (gameEntity is not CharacterBattleEntity member) TestRoom(gameEntity as RoomBattleEntity);
                else if (member.CurrentRoom is { RoomDesign.IsSingleGrid: false } here) TestRoom(here);
                break;
        }
        // Count compares the number of entities tested, not of those that passed: Higher with 2
        // needs three fitting rooms. Holds is put first so that the list isn't empty even if no id
        // was added.
        if (condition.ConditionTypeParameter == ConditionTypeParameter.Count && HoldsFor(condition, tested))
            found.Insert(0, Holds);
        return found;

        void TestOne(GameEntity entity)
        {
            ProcessCondition(entity, found, condition, gameEntity);
            tested = 1;
        }

        void TestRoom(RoomBattleEntity? room)
        {
            if (room == null || condition.RoomType != RoomType.None && room.RoomDesign?.RoomType != condition.RoomType
                    || !FitsCategory(room, condition))
                return;
            // A room without hit points is left out of an Hp condition, and tested then stays 0.
            if (condition.ConditionTypeParameter != ConditionTypeParameter.Hp || room.MaxHp > 0) TestOne(room);
        }
    }

    /// <summary>The action of a rule whose condition holds now; null if it doesn't, or isn't known.</summary>
    internal static ActionTypeDesign? ActionNow(this BattleFrameController frames, BattleRule rule, GameEntity owner) =>
        rule.Condition is { } condition && frames.IsConditionSatisfied(condition, owner).Count > 0 ? rule.Action : null;

    /// <summary>Adds an entity's id if it satisfies the condition.</summary>
    public static void ProcessCondition(GameEntity thisEntity, List<int> returnArray, ConditionTypeDesign condition,
        GameEntity gameEntity)
    {
        var value = condition.ConditionTypeParameterValue;
        // Counting may stop at this number: more wouldn't change the answer.
        var enough = value + 1;
        // With a value of 3, Higher and Equal must count to 4 to be decided, but Lower is already
        // refuted at 3.
        if (condition.IsPercentageComparison) enough = EnoughForPercentages;
        else if (condition.ConditionTypeComparison == ConditionTypeComparison.Lower) enough = value;
        ConditionValues.ProcessConditionValues(thisEntity, gameEntity, condition, out var firstPass, out var current,
            out var max, enough);
        // When firstPass is false, the entity drops out before the comparison, so it adds no id
        // even for NotEqual or Lower.
        if (!firstPass) return;
        // Large numbers wrap round, for every device alike.
        var (share, limit) = unchecked((current * 100, max * value));
        // Percentages are compared as products, which avoids the rounding of a division. For
        // current 30, max 120 and value 25, both sides are 3000, so EqualPercentage holds. Without
        // max > 0, an entity with 0 of 0 would satisfy it as well, since both products are 0.
        var passes = condition.ConditionTypeComparison switch
        {
            ConditionTypeComparison.Higher => current > value,
            ConditionTypeComparison.Lower => current < value,
            ConditionTypeComparison.Equal => current == value,
            ConditionTypeComparison.NotEqual => current != value,
            ConditionTypeComparison.HigherPercentage => max > 0 && share > limit,
            ConditionTypeComparison.LowerPercentage => max > 0 && share < limit,
            ConditionTypeComparison.EqualPercentage => max > 0 && share == limit,
            ConditionTypeComparison.HigherOrEqualPercentage => max > 0 && share >= limit,
            ConditionTypeComparison.LowerOrEqualPercentage => max > 0 && share <= limit,
            _ => false,
        };
        if (passes) returnArray.Add(thisEntity.Id);
    }

    private static int TestRooms(ShipBattleEntity ship, List<int> found, ConditionTypeDesign condition,
        GameEntity source)
    {
        var tested = 0;
        foreach (var room in RoomsToTest(ship, condition))
        {
            if (!FitsCategory(room, condition)) continue;
            tested++;
            ProcessCondition(room, found, condition, source);
        }
        return tested;
    }

    /// <summary>Tests all rooms of a type. If one fails, the condition doesn't hold for any.</summary>
    private static int TestAllRooms(ShipBattleEntity ship, List<int> found, ConditionTypeDesign condition,
        GameEntity source)
    {
        var (fitting, failed) = (0, false);
        foreach (var room in RoomsToTest(ship, condition))
        {
            if (!FitsCategory(room, condition)) continue;
            fitting++;
            // After a failure the loop goes on just to count the fitting rooms. If the second of
            // three rooms fails, the third isn't tested, the list is emptied and 3 is returned.
            if (failed) continue;
            // ProcessCondition returns nothing, so a list that hasn't grown is the sign of a
            // failed room.
            var before = found.Count;
            ProcessCondition(room, found, condition, source);
            failed = found.Count == before;
        }
        if (failed) found.Clear();
        return fitting;
    }

    private static int TestCrafts(ShipBattleEntity ship, List<int> found, ConditionTypeDesign condition,
        GameEntity source)
    {
        var tested = 0;
        foreach (var craft in ship.GetDeployedCraftsFromShip())
        {
            // A craft without a design has a null pathing type, which differs from any number, so
            // it needs AnyPathing to be tested.
            if (condition.ConditionCategoryArgument != AnyPathing
                    && (int?)craft.QVCraft.CraftDesign?.CraftPathingType != condition.ConditionCategoryArgument)
                continue;
            tested++;
            ProcessCondition(craft, found, condition, source);
        }
        return tested;
    }

    private static int TestMissiles(ShipBattleEntity ship, List<int> found, ConditionTypeDesign condition,
        GameEntity source)
    {
        // The condition filters nothing here, so the number returned is that of the evadable
        // missiles listed.
        var missiles = ship.GetDeployedEvadableMissilesFromShip();
        foreach (var missile in missiles) ProcessCondition(missile, found, condition, source);
        return missiles.Count;
    }

    /// <summary>
    /// The rooms of the condition's type. The argument matters only for a condition on all types: 0 asks only for rooms
    /// with hit points. The first such condition on a ship decides for the others, too.
    /// </summary>
    private static List<RoomBattleEntity> RoomsToTest(ShipBattleEntity ship, ConditionTypeDesign condition) =>
        ship.GetRoomEntitiesByType(condition.RoomType, includeNoHp: condition.ConditionCategoryArgument != 0);

    /// <summary>
    /// A room without a design fits only a condition whose RoomCategory is None.
    /// </summary>
    private static bool FitsCategory(RoomBattleEntity room, ConditionTypeDesign condition) =>
        condition.RoomCategory == CategoryType.None || room.RoomDesign?.CategoryType == condition.RoomCategory;

    /// <summary>
    /// Percentages have no meaning for a plain count, so those comparisons reach the default and
    /// don't hold.
    /// </summary>
    private static bool HoldsFor(ConditionTypeDesign condition, int count) => condition.ConditionTypeComparison switch
    {
        ConditionTypeComparison.Higher => count > condition.ConditionTypeParameterValue,
        ConditionTypeComparison.Lower => count < condition.ConditionTypeParameterValue,
        ConditionTypeComparison.Equal => count == condition.ConditionTypeParameterValue,
        ConditionTypeComparison.NotEqual => count != condition.ConditionTypeParameterValue,
        _ => false,
    };
}
