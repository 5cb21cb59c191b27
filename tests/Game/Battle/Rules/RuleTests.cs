namespace Quorvane.Game.Tests;

/// <summary>What the player can write as a rule, and what becomes of rules that this version doesn't know.</summary>
public sealed class RuleTests : DesignFixture
{
    public RuleTests()
    {
        Set(static c => c.ConditionTypeId,
            new ConditionTypeDesign
            {
                ConditionTypeId = 1, ConditionTypeName = "Always", ConditionTypeCategory = ConditionTypeCategory.None,
                ConditionTypeAvailability = 3
            },
            new ConditionTypeDesign
            {
                ConditionTypeId = 2, ConditionTypeCategory = ConditionTypeCategory.EnemyRoom,
                ConditionTypeParameter = ConditionTypeParameter.Hp, ConditionTypeAvailability = 3
            },
            new ConditionTypeDesign
            {
                ConditionTypeId = 3, ConditionTypeCategory = ConditionTypeCategory.YourRoom,
                ConditionTypeParameter = ConditionTypeParameter.Hp, ConditionTypeAvailability = 2
            });
        Set(static a => a.ActionTypeId,
            new ActionTypeDesign
            {
                ActionTypeId = 1, ActionTypeKey = "TargetConditionRoom", ActionTypeCategory = ActionTypeCategory.Target
            },
            new ActionTypeDesign
            {
                ActionTypeId = 2, ActionTypeKey = "SetNoTarget", ActionTypeCategory = ActionTypeCategory.Target
            },
            new ActionTypeDesign
            {
                ActionTypeId = 3, ActionTypeCategory = ActionTypeCategory.SetPower, ActionTypeParameterValue = 2,
                ActionTypeParameterRelativity = ActionTypeParameterRelativity.Absolute
            },
            new ActionTypeDesign
            {
                ActionTypeId = 4, ActionTypeCategory = ActionTypeCategory.SetPower, ActionTypeParameterValue = 3,
                ActionTypeParameterRelativity = ActionTypeParameterRelativity.Absolute
            },
            new ActionTypeDesign
            {
                ActionTypeId = 5, ActionTypeCategory = ActionTypeCategory.SetPower, ActionTypeParameterValue = 999,
                ActionTypeParameterRelativity = ActionTypeParameterRelativity.Absolute
            });
        Set(static d => d.RoomDesignId,
            new RoomDesign
            {
                RoomDesignId = 1, RoomType = RoomType.Laser, ServerMaxSystemPower = 3,
                Flags = (int)(RoomFlags.RequirePower | RoomFlags.RequireTarget)
            },
            new RoomDesign
            {
                RoomDesignId = 2, RoomType = RoomType.Engine, ServerMaxSystemPower = 3,
                Flags = (int)RoomFlags.RequirePower
            });
        Set(static d => d.CharacterDesignId, new CharacterDesign { CharacterDesignId = 1 });
    }

    [Theory]
    [InlineData(1, 2, new[] { 1, 2, 3, 5 })]
    [InlineData(1, 1, new[] { 2, 3, 5 })]
    [InlineData(2, 2, new[] { 3, 5 })]
    [InlineData(0, 3, new[] { 1 })]
    [InlineData(0, 2, new[] { 1 })]
    public void Only_actions_that_make_sense_are_offered(int roomDesign, int condition, int[] expected)
    {
        RuleOwner owner = roomDesign == 0
            ? new CrewRules(new QVMainCharacter { CharacterDesignId = 1 })
            : new RoomRules(new QVMainRoom { RoomDesignId = roomDesign });
        Assert.Equal(expected, new RuleChoices(owner).Actions(AIManager.GetConditionTypeByID(condition)!)
            .Select(static action => action.ActionTypeId).Order());
    }

    [Fact]
    public void Unknown_rules_have_a_name_and_are_skipped_in_battle()
    {
        var room = new QVMainRoom
        {
            RoomDesignId = 1, RoomActions = [new()
        {
            ConditionTypeId = 777, ActionTypeId = 888
        }, new() { ConditionTypeId = 1, ActionTypeId = 2, RoomActionIndex = 1 }]
        };
        var rules = new RoomRules(room);
        Assert.NotEqual("", rules.ConditionOf(rules.Rules[0]));
        Assert.NotEqual("", rules.ActionOf(rules.Rules[0]));
        room.ArrangeActions();
        Assert.Equal(2, room.RoomActions.Count);
        Assert.Single(room.targetActionList);
    }
}
