/*
 * Works out whether the player may join, runs the war's clocks and sends the request to join.
 * ShowJoining sets canJoin and the middle text, then starts JoinTimer or PauseTimer, which call it
 * again when their time is up. StartEngagementTimer counts the war down, asks the server for the
 * outcome and repeats until there is one, then hands over to ShowResults. Joining goes from
 * JoinButtonClicked through the checks and the question to JoinEngagementConfirmed, whose answer
 * replaces the engagement and redraws the panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Joining a war: whether the player still may, and how long it goes on.</summary>
public sealed partial class EngagementPanel
{
    /// <summary>
    /// Anyone who isn't a defender gets the attacking group, even a player whose fleet is on
    /// neither side.
    /// </summary>
    private EngagementGroup? OwnGroup =>
        IsDefender ? engagement.DefendingEngagementGroup : engagement.AttackingEngagementGroup;

    private static Setting Settings => SettingsManager.Instance.settings;

    /// <summary>Aboard the starbase the player's own ship isn't known.</summary>
    private static int OwnPower =>
        UserManager.stationLogin ? 0 : ShipManager.Instance.PlayerShip?.CalculatePowerScore() ?? 0;

    /// <summary>Seconds between two requests for the outcome, which waits for the last fights.</summary>
    private const double RequestInterval = 5;

    /// <summary>
    /// Written only in ShowJoining. Both timers test it on each pass, so a change there also ends
    /// the timer that no longer applies.
    /// </summary>
    private bool canJoin;

    private void ShowJoining()
    {
        var isIn = engagement.PlayerEngagementGroupUser != null;
        var obstacle = engagement.JoinObstacle(UserManager.Instance.user, Fleet, OwnPower);
        canJoin = !isIn && obstacle == null;
        // Members join with their own ships, not aboard the starbase.
        joinButton.Object.Active = canJoin && !UserManager.stationLogin;
        // While the player can still join, the cards are dimmed and can't be pressed.
        SetMembersPanelsState(active: !canJoin);
        var sentence = obstacle;
        if (IsRunningWar && isIn)
            sentence = engagement.PlayerEngagementGroupUser!.AttackObstacle ?? "Select an opponent to attack";
        middleText.Text = sentence?.Translate() ?? "";
        // JoinTimer replaces the empty text set above. A countdown also runs if the obstacle is
        // the pause between wars; other obstacles stay as a fixed sentence.
        if (canJoin) Run(JoinTimer(), "Joining");
        else if (!isIn && obstacle != null && obstacle == Engagement.PauseObstacle(UserManager.Instance.user))
            Run(PauseTimer(obstacle.Translate()), "Joining");
        var members = OwnGroup?.EngagementGroupUsers ?? [];
        var power = OwnGroup?.PowerOfPlayers ?? 0;
        joinLimitPanel.Active = OwnGroup is { UserLimit: > 0 } or { PowerLimit: > 0 };
        // A limit on ships goes before one on power: 3 members with a limit of 10 show "3/10".
        // Without it the group's power is shown against PowerLimit, in red if it is below the
        // penalty requirement.
        if (OwnGroup is { UserLimit: > 0 and var limit }) joinLimitText.Text = $"{members.Count}/{limit}";
        else
        {
            var isWeak = power < Settings.MinimumPowerPenaltyRequirement;
            joinLimitText.Text = (isWeak ? $"<color=red>{power}</color>" : $"{power}") + $"/{OwnGroup?.PowerLimit}";
        }
    }

    private IEnumerator<Wait> JoinTimer()
    {
        var end = engagement.EndOfJoining;
        while (canJoin && SharedManager.CurrentTime() < end)
        {
            middleText.Text = $"<color=yellow>{"Time remaining to join:".Translate()}</color>\n{SharedManager.ConvertTimeToString((int)(end - SharedManager.CurrentTime()).TotalSeconds, TimeFormat.NoSuffix)}";
            yield return Wait.Seconds(1);
        }
        // If canJoin is false by now, ShowJoining has already run and drawn the new state.
        if (canJoin) ShowJoining();
    }

    /// <summary>Shows the time until the player may join a war again.</summary>
    private IEnumerator<Wait> PauseTimer(string reason)
    {
        while (!canJoin && IsRunningWar
            && UserManager.Instance.user.EngagementCooldownEndDate - SharedManager.CurrentTime()
                is { TotalSeconds: > 0 } left)
        {
            middleText.Text = $"{reason} {SharedManager.ConvertTimeToString((int)left.TotalSeconds)}";
            yield return Wait.Seconds(1);
        }
        // Once the pause is over the obstacle is checked again, which may bring up the join
        // button.
        if (!canJoin && IsRunningWar) ShowJoining();
    }

    private void StartEngagementTimer()
    {
        if (engagement.OutcomeType == OutcomeType.Waiting) Run(EngagementTimer(), "Engagement");
        else ShowResults();
    }

    private IEnumerator<Wait> EngagementTimer()
    {
        // The outcome is asked for sooner if the war has only just ended.
        var pause = IsRunningWar ? 1 : RequestInterval;
        // The pause is fixed before this loop. A war that ends while it is being watched is asked
        // about after 1 second, and later rounds, which start with the time already up, wait 5.
        while (IsRunningWar)
        {
            var left = engagement.DurationTimeSpan;
            // Whole days are counted into the hours: 1 day, 2 hours, 3 minutes and 4 seconds give
            // "26:03:04".
            engagementTimerText.Text = string.Create(CultureInfo.InvariantCulture,
                $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}");
            yield return Wait.Seconds(1);
        }
        engagementTimerText.Text = "Processing".Translate() + "...";
        middleText.Text = "Please wait...".Translate();
        SetMembersPanelsState(active: false);
        yield return Wait.Seconds(pause);
        BattleManager.Instance.GetEngagement(engagement.EngagementId, (ended, error) =>
        {
            if (error != null)
                AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: HandleClose);
            else
            {
                // An empty answer keeps the old engagement, and the timer started below asks
                // again. After an error there is no further request.
                engagement = ended ?? engagement;
                // Redrawn here only if the answer says the war still runs. If it is decided,
                // ShowResults does its own redraw.
                if (IsRunningWar) UpdateEngagementUI();
                StartEngagementTimer();
            }
        });
    }

    private void JoinButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Three gates come before the request: the ship's arrival, its readiness and the player's
        // confirmation.
        if (engagement.ArrivalObstacle(ShipManager.Instance.PlayerShip, Fleet) is { } reason)
            AlertController.ShowAlert("Error".Translate(), reason.Translate(), isError: true);
        // The hull keeps its damage for the whole war, so a damaged ship is worth a question.
        else ShipReadiness.Ask(ShipManager.Instance.PlayerShip, () => AlertController.ShowOptionPanel(
            "Joining {0}".Filled(engagement.EngagementTitle),
            "Are you sure you want to join this System Engagement? Your current ship layout and configurations will be locked for any battles within this System Engagement, and you will not be able to quit this Engagement until it has completed.".Translate(),
            yes =>
            {
                if (yes) JoinEngagementConfirmed();
            }));
    }

    private void JoinEngagementConfirmed()
    {
        // Hidden before the request goes out so that it can't be pressed twice; a refusal brings
        // it back.
        joinButton.Object.Active = false;
        BattleManager.Instance.JoinEngagement(engagement.EngagementId,
            IsDefender ? EngagementSide.Defender : EngagementSide.Attacker, (joined, error) =>
            {
                if (error != null)
                {
                    joinButton.Object.Active = true;
                    AlertController.ShowRefusal(error);
                    return;
                }
                engagement = joined ?? engagement;
                AnalyticsHelper.LogEvent("engagement_joined",
                    ("engagement_type", engagement.EngagementType.ToString()));
                UpdateEngagementUI();
            });
    }
}
