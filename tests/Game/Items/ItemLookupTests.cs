using Quorvane.Engine;

namespace Quorvane.Game.Tests;

public sealed class ItemLookupTests : DesignFixture
{
    private static void Table(string designs)
    {
        DesignTables.RegisterAll();
        QVObject.DeserializeList<ItemDesign>($"<ItemDesigns>{designs}</ItemDesigns>")
            .ForEach(DesignTables.ItemDesigns.Update);
    }

    [Fact]
    public void The_highest_item_of_a_line_is_found_and_the_highest_that_is_researched()
    {
        Table("""
            <ItemDesign ItemDesignId="1" RootItemDesignId="1" RequiredResearchDesignId="7" ReloadModifier="-5" />
            <ItemDesign ItemDesignId="2" RootItemDesignId="1" ParentItemDesignId="1" RequiredResearchDesignId="8" ReloadModifier="-9" />
            <ItemDesign ItemDesignId="3" RootItemDesignId="1" ParentItemDesignId="1" />
            """);
        Set(static r => r.ResearchDesignId,
            new QVResearch { ResearchDesignId = 7, ResearchState = ResearchState.Completed },
            new QVResearch { ResearchDesignId = 8 });
        Assert.Equal(2, ItemManager.GetTopLevelItemDesign(1)?.ItemDesignId);
        Assert.Equal(1, ItemManager.GetHighestResearchedItemDesign(1)?.ItemDesignId);
        Assert.Equal((null, 0), (ItemManager.GetHighestResearchedItemDesign(5),
            ItemManager.GetHighestItemReloadModifierByRootItemDesignId(1)));
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)]
    public void A_limit_counts_the_whole_line(int second, bool canBuy)
    {
        Table("""<ItemDesign ItemDesignId="1" RootItemDesignId="1" /><ItemDesign ItemDesignId="2" RootItemDesignId="1" />""");
        Player.OwnShip = new QVShip { ShipId = 4 };
        Player.OwnShip.Fill([], [], [
            new QVItem { ItemId = 1, ShipId = 4, ItemDesignId = 1, Quantity = 1 },
            new QVItem { ItemId = 2, ShipId = 4, ItemDesignId = 2, Quantity = second }
        ]);
        Assert.Equal(canBuy, ItemManager.CanPurchaseItem(1, 3));
    }

    [Fact]
    public void A_search_lists_the_closest_tradable_item_first()
    {
        Table("""
            <ItemDesign ItemDesignId="1" ItemDesignName="Strong hammer" Flags="1" /><ItemDesign ItemDesignId="2" ItemDesignName="Ham" />
            <ItemDesign ItemDesignId="3" ItemDesignName="Hamme" Flags="1" /><ItemDesign ItemDesignId="4" ItemDesignName="Kiste" ItemDesignNameEN="Hamper" Flags="1" />
            """);
        (List<ItemDesign> Found, int Id) answer = ([], 0);
        ItemManager.SearchForItemDesignByName("hAM", 2, 7, (found, id) => answer = (found, id));
        Game.Until(() => answer.Id == 7);
        Assert.Equal(["Hamme", "Kiste"], answer.Found.Select(static design => design.ItemDesignName));
    }

    [Fact]
    public void Quantities_are_read_and_written()
    {
        Table("""<ItemDesign ItemDesignId="55" /><ItemDesign ItemDesignId="60" />""");
        var (design, quantity, bonus, value) = IngredientHelper.ItemDesignXQuantityFromString("item:55(Attack,2.5)x3");
        Assert.Equal((55, 3, EnhancementType.Attack, 2.5), (design?.ItemDesignId, quantity, bonus, value));
        Assert.Equal("55x5|60x1", IngredientHelper.GenerateItemDesignXQuantityStringFromDictionary(
            IngredientHelper.ItemDesignXQuantityDictionaryFromString("item:55x2|55x3|60")));
        Assert.Equal(("", 0), (IngredientHelper.GenerateItemDesignXQuantityStringFromDictionary(null),
            IngredientHelper.ItemDesignXQuantityListFromString("").Count));
        foreach (var broken in (string[])["x5", "55(Attack)x3", "12|", "12||13"])
            Assert.Throws<FormatException>(() => IngredientHelper.ItemDesignXQuantityListFromString(broken));
        Assert.Throws<FormatException>(() => IngredientHelper.ItemDesignXQuantityDictionaryFromString("99x1"));
    }

    [Fact]
    public void Every_kind_is_found_by_a_filter_and_gear_by_the_one_for_gear()
    {
        Assert.DoesNotContain(Enum.GetValues<ItemSubType>(),
            static kind => kind != ItemSubType.None && InventoryFilters.FilterOf(kind) == ItemFilter.ALL);
        Assert.Equal(Enum.GetValues<ItemSubType>().Where(static kind =>
                $"{kind}".StartsWith("Equipment", StringComparison.Ordinal)),
            Enum.GetValues<ItemSubType>().Where(static kind =>
                InventoryFilters.Passes(ItemFilter.EQP, new ItemDesign { ItemSubType = kind })));
    }

    [Fact]
    public void Kinds_have_a_name_for_players_and_one_for_the_wire()
    {
        Label.Translator = static key => $"[{key}]";
        Assert.Equal(("", "ShipSkin", "[Ship Wrap]"), (ItemManager.SubTypeEnumString(ItemSubType.FillGasStorage, true),
            ItemManager.SubTypeEnumString(ItemSubType.ShipSkin, false),
            ItemManager.SubTypeEnumString(ItemSubType.ShipSkin, true)));
        Assert.Equal(("ShipSkin", "[Situation Item]", ""),
            (ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemType.ShipWrap, false),
                ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemType.SituationItem, true),
                ItemManager.MarketFilterItemTypeEnumString((MarketFilterItemType)32, true)));
        Assert.Equal(["Sticker", "SpeedUps", "[Speed Ups]", "9", "All"],
        [
            ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemCategory.Cosmetics, 1, false),
            ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemCategory.Consumables, 1, false),
            ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemCategory.Consumables, 1, true),
            ItemManager.MarketFilterItemTypeEnumString(MarketFilterItemCategory.Equipment, 9, false),
            ItemManager.MarketFilterItemCategoryEnumString((MarketFilterItemCategory)12, false),
        ]);
        Assert.Equal((ItemSubType.GasPack, ItemSubType.CrewDraw, ItemSubType.None, ItemSubType.None),
            (ItemManager.SubTypeEnumForIndex(7), ItemManager.SubTypeEnumForIndex(43),
                ItemManager.SubTypeEnumForIndex(0), ItemManager.SubTypeEnumForIndex(44)));
        Assert.Equal((7, 0), (ItemManager.SequentialIndexForSubType(ItemSubType.GasPack),
            ItemManager.SequentialIndexForSubType((ItemSubType)3)));
        Assert.Equal(("", "Hero"),
            (ItemManager.RarityEnumString((Rarity)9, false), ItemManager.RarityEnumString(Rarity.Hero, false)));
    }
}
