using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Joining and leaving, and the buttons that lead to the fleet's starbase and to other fleets.</summary>
public sealed partial class AllianceMenuPanel
{
    /// <summary>Seconds before the button that agrees to a serious question can be pressed.</summary>
    private const float TimeToThink = 3;

    public void JoinAlliance() => Join(QvAlliance!);

    /// <summary>Joins a fleet. Then all panels close.</summary>
    public static void Join(QVAlliance fleet) => Join(fleet, MenuPanelController.CloseAllMenuPanels);

    /// <param name="joined">Runs after joining, behind the alert that reports the success.</param>
    public static void Join(QVAlliance fleet, Action joined)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ToggleStaticLoadingIndicator(shouldShow: true, "Joining...".Translate());
        AllianceManager.Instance.JoinAlliance((own, error) => AllianceJoined(own, error, joined), fleet.AllianceId);
    }

    public static void AllianceJoined(QVAlliance? joinedQvAlliance, string error, Action joined)
    {
        AlertController.ToggleStaticLoadingIndicator(shouldShow: false);
        if (joinedQvAlliance == null)
        {
            AlertController.ShowAlert("Oops".Translate(), error, isError: true);
            return;
        }
        var text = joinedQvAlliance.RequiresApproval
            ? "You sent the application to \"{0}\"!"
            : "You have joined \"{0}\" as a new member!";
        AlertController.ShowAlert("Fleet".Translate(), text.Filled(Markup.Plain(joinedQvAlliance.AllianceName)));
        joined();
    }

    public void LeaveAlliance()
    {
        CheckIfNeedUpdateMembership();
        var question = QuestionBeforeLeaving();
        AlertController.ShowOptionPanel("Fleet".Translate(), question, yes =>
        {
            if (!yes) return;
            // The player may have been accepted since then, or have become the last member. Then the question is a
            // different one.
            if (QuestionBeforeLeaving() == question) ConfirmLeaveAlliance();
            else LeaveAlliance();
        }, countdownTime: Self.AllianceMembership == AllianceMembership.Candidate ? 0 : TimeToThink);
    }

    private string QuestionBeforeLeaving()
    {
        if (Self.AllianceMembership == AllianceMembership.Candidate)
            return "Do you want to withdraw your application?".Translate();
        // A fleet needs a member who is a player. Candidates and captains that the computer plays don't keep it alive.
        var isLast = !allianceMembers.Exists(static member => member.Id != Self.Id
            && member.AllianceMembership > AllianceMembership.Candidate && member.UserType != UserType.Mission);
        var question = isLast
            ? "You are the last member of this Fleet. The Fleet will disband after you leave.".Translate()
            : "Are you sure you want to leave your Fleet?".Translate();
        if (isLast && QvAlliance is { AllianceShipUserId: not 0 } or { Credits: > 0 })
            question += "\n<color=red>"
                + "Everything it owns will be lost, including its starbase and its Vorazir.".Translate() + "</color>";
        if (!isLast && TournamentManager.IsLastTournamentPhase)
            question += "\n<color=red>"
                + "Your tournament score will remain with the Fleet but you will lose all potential rewards for the current tournament! You will also not be able to rejoin this fleet for the rest of tournament finals.".Translate()
                + "</color>";
        return question;
    }

    public void ConfirmLeaveAlliance()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        AllianceManager.Instance.LeaveAlliance(LeaveAllianceSuccessful);
    }

    public void LeaveAllianceSuccessful(string message, bool success, ErrorCode errorCode)
    {
        AlertController.HideWaitPanel();
        if (!success)
        {
            if (errorCode == ErrorCode.CriticalError) AlertController.ShowReloadAlert(message);
            else AlertController.ShowAlert("Oops".Translate(), message, isError: true);
            return;
        }
        AllianceManager.Instance.ResetCurrentAlliance();
    }

    /// <summary>Shows the starbase; the admiral of a fleet without one may build it.</summary>
    public void OpenEditStation()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Own is { AllianceShipUserId: not 0 } || Self.AllianceMembership != AllianceMembership.FleetAdmiral)
            AllianceStationMenuPanel.Visit();
        else if (QVAlliance.StarbaseObstacle(allianceMembers) is { } reason)
            AlertController.ShowAlert("Fleet".Translate(), reason.Translate(), isError: true);
        else MenuPanelController.Open<AllianceStationMenuPanel>();
    }

    public void ShowRaidsMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        LadderMenuPanel.Open(LadderMenuTab.TopAlliances);
    }

    public void OpenDonateVorazirMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        DonationMenuPanel.OpenForVorazir(UpdateAllianceInfo);
    }

    public void ReportAlliance()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var name = QvAlliance?.AllianceName ?? "";
        AlertController.ShowOptionPanel("Report".Translate(),
            "Do you want to report this Fleet for inappropriate name?".Translate(),
            () => SharedManager.ReportFleetName(name));
    }
}
