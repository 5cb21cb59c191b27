using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A fleet that was found. Players without one can join it; members of others can raid its starbase, once a day.
/// </summary>
public sealed class AllianceMenuSearchResultsSelection : EnhancedScrollCellController<FoundFleet>
{
    /// <summary>Seconds in which trophies and score have each had their turn.</summary>
    private const double Cycle = 6;

    public Label indexText = null!;
    public Image allianceIcon = null!;
    public Label allianceNameText = null!;
    public Label mottoText = null!;
    public Label membersText = null!;
    public Image trophyIcon = null!;
    public Label trophyText = null!;

    /// <summary>The score of the year, which only the year's list shows.</summary>
    public SceneObject championship = null!;
    public Label championshipText = null!;
    public Button joinButton = null!;
    public Button raidButton = null!;
    public Label raidImmunityTimerText = null!;
    public SceneObject actions = null!;

    private bool showsScore;

    protected override object? Subject => Row.Fleet.AllianceId;

    private static QVUser Self => UserManager.Instance.user;
    private QVAlliance QvAlliance => Row.Fleet;

    public void JoinAlliance() => Row.Join(QvAlliance);

    public void RaidAlliance()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MainSceneUIManager.Instance.OrNull()?.RaidAlliance(QvAlliance);
    }

    private static bool HasRaided => Self.UserHasDailyRewardStatus(DailyRewardStatus.StarbaseRaid);

    /// <summary>Whether the player may attack a fleet's starbase now.</summary>
    public static bool MayRaid(QVAlliance fleet) => IsRaidable(fleet) && !HasRaided;

    /// <summary>Rows of a list keep room for a button only if one of them has any.</summary>
    public static bool HasAction(QVAlliance fleet) => MayJoin(fleet) || IsRaidable(fleet) || IsImmune(fleet);

    private static bool IsRaidable(QVAlliance fleet) => !UserManager.stationLogin && Self.AllianceId != 0
        && Self.AllianceId != fleet.AllianceId && fleet.AllianceShipUserId != 0 && fleet.ImmunityTimeRemaining <= 0;

    private static bool MayJoin(QVAlliance fleet) => Self.AllianceId == 0
        && fleet.NumberOfMembers < QVAlliance.MaxMembers
        && ShipManager.Instance.PlayerShip?.HasRoomOfType(RoomType.Council) == true;
    private static bool IsImmune(QVAlliance fleet) => Self.AllianceId != 0 && fleet.ImmunityTimeRemaining > 0;

    protected override void UpdateUI()
    {
        allianceIcon.ShowBadge(Designs.Find<SpriteDesign>(QvAlliance.AllianceSpriteId));
        allianceNameText.Text = QvAlliance.AllianceName;
        mottoText.Text = QvAlliance.AllianceDescription.Translate().ReplaceLineEndings(" ");
        membersText.Text = string.Create(CultureInfo.InvariantCulture,
            $"{QvAlliance.NumberOfMembers}/{QVAlliance.MaxMembers}");
        indexText.Object.Active = Row.IsRanked;
        indexText.Text = string.Create(CultureInfo.InvariantCulture, $"{Row.Place}.");
        var isOwn = Row.IsRanked && Self.AllianceId == QvAlliance.AllianceId;
        Get<Image>()!.ShowAsOwn(isOwn);
        // In a tournament's finals fleets fight for their division.
        if (Row.IsRanked && TournamentManager.IsLastTournamentPhase && !isOwn
            && TournamentManager.GetDivisionDesignDictionary()
                .GetValueOrDefault(QvAlliance.DivisionDesignId) is { } division)
            Get<Image>().SetImageSprite(Designs.Find<SpriteDesign>(division.BackgroundSpriteId), nativeSize: false,
                ImageKind.Sliced);
        actions.Active = Row.HasActions;
        championship.Active = Row.IsYearly;
        championshipText.Text = QvAlliance.ChampionshipScore.ToString(CultureInfo.InvariantCulture);
        ShowValue(score: false);
        SetValueAlpha(1);
        Refresh();
    }

    protected override void OnFrame()
    {
        if (QvAlliance.AllianceShipUserId != 0) Refresh();
        if (ShowsFinals) TakeTurns();
    }

    /// <summary>Whether this is the month's list in a tournament's finals: then it shows the scores, too.</summary>
    private bool ShowsFinals =>
        Row is { IsRanked: true, IsYearly: false } && TournamentManager.IsLastTournamentPhase;

    /// <summary>
    /// In a tournament's finals the trophies fade away, then the score appears, and back, in all rows at once.
    /// </summary>
    private void TakeTurns()
    {
        var passed = Clock.Current.Now % Cycle;
        // The seconds to the middle of the trophies' turn, which is where the cycle restarts.
        var fromTrophies = Math.Min(passed, Cycle - passed);
        var isScoresTurn = fromTrophies > Cycle / 4;
        if (isScoresTurn != showsScore) ShowValue(score: isScoresTurn);
        var fromChange = Math.Abs(fromTrophies - Cycle / 4);
        SetValueAlpha((float)Math.Clamp(fromChange - 0.5, 0, 1));
    }

    private void SetValueAlpha(float alpha)
    {
        trophyIcon.Alpha = alpha;
        trophyText.Alpha = alpha;
    }

    private void ShowValue(bool score)
    {
        showsScore = score;
        trophyIcon.Sprite = Sprites.Current.Find(score ? "icon.star" : "icon.trophy");
        trophyText.Text = (score ? QvAlliance.Score : QvAlliance.Trophy).ToString(CultureInfo.InvariantCulture);
    }

    private void Refresh()
    {
        joinButton.Object.Active = MayJoin(QvAlliance);
        raidButton.Object.Active = MayRaid(QvAlliance);
        var isImmune = IsImmune(QvAlliance);
        var isForTomorrow = IsRaidable(QvAlliance) && HasRaided;
        raidImmunityTimerText.Object.Active = isImmune || isForTomorrow;
        if (raidImmunityTimerText.Object.Active)
            raidImmunityTimerText.Text = isImmune
                ? SharedManager.ConvertTimeToString((int)QvAlliance.ImmunityTimeRemaining)
                : "Tomorrow".Translate();
    }
}
