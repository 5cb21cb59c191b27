using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All events that run: a header for each kind, and its page.</summary>
public sealed partial class EventsMenuPanel : MenuPanel
{
    /// <summary>The open one.</summary>
    [PerSession] public static partial EventsMenuPanel? Instance { get; private set; }

    public EventsMenuHeader tournamentHeader = null!;
    public EventsMenuHeader liveAIChallengeHeader = null!;
    public EventsMenuHeader shipChallengeHeader = null!;
    public EventsMenuHeader warGamesHeader = null!;
    public SceneObject tournamentPanel = null!;
    public SceneObject liveAIChallengePanel = null!;
    public SceneObject shipChallengePanel = null!;
    public SceneObject warGamesPanel = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = Instance.OrNone() ?? this;
    }

    public override void ShowMenu()
    {
        InitializeHeaders();
        base.ShowMenu();
    }

    /// <summary>The first page is that of the rarest event.</summary>
    private void InitializeHeaders()
    {
        var (now, challenges, first) = (SharedManager.CurrentTime(), ChallengeManager.AvailableVisibleChallenges, (Action?)null);
        if (TournamentManager.IsLastTournamentPhase)
            Add(tournamentHeader, "Tournament".Translate(), $"{now.ToString("MMMM", CultureInfo.InvariantCulture).Translate()} {now.Year.ToString(CultureInfo.InvariantCulture)}", ShowTournamentEvent);
        AddChallenge(ChallengeType.AI, liveAIChallengeHeader, "Live AI".Translate(), ShowLiveAIChallenges);
        AddChallenge(ChallengeType.ShipChallenge, shipChallengeHeader, "Ship Challenge".Translate(), ShowShipChallenges);
        AddChallenge(ChallengeType.WarGame, warGamesHeader, "War Games".Translate(), ShowWarGames);
        first?.Invoke();

        void AddChallenge(ChallengeType type, EventsMenuHeader header, string title, Action select)
        {
            if (challenges.Exists(challenge => challenge.ChallengeType == type)) Add(header, title, "", select);
        }

        void Add(EventsMenuHeader header, string title, string subtitle, Action select)
        {
            header.InitializeEventHeader(title, subtitle, select);
            first ??= select;
        }
    }

    public void ShowTournamentEvent() => Show(tournamentHeader, tournamentPanel);
    public void ShowLiveAIChallenges() => ShowChallenge(ChallengeType.AI, liveAIChallengeHeader, liveAIChallengePanel);
    public void ShowShipChallenges() => ShowChallenge(ChallengeType.ShipChallenge, shipChallengeHeader, shipChallengePanel);
    public void ShowWarGames() => Show(warGamesHeader, warGamesPanel);

    /// <summary>The page looks for its challenge when it is shown.</summary>
    private void ShowChallenge(ChallengeType type, EventsMenuHeader header, SceneObject page)
    {
        ChallengeEventTab.selectedChallengeType = type;
        Show(header, page);
    }

    private void Show(EventsMenuHeader header, SceneObject page)
    {
        foreach (var each in new[] { tournamentHeader, liveAIChallengeHeader, shipChallengeHeader, warGamesHeader }) each.IsChosen = each == header;
        foreach (var each in new[] { tournamentPanel, liveAIChallengePanel, shipChallengePanel, warGamesPanel }) if (each != page) each.Active = false;
        page.Active = true;
    }
}
