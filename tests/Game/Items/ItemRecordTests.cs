namespace Quorvane.Game.Tests;

public sealed class ItemRecordTests : DesignFixture
{
    [Fact]
    public void A_stack_is_new_only_when_it_first_appears()
    {
        var held = QVObject.Deserialize<QVItem>("<Item ItemId='5' IsNew='True' BonusEnhancementType='?' />");
        Assert.Equal((true, true, EnhancementType.None),
            (held.IsNew, held.IsNewThisSession, held.BonusEnhancementType));
        var seen = QVObject.Deserialize<QVItem>("<Item ItemId='6' IsNew='False' Quantity='2' />");
        seen.MapFrom(held);
        Assert.Equal((6, true, false), (seen.ItemId, seen.IsNew, seen.IsNewThisSession));
    }

    [Theory]
    [InlineData(2, 5, "2(5)")]
    [InlineData(-1, 5, "0(6)")]
    public void A_stack_shows_how_many_of_its_items_are_available(int available, int total, string text)
    {
        var item = new Stack(available) { Quantity = total };
        Assert.Equal(text, item.QuantityDisplayString);
        Assert.Same(item.QuantityDisplayString, item.QuantityDisplayString);
    }

    [Fact]
    public void Items_with_a_bonus_dont_stack()
    {
        Set(static d => d.ItemDesignId,
            new ItemDesign { ItemDesignId = 1, ItemSubType = ItemSubType.EquipmentHead, Rarity = Rarity.Hero });
        Assert.Equal([1, 0, -2],
            new[] { 3, 0, -2 }.Select(static stored => new QVItem { ItemDesignId = 1, Quantity = stored }.Quantity));
    }

    private sealed class Stack(int available) : QVItem
    {
        public override int QuantityAvailable => available;
    }
}
