/*
 * Gives the tests a captain who is ready to play: `Traveler` loads the world, then the captain's
 * ship and combined data, and fails the test if a download does. The other calls send the ship off
 * and read the credits on the server.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Players on the map.</summary>
internal static class Travelers
{
    /// <summary>A captain whose game knows ship, tables and stars.</summary>
    public static TestPlayer Traveler(this TestServer server, string device)
    {
        var player = server.Captain(device);
        player.Look(BattlePlayer.ReadWorld);
        player.Look(() => UserManager.Instance.user.Id = player.Id);
        Assert.True(
            player.Play<bool>(done => ShipManager.Instance.DownloadShip(player.Id, (_, success, _) => done(success))));
        Assert.True(player.Play<bool>(static done =>
            DataUnionManager.Instance.DownloadCombinedData((_, success, _) => done(success))));
        return player;
    }

    /// <summary>
    /// Null means that the order was accepted; anything else is the refusal.
    /// </summary>
    public static QVServerMessage? GoTo(this TestPlayer player, int star) =>
        player.Play<QVServerMessage?>(done => GalaxyManager.Instance.GoToSystem(star, done));

    public static int Vorazir(this TestServer server, TestPlayer player) =>
        server.As(player, static ask => ask.Player.Credits);
}
