using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class LaterTests
{
    private delegate void Completed(bool success, string error, List<int> found);

    [Fact]
    public void EmptyAnswersKeepCallersGoing()
    {
        Assert.Equal((0, "", null, null), (Later.Answer<int>(), Later.Answer<string>(), Later.Answer<int?>(), Later.Answer<Session?>()));
        Assert.Empty(Later.Answer<int[]>());
        Assert.Empty(Later.Answer<List<string>>());
        Assert.Empty(Later.Answer<IReadOnlyList<string>>());
        Assert.Empty(Later.Answer<IEnumerable<string>>());
        Assert.Empty(Later.Answer<ISet<string>>());
        Assert.Empty(Later.Answer<IReadOnlyDictionary<string, int>>());
        Assert.False(Later.Answer<IEnumerator<Wait>>().MoveNext());
        Assert.Equal(5, Later.Answer(5));
    }

    [Fact]
    public void CallbacksOfAnyTypeAreCalledOnce()
    {
        var calls = new List<string>();
        Action plain = () => calls.Add("plain");
        Completed completed = (success, error, found) => calls.Add($"{success}{error}{found.Count}");
        Later.Answer(plain);
        Later.Answer(completed);
        Later.Answer((Completed?)null);
        Assert.Equal(["plain", "False0"], calls);
        Assert.Throws<FormatException>(() => Later.Answer(new Action(() => throw new FormatException())));
    }
}
