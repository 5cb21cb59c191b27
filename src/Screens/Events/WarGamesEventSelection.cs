/*
 * Shows one war game as a choice with its poster and the time left. InitializeWarGameEvent stores
 * the callbacks and starts ExpiryTimer, which redraws the time about once a second and reports the
 * end. Which choice is selected is decided outside: a click only calls selectAction, and
 * ToggleButtonState sets the look.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A war game in the list.</summary>
public sealed class WarGamesEventSelection : Component
{
    private static readonly Color Over = new(0, 0, 0, 0.7f), Running = Color.Of(0, 123, 255, 178),
        Dark = new(0.04f, 0.06f, 0.13f, 0.45f);
    private static readonly Color Chosen = Color.Of(41, 199, 232), Other = Color.Of(74, 106, 148);

    public Image background = null!;
    public Image shade = null!;
    public Image eventTypeIcon = null!;
    public Label titleText = null!;
    public Image outline = null!;
    public Image expiryPanel = null!;
    public Image expiryIcon = null!;
    public Label expiryText = null!;

    private DateTime end;
    private Action? selectAction, endAction;

    /// <param name="ended">Called when the game ends while it is shown.</param>
    public void InitializeWarGameEvent(ChallengeDesign challenge, Action selected, Action ended)
    {
        end = challenge.EndDate;
        selectAction = selected;
        endAction = ended;
        titleText.Text = challenge.Name;
        background.SetImageSprite(challenge.PosterSprite, nativeSize: false);
        // Without metadata or a sprite the icon is hidden, not left blank.
        eventTypeIcon.Object.Active = challenge.ChallengeMetadata?.ChallengeSprite != null;
        eventTypeIcon.SetImageSprite(challenge.ChallengeMetadata?.ChallengeSprite);
        Run(ExpiryTimer());
    }

    public void ToggleButtonState(bool selectable)
    {
        // The chosen game is the one that is not selectable, so clicking it again does nothing.
        Get<Button>()!.Interactable = selectable;
        outline.Color = selectable ? Other : Chosen;
    }

    private void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selectAction?.Invoke();
    }

    private void UpdateExpiryUI()
    {
        var left = end - SharedManager.CurrentTime();
        var isOver = left <= TimeSpan.Zero;
        (expiryPanel.Color, shade.Color) = isOver ? (Over, Dark) : (Running, Color.Clear);
        expiryIcon.SetImageSprite(SpriteDesign.ByKey(isOver ? "GreenTick" : "TimeIconSmall"));
        // The cast drops fractions: 59.9 seconds count as 59.
        expiryText.Text = isOver ? "Complete".Translate() : SharedManager.ConvertTimeToString((int)left.TotalSeconds);
    }

    private IEnumerator<Wait> ExpiryTimer()
    {
        UpdateExpiryUI();
        // A game that is already over is drawn once and ends here without endAction, which is kept
        // for an end that comes while the timer runs.
        if (SharedManager.CurrentTime() >= end) yield break;
        while (SharedManager.CurrentTime() < end)
        {
            yield return Wait.Seconds(1);
            UpdateExpiryUI();
        }
        endAction?.Invoke();
    }
}
