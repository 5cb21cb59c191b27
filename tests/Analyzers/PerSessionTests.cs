/*
 * Checks that properties marked PerSession start afresh in each TestGame and that generic types
 * keep separate values per type argument. The properties are partial, so their bodies are
 * generated from the attribute: Start gives a constant and From names a method that makes the
 * value.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed partial class PerSessionTests
{
    [PerSession] public static partial int Plain { get; set; }
    [PerSession(Start = 5)] public static partial long? Five { get; set; }
    [PerSession(Start = DayOfWeek.Friday)] internal static partial DayOfWeek Day { get; set; }
    [PerSession(From = nameof(NewList))] public static partial List<string> Names { get; private set; }
    [PerSession] private static partial string Text { get; set; }
    private static List<string> NewList() => ["a"];

    // Two with the same name, as far as a file name can tell.
    private static partial class Kept
    {
        [PerSession] public static partial int Count { get; set; }
    }

    private partial record struct Kept<T> where T : class
    {
        [PerSession] public static partial T? Instance { get; set; }
        [PerSession] public static partial int Count { get; set; }
        [PerSession(From = nameof(NewAll))] public static partial IReadOnlyList<T> All { get; }
        private static T[] NewAll() => [];
    }

    [Fact]
    public void Properties_are_new_in_each_session()
    {
        using (new TestGame())
        {
            (Plain, Five, Day, Text) = (1, 6, DayOfWeek.Monday, "x");
            Names.Add("b");
            Assert.Equal((1, 6, DayOfWeek.Monday, "x", 2), (Plain, Five, Day, Text, Names.Count));
        }
        // Names counts 1 again, not 2, so NewList ran anew instead of handing on the list that the
        // first game had added to.
        using (new TestGame()) Assert.Equal((0, 5, DayOfWeek.Friday, "", 1), (Plain, Five, Day, Text, Names.Count));
    }

    [Fact]
    public void Each_generic_type_has_values_of_its_own()
    {
        using var game = new TestGame();
        (Kept.Count, Kept<string>.Count, Kept<string>.Instance) = (1, 2, "x");
        // Kept<object> was never written to, so its 0 shows that the 2 stayed with Kept<string>.
        Assert.Equal((1, 2, 0, "x"), (Kept.Count, Kept<string>.Count, Kept<object>.Count, Kept<string>.Instance));
        Assert.Empty(Kept<string>.All);
    }
}
