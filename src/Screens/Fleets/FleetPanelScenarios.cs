using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player is an officer of a fleet of captains.</summary>
public abstract class FleetScenario : HomeOfACaptain
{
    public override int Frames => 420;

    protected override void Play() => AllianceManager.Instance.SearchAlliances(found =>
        Stranger.Instance.Enlist(found[0].AllianceId,
            () => UserManager.Instance.GetCurrentUser((_, _, _) => PlayAsMember())), "Leaky", skip: 0, take: 1);

    protected virtual void PlayAsMember()
    {
        Hud.ShowAllianceMenu();
        Home.Run(WhenLoaded());
    }

    protected virtual void PlayWith(AllianceMenuPanel panel) { }

    private IEnumerator<Wait> WhenLoaded()
    {
        yield return Wait.Until(static () => World.Current.FindAll<AllianceMenuMembersSelection>().Count > 3);
        // The panel grows while it opens, so its buttons aren't in their places yet.
        yield return Wait.Seconds(0.5);
        PlayWith(World.Current.Find<AllianceMenuPanel>()!);
    }

    private sealed class Stranger : SingletonManager<Stranger>
    {
        public void Enlist(int fleet, Action done) =>
            Call("/TestService/Fleet").With("rank", AllianceMembership.Commander).With("allianceId", fleet).Token()
                .Send((_, _, _) => done());
    }
}

public sealed class FleetCouncil : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<AllianceCouncilMenuPanel>();
}

public sealed class FleetFounding : HomeOfACaptain
{
    protected override void Play()
    {
        MenuPanelController.Open<AllianceCouncilMenuPanel>();
        World.Current.Find<AllianceCouncilMenuPanel>()!.OpenCreateAlliancePanel();
    }
}

public sealed class FleetMembers : FleetScenario;

public sealed class FleetMateChosen : FleetScenario
{
    protected override void PlayWith(AllianceMenuPanel panel) =>
        panel.MemberSelected(World.Current.FindAll<AllianceMenuMembersSelection>()[^1].ThisMemberUser);
}

public sealed class FleetEdit : FleetScenario
{
    protected override void PlayWith(AllianceMenuPanel panel) => panel.OpenEditAlliance();
}

public sealed class FleetAnnouncement : FleetScenario
{
    protected override void PlayWith(AllianceMenuPanel panel) => panel.OpenAnnouncementEditPanel();
}

public sealed class FleetMemberProfile : FleetScenario
{
    protected override void PlayWith(AllianceMenuPanel panel) =>
        panel.ShowMemberProfile(World.Current.FindAll<AllianceMenuMembersSelection>()[0].ThisMemberUser);
}

public sealed class FleetSearch : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<AllianceSearchMenuPanel>();
}

public sealed class FleetDonation : FleetScenario
{
    protected override void PlayWith(AllianceMenuPanel panel) => panel.OpenDonateVorazirMenu();
}

public sealed class FleetStation : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<AllianceStationMenuPanel>();
}

public sealed class FleetRanking : HomeOfACaptain
{
    protected override void Play() => Hud.OpenLadder(LadderMenuTab.TopAlliances);
}

public sealed class FleetBorrowing : FleetScenario
{
    protected override void PlayAsMember() => MenuPanelController.Open<AllianceRequestMenuPanel>();
}
