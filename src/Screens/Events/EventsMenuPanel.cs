using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// All events that are running or ended recently: a header for each kind, and its page. The template lists the kinds.
/// </summary>
public sealed partial class EventsMenuPanel : MenuPanel
{
    /// <summary>The open menu of events.</summary>
    [PerSession] public static partial EventsMenuPanel? Instance { get; private set; }

    public SceneObject headers = null!;

    /// <summary>The rarest kind first: it is shown when the menu opens.</summary>
    public EventPage[] pages = null!;

    /// <param name="kind">
    /// The kind of challenge whose page opens; null for the tournament. If that kind has no event, the rarest that has
    /// one is shown.
    /// </param>
    public static void Open(ChallengeType? kind = null) =>
        GameController.CurrentUIManager?.OpenMenuPanel("Events/EventsMenuPanel", opened =>
        {
            if (opened.OrNull()?.Get<EventsMenuPanel>() is { } menu) menu.Show(kind);
        });

    /// <summary>Opens the same page again.</summary>
    public override Action WayBack
    {
        get
        {
            var kind = Array.Find(pages, static page => page.Object.Active)?.Kind;
            return () => Open(kind);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = Instance.OrNull() ?? this;
    }

    public override void ShowMenu()
    {
        InitializeHeaders();
        base.ShowMenu();
    }

    public void ShowTournamentEvent() => Show(kind: null);
    public void ShowLiveAIChallenges() => Show(ChallengeType.AI);
    public void ShowShipChallenges() => Show(ChallengeType.ShipChallenge);
    public void ShowWarGames() => Show(ChallengeType.WarGame);

    /// <param name="kind">Null for the tournament.</param>
    public void Show(ChallengeType? kind)
    {
        if (Array.Find(pages, page => page.HasEvent && page.Kind == kind) is { } page) Show(page);
    }

    private void InitializeHeaders()
    {
        var open = pages.Where(static page => page.HasEvent).ToList();
        foreach (var page in open)
        {
            page.header.Object.SetParent(headers, keepPlace: false);
            page.header.InitializeEventHeader(page.header.titleText.Text, page.Subtitle, () => Show(page));
        }
        if (open.Count > 0) Show(open[0]);
    }

    private void Show(EventPage shown)
    {
        foreach (var page in pages)
        {
            page.header.IsChosen = page == shown;
            if (page != shown) page.Object.Active = false;
        }
        shown.Object.Active = true;
    }
}
