/*
 * Sets which buttons a star's panel offers and, when no attack is possible, the line that says
 * why. ShowActions runs with each UpdateUI of the panel; if the star is protected it can start
 * CooldownTimer, which calls UpdateUI again once the time is up. The raid and invasion buttons
 * both go through Attack, which hands the star's record and the kind of war to SystemAttackPanel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Whether the star can be attacked now, and from where.</summary>
public sealed partial class SystemDetailPanel
{
    private void ShowActions()
    {
        var isAboard = UserManager.stationLogin;
        var protection = starSystemDetail.AttackObstacle;
        var tooMany = StarSystemDetail.PossessionObstacle(
            GalaxyManager.Instance.CountOwnerStarSystemsByAllianceId(CurrentPlayer.Instance.AllianceId));
        var tooFar = starSystemDetail.ReachObstacle;
        // Aboard the starbase, over a star not held by the player's fleet, and with no obstacle.
        // Missing rights do not hide the buttons, they only make them unpressable.
        var isOpen = isAboard && !IsFleetMember && protection == null && tooFar == null && tooMany == null;
        invadeButton.Object.Active = isOpen;
        raidButton.Object.Active = isOpen;
        raidButton.Interactable = Rights?.canRaidSystem == true;
        invadeButton.Interactable = Rights?.canInvadeSystem == true;
        // The button shows the fleet's starbase, which not every fleet has.
        starbaseButton.Object.Active = !isAboard
            && AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 };
        // Hidden for the owning fleet aboard its starbase. If several obstacles hold, protection
        // is named before distance, and distance before the number of stars.
        bottomText.Object.Active = !isOpen && (!IsFleetMember || !isAboard);
        if (!isAboard)
            bottomText.Text = (IsFleetMember
                ? "This system can only be managed via the Starbase by a member of appropriate rank."
                : "Attacks on a star system can only be initiated via the Starbase by the Vice or Fleet Admiral.").Translate();
        else if (protection is (var why, var until)) Run(CooldownTimer(until, why), "Cooldown");
        else if (tooFar != null) bottomText.Text = tooFar.Translate();
        else if (tooMany != null) bottomText.Text = tooMany.Filled(Settings.MaxStarSystemsPerFleet);
    }

    private IEnumerator<Wait> CooldownTimer(DateTime until, string why)
    {
        var reason = $"<color=red>{why.Translate()}</color>";
        // An obstacle without an end has nothing to count down, so the text is written once and no
        // refresh follows.
        if (!SharedManager.HasEnd(until))
        {
            bottomText.Text = reason;
            yield break;
        }
        while (until > SharedManager.CurrentTime())
        {
            bottomText.Text = $"{reason}\n<color=yellow>{"Time Remaining before it can be attacked again:".Translate()}</color>\n{SharedManager.ConvertTimeToString((int)(until - SharedManager.CurrentTime()).TotalSeconds)}";
            yield return Wait.Seconds(1);
        }
        UpdateUI();
    }

    private void InvasionButtonClicked() => Attack(EngagementType.Invasion);
    private void RaidButtonClicked() => Attack(EngagementType.Raid);

    private void Attack(EngagementType type)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<SystemAttackPanel>(panel =>
        {
            panel.starSystemDetail = starSystemDetail;
            panel.selectedEngagementType = type;
        }, "FleetWar/SystemAttackPanel");
    }

    private void StarbaseButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Asked again at the press, as the same check supplies the id to inspect.
        if (AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 and var starbase })
            MatchStart.InspectFromMap(starbase, isStarbase: true);
    }
}
