namespace Quorvane.Game.Tests;

/// <summary>What a recycler's DNA opens.</summary>
public sealed class BlenderUnlockTests
{
    [Fact]
    public void Nothing_is_open_without_dna()
    {
        var unlocks = new BlenderUnlocks(0, 1000);
        Assert.Equal((Rarity.None, Rarity.None), (unlocks.Highest, unlocks.Lowest));
        Assert.Equal(Rarity.Common, unlocks.NextAfter(0));
    }

    [Fact]
    public void Each_rarity_opens_with_the_price_of_one_item_and_the_best_three_are_offered()
    {
        foreach (var rarity in Enum.GetValues<Rarity>().Where(static rarity => rarity >= Rarity.Common))
        {
            var price = BlenderUnlocks.PriceOf(rarity);
            Assert.Equal(rarity, new BlenderUnlocks(price, int.MaxValue).Highest);
            Assert.Equal((Rarity)Math.Max(0, (int)rarity - 2), new BlenderUnlocks(price, int.MaxValue).Lowest);
            Assert.True(new BlenderUnlocks(price - 1, int.MaxValue).Highest < rarity);
        }
    }

    [Fact]
    public void A_small_recycler_never_unlocks_the_highest_rarities()
    {
        var capacity = BlenderUnlocks.PriceOf(Rarity.Epic);
        Assert.Equal((Rarity.Epic, Rarity.Epic),
            (new BlenderUnlocks(capacity, capacity).Maximum, new BlenderUnlocks(capacity, capacity).NextAfter(5)));
    }
}
