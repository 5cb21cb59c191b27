/*
 * Builds the menu of battles and missions and leads each tap to the right place. ShowMenu fills
 * the upper half, then the mission list, and starts a loop that refreshes the event texts every
 * second. The upper half also picks currentChallenge, which the loop and the challenge button read
 * later, so it has to be filled before them. Missions within their limit, and challenges outside
 * the galaxy map, start only in the callback of ShipReadiness.Ask. The info buttons close this
 * menu before they open another panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// All ways to fight: ranked battles, the tournament and the challenge above, the missions that need no journey below.
/// </summary>
public sealed class MissionsMenuPanel : MenuPanel
{
    private const int ChallengeLevel = 4, MinLevelForTip = 4;
    private const float Small = 0.9f;
    private const double PopTime = 0.3;
    private const int ShineDelay = 3;

    /// <summary>
    /// Null if no challenge fits. The button is then hidden, a tap does nothing, and the countdown
    /// leaves the challenge's time text alone.
    /// </summary>
    private ChallengeDesign? currentChallenge;

    public Label trophyText = null!, leagueText = null!;
    public Label pvpEventNameText = null!, pvpEventTimeText = null!;
    public Label challengeNameText = null!, challengeTimeText = null!;
    public Image leagueIcon = null!, challengeIcon = null!;

    /// <summary>The light that runs over a button.</summary>
    public Image pvpShine = null!, challengeShine = null!;
    public SceneObject pvpButton = null!;
    public Button challengeButton = null!;
    public SceneObject missionList = null!;

    /// <summary>One kind is played once, one is for members.</summary>
    public Template usual = null!, single = null!, members = null!;

    /// <summary>
    /// Looked up on each access, so a user object that has been replaced in the meantime is picked
    /// up without a refresh here.
    /// </summary>
    private static QVUser Player => UserManager.Instance.user;

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateMultiplayerPanel();
        UpdateSingleplayerPanel();
        Run(CountDown());
        if (CurrentPlayer.Instance.ShipLevel >= MinLevelForTip) TutorialTips.ShowTip(TutorialTip.Tournament);
    }

    public override void CloseMenu()
    {
        GuideController.Instance.EndGuide();
        base.CloseMenu();
    }

    private void UpdateMultiplayerPanel()
    {
        trophyText.Text = Player.Trophy.ToString("N0", LocalizationStringExtension.NumberCulture);
        leagueIcon.SetImageSprite(Player.QvLeague?.LogoSprite, nativeSize: false);
        leagueText.Text = "League".Translate().WithValue(Player.QvLeague?.LeagueName);

        // The player's own challenge is shown after its end, too, since its reward can be collected. Ladders have a
        // page of their own.
        var own = ChallengeManager.GetChallengeDesignById(Player.ChallengeDesignId);
        // The player's own challenge is taken only if it has expired and isn't of the galaxy map
        // type. Otherwise the first available challenge without a ladder is used, which may be
        // none.
        currentChallenge = own is { IsExpired: true, ChallengeType: not ChallengeType.GalaxyMap }
            ? own
            : ChallengeManager.AvailableChallenges.Find(static challenge => !challenge.HasLadder);
        // Both conditions must hold: at ship level 3 the button stays hidden even if a challenge
        // was found, at level 4 it appears.
        challengeButton.Object.Active = currentChallenge != null && CurrentPlayer.Instance.ShipLevel >= ChallengeLevel;
        challengeNameText.Text = currentChallenge?.Name ?? "";
        // Other types leave the icon's sprite as it is.
        if (currentChallenge is { ChallengeType: ChallengeType.GalaxyMap })
            challengeIcon.Sprite = Sprites.Current.Find(ChallengeEventTab.MapSign);
        Pop(pvpButton);
        Pop(challengeButton.Object);
        // The first animation gets no pause, so it plays once and can end. Its end starts the
        // second one, which repeats with a pause of 3 seconds.
        Shine(pvpShine, "PVP_Button_Animation").Ended.Add(this,
            () => Shine(pvpShine, "PVP-UI-Shine-animation", ShineDelay));
        Shine(challengeShine, currentChallenge?.ChallengeType == ChallengeType.GalaxyMap
            ? "GalaxyEvent-Button-animation"
            : "Event-UI-animation");

        static void Pop(SceneObject button)
        {
            // Starts at 90 % of the size and grows to full size within 0.3 seconds.
            button.LocalScale = new(Small, Small, 1);
            button.ScaleTo(System.Numerics.Vector3.One, PopTime).With(Ease.BackOut);
        }
    }

    /// <param name="pause">Seconds until it runs again; 0 to run once.</param>
    private static FrameAnimation Shine(Image light, string key, float pause = 0)
    {
        var player = AnimationManager.AddAnimationToObject(light.Object,
            AnimationManager.Instance.GetAnimationByKey(key), repeatDelay: pause);
        light.KeepsAspect = false;
        player.Loops = pause > 0;
        return player;
    }

    /// <summary>
    /// Lists the missions for one player. Those that are played once come first; those that need a journey are offered
    /// on the map.
    /// </summary>
    private void UpdateSingleplayerPanel()
    {
        // Old tiles go first, or a second call would list every mission twice.
        missionList.DestroyChildren();
        // True sorts before false in descending order, which puts missions that are played once on
        // top. The sort is stable, so within both groups the manager's order is kept.
        foreach (var mission in MissionManager.Instance.GetAllValidMissions().Where(IsOffered)
            .OrderByDescending(static mission => mission.IsSinglePlay))
            TileOf(mission).Make<MissionTile>(missionList).Show(mission, StartSinglePlayerMission);
    }

    private Template TileOf(MissionDesign mission)
    {
        // Membership is tested first: a members' mission that is played once gets the members'
        // tile, though it is still sorted among the single ones.
        if (mission.IsForMembers) return members;
        return mission.IsSinglePlay ? single : usual;
    }

    /// <summary>
    /// The mission's condition is checked only if the pattern before it matches.
    /// </summary>
    private static bool IsOffered(MissionDesign mission) =>
        mission is { IsGalaxyExclusive: false, MissionType: not MissionDesignType.Exploration }
        && MissionManager.MissionConditionsCheck(mission.Condition);

    private void StartPvP() => MainSceneUIManager.Instance.OrNull()?.BattleButtonClicked();

    private void StartSinglePlayerMission(MissionDesign mission)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A non-null obstacle is the translation key of the reason. It ends the attempt here,
        // before the ship is looked at.
        if (mission.AttemptsObstacle is { } reason)
            AlertController.ShowAlert("Daily Limit Reached".Translate(), reason.Translate(), isError: true);
        else ShipReadiness.Ask(ShipManager.Instance.PlayerShip, () =>
        {
            // Stories have a scene of their own, which closes this panel.
            if (mission.MissionType == MissionDesignType.Instant) CloseMenu();
            // An instant mission's panel opens after this menu has closed. No message id is
            // passed, so a story isn't marked as a surprise mission.
            MissionStart.Begin(mission);
        });
    }

    private void ChallengeButtonClicked()
    {
        // The callback below captures this local, so the panel opens with the challenge that was
        // tapped even if the field changes before the player has answered.
        if (currentChallenge is not { } challenge) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (challenge.ChallengeType == ChallengeType.GalaxyMap) ChallengeEventTab.GoToGalaxyScene();
        else ShipReadiness.Ask(ShipManager.Instance.PlayerShip,
            () => MenuPanelController.Open<ChallengeMenuPanel>(panel => panel.Fill(challenge)));
    }

    private void TournamentInfoButtonClicked() => OpenInstead(TournamentMenuPanel.InfoPanel);
    private void LeagueInfoButtonClicked() => OpenInstead(nameof(LeagueMenuPanel));

    private void OpenInstead(string panel)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CloseMenu();
        GameController.CurrentUIManager?.OpenMenuPanel(panel);
    }

    /// <summary>
    /// Has no exit of its own. The field is read again on each pass, so a challenge picked later is
    /// counted down as well.
    /// </summary>
    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var now = SharedManager.CurrentTime();
            pvpEventNameText.Text = TournamentManager.NameIn(now);
            pvpEventTimeText.Text = Left(TournamentManager.TimeRemainingTillTournamentEnd);
            if (currentChallenge is { } challenge) challengeTimeText.Text = TimeOf(challenge, now);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>
    /// The borders belong to the later state: at the exact start it already reads "Expires in:", at
    /// the exact end "Expired".
    /// </summary>
    private static string TimeOf(ChallengeDesign challenge, DateTime now)
    {
        if (challenge.StartDate > now)
            return $"{"Starts in:".Translate()} {Left((challenge.StartDate - now).TotalSeconds)}";
        return challenge.EndDate > now
            ? $"{"Expires in:".Translate()} {Left((challenge.EndDate - now).TotalSeconds)}"
            : "Expired".Translate();
    }

    /// <summary>
    /// The cast drops the fraction, so 59.9 seconds are shown as 59.
    /// </summary>
    private static string Left(double seconds) => SharedManager.ConvertTimeToString((int)seconds);
}
