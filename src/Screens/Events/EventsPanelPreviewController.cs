using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Announces the events, one after another.</summary>
public sealed class EventsPanelPreviewController : Component
{
    private const double Fade = 0.5, HoldTime = 4;

    public OpacityGroup container = null!;
    public Image icon = null!;
    public Label eventTitleText = null!;
    public Label eventTimeText = null!;

    private sealed record EventPreview(string Title, DateTime EndDate, ChallengeType? Kind = null)
    {
        /// <summary>The menu of events has no page for it.</summary>
        public bool IsOnMap => Kind == ChallengeType.GalaxyMap && Configuration.GalaxyMapIsEnabled;
    }

    /// <summary>The event that a tap opens: while one fades in, it is still the one before.</summary>
    private EventPreview? shown;

    protected override void OnEnabled() => Run(Rotate());

    private IEnumerator<Wait> Rotate()
    {
        while (true)
        {
            // Events begin and end while the player is at home, so they are looked up in each round.
            var previews = Previews();
            Get<Image>()!.Alpha = previews.Count > 0 ? 1 : 0;
            if (previews.Count == 0) yield return Wait.Seconds(HoldTime);
            // The widest event decides the width, or what is beside it would move with each one. The letters of
            // small windows need more room.
            else Get<LayoutElement>()!.PreferredWidth = previews.Max(Measure);
            foreach (var preview in previews)
            {
                eventTitleText.Text = preview.Title;
                icon.Sprite = Sprites.Current.Find(preview.IsOnMap ? "icon.planet" : "icon.flag");
                ShowTime(preview.EndDate);
                container.FadeTo(1, Fade);
                yield return Wait.Seconds(Fade);
                shown = preview;
                // The event stays while the pointer rests on it. Otherwise a tap could open the next one.
                for (var second = 0; second < HoldTime || PointerRouter.Current.Over == Object; second++)
                {
                    ShowTime(preview.EndDate);
                    yield return Wait.Seconds(1);
                }
                container.FadeTo(0, Fade);
                yield return Wait.Seconds(Fade);
            }
        }
    }

    private float Measure(EventPreview preview)
    {
        eventTitleText.Text = preview.Title;
        ShowTime(preview.EndDate);
        return Math.Max(WidthAround(eventTitleText), WidthAround(eventTimeText));
    }

    private static float WidthAround(Label text) => text.SmallestWidth - text.Object.SizeDelta.X;

    private void Open()
    {
        if (Previews().Count == 0) return;
        if (shown is { IsOnMap: true })
        {
            MainSceneUIManager.Instance.OrNull()?.GalaxyButtonClicked();
            return;
        }
        SoundManager.Instance.PlaySound("Click.ogg");
        EventsMenuPanel.Open(shown?.Kind);
    }

    private void ShowTime(DateTime end)
    {
        var left = (int)(end - SharedManager.CurrentTime()).TotalSeconds;
        eventTimeText.Text =
            left < 1 ? "Expired".Translate() : $"{"Expires in:".Translate()} {SharedManager.ConvertTimeToString(left)}";
    }

    /// <summary>The tournament first, then what ends soonest, and last what has ended.</summary>
    private static List<EventPreview> Previews()
    {
        var now = SharedManager.CurrentTime();
        var all = new List<EventPreview>();
        if (TournamentManager.IsLastTournamentPhase)
            all.Add(new(TournamentManager.NameIn(now), TournamentManager.EndOf(now)));
        all.AddRange(ChallengeManager.AvailableVisibleChallenges
            .OrderBy(static design => design.IsExpired).ThenBy(static design => design.EndDate)
            .Select(static design => new EventPreview(design.Name, design.EndDate, design.ChallengeType)));
        return all;
    }
}
