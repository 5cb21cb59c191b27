namespace Quorvane.Screens.Tests;

/// <summary>Somebody in a hurry on a slow line. ./bench haste plays longer.</summary>
public sealed class HastyHandTests
{
    [Theory]
    [InlineData(1), InlineData(2), InlineData(4)]
    public void Whatever_answers_come_late_nothing_is_lost(int seed)
    {
        using var hand = new HastyHand(seed);
        hand.Play(200);
    }
}
