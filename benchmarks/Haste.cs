using System.Globalization;
using Quorvane.Kit;
using Quorvane.Screens.Tests;

namespace Quorvane.Bench;

/// <summary>
/// Hasty hands on slow lines, each for some thousand taps. Game and server must agree at the end. With a number, plays
/// only that hand and prints what it did.
/// </summary>
internal sealed class Haste : IBench
{
    private const int Hands = 40, Taps = 1500, AtOnce = 4, LinesPerLoss = 60;

    public string Name => "haste";
    public string Unit => "lost something";
    public double Limit => 0;

    public double Run()
    {
        if (Environment.GetCommandLineArgs() is [_, _, var seed, ..])
            return Play(int.Parse(seed, CultureInfo.InvariantCulture), printsDiary: true) ? 0 : 1;
        var lost = 0;
        Parts.Run(AtOnce, part =>
        {
            for (var hand = part; hand < Hands; hand += AtOnce)
            {
                if (!Play(hand, printsDiary: false)) Interlocked.Increment(ref lost);
            }
        });
        return lost;
    }

    private static bool Play(int seed, bool printsDiary)
    {
        var hand = new HastyHand(seed);
        try
        {
            using (hand) hand.Play(Taps);
            return true;
        }
        catch (Exception e)
        {
            // A failure hardly ever comes twice in the same way, so the log has to show it now.
            Console.WriteLine(string.Join('\n', hand.Diary.TakeLast(LinesPerLoss).Append($"Hand {seed}: {e}")));
            return false;
        }
        finally
        {
            if (printsDiary) hand.Diary.ForEach(Console.WriteLine);
        }
    }
}
