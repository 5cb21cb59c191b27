using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class DesignRuleTests : DesignFixture
{
    [Fact]
    public void Levels_count_the_upgrades_and_a_circle_of_upgrades_doesnt_hang()
    {
        ItemDesign Item(int id, int parent) => new() { ItemDesignId = id, ParentItemDesignId = parent };
        var items = new[] { Item(1, 0), Item(2, 1), Item(3, 2), Item(4, 3), Item(5, 6), Item(6, 5) };
        Set(static d => d.ItemDesignId, items);
        Assert.Equal([1, 2, 3, 4, 2, 2], items.Select(static i => i.Level));

        ResearchDesign Step(int id, int required, int argument) => new()
        {
            ResearchDesignId = id, RequiredResearchDesignId = required, Argument = argument, RootResearchDesignId = 1
        };
        var steps = new[] { Step(1, 0, 2), Step(2, 1, 3), Step(3, 2, 5), Step(4, 9, 5) };
        Set(static d => d.ResearchDesignId, steps);
        Assert.Equal([1, 2, 3, 3], steps.Select(static s => s.Level));
        Assert.Equal([3, 3, 3, 4], steps.Select(static s => s.TopDesign.ResearchDesignId));
        steps[0].RequiredResearchDesignId = 3;
        Set(static d => d.ResearchDesignId, [.. steps]);
        Assert.Equal(1, steps[1].TopDesign.ResearchDesignId);
    }

    [Theory]
    [InlineData("A,B,C,D,D,D,E", "1-1 A, 2-2 B, 3-3 C, 4-6 D, 7-50 E")]
    [InlineData("A,B,A", "1-1 A, 2-2 B, 3-50 A")] // the first place keeps its prize for itself
    [InlineData("A,A", "1-50 A")]
    public void Only_neighbouring_ranks_share_a_prize_of_a_division(string prizes, string bands)
    {
        var division = new DivisionDesign { MinRank = 11, MaxRank = 60, RewardStrings = prizes };
        Assert.Equal(bands,
            string.Join(", ", division.Bands.Select(static band => $"{band.First}-{band.Last} {band.Reward}")));
    }

    [Fact]
    public void Unknown_ids_get_a_record_that_can_be_shown()
    {
        var room = new RoomDesign(77);
        Assert.Equal((77, "Unknown Room", "???", 8028, 1, true),
            (room.RoomDesignId, room.RoomName, room.RoomShortName, room.LogoSpriteId, room.Columns, room.IsSingleGrid));
        Assert.Equal("This Ship is currently available. Please check again later.", new ShipDesign(7).ShipDescription);
        Assert.Equal((7, Rarity.None, 1),
            (new CharacterDesign(7).CharacterDesignId, new CharacterDesign(7).Rarity, new CharacterDesign(7).Hp));
        Assert.Equal(ConditionTypeCategory.None, new ConditionTypeDesign(7).ConditionTypeCategory);
    }

    [Theory]
    [InlineData("Trap", 1, "Trap", "Stun", "Range")]
    [InlineData("Trap", 0, "Trap", "Crew Dmg", "Range")]
    [InlineData("AntiTeleport", 0, "Anti-Teleport", "Capacity", "Range")]
    [InlineData("AntiTeleport", 2, "Anti-Teleport", "Crew Damage(%)", "Range")]
    [InlineData("Carrier", 0, "Carrier", "Capacity", "Deploy Limit")]
    [InlineData("carrier", 0, "None", "Capacity", "Range")]
    public void Names_of_room_stats_depend_on_the_type_of_room(string type, int variant, string name, string capacity,
        string range)
    {
        var room = QVObject.Deserialize<RoomDesign>($"<RoomDesign RoomType='{type}' RoomVariantType='{variant}'/>");
        Assert.Equal((name, capacity, range),
            (room.RoomTypeName, room.GetCapacityTitleText(), room.GetRangeTitleText()));
    }

    /// <summary>"100 Minerały" has the wrong ending.</summary>
    [Fact]
    public void Counted_goods_have_the_form_that_follows_a_number()
    {
        Label.Translator =
            static key => key switch { "{0} Minerals" => "{0} minerałów", "Minerals" => "Minerały", _ => key };
        Assert.Equal("10K minerałów", new QVResourceGroup(CurrencyType.Mineral, 10000).Counted("10K"));
        Assert.Equal("500 minerałów",
            new QVResourceGroup(CurrencyType.Mineral, 500, QVResourceGroup.MineralItemDesignId).Counted("500"));

        Label.Translator = static key => key == "{0} {1}" ? "{1}×{0}" : key;
        Assert.Equal("Unknown Item×2",
            new QVResourceGroup { resourceType = CurrencyType.Item, resourceId = 7 }.Counted("2"));
    }

    [Fact]
    public void Room_names_lose_their_level()
    {
        Assert.Equal("Ion Core", new RoomDesign { RoomName = "Ion Core Lv3" }.RoomNameWithoutLevel);
        Assert.Equal("Elvish", new RoomDesign { RoomName = "Elvish" }.RoomNameWithoutLevel);
        Assert.Equal("ION", new RoomDesign { RoomShortName = "Ion:3" }.RoomShortNameWithoutLevel);

        var core = new RoomDesign { RoomName = "Ionenkern Lv3" };
        Assert.Equal("Ionenkern Lv3", core.RoomName);
        Label.Translator = static key => key == "Lv." ? "St. " : key;
        Assert.Equal(("Ionenkern St. 3", "Ionenkern"), (core.RoomName, core.RoomNameWithoutLevel));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    [InlineData(true, 2, 2)]
    [InlineData(false, 2, 3)]
    public void Rooms_that_only_fleets_buy_are_for_starbases(bool isForStarbases, params int[] buyers)
    {
        Set(static p => p.RoomDesignPurchaseId, buyers.Where(static b => b != 0)
            .Select(static b => new QVRoomDesignPurchase { RoomDesignId = 3, AvailabilityMask = b }).ToArray());
        Assert.Equal(isForStarbases, new RoomDesign { RootRoomDesignId = 3 }.IsStarbaseOnlyRoom);
    }

    [Fact]
    public void Rules_come_in_their_order_and_find_types_that_load_later()
    {
        CharacterDesignAction Rule(int id, int owner, int index) => new()
        {
            CharacterDesignActionId = id, CharacterDesignId = owner, CharacterDesignActionIndex = index,
            ConditionTypeId = 8
        };
        Set(static a => a.CharacterDesignActionId, Rule(1, 5, 3), Rule(2, 5, 1), Rule(3, 6, 0), Rule(4, 5, 2));
        var rules = CharacterDesignAction.Of(5);
        Assert.Equal([2, 4, 1], rules.Select(static r => r.CharacterDesignActionId));
        Assert.Null(rules[0].ConditionTypeDesign);
        Set(static t => t.ConditionTypeId, new ConditionTypeDesign { ConditionTypeId = 8 });
        Assert.NotNull(rules[0].ConditionTypeDesign);
    }

    [Fact]
    public void Names_in_rules_may_have_spaces_where_they_always_did()
    {
        var condition = QVObject.Deserialize<ConditionTypeDesign>("<ConditionType ConditionTypeCategory='Enemy Room' RoomType='Anti Craft' RoomCategoryType='?' ConditionTypeComparison='Not Equal'/>");
        Assert.Equal((ConditionTypeCategory.EnemyRoom, RoomType.AntiCraft, CategoryType.None, false),
            (condition.ConditionTypeCategory, condition.RoomType, condition.RoomCategory,
                condition.IsPercentageComparison));
        var action = QVObject.Deserialize<ActionTypeDesign>(
            "<ActionType ConditionTypeCategory='Enemy Room' RoomType='Anti Craft' ColorString='255,x,0'/>");
        Assert.Equal((ConditionTypeCategory.EnemyRoom, RoomType.None, new Color(1, 0, 0)),
            (action.ConditionTypeCategory, action.RoomType, action.Color));
    }

    [Fact]
    public void Rules_need_their_research()
    {
        var research = new QVResearch { ResearchDesignId = 3, ResearchState = ResearchState.Researching };
        Set(static r => r.ResearchDesignId, research);
        var action = new ActionTypeDesign { RequiredResearchDesignId = 3 };
        Assert.False(action.IsAvailable);
        research.ResearchState = ResearchState.Completed;
        Assert.Equal((true, true, false), (action.IsAvailable, new ActionTypeDesign().IsAvailable,
            new ActionTypeDesign { RequiredResearchDesignId = 4 }.IsAvailable));
    }

    [Theory]
    [InlineData(CollectionTriggerArgumentComparison.HigherOrEqual, 2.9, false)]
    [InlineData(CollectionTriggerArgumentComparison.Equal, 3.9, true)]
    [InlineData(CollectionTriggerArgumentComparison.Lower, 2.9, true)]
    [InlineData(CollectionTriggerArgumentComparison.None, -1, true)]
    public void Triggers_compare_whole_numbers(CollectionTriggerArgumentComparison comparison, double value,
        bool fires) =>
            Assert.Equal(fires, new CollectionDesign { TriggerArgumentComparison = comparison, TriggerArgument = 3 }
                .ValidateTrigger(value));

    [Theory]
    [InlineData(16, Rarity.Epic, true, false, true)]
    [InlineData(16, Rarity.Hero, true, true, true)]
    [InlineData(33, Rarity.Hero, true, true, false)]
    [InlineData(64, Rarity.Hero, false, false, false)]
    public void Gear_is_what_crew_can_wear(int subType, Rarity rarity, bool isGear, bool hasBonus, bool isRecyclable)
    {
        var item = new ItemDesign { ItemSubType = (ItemSubType)subType, Rarity = rarity };
        Assert.Equal((isGear, hasBonus, isRecyclable), (item.IsGear, item.HasBonusStats, item.IsRecyclable));
    }

    [Fact]
    public void Items_are_made_from_others_at_the_price_for_ship_or_starbase()
    {
        var book = new ItemDesign
        {
            ItemDesignId = 12, PlayerManufactureCostString = "gas:5|mineral:7",
            StarbaseManufactureCostString = "mineral:9"
        };
        Set(static d => d.ItemDesignId, book, new ItemDesign { ItemDesignId = 40, IngredientsString = "12x3|13x1" });
        Assert.Equal((true, false, true),
            (book.CanUpgrade, Designs.Find<ItemDesign>(40)!.CanUpgrade, book.HasAllIngredientsForUpgrade));
        Player.Items.AddRange([
            new QVItem { ItemDesignId = 12, Quantity = 3 }, new QVItem { ItemDesignId = 13, Quantity = 1 }
        ]);
        Assert.True(Designs.Find<ItemDesign>(40)!.HasAllIngredientsForUpgrade);
        Player.Items[0].Quantity = 2;
        Assert.False(Designs.Find<ItemDesign>(40)!.HasAllIngredientsForUpgrade);
        Assert.Equal((CurrencyType.Gas, 5), (book.ManufactureCost!.resourceType, book.ManufactureCost.quantity));
        Player.AtStarbase = true;
        Assert.Equal(9, book.ManufactureCost?.quantity);
        Assert.Null(new ItemDesign { PlayerManufactureCostString = "gas:5" }.ManufactureCost);
        // Research has no price of its own there: the player's price applies.
        Assert.Equal(5, new ResearchDesign { PlayerCostString = "gas:5" }.Cost?.quantity);
    }

    [Theory]
    [InlineData(0, 0, 9, true)]
    [InlineData(5, 0, 4, true)]
    [InlineData(5, 0, 5, false)]
    [InlineData(5, 2, 2, false)]
    public void Rewards_have_a_limit_for_each_player(int maxPerUser, int itemLimit, int owned, bool canBuy)
    {
        Set(static d => d.ItemDesignId, new ItemDesign { ItemDesignId = 12, MaxCount = itemLimit });
        Player.Owned = owned;
        Assert.Equal(canBuy,
            new RewardDesign { MaxPerUser = maxPerUser, ArgumentString = "item:12x1" }.IsAbleToPurchase);
    }

    [Theory]
    [InlineData("10,x,30", 10, 0, 30)]
    [InlineData("", 0)]
    [InlineData(null)]
    public void Boosts_are_read_one_by_one(string? text, params int[] values)
    {
        var crew = new CharacterDesign { BoostValuesString = text };
        Assert.Equal((values.Length, string.Join(' ', values)),
            (crew.MaxBoostLevel, string.Join(' ', crew.BoostValues)));
    }

    [Fact]
    public void New_versions_of_a_task_never_take_progress_back()
    {
        var task = new TaskDesign { GlobalProgress = 9, RewardString = "gas:5" };
        task.MapFrom(new TaskDesign { Name = "New", GlobalProgress = 4 });
        Assert.Equal(("New", 9, "gas:5"), (task.Name, task.GlobalProgress, task.RewardString));
    }

    [Fact]
    public void Mission_steps_are_listed_once()
    {
        var mission = QVObject.Deserialize<MissionDesign>("""
            <MissionDesign MissionDesignId="3" StoryDescription="a||b"><InstantMissionEvents>
            <MissionEvent MissionEventId="1" MissionDesignId="3"/><MissionEvent MissionEventId="1" MissionDesignId="3"/><MissionEvent MissionEventId="2" MissionDesignId="3" RequirementString="never"/>
            <MissionEvent MissionEventId="4" MissionDesignId="3" ParentMissionEventId="1"/></InstantMissionEvents></MissionDesign>
            """);
        Assert.Equal((1, 4), (Assert.Single(mission.GetChildMissionEvents()).MissionEventId,
            Assert.Single(mission.GetChildMissionEventsOfMissionEvent(1)).MissionEventId));
        Assert.Equal(["a", "", "b"], mission.StoryTexts);
    }

    [Theory]
    [InlineData("gas:500", 224, true)]
    [InlineData("gas:500", 225, false)]
    [InlineData("free", 0, false)]
    public void Rewards_far_out_of_reach_are_a_mystery(string price, int points, bool isMystery)
    {
        Player.User.PurchaseRewardPoints = points;
        Assert.Equal(isMystery, new RewardDesign { PriceString = price }.IsMystery);
    }

    [Theory]
    [InlineData("galaxy_info_box", 100, 9, 66, 0, 10, 0)]
    [InlineData("formWithBackButton", 1, 1, 0, 0, 0, 0)]
    [InlineData("Galaxy_info_box", 30, 9, 10, 3, 10, 3)]
    public void Frames_keep_their_borders_when_they_stretch(string key, int width, int height, float left, float bottom,
        float right, float top) =>
            Assert.Equal(new Edges(left, bottom, right, top),
                SpriteBorders.Of(new SpriteDesign { SpriteKey = key, Width = width, Height = height }));

    [Fact]
    public void Sprites_are_found_by_the_name_of_the_current_table()
    {
        Set(static s => s.SpriteId, new SpriteDesign { SpriteId = 1, SpriteKey = "roomHpBar" });
        Assert.Equal(1, new ShipDesign().HpBarSprite?.SpriteId);
        Set(static s => s.SpriteId, new SpriteDesign { SpriteId = 2, SpriteKey = "roomHpBar" });
        Assert.Equal(2, new ShipDesign().HpBarSprite?.SpriteId);
        Assert.Null(SpriteDesign.ByKey(""));
    }

    [Fact]
    public void A_sprite_of_an_unknown_file_is_a_dot()
    {
        Assert.Equal("Props/whiteDot", new SpriteDesign { SpriteKey = "cat", ImageFileId = 12 }.EngineSprite?.Name);
        Game.ExpectError("\"cat\" is in file 12");
    }
}
