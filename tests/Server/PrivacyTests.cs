using System.Reflection;
using System.Xml.Linq;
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

    [Theory]
    [InlineData(3, true)]
    [InlineData(-3, false)]
    public void A_countdown_aboard_another_ship_is_true_and_leaves_no_date_behind(int minutes, bool isSeen)
    {
        var player = server.Captain("device-of-one");
        Assert.True(server.As(player, ask =>
        {
            var (end, member) = (ask.Now.AddMinutes(minutes), ask.Ship.QVMainCharacters[0]);
            (member.TrainingEndDate, member.AvailableDate, member.DeploymentDate) =
                (end, end, end - QVCharacter.Deployment);
            var seen = Privacy.FromOutside(ask.Ship).QVMainCharacters[0];
            Assert.Equal(isSeen
                    ? (member.TrainingEndDate, member.AvailableDate, member.DeploymentDate)
                    : (XmlValues.OriginDate, XmlValues.OriginDate, XmlValues.OriginDate),
                (seen.TrainingEndDate, seen.AvailableDate, seen.DeploymentDate));
            return true;
        }));
    }

    /// <summary>Otherwise even somebody who was blocked could watch a player come and go.</summary>
    [Theory]
    [InlineData("mate", 1, 1)]
    [InlineData("mate", 9, 9)]
    [InlineData("friend", 1, 7)]
    [InlineData("friend", 9, 9)]
    [InlineData("stranger", 1, 7)]
    [InlineData("applicant", 1, 7)]
    public void Only_members_of_the_same_fleet_see_who_has_played_this_week(string who, int days, int seen)
    {
        var (player, other) = (server.Captain("device-of-one"), server.Captain("device-of-two"));
        var fleet = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major)).User.AllianceId;
        if (who is "mate" or "applicant")
            other.Ask("/TestService/Fleet", ("allianceId", fleet),
                ("rank", who == "mate" ? AllianceMembership.Ensign : AllianceMembership.Candidate));
        server.As(player, ask =>
        {
            ask.Player.LastLoginDate = ask.Now.AddDays(-days);
            ask.Player.Trophy = 99_999;
            ask.Save(ask.Player);
            return 0;
        });
        player.Ask("/UserService/SetStarshipName2", ("starshipName", "Rex"));
        if (who == "friend")
        {
            player.Ask("/UserService/AddFriend2", ("friendUserId", other.Id));
            other.Ask("/UserService/AcceptFriendRequest", ("friendUserId", player.Id));
        }
        foreach (var (path, field, value) in ((string, string, object)[])
        [
            ("/AllianceService/ListUsers2", "allianceId", fleet), ("/AllianceService/GetUser", "userId", player.Id),
            ("/UserService/SearchUsers", "searchString", "Rex"), ("/ShipService/InspectShip2", "userId", player.Id),
            ("/LadderService/ListUsersByRanking", "to", 9)
        ])
        {
            var answer = other.Ask(path, ("from", 1), (field, value));
            Assert.Equal("", answer.Message);
            var shown = XElement.Parse(answer.Text).Descendants("User")
                .Select(static user => QVObject.Deserialize<QVUser>($"{user}")).Single(user => user.Id == player.Id);
            var now = server.As(player, static ask => ask.Now);
            Assert.Equal(seen, Math.Round((now - shown.LastLoginDate).TotalDays, 2));
        }
    }

    /// <summary>Players who have the fleet's list open go on seeing what it showed.</summary>
    [Fact]
    public void News_of_a_member_is_as_exact_for_the_fleet_as_its_list()
    {
        var player = server.Captain("device-of-one");
        player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major));
        Assert.Contains("2026-03-05T03:17:43", server.As(player, static ask =>
        {
            ask.Player.LastLoginDate = new DateTime(2026, 3, 5, 3, 17, 43);
            Fleets.KeepMember(ask, ask.Player);
            return ask.Pushed[^1].Text;
        }), StringComparison.Ordinal);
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
