using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Numbers of many records at once, without reading them whole.</summary>
internal sealed partial class World
{
    internal sealed record Member(int Player, int Fleet, int Trophies);

    /// <summary>
    /// All members of fleets; neither candidates nor starbases. Nine letters are compared: "Starbase" with its quote.
    /// </summary>
    public List<Member> Members() => store.Read($"""
        select owner, {Value("AllianceId")}, {Value("Trophy")} from records indexed by {IndexBy<QVUser>(nameof(QVUser.AllianceId))}
        where kind = 'User' and {Value("AllianceId")} > 0 and substr({After("AllianceMembership")}, 1, 9) not in ('Candidate', 'Starbase"', '')
        """, static row => new Member(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)));

    /// <summary>The scores on a war game's ladder.</summary>
    public List<Ladders.Place> Scores(int owner) => store.Read(
        $"select id, cast({After("Score")} as real), substr({After("CompleteDate")}, 1, 19) from records where owner = $0 and kind = '{nameof(UserChallengeLadder)}'",
        static row => new Ladders.Place(row.GetInt32(0), row.GetDouble(1),
            DateTime.TryParse(row.GetString(2), CultureInfo.InvariantCulture, out var date) ? date : DateTime.MaxValue),
        owner);
}
