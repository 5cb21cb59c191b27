/*
 * Checks how the world keeps records under the number of an owner, such as a channel or a fleet:
 * reading the newest, trimming, deleting and finding them by a field. Do runs work on the world
 * inside a call of one player, and an exception passes out through it. Say and Lines build on Do
 * and use Trophy only as a label by which to recognise messages.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What fleets and channels own.</summary>
public sealed class OwnerTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public OwnerTests() => player = server.Captain("device-of-owner");

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_channel_shows_its_newest_messages_and_loses_the_oldest()
    {
        var (channel, fleet) = (Do(static world => world.OfChannel("public-en")), World.OfFleet(3));
        // Every fourth message goes to the fleet (4, 8, 12, 16, 20) and the others to the channel,
        // so the two owners' records are interleaved.
        for (var i = 1; i <= 20; i++) Say(i % 4 == 0 ? fleet : channel, i);
        Assert.Equal([19, 18, 17], Lines(channel, int.MaxValue, 3));
        // 19 would pass the filter too, but isn't below 17. The filter comes before the count:
        // four matches are found although other messages lie between them.
        Assert.Equal([15, 11, 7, 3], Lines(channel, 17, 4, static line => line.Trophy % 4 == 3));
        Do(world =>
        {
            // Of the channel's 15 messages the newest 5 stay. The fleet has only 5, so a limit of
            // 50 removes nothing.
            world.KeepLatestLines(channel, 5);
            world.KeepLatestLines(fleet, 50);
            return 0;
        });
        Assert.Equal([19, 18, 17, 15, 14], Lines(channel, int.MaxValue, 50));
        Assert.Equal([20, 16, 12, 8, 4], Lines(fleet, int.MaxValue, 50));

        Do(world =>
        {
            world.DeleteAll(fleet);
            return 0;
        });
        Assert.Empty(Lines(fleet, int.MaxValue, 50));
        // Asking for a channel by the same key again gives the same owner, and another key a
        // different one.
        Assert.Equal(channel, Do(static world => world.OfChannel("public-en")));
        Assert.NotEqual(channel, Do(static world => world.OfChannel("market")));
        // Without a fleet a player's fleet is 0: nobody may delete what belongs to all.
        Assert.Throws<ArgumentOutOfRangeException>(() => Do(static world =>
        {
            world.DeleteAll(World.OfFleet(0));
            return 0;
        }));
    }

    [Fact]
    public void Records_are_found_by_a_number_even_after_an_undone_call()
    {
        Say(World.OfFleet(3), 5);
        Say(World.OfFleet(4), 6);
        Assert.Throws<Refusal>(() => Do<int>(static world =>
        {
            world.Save(1, new QVMessage { Trophy = 6 });
            // Within the call the unsaved third record is already found, next to the one that Say
            // stored, although their owners differ. The refusal then takes it back, and the search
            // below finds one again.
            Assert.Equal(2, world.Where<QVMessage>("Trophy", 6).Count);
            throw new Refusal("Undone.");
        }));
        Assert.Equal([6], Do(static world => world.Where<QVMessage>("Trophy", 6)).Select(static line => line.Trophy));
        Assert.Empty(Do(static world => world.Where<QVMessage>("Trophy", 7)));
    }

    private T Do<T>(Func<World, T> work) => server.As(player, ask => work(ask.World));

    private void Say(int owner, int number) => Do(world =>
    {
        world.Save(owner, new QVMessage { Trophy = number });
        return 0;
    });

    /// <summary>
    /// Gives the labels from the newest down. Without a filter all messages count.
    /// </summary>
    private List<int> Lines(int owner, int below, int atMost, Func<QVMessage, bool>? wanted = null) =>
        Do(world => world.Latest(owner, below, atMost, wanted ?? (static _ => true)))
            .ConvertAll(static line => line.Trophy);
}
