namespace Quorvane.Game.Tests;

public sealed class CollectionBonusTests
{
    [Theory]
    [InlineData(1, false, 20)]
    [InlineData(2, false, 20)]
    [InlineData(4, false, 40)]
    [InlineData(6, false, 50)]
    [InlineData(6, true, 20)]
    public void A_bonus_grows_with_each_member_up_to_the_last_step(int members, bool isLeast, int chance)
    {
        var bonus = new CollectionBonus();
        bonus.InitializeCollection(
            new CollectionDesign { MinCombo = 2, MaxCombo = 5, BaseChance = 20, StepChance = 10 }, members, isLeast);
        Assert.Equal(chance, bonus.activationChance);
    }
}
