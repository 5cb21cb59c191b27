namespace Quorvane.Game.Tests;

public class CollectionTests
{
    [Fact]
    public void Keyed_items_keep_their_order_and_no_two_share_a_key()
    {
        var crew = new GenericKeyedCollection<int, (int Id, string Name)>(member => member.Id)
        {
            (7, "a"), (3, "b"), (5, "c")
        };
        crew.Remove(3);
        Assert.Equal(["a", "c"], crew.Select(member => member.Name));
        Assert.Equal("c", crew[5].Name);
        Assert.Throws<ArgumentException>(() => crew.Add((7, "d")));
        Assert.Equal("itemKey",
            Assert.Throws<ArgumentNullException>(() => new GenericKeyedCollection<int, int>(null!)).ParamName);
    }

    [Fact]
    public void The_sum_follows_the_values()
    {
        var sums = new SumDictionary<string> { { "a", 2 }, { "b", 3 } };
        Assert.Equal(5, sums.TotalSum);
        Assert.True(sums.Remove("a"));
        Assert.False(sums.Remove("a"));
        Assert.False(sums.Remove(new KeyValuePair<string, decimal>("b", 4)));
        Assert.Throws<ArgumentException>(() => sums.Add("b", 9));
        Assert.Equal(3, sums.TotalSum);
        sums["b"] = 10;
        sums["c"] = 1;
        Assert.Equal(11, sums.TotalSum);
        sums.Clear();
        Assert.Equal(0, sums.TotalSum);
    }

    [Fact]
    public void A_cast_list_shows_and_changes_its_base()
    {
        var texts = new List<object> { "a", "b" };
        var seen = texts.CastList<string, object>();
        seen.Add("c");
        seen[0] = "z";
        Assert.Equal(["z", "b", "c"], seen);
        Assert.Equal(1, seen.IndexOf("b"));
        texts.Add(5);
        Assert.Throws<InvalidCastException>(() => seen[3]);
    }

    [Fact]
    public void Dictionaries_keep_or_replace_a_value_as_asked()
    {
        var numbers = new Dictionary<string, int> { ["a"] = 1 };
        Assert.False(numbers.AddIfKeyNotPresent("a", 2));
        Assert.True(numbers.TryAddKey("b", 2));
        numbers.AddOrUpdate("a", 3);
        Assert.Equal(3, numbers["a"]);
        Assert.All(numbers.RandomValues().Take(50), value => Assert.Contains(value, numbers.Values));
        Assert.Throws<ArgumentOutOfRangeException>(() => new Dictionary<int, int>().RandomValues().First());
        Assert.Equal([1, 2], new[] { "a", "bb", "c" }.ToHashSet(text => text.Length));
    }

    [Theory]
    [InlineData(0, "th")]
    [InlineData(1, "st")]
    [InlineData(2, "nd")]
    [InlineData(3, "rd")]
    [InlineData(4, "th")]
    [InlineData(11, "th")]
    [InlineData(12, "th")]
    [InlineData(13, "th")]
    [InlineData(21, "st")]
    [InlineData(22, "nd")]
    [InlineData(111, "th")]
    [InlineData(-1, "th")]
    public void Each_number_has_its_ordinal_ending(int number, string ending) =>
    Assert.Equal(ending, number.ToOrdinalWords());

    [Theory]
    [InlineData(3, "abc...")]
    [InlineData(6, "abcdef")]
    public void A_text_that_is_too_long_is_cut(int length, string expected) =>
        Assert.Equal(expected, "abcdef".Truncate(length, "..."));
}
