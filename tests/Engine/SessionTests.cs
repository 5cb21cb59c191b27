using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class SessionTests
{
    [Fact]
    public void Threads_of_one_session_lose_no_value_and_share_the_ones_they_create()
    {
        for (var round = 0; round < 30; round++)
        {
            using var session = new Session();
            var values = Enumerable.Range(0, 400)
                .Select(static _ => new SessionValue<object>(static () => new object())).ToArray();
            var seen = new object[8][];
            using var start = new Barrier(seen.Length);
            var threads = seen.Select((_, i) => new Thread(() =>
            {
                using var scope = session.Use();
                start.SignalAndWait();
                seen[i] = Array.ConvertAll(values, static value => value.Value);
            })).ToList();
            threads.ForEach(static thread => thread.Start());
            threads.ForEach(static thread => thread.Join());
            Assert.All(seen, objects => Assert.Equal(seen[0], objects));
        }
    }
}
