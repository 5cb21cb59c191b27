using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The last days of a month: the player's stars, the battles left today, and the button for the next one.
/// </summary>
public sealed class TournamentEventTab : EventPage
{
    public Image tournamentImage = null!;
    public Label descriptionText = null!;
    public Label starsAmountText = null!;
    public Label timeLeftText = null!;
    public Label attemptsInfoText = null!;
    public Button joinButton = null!;
    public SceneObject searchCost = null!;
    public Image searchCostIcon = null!;
    public Label searchCostText = null!;

    private static QVUser Player => UserManager.Instance.user;

    /// <summary>The battles of a day; where there is a pool of bonus stars, its size, which isn't shown.</summary>
    private static int Attempts => SettingsManager.Instance.settings.TournamentBonusScore;
    private static int AttemptsLeft => Attempts - Player.StarBattlesToday;

    public override bool HasEvent => TournamentManager.IsLastTournamentPhase;
    public override string Subtitle => SharedManager.CurrentTime().ToMonthText().CapitalizeFirst();

    protected override void OnEnabled()
    {
        tournamentImage.SetImageSprite(SpriteDesign.ByKey("poster.finals"));
        descriptionText.Text = $"{"Does your fleet have what it takes to be number one? Challenge other fleets in your division to earn monthly prizes, and everlasting glory!".Translate()}\n\n{"You only have limited attempts per day so make them count!".Translate()}";
        UpdateTournamentInfo();
    }

    public void UpdateTournamentInfo()
    {
        var isMember = AllianceManager.Instance.PlayerIsInDivision;
        var isFinal = TournamentManager.IsLastTournamentPhase;
        starsAmountText.Text = Player.AllianceScore.ToString(CultureInfo.InvariantCulture);
        attemptsInfoText.Object.Active = !isMember || !TournamentManager.HasBonusPool;
        attemptsInfoText.Text = isMember
            ? "{0} attempts left".Filled(
                $"<color={(AttemptsLeft > 0 ? "lime" : "red")}>{AttemptsLeft}</color>/{Attempts}")
            : Refusal("Not in a Division".Translate());
        joinButton.Interactable = false;
        if (!isFinal || !isMember) timeLeftText.Text = isFinal ? "Unavailable".Translate() : "Expired".Translate();
        else if (TournamentManager.MayTakePart(Player))
        {
            joinButton.Interactable = AttemptsLeft > 0;
            Run(MonthlyTournamentTimer());
        }
        else
        {
            // The button stays usable, since a press explains what is missing.
            joinButton.Interactable = true;
            attemptsInfoText.Text = Refusal("Not Eligible".Translate());
            Run(MonthlyTournamentTimer());
        }
        ShowSearchCost();
    }

    /// <summary>Each search beyond the day's free ones costs something.</summary>
    private void ShowSearchCost()
    {
        var cost =
            joinButton.Interactable && TournamentManager.JoinObstacle(Player) == null ? Player.SearchPrice : null;
        searchCost.Active = cost != null;
        if (cost == null) return;
        searchCostIcon.SetImageSprite(cost.GetSpriteForReward());
        searchCostText.Text = cost.quantity.ToString(CultureInfo.InvariantCulture);
    }

    private static string Refusal(string text) => $"<color=red>{text}</color>";

    private IEnumerator<Wait> MonthlyTournamentTimer()
    {
        // The loop ends with the day: a new one brings new attempts.
        var today = SharedManager.CurrentTime().Date;
        while (TournamentManager.IsLastTournamentPhase && SharedManager.CurrentTime().Date == today)
        {
            timeLeftText.Text = $"{"Ends in:".Translate()} {SharedManager.ConvertTimeToString(TournamentManager.TimeRemainingTillTournamentEnd)}";
            yield return Wait.Seconds(1);
        }
        UpdateTournamentInfo();
    }

    private void JoinButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (TournamentManager.JoinObstacle(Player) is { } reason)
            AlertController.ShowAlert("Not Eligible".Translate(), reason.Translate());
        else ShipReadiness.AskArmed(() => MatchStart.Afford(Object, StartBattle));
    }

    /// <summary>
    /// Looks for an opponent: on the map itself if the events menu is open there, otherwise in a scene of its own.
    /// </summary>
    private void StartBattle()
    {
        if (GalaxyTransitionController.Instance.OrNull()?.IsGalaxyMapVisible == true
            && Object.GetAbove<EventsMenuPanel>() is { } menu)
        {
            var wayBack = menu.WayBack;
            menu.CloseMenu(() => GalaxySceneView.Instance.OrNull()?.StartTournamentMatch(wayBack));
            return;
        }
        joinButton.Interactable = false;
        MatchStart.Tournament();
    }

    private void TournamentInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel(TournamentMenuPanel.InfoPanel);
    }
}
