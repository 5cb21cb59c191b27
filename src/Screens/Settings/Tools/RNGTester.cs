/*
 * Simulates series of dodge rolls and logs how many were hits and how many evasions, to compare
 * ways of keeping luck near its stated chance. TestEvasion caps each result by its share so far,
 * TestEvasionBackup caps streaks, and TestDynamicEvasion holds the count to the running sum of
 * chances through a DynamicEvasionTester. Each run creates its own generator and counters, so it
 * leaves nothing behind for the next. A fixed seed repeats a run as long as the settings stay the
 * same.
 */
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>How dodging turns out under different rules for luck.</summary>
public sealed class RNGTester : Component
{
    private const int LastSeed = 999999;

    /// <summary>When evasion is tested, 0 means a new seed each time.</summary>
    public int randomSeed { get; set; }
    public int numberOfGenerations { get; set; } = 1;

    /// <summary>In percent.</summary>
    public int evasionValue;
    public int evasionAttempts = 1;
    public bool runIncrementalEvasion { get; set; } = true;
    public int dynamicEvasionAttempts { get; set; } = 1000;
    public bool testEvasionRateChanges { get; set; } = true;
    public int evasionRateChangeInterval { get; set; } = 100;

    /// <summary>
    /// The upper bound of Next is exclusive, hence the + 1 that lets LastSeed itself be drawn.
    /// </summary>
    private Random NewRandom() => new(randomSeed == 0 ? Random.Shared.Next(1, LastSeed + 1) : randomSeed);

    public void TestRandomSeed()
    {
        // Here 0 is a seed like any other, so it gives the same numbers each time.
        var random = new Random(randomSeed);
        Log.Warning(string.Join('\n', Enumerable.Range(0, numberOfGenerations).Select(_ => random.Next())));
    }

    /// <summary>The chance grows, and neither result gets ahead of its share.</summary>
    public void TestEvasion()
    {
        var random = NewRandom();
        var hits = 0;
        var evasions = 0;
        // Spreads the growth so that the last attempt reaches 100: from 20 over 5 attempts the
        // step is 80 / 4 = 20, giving 20, 40, 60, 80 and 100.
        var step = runIncrementalEvasion ? (100.0 - evasionValue) / (evasionAttempts - 1) : 0;
        for (var i = 0; i < evasionAttempts; i++)
        {
            var roll = random.Next(100);
            var chance = evasionValue + step * i;
            var all = hits + evasions;
            // The limits come from the attempts already made. At a chance of 25 after 10 attempts
            // they are 3 evasions and 8 hits, from 2.5 and 7.5 rounded up; the minimum of 1 lets
            // the first attempt go either way.
            var maxEvasions = Math.Max(1, Math.Ceiling(Math.Floor(chance) / 100 * all));
            var maxHits = Math.Max(1, Math.Ceiling(Math.Ceiling(100 - chance) / 100 * all));
            var isEvaded = roll < Math.Floor(chance) ? evasions < maxEvasions : hits >= maxHits;
            if (isEvaded) evasions++;
            else hits++;
        }
        Report(hits, evasions);
    }

    /// <summary>
    /// No streak grows longer than a tenth of the chance. Only a result forced by this limit ends the other streak.
    /// </summary>
    public void TestEvasionBackup()
    {
        var random = NewRandom();
        var hits = 0;
        var evasions = 0;
        var hitStreak = 0;
        var evasionStreak = 0;
        var (maxEvasions, maxHits) = (MaxInARow(evasionValue), MaxInARow(100 - evasionValue));
        for (var i = 0; i < evasionAttempts; i++)
        {
            var isDodgeRolled = random.Next(100) < evasionValue;
            var isEvaded = isDodgeRolled ? evasionStreak < maxEvasions : hitStreak >= maxHits;
            if (isEvaded)
            {
                evasions++;
                evasionStreak++;
                if (!isDodgeRolled) hitStreak = 0;
            }
            else
            {
                hits++;
                hitStreak++;
                if (isDodgeRolled) evasionStreak = 0;
            }
            Log.Warning(isDodgeRolled
                ? $"Evasion Dodge Check: {evasionStreak}/{maxEvasions}"
                : $"Evasion Hit Check: {hitStreak}/{maxHits}");
        }
        Report(hits, evasions);
    }

    /// <summary>The number of evasions follows the sum of their chances.</summary>
    public void TestDynamicEvasion()
    {
        Log.Warning("=== Dynamic Evasion System Test ===");
        var random = NewRandom();
        var tester = new DynamicEvasionTester();
        var rate = evasionValue;
        for (var i = 0; i < dynamicEvasionAttempts; i++)
        {
            if (testEvasionRateChanges && i > 0 && i % evasionRateChangeInterval == 0)
            {
                // Draws 20 to 80 from the same generator as the rolls, so a rate change also
                // shifts the rolls that follow.
                rate = random.Next(20, 81);
                Log.Warning($"Evasion rate changed to: {rate}% at attempt {i}");
            }
            tester.TestEvasionAttempt(rate, random.Next(100));
        }
        var expected = tester.GetCumulativeExpectedEvasions();
        // Keeps the averages below from dividing by 0 when there are no attempts.
        var all = Math.Max(1, dynamicEvasionAttempts);
        var error = Math.Abs(tester.Evasions - expected);
        foreach (var line in (FormattableString[])
        [
            $"=== Dynamic Evasion Test Results ===", $"Total Attempts: {dynamicEvasionAttempts}",
            $"Total Evasions: {tester.Evasions} (expected sum of per-shot probs: {expected:F2})",
            $"Error |evades - expected| = {error:F2} (must be ≤ 1). PASS: {error <= 1.0001}",
            $"Actual Evasion Rate: {tester.Evasions * 100.0 / all:F2}% | Average Expected: {expected * 100 / all:F2}%",
            $"=== End Test ===",
        ]) Log.Warning(line.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Rounds up, so 25 gives 3, 75 gives 8, and a chance from 1 to 10 gives 1.
    /// </summary>
    private static int MaxInARow(int chance) => (int)Math.Ceiling(chance / 10.0);

    /// <summary>
    /// Takes the counts as doubles, since whole numbers would cut the shares down to 0 or 1.
    /// </summary>
    private static void Report(double hits, double evasions) => Log.Warning(string.Create(CultureInfo.InvariantCulture,
        $"Hits: {hits}\nEvasions: {evasions}\nHit Rate: {hits / (hits + evasions) * 100}%\nEvasion Rate: {evasions / (hits + evasions) * 100}%"));

    public sealed class DynamicEvasionTester
    {
        private double expected;

        public int Evasions { get; private set; }

        /// <summary>True when the shot is evaded.</summary>
        public bool TestEvasionAttempt(double evasionRate, int randomRoll)
        {
            var chance = (int)Math.Ceiling(evasionRate);
            expected += Math.Clamp(chance / 100.0, 0, 1);
            // With expected at 2.3, an evasion is forced while there are fewer than 2 and
            // forbidden once there are 3. The count is then 2 or 3, less than 1 away from the sum.
            var isOverdue = Evasions < Math.Ceiling(expected - 1);
            var isAllowed = Evasions < Math.Floor(expected + 1);
            var isEvaded = isOverdue || isAllowed && randomRoll < chance;
            if (isEvaded) Evasions++;
            return isEvaded;
        }

        public double GetCumulativeExpectedEvasions() => expected;
    }
}
