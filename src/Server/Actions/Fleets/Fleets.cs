using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Fleets and their members. A fleet owns its record as players do; members are found by the fleet's id in theirs.
/// </summary>
internal static partial class Fleets
{
    private const int DaysAway = 60;
    private const string Wish = "{0} would like to join";

    public static QVAlliance? Find(World world, int id) =>
        id == 0 ? null : world.Find<QVAlliance>(World.OfFleet(id), id);

    /// <summary>The caller's own fleet. A candidate neither gives nor takes there.</summary>
    public static QVAlliance Joined(Ask ask) =>
        ask.IsInFleet ? ask.Fleet : throw new Refusal("You aren't a member of a fleet.");

    /// <summary>A fleet's members and candidates, without the starbase's own account.</summary>
    public static List<QVUser> Members(World world, int fleet) =>
        fleet == 0
            ? []
            : world.Where<QVUser>(nameof(QVUser.AllianceId), fleet)
                .FindAll(static user => user.UserType != UserType.UserTypeAlliance);

    /// <summary>Members who are players: neither the world's captains nor candidates.</summary>
    public static List<QVUser> Players(World world, int fleet) =>
        Members(world, fleet).FindAll(member => member.AllianceMembership > AllianceMembership.Candidate
            && world.Captains.Find(member.Id) == null);

    /// <summary>Whether the member seems to have quit playing.</summary>
    public static bool IsAway(Ask ask, QVUser member) => member.LastLoginDate.AddDays(DaysAway) < ask.Now;

    /// <summary>Saves a fleet. Its members see at once what has changed.</summary>
    public static void Keep(Ask ask, QVAlliance fleet)
    {
        ask.World.Save(World.OfFleet(fleet.AllianceId), fleet);
        TellMembers(ask, fleet);
    }

    /// <summary>
    /// Saves one of very many fleets. Its members see it when the
    /// fleet has its turn, so that nobody waits for all of them.
    /// </summary>
    public static void KeepAndTellLater(Ask ask, QVAlliance fleet)
    {
        ask.World.Save(World.OfFleet(fleet.AllianceId), fleet);
        ask.World.Remind(ask.Now, "FleetChanged", fleet.AllianceId);
    }

    [Reminder("FleetChanged", CanWait = true)]
    private static void TellMembers(Ask ask, int id)
    {
        if (Find(ask.World, id) is { } fleet) TellMembers(ask, fleet);
    }

    /// <summary>Saves what a member has done for the fleet. The others see it at once.</summary>
    public static void KeepMember(Ask ask, QVUser member)
    {
        ask.World.Save(member.Id, member);
        ask.TellFleet(member.AllianceId, AllianceManager.Member, member);
    }

    private static void TellMembers(Ask ask, QVAlliance fleet) =>
        ask.TellFleet(fleet.AllianceId, list: "", FillIn(ask, fleet));

    /// <summary>Makes a fleet ready to be sent: adds the sums of its members, which its record doesn't keep.</summary>
    public static QVAlliance FillIn(Ask ask, QVAlliance fleet)
    {
        fleet.AllianceShipUserId = Starbases.IdOf(ask, fleet.AllianceId);
        fleet.IsOfCaptains = CaptainFleets.Has(ask, fleet);
        (fleet.NumberOfMembers, fleet.Trophy) = ask.World.StandingOf(fleet.AllianceId);
        return fleet;
    }

    /// <summary>
    /// A player as their own game needs them: with the fleet. Only sent, never stored, or it would become outdated in
    /// the record.
    /// </summary>
    public static QVUser WithFleet(Ask ask, QVUser user)
    {
        if (Find(ask.World, user.AllianceId) is not { } fleet) return user;
        var copy = QVObject.Copy(user);
        copy.Alliance = FillIn(ask, fleet);
        return copy;
    }

    public static QVAlliance Make(Ask ask, string name, int badge)
    {
        var fleet = new QVAlliance
        {
            AllianceId = ask.World.NextId<QVAlliance>(), AllianceName = name, AllianceSpriteId = badge
        };
        Keep(ask, fleet);
        ask.World.Hold(World.OfFleet(fleet.AllianceId), Keys.FleetName, PlayerNames.KeyOf(name));
        return fleet;
    }

