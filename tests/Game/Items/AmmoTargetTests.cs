namespace Quorvane.Game.Tests;

/// <summary>The stock that a launcher is to have follows what its captain does.</summary>
public sealed class AmmoTargetTests : DesignFixture
{
    private const int Small = 10, Large = 13, Capacity = 10;

    public AmmoTargetTests() => Designs.Current.Add<ItemDesign>(static id =>
        new ItemDesign { ItemDesignId = id, ItemSpace = id == Large ? 3 : 1 });

    [Theory]
    [InlineData(0, 2, 0, 2)]        // nothing wanted yet: what is built is wanted
    [InlineData(5, 2, 1, 5)]        // still below the target
    [InlineData(5, 2, 4, 6)]        // one more than wanted
    [InlineData(9, 4, 9, 10)]       // as far as there is room
    public void Building_more_than_wanted_raises_the_target(int target, int built, int have, int expected)
    {
        List<QVResourceGroup> targets = target == 0 ? [] : [Entry(Small, target)];
        Assert.True(AmmoTargets.Raise(targets, Design(Small), built, have, Capacity));
        Assert.Equal(expected, Assert.Single(targets).quantity);
    }

    [Fact]
    public void Another_kind_gives_way_when_too_much_is_wanted()
    {
        List<QVResourceGroup> targets = [Entry(Large, 4), Entry(Small, 0)];
        Assert.False(AmmoTargets.Raise(targets, Design(Small), 1, 0, Capacity));
        Assert.Equal(3, targets[0].quantity);
    }

    [Theory]
    [InlineData(5, 5, 4)]
    [InlineData(5, 6, 5)]       // there are more than wanted anyway
    public void Cancelled_ammunition_is_no_longer_wanted(int target, int have, int expected)
    {
        List<QVResourceGroup> targets = [Entry(Small, target)];
        AmmoTargets.Lower(targets, Small, have);
        Assert.Equal(expected, targets[0].quantity);
    }

    [Theory]
    [InlineData(8, 3, 6, 5)]
    [InlineData(4, 3, 6, 3)]
    [InlineData(2, 3, 6, 2)]
    public void What_is_thrown_away_is_not_rebuilt(int target, int discarded, int have, int expected)
    {
        List<QVResourceGroup> targets = [Entry(Small, target)];
        AmmoTargets.Discard(targets, Small, discarded, have);
        Assert.Equal(expected, targets[0].quantity);
    }

    private static ItemDesign Design(int id) => Designs.Find<ItemDesign>(id)!;
    private static QVResourceGroup Entry(int id, int quantity) => new(CurrencyType.Item, quantity, id);
}
