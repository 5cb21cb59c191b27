/*
 * Explains either a situation or the engagement cooldown in a small panel. Both display methods
 * call Show, which sets the texts and starts the countdown, and then set the icon and the
 * remaining count themselves. The panel destroys itself when the time is up or when the player
 * closes it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a situation does, how often it still does so today, and until when.</summary>
public sealed class SituationInfoPanel : Component, IPopup
{
    private const int Unlimited = 1000;

    private GameTask? counting;

    public Image icon = null!;
    public Label nameText = null!, descriptionText = null!, remainingText = null!, expiryText = null!;

    /// <summary>The timer below which it hangs.</summary>
    [NotCopied] public SituationTimerButton? opener { get; set; }

    bool IPopup.IsOpen => IsRunning;

    void IPopup.Close() => CloseInfoPanel();

    public void DisplaySituationInfo(Situation situation)
    {
        var design = situation.SituationDesign;
        Show(design?.SituationName ?? "", design?.SituationDescription ?? "", situation.EndDate);
        icon.SetImageSprite(design?.IconSprite);
        // Shown for daily limits from 1 to 999. A limit of 0, one of 1000 or more, or a missing
        // design hides it.
        remainingText.Object.Active = design?.DailyOccurrenceLimit is > 0 and < Unlimited;
        remainingText.Text = $"<color=yellow>{"Events remaining".Translate().WithColon()}</color>\n"
            + $"{situation.RemainingCount}/{design?.DailyOccurrenceLimit}";
    }

    public void DisplayEngagementCooldownInfo(DateTime endDate)
    {
        Show("Engagement Cooldown".Translate(), "You cannot join any Engagements at this time.".Translate(), endDate);
        icon.Sprite = Sprites.Current.Find("icon.swords");
        remainingText.Object.Active = false;
    }

    public void CloseInfoPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Destroy();
    }

    private void Show(string name, string description, DateTime end)
    {
        nameText.Text = name;
        descriptionText.Text = description;
        // Without this, two countdowns would write to the same label, and the earlier end would
        // destroy the panel.
        counting?.Stop();
        counting = Run(CountDown(end));
    }

    private IEnumerator<Wait> CountDown(DateTime end)
    {
        // An end that has already passed skips the loop, and the panel goes at once. A date that
        // doesn't count as an end leaves the label empty while the loop runs on.
        while ((end - SharedManager.CurrentTime()).TotalSeconds is > 0 and var left)
        {
            expiryText.Text = SharedManager.HasEnd(end)
                ? $"<color=yellow>{"Expires in:".Translate()}</color>\n{SharedManager.ConvertTimeToString((int)left)}"
                : "";
            yield return Wait.Seconds(1);
        }
        Object.Destroy();
    }
}