    /// <summary>Makes a player a member of a fleet, or of none.</summary>
    public static void SetFleet(Ask ask, QVUser user, QVAlliance? fleet, AllianceMembership rank)
    {
        // A member who leaves keeps the date of leaving. A candidate wasn't in any fleet.
        user.AllianceJoinDate =
            fleet == null && user.AllianceMembership <= AllianceMembership.Candidate ? XmlValues.OriginDate : ask.Now;
        user.AllianceMembership = rank;
        // A player who was sent away in a tournament's finals, and comes back, has already won these stars.
        user.AllianceScore = fleet == null ? 0 : ask.World.Find<Departure>(user.Id, fleet.AllianceId)?.Stars ?? 0;
        user.AllianceSupplyDonation = 0;
        WearBadge(ask, user, fleet);
    }

    /// <summary>Lets a player join, or apply if the fleet chooses its members.</summary>
    public static void Admit(Ask ask, QVUser user, QVAlliance fleet)
    {
        SetFleet(ask, user, fleet, fleet.RequiresApproval ? AllianceMembership.Candidate : AllianceMembership.Ensign);
        var news = fleet.RequiresApproval
            ? News(ask, user, ActivityType.Application, Wish)
            : News(ask, user, ActivityType.Joined, "{0} has joined the fleet");
        Tell(ask, fleet, news);
        if (!fleet.RequiresApproval) Engagements.Return(ask, user);
        // Officers get a letter, too, in case they are away: only they can let a player in. Captains of the world can
        // wait.
        if (!fleet.RequiresApproval || ask.World.Captains.HasApplied(user.Id)) return;
        foreach (var officer in Players(ask.World, fleet.AllianceId)
                .Where(member => member.AlliancePermissions.canApprove
                    && !FriendActions.HasBlocked(ask, member.Id, user.Id)))
            Write(ask, officer.Id, news, about: user.Id);
    }

    /// <summary>Takes back the letters about an application that is over, even from officers who are away.</summary>
    private static void EndApplication(Ask ask, QVUser user)
    {
        if (user.AllianceMembership != AllianceMembership.Candidate || ask.World.Captains.HasApplied(user.Id)) return;
        var letters = ask.World.Owned<QVMessage>(nameof(QVMessage.UserId), user.Id)
            .FindAll(static found => found.Record.MessageType == MessageType.System);
        // Earlier versions wrote them without the applicant's id.
        if (letters.Count == 0)
            letters = [.. from officer in Players(ask.World, user.AllianceId)
                          where officer.AlliancePermissions.canApprove
                          let text = Messages.FilledFor(ask, officer.Id, Wish, Messages.NameOf(ask, user))
                          from letter in ask.World.Latest<QVMessage>(officer.Id, atMost: 9, [("Message", [text])])
                          where letter is { MessageType: MessageType.System, UserId: 0 }
                          select (officer.Id, letter)];
        foreach (var (officer, letter) in letters) Messages.TakeBack(ask, officer, letter);
    }

    /// <summary>A fleet's name and badge are in each member's record, and on the ship.</summary>
    public static void WearBadge(Ask ask, QVUser user, QVAlliance? fleet)
    {
        user.AllianceId = fleet?.AllianceId ?? 0;
        user.AllianceName = fleet?.AllianceName ?? "";
        user.AllianceSpriteId = fleet?.AllianceSpriteId ?? 0;
        if (user.UserType == UserType.UserTypeAlliance) user.IconSpriteId = user.AllianceSpriteId;
        ask.World.Save(user.Id, user);
        if (ask.Of(user.Id).ShipOrNull is not { } ship) return;
        ship.AllianceId = user.AllianceId;
        ship.AllianceName = user.AllianceName;
        ship.AllianceSpriteId = user.AllianceSpriteId;
        ask.World.Save(user.Id, ship);
    }

