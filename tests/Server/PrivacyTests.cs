using System.Reflection;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What is shown of a player shares lists with the player's own records.</summary>
public sealed class PrivacyTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Nobody_is_changed_by_being_shown()
    {
        var player = server.Captain("device-of-one");
        player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral));
        Assert.True(server.As(player, static ask =>
        {
            var (user, fleet) = (Filled(), ask.Fleet);
            user.AllianceId = fleet.AllianceId;
            var before = user.Serialize() + ask.Ship.Serialize();
            _ = Privacy.ForOthers(user).Serialize() + Privacy.ForStrangers(fleet).Serialize()
                + Fleets.WithFleet(ask, user).Serialize() + Privacy.FromOutside(ask.Ship).Serialize();
            Assert.Equal(before, user.Serialize() + ask.Ship.Serialize());
            return true;
        }));
    }

    /// <summary>A training of five minutes had 44 left, to whoever looked at the ship of somebody else.</summary>
    [Fact]
    public void Countdowns_aboard_other_ships_are_rough_but_never_longer_than_they_last()
    {
        var player = server.Captain("device-of-one");
        Assert.True(server.As(player, static ask =>
        {
            // It is noon: the next hour is far.
            var (now, member) = (ask.Now, ask.Ship.QVMainCharacters[0]);
            member.TrainingDesignId = Designs.All<TrainingDesign>()
                .First(static training => training.Duration == 300).TrainingDesignId;
            (member.TrainingEndDate, member.DeploymentDate) = (now.AddMinutes(3), now);
            var seen = Privacy.FromOutside(ask.Ship).QVMainCharacters[0];
            Assert.InRange(seen.TrainingEndDate, now.AddMinutes(4), now.AddMinutes(6));
            Assert.InRange(seen.DeploymentDate, now.AddSeconds(-1), now.AddMinutes(1));
            return true;
        }));
    }

    /// <summary>A player with every value that there is.</summary>
    private static QVUser Filled()
    {
        var user = new QVUser();
        foreach (var value in typeof(QVUser).GetProperties()
                .Where(static value => value.SetMethod?.IsPublic == true && !value.IsDefined(typeof(NotXmlAttribute))))
            value.SetValue(user, value.PropertyType switch
            {
                var type when type == typeof(string) => "{}",
                var type when type == typeof(bool) => true,
                var type when type == typeof(DateTime) => new DateTime(2026, 3, 5),
                var type when type == typeof(List<int>) => new List<int> { 7 },
                { IsEnum: true } type => Enum.GetValues(type).GetValue(1),
                { IsClass: true } type => Activator.CreateInstance(type),
                var type => Convert.ChangeType(7, type, null),
            });
        return user;
    }
}
