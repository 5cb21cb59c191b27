using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A small world has few players, but a starbase needs ten members. So captains apply to each fleet that players found.
/// Officers approve them like players; they stay Ensigns, do nothing, and leave no trace.
/// </summary>
internal static class Applicants
{
    /// <summary>Sends as many applicants as the fleet lacks members.</summary>
    public static void Send(Ask ask, QVAlliance fleet)
    {
        // Most fleets have enough members. This count reads no player, so it comes first.
        if (ask.World.StandingOf(fleet.AllianceId).Members >= QVAlliance.MembersForStarbase) return;
        var members = Fleets.Members(ask.World, fleet.AllianceId).ConvertAll(static member => member.Name);
        var free = ask.World.Designs.Applicants.Elements()
            .Where(captain => ask.World.Holder(Keys.Name, PlayerNames.KeyOf(Name(captain))) == 0
                && !members.Contains(Name(captain)))
            .ToArray();
        ask.Random.Shuffle(free);
        foreach (var captain in free.Take(QVAlliance.MembersForStarbase - members.Count))
            Fleets.Admit(ask, ask.Of(ask.World.Captains.Enroll(captain)).Player, fleet);

        static string Name(XElement captain) => (string)captain.Attribute("Name")!;
    }

    [Reminder("Applicants", CanWait = true)]
    private static void Send(Ask ask, int id)
    {
        if (Fleets.Find(ask.World, id) is { } fleet) Send(ask, fleet);
    }

    /// <summary>
    /// Deletes an applicant who isn't needed: no other fleet has heard of them. False for a player, who stays one
    /// without a fleet.
    /// </summary>
    public static bool TryDismiss(Ask ask, QVUser member)
    {
        if (!ask.World.Captains.HasApplied(member.Id)) return false;
        Players.Delete(ask.Of(member.Id));
        return true;
    }
}