    /// <summary>
    /// Refuses to end an application that was accepted just now: the player or an officer may not know it yet.
    /// </summary>
    public static void CheckStillCandidate(Ask ask, QVUser user)
    {
        if (ask.Bool("isCandidate") && user.AllianceMembership > AllianceMembership.Candidate)
            throw new Refusal("{0} has been approved") { Filling = [Markup.Plain(Messages.NameOf(ask, user))] };
    }

    /// <summary>
    /// Ends a membership, at the member's own wish or another's. The fleet ends with its last member.
    /// </summary>
    /// <param name="text">What the others read.</param>
    public static void Leave(Ask ask, QVUser user, string text)
    {
        if (Find(ask.World, user.AllianceId) is not { } fleet) return;
        var wasAdmiral = user.AllianceMembership == AllianceMembership.FleetAdmiral;
        if (TournamentManager.IsLastTournamentPhase && user.AllianceMembership > AllianceMembership.Candidate)
            ask.World.Save(user.Id, new Departure
            {
                DepartureId = fleet.AllianceId, UserId = user.Id, IsOwnWish = ask.PlayerId == user.Id,
                Stars = user.AllianceScore, StarsForPrize = fleet.MinScoreContribution - StarBattles.StillToWin
            });
        EndApplication(ask, user);
        var news = News(ask, user, ActivityType.MembershipChanged, text, nameof(AllianceMembership.None));
        Starbases.GoAshore(ask, user, news);
        Loans.EndAll(ask, user);
        Engagements.Leave(ask, user);
        SetFleet(ask, user, fleet: null, AllianceMembership.None);
        // The leaving player hears this first: afterwards the fleet's channel is closed to them.
        ask.Push(user.Id, news, endsFleet: true);
        WriteIfAway(ask, user, news);
        Tell(ask, fleet, news);

        if (Applicants.TryDismiss(ask, user)) return;
        var others = Members(ask.World, fleet.AllianceId).Select(member => ask.Of(member.Id).Player).ToList();
        var next = others.Where(member => member.AllianceMembership > AllianceMembership.Candidate
            && !ask.World.Captains.HasApplied(member.Id))
            // Under an absent leader nobody could be promoted or change the fleet.
            .OrderBy(member => IsAway(ask, member)).ThenByDescending(static member => member.AllianceMembership)
            .ThenBy(static member => member.AllianceJoinDate).FirstOrDefault();
        if (next == null) End(ask, fleet, others);
        else if (wasAdmiral) Promote(ask, fleet, next, AllianceMembership.FleetAdmiral);
    }

    /// <summary>
    /// Withdraws the player's application, and removes it from the fleet's news: the name may be an insult.
    /// </summary>
    public static void ForgetApplication(Ask ask)
    {
        if (ask.Player.AllianceId == 0 || ask.Player.AllianceMembership != AllianceMembership.Candidate) return;
        var fleet = World.OfFleet(ask.Player.AllianceId);
        Leave(ask, ask.Player, "{0} has left the fleet");
        foreach (var news in ask.World.All<QVMessage>(fleet).Where(news => news.ToUserId == ask.PlayerId))
            ask.World.Delete<QVMessage>(fleet, news.MessageId);
    }

    /// <summary>Gives a member a new rank, and tells the fleet.</summary>
    public static void Promote(Ask ask, QVAlliance fleet, QVUser member, AllianceMembership rank)
    {
        EndApplication(ask, member);
        var before = member.AllianceMembership;
        member.AllianceMembership = rank;
        ask.World.Save(member.Id, member);
        var news = News(ask, member, ActivityType.MembershipChanged, before switch
        {
            AllianceMembership.Candidate => "{0} has been approved",
            _ when rank > before => "{0} has been promoted to {1}",
            _ => "{0} has been demoted to {1}",
        }, rank.ToString());
        if (!member.AlliancePermissions.canView) Starbases.GoAshore(ask, member, news);
        Tell(ask, fleet, news);
        // A candidate's game doesn't listen to the fleet's channel, and so knows the fleet only as it was at the
        // application.
        ask.Push(member.Id, news);
        if (before == AllianceMembership.Candidate)
        {
            ask.TellChange(member.Id, FillIn(ask, fleet));
            Engagements.Return(ask, member);
        }
        WriteIfAway(ask, member, news);
    }

