using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>What a fleet's starbase gets and costs.</summary>
public sealed class StarbaseTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(50, 3, 1)]
    [InlineData(99.9, 1, 0)]
    [InlineData(200, 5, 10)]
    public void Donated_items_become_whole_supplies(double value, int amount, int supplies) =>
        Assert.Equal(supplies, new ItemDesign { EnhancementValue = value }.SuppliesFor(amount));

    [Fact]
    public void Rushing_costs_the_fleet_eight_times_as_much_except_for_the_last_minutes()
    {
        Assert.Equal(0, StarbasePanel.RushPrice(-5));
        Assert.Equal(0, StarbasePanel.RushPrice(300));
        Assert.Equal(8 * SharedManager.GetSpeedUpCostWithConstructionTime(7200, freeTime: true),
            StarbasePanel.RushPrice(7200));
    }

    [Theory]
    [InlineData(0, "grey")]
    [InlineData(20, "red")]
    [InlineData(21, "orange")]
    [InlineData(81, "lime")]
    public void The_chance_to_win_stars_has_a_colour(int chance, string color) =>
        Assert.Equal($"<color={color}>{chance}</color>%", InspectUI.GetStarChanceText(chance));
}
