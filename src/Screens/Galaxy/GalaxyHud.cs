using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The buttons of the map, and what keeps the display up to date. The corners' other parts are the home scene's own.
/// </summary>
public sealed class GalaxyHud : MapPart
{
    /// <summary>
    /// Angles of the camera, in degrees: at the first the names of stars begin to fade, at the second they would be
    /// gone. The map is never seen from that far away.
    /// </summary>
    private const float minSystemNameAlpha = 35, maxSystemNameAlpha = 55;
    private const int MinLevelForTournaments = 2;
    private const double MinPause = 6, MaxPause = 10, MinFlare = 0.5, MaxFlare = 4;
    private const double NamesFadeTime = 1, SeasonDelay = 1, SeasonFade = 0.5;

    public PvPButtonPanel pvpButton = null!;
    public Button returnToShipButton = null!;
    public SceneObject eventButton = null!;
    public SceneObject seasonButton = null!;

    public PlayerStanding standing = null!;

    /// <summary>Shown while the hull is damaged.</summary>
    public SceneObject hpRepairIcon = null!;

    /// <summary>How long this month's tournament still lasts.</summary>
    public SceneObject tournamentPanel = null!;
    public Label tournamentTime = null!;

    /// <summary>The challenge that ends first.</summary>
    public SceneObject challengePanel = null!;
    public Label challengeTime = null!;

    public GalaxyMapChallengePanel galaxyEventTaskPanel = null!;

    /// <summary>Shown while the player's ship is out of sight.</summary>
    public EdgeMarker playerShipIndicator = null!;
    public MissionListPanel missionListPanel = null!;

    /// <summary>A glint on a star that is known.</summary>
    public Template gsFlareEffectPref = null!;

    /// <summary>The distance for which the stars were last drawn; null when they must be drawn again.</summary>
    private float? shownDistance;

    private static MainSceneUIManager HomeHud => MainSceneUIManager.Instance!;

    public void RefreshMissionList() => missionListPanel.IsOutdated = true;

    /// <summary>Shows the player's balances, or hides them: the star's description needs their place.</summary>
    public void ShowCounters(bool isShown)
    {
        if (HomeScene.currentMainSceneState == MainSceneState.GalaxyMap) HomeHud.frame.ShowCounters(isShown);
    }

    private void RepairShipClicked() => HomeHud.RepairShipClicked();

    private void PVPButtonClicked() => View.matches.PVPButtonClicked();

    public void HandleEscapeButtonPress()
    {
        if (MenuPanelController.IsMenuPanelOpen) MenuPanelController.GetVisibleMenuPanel()?.HandleClose();
        else if (View.matches.IsUnderWay) View.matches.RunAway();
        else if (!TutorialManager.ShortcutsDisabled && returnToShipButton.IsUsable) returnToShipButton.Click();
    }

