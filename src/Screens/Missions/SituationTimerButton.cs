/*
 * Counts down on an icon to the end of a situation or of the cooldown, and destroys itself when
 * the time is up. SetSituationTimer and StartCooldownTimer both set the end and start the
 * countdown. Only the first sets _situation, and ShowInfoPanel goes by that field to choose what
 * the panel tells. The open panel is held in a static property that the buttons share.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A situation's icon and the time that it has left; a tap shows more.</summary>
public sealed partial class SituationTimerButton : Component
{
    private const int LastMinute = 60;

    private Situation? _situation;
    private DateTime end;
    private GameTask? counting;

    public Image icon = null!;
    public Label timerText = null!;
    public Template info = null!;

    /// <summary>The open panel. There is one at a time.</summary>
    [PerSession] public static partial SituationInfoPanel? situationInfoPanel { get; set; }

    /// <summary>
    /// Can be called again on a running timer: the countdown restarts with the new end.
    /// </summary>
    public void SetSituationTimer(Situation situation)
    {
        _situation = situation;
        icon.SetImageSprite(situation.SituationDesign?.IconSprite, nativeSize: false);
        CountDownTo(situation.EndDate);
    }

    public void StartCooldownTimer(DateTime endDate)
    {
        icon.SetImageSprite(SpriteDesign.ByKey("Icon_InvadeCoolDown"), nativeSize: false);
        CountDownTo(endDate);
    }

    /// <summary>Opens the situation's panel, or closes it if it is open.</summary>
    public void ShowInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Taken before ShowInfoPanel replaces the shared property, so that the old panel is the
        // one destroyed below. A tap on the same timer only closes; a tap on another one opens its
        // panel and removes the old.
        var open = situationInfoPanel.OrNull();
        if (open == null || open.opener != this) ShowInfoPanel();
        open?.Object.Destroy();
    }

    public void ShowInfoPanel()
    {
        situationInfoPanel = info.Make<SituationInfoPanel>(Object);
        situationInfoPanel.opener = this;
        if (_situation != null) situationInfoPanel.DisplaySituationInfo(_situation);
        else situationInfoPanel.DisplayEngagementCooldownInfo(end);
    }

    private void CountDownTo(DateTime endDate)
    {
        end = endDate;
        counting?.Stop();
        counting = Run(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        while ((end - SharedManager.CurrentTime()).TotalSeconds is > 0 and var left)
        {
            timerText.Text =
                SharedManager.HasEnd(end) ? SharedManager.ConvertTimeToString((int)left, TimeFormat.Single) : "";
            // 59.9 seconds are red, exactly 60 are still white.
            timerText.Color = left < LastMinute ? Markup.Red : Color.White;
            yield return Wait.Seconds(1);
        }
        Object.Destroy();
    }
}