    /// <summary>
    /// A line of the fleet about one of its members, whose name fills {0}. Everybody reads it in their own language.
    /// </summary>
    /// <param name="name">Fills {1}; a new rank does so by itself.</param>
    public static QVMessage News(Ask ask, QVUser about, ActivityType what, string text, string argument = "",
        string name = "")
    {
        var line = Messages.Line(ask, about, MessageType.Alliance, text, what, argument);
        line.ToUserId = about.Id;
        line.Names = name.Length > 0 ? [line.UserName, name] : [line.UserName];
        return line;
    }

    /// <summary>Sends news as a letter, which waits until it is read.</summary>
    /// <param name="about">The player who waits for an answer, if one does.</param>
    private static void Write(Ask ask, int reader, QVMessage news, int about = 0)
    {
        var rank = AllianceManager.GetMembershipString(AllianceManager.MembershipStringToEnum(news.ActivityArgument));
        Messages.Letter(ask, reader, news.MessageString, reward: "",
            [.. news.Names, Messages.TranslatedFor(ask, reader, rank)], about: about);
    }

    /// <summary>
    /// Writes a letter to a player about somebody else's decision on them, unless the player is connected.
    /// </summary>
    private static void WriteIfAway(Ask ask, QVUser member, QVMessage news)
    {
        if (member.Id != ask.Member.Id && !ask.Connected.Contains(member.Id)
                && ask.World.Captains.Find(member.Id) == null)
            Write(ask, member.Id, news);
    }

    /// <summary>Stores a message among the fleet's and pushes it to everybody who hears it.</summary>
    public static void Tell(Ask ask, QVAlliance fleet, QVMessage message)
    {
        message.AllianceId = fleet.AllianceId;
        message.AllianceName = fleet.AllianceName;
        message.AllianceSpriteId = fleet.AllianceSpriteId;
        if (message.MessageDate == XmlValues.OriginDate) message.MessageDate = ask.Now;
        ask.World.Save(World.OfFleet(fleet.AllianceId), message);
        Tidy(ask, World.OfFleet(fleet.AllianceId));
        ask.Push(ChannelNames.Fleet(fleet.AllianceId), message);
    }

    /// <summary>
    /// Deletes old lines of the chat, but neither the newest announcement nor a gift that members may still take.
    /// </summary>
    private static void Tidy(Ask ask, int owner)
    {
        var staying = Latest(ActivityType.AllianceAnnouncement, atMost: 1);
        foreach (var gift in Latest(ActivityType.Gift, atMost: int.MaxValue))
        {
            if (gift.MessageDate + GiftLifetime < ask.Now) ask.World.Delete<QVMessage>(owner, gift.MessageId);
            else if (gift.GetCurrentFleetGiftQuantity() > 0) staying.Add(gift);
        }
        ask.World.KeepLatestLines(owner, MaxMessages, staying.Select(static message => message.MessageId));

        List<QVMessage> Latest(ActivityType activity, int atMost) =>
            ask.World.Latest<QVMessage>(owner, atMost, [(nameof(QVMessage.ActivityType), [activity])]);
    }

    private const int MaxMessages = 100;

    private static readonly TimeSpan GiftLifetime = TimeSpan.FromDays(7);

    /// <summary>Ends a fleet in which no player is left but candidates.</summary>
    private static void End(Ask ask, QVAlliance fleet, List<QVUser> others)
    {
        foreach (var candidate in others)
        {
            if (Applicants.TryDismiss(ask, candidate)) continue;
            EndApplication(ask, candidate);
            SetFleet(ask, candidate, fleet: null, AllianceMembership.None);
            ask.Push(candidate.Id,
                News(ask, candidate, ActivityType.MembershipChanged, text: "", nameof(AllianceMembership.None)));
        }
        foreach (var detail in Systems.Owned(ask, fleet.AllianceId)) Systems.Free(ask, detail);
        Starbases.End(ask, fleet.AllianceId);
        ask.World.DeleteAll(World.OfFleet(fleet.AllianceId));
    }
}
