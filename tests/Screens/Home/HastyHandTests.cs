namespace Quorvane.Screens.Tests;

/// <summary>Somebody in a hurry on a slow line. ./bench haste plays longer.</summary>
public sealed class HastyHandTests
{
    [Theory]
    [InlineData(1), InlineData(2), InlineData(4)]
    public void Nothing_is_lost_whichever_answers_arrive_late(int seed)
    {
        using var hand = new HastyHand(seed);
        hand.Play(200);
    }
}