    public void ReturnToShipClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        View.SetUILayerState(isUsable: false);
        View.ResetUIToDefault();
        GalaxyTransitionController.Instance!.ToggleTransition();
    }

    public void OpenEventsMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Configuration.Instance.RecommendedVersionMet) EventsMenuPanel.Open();
        else AlertController.ShowAlert("New Version".Translate(),
            "Please update to the latest version of the client in order to participate in any public events.".Translate(),
            isError: true);
    }

    public void OpenChallengeMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Challenge is { HasLadder: true } ladder) EventsMenuPanel.Open(ladder.ChallengeType);
        else MenuPanelController.Open<ChallengeMenuPanel>(static panel =>
        {
            if (Challenge is { } challenge) panel.Fill(challenge);
        });
    }

    /// <summary>
    /// Leads to the fight for stars in a tournament's last days, and before them to its rules and prizes.
    /// </summary>
    private void TournamentInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel(TournamentManager.IsLastTournamentPhase
            ? nameof(TournamentBattleMenuPanel)
            : TournamentMenuPanel.InfoPanel);
    }

    protected override void OnEnabled()
    {
        pvpButton.Object.Active = !UserManager.stationLogin;
        eventButton.Active = !UserManager.stationLogin;
        seasonButton.Active = BPHeadquartersButton.LeadsAnywhere && BPFirstTimeController.HasActive();
        if (seasonButton.Active) Run(ShowSeasonButton());
        tournamentPanel.Active = !UserManager.stationLogin && Ship?.ShipDesign?.ShipLevel >= MinLevelForTournaments;
        if (tournamentPanel.Active) Run(MonthlyTournamentTimer());
        challengePanel.Active = tournamentPanel.Active && !TutorialManager.tutorialing && Challenge != null;
        if (challengePanel.Active) Run(ChallengeEventExpiryTimer());
        standing.Object.Active = !UserManager.stationLogin;
        missionListPanel.Object.Active = FeatureManager.showMissionList;
        galaxyEventTaskPanel.Object.Active = GalaxyMapChallengePanel.IsOpen;
        pvpButton.UpdateDisplay();
        Run(CreateFlareEffect());
        ShowWayToMatches();
    }

    /// <summary>Shows the way again, even after the player has turned down the opponent.</summary>
    public void ShowWayToMatches()
    {
        if (IsLessonInMatches) Run(LeadToMatches());
    }

    private static bool IsLessonInMatches => FeatureManager.showPvPTutorialGuideArrow && TutorialManager.tutorialing
        && TutorialManager.currentStep is >= TutorialStep.SecondBattleTapMissionButton and <= TutorialStep.MidBreak;

    /// <summary>
    /// The lesson has said to find a captain, and on the map only this arrow says where. A broken ship is repaired
    /// first.
    /// </summary>
    private IEnumerator<Wait> LeadToMatches()
    {
        yield return Wait.Until(static () => !GuideController.guideDisabled);
        yield return Wait.Seconds(1);
        if (TutorialManager.NeedsRepair) PointAt(hpRepairIcon);
        yield return Wait.Until(static () => !TutorialManager.NeedsRepair);
        PointAt(pvpButton.Object);
    }

    private void PointAt(SceneObject goal)
    {
        if (IsLessonInMatches && !MenuPanelController.IsMenuPanelOpen && !View.matches.IsUnderWay)
            GuideController.Instance.ForceArrowTarget(goal);
    }

    /// <summary>Called once the ship is on the map.</summary>
    public void PointAtShip(GalaxyShipEntity ship)
    {
        playerShipIndicator.icon.SetImageSprite(Ship?.ShipDesign?.MiniShipSprite, nativeSize: false);
        playerShipIndicator.Follow(ship.Object, Map.gameCamera, static () => Map.PanToShip(),
            static () => !View.selection.Chosen.IsAlive());
    }

    protected override void OnFrame()
    {
        HomeHud.UpdateEx();
        ShowHull();
    }

    /// <summary>Stars follow in the same frame as the view, or they would swell and shrink while it zooms.</summary>
    protected override void OnLateFrame()
    {
        var distance = Map.view.Distance;
        if (shownDistance == distance || View.matches.IsUnderWay) return;
        shownDistance = distance;
        Map.map.ShowFrom(distance);
        SetOpacityForStarSystemName(
            1 - Math.Clamp((Map.view.Angle - minSystemNameAlpha) / (maxSystemNameAlpha - minSystemNameAlpha), 0, 1));
    }

    /// <summary>
    /// Hides the names of stars, which would shine through the dark behind an opponent, or shows them again.
    /// </summary>
    public void AnimateStarSystemName(bool fadesOut)
    {
        foreach (var node in Map.map.systemNodeEntitiesDictionary.Values)
        {
            if (fadesOut) node.systemNameText.FadeTo(0, NamesFadeTime);
            else Tweens.Current.StopFor(node.systemNameText);
        }
        // The next frame without an opponent sets them again.
        shownDistance = null;
    }

    private void ShowHull()
    {
        hpRepairIcon.Active = HomeHud.hpRepairIcon.Object.Active;
        playerShipIndicator.bar.Active = hpRepairIcon.Active;
        if (hpRepairIcon.Active && Ship is { } ship)
        {
            // "MaxHp" is in hundredths, the current value isn't.
            playerShipIndicator.done.Fill = (float)Math.Clamp(HomeHud.ShipCurrentHP * 100 / ship.MaxHp, 0, 1);
        }
    }

    private static void SetOpacityForStarSystemName(float alpha)
    {
        foreach (var node in Map.map.systemNodeEntitiesDictionary.Values) node.systemNameText.Alpha = alpha;
    }

    /// <summary>It takes no tap before it can be seen.</summary>
    private IEnumerator<Wait> ShowSeasonButton()
    {
        var group = seasonButton.GetOrAdd<OpacityGroup>();
        group.Alpha = 0;
        group.CatchesPointer = false;
        yield return Wait.Seconds(SeasonDelay);
        group.CatchesPointer = true;
        group.FadeTo(1, SeasonFade);
    }

    private IEnumerator<Wait> MonthlyTournamentTimer()
    {
        while (true)
        {
            var now = SharedManager.CurrentTime();
            tournamentTime.Text = $"{now.ToString("MMMM", CultureInfo.InvariantCulture).Translate().CapitalizeFirst()} {SharedManager.ConvertTimeToString((int)(TournamentManager.EndOf(now) - now).TotalSeconds)}";
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The challenge that ends next. The one that all players work on has a line of its own.</summary>
    private static ChallengeDesign? Challenge => ChallengeManager.AvailableActiveChallenges
        .Where(static challenge => challenge is { ChallengeType: not ChallengeType.GalaxyMap, IsExpired: false })
        .MinBy(static challenge => challenge.EndDate);

    private IEnumerator<Wait> ChallengeEventExpiryTimer()
    {
        while (Challenge is { } challenge)
        {
            challengeTime.Text = SharedManager.ConvertTimeToString(
                (int)(challenge.EndDate - SharedManager.CurrentTime()).TotalSeconds, TimeFormat.Single);
            yield return Wait.Seconds(1);
        }
        challengePanel.Active = false;
    }

    /// <summary>Now and then one of the known stars glints.</summary>
    private IEnumerator<Wait> CreateFlareEffect()
    {
        while (true)
        {
            yield return Wait.Seconds(Between(MinPause, MaxPause));
            var known = Map.map.systemNodeEntitiesDictionary.Values.Where(static node =>
                node is { HasExplored: true, Object.Active: true }).ToList();
            if (known.Count == 0) continue;
            var glint = gsFlareEffectPref.Make(known[Random.Shared.Next(known.Count)].Object);
            var group = glint.GetOrAdd<OpacityGroup>();
            var time = Between(MinFlare, MaxFlare);
            group.Alpha = 0;
            group.FadeTo(1, time / 2).Then(() => group.FadeTo(0, time / 2).Then(glint.Destroy));
            glint.LocalScale = Vector3.One / 2;
            glint.ScaleTo(Vector3.One, time);
        }
    }

    private static double Between(double min, double max) => min + Random.Shared.NextDouble() * (max - min);
}
