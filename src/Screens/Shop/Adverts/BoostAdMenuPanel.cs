/*
 * Offers to lengthen the mining boost and shows how much of it is left. ShowMenu sets the texts
 * and puts the bar at its true place, and RefreshCurrentView then moves it towards the time left,
 * which comes from the player's BoostEndDate. The button starts a video, or for members a direct
 * request to the server; neither way changes the bars itself. CheckVIPStatus is separate from
 * ShowMenu so that it can run again after the subscription panel.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Adverts for mines that work faster. Members fill the boost without any.</summary>
public sealed class BoostAdMenuPanel : MenuPanel
{
    /// <summary>A boost within this many seconds of the longest one can't be filled up yet.</summary>
    private const int MinHeadroom = 60;

    public Label headline = null!;
    public Label postersText = null!;
    public Label bonusText = null!;
    public Label timerText = null!;
    public Image timerCurrentBar = null!;
    public Image timerIncrementBar = null!;
    public Button videoButton = null!;
    public Label videoButtonText = null!;
    public Button subscriptionButton = null!;
    public Label subscriptionInfoText = null!;

    /// <summary>
    /// The part of the longest boost that is drawn, from 0 to 1. It trails behind the true value
    /// while the bar moves.
    /// </summary>
    private float shownFill;
    /// <summary>
    /// True while a member's request is under way. It keeps the button off, so that no second one
    /// is sent.
    /// </summary>
    private bool isAsking;

    private static Setting Settings => SettingsManager.Instance.settings;
    private static QVUser Player => UserManager.Instance.user;

    /// <summary>What the button brings: a video some of it, membership all.</summary>
    private static int Gain => Player.IsVIP ? Settings.MaxBoostDuration : Settings.BoostDuration;
    /// <summary>
    /// A boost that has run out gives 0, not a negative time.
    /// </summary>
    private static double Left => Math.Max(0, (Player.BoostEndDate - SharedManager.CurrentTime()).TotalSeconds);

    public override void ShowMenu()
    {
        base.ShowMenu();
        bonusText.Text = string.Create(CultureInfo.InvariantCulture, $"x{Settings.BoostMultiplier}");
        // Starts at the true value, so the bar doesn't climb from empty when the menu opens.
        shownFill = (float)(Left / Settings.MaxBoostDuration);
        CheckVIPStatus();
    }

    public void CheckVIPStatus()
    {
        var gain =
            $"<color=cyan>{"{0} Resource Collector Boost".Filled(SharedManager.ConvertTimeToString(Gain))}</color>";
        // The gain is put in after Capitals, which would otherwise change its colour tag and its
        // time as well.
        headline.Text = Player.IsVIP
            ? gain
            : string.Format(CultureInfo.InvariantCulture, "Watch a video to get a {0}!".Translate().Capitals(),
                "\n" + gain);
        postersText.Object.Active = !Player.IsVIP;
        videoButtonText.Text = AdManager.Offer("Boost").Translate();
        subscriptionButton.Object.Active = !Player.IsVIP;
        subscriptionInfoText.Text = (Player.IsVIP
            ? "You are a subscriber. You may boost without watching ads!"
            : "to boost without watching ads!").Translate();
    }

    /// <summary>The bars follow what the server says, at their own pace.</summary>
    public override void RefreshCurrentView()
    {
        if (!isShown) return;
        var left = Left;
        var text = left > 0
            ? SharedManager.ConvertTimeToString((int)left)
            : $"<color=red>{"Mining boost inactive".Translate()}</color>";
        if (timerText.Text != text) timerText.Text = text;
        var fill = (float)(left / Settings.MaxBoostDuration);
        // The bar takes a second to gain a video's worth.
        var step = (float)Clock.Current.Delta * Gain / Settings.MaxBoostDuration;
        // Limits the move in both directions. With a Gain of 1800 and a longest boost of 7200
        // seconds, the bar moves 0.25 a second, or 0.005 in a frame of 0.02 seconds.
        shownFill += Math.Clamp(fill - shownFill, -step, step);
        timerCurrentBar.Fill = shownFill;
        timerIncrementBar.Fill = Math.Min(1, shownFill + (float)Gain / Settings.MaxBoostDuration);
        // Uses the true time left, not the drawn one. With a longest boost of 7200 seconds, the
        // button works below 7140.
        videoButton.Interactable = !isAsking && !AdManager.IsAdShowing
            && left < Settings.MaxBoostDuration - MinHeadroom;
    }

    private void WatchBoostAdVideo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!Player.IsVIP)
        {
            AdManager.ShowVideoAd(RewardVideoIntention.MiningBoost, argument: 0);
            return;
        }
        isAsking = true;
        UserManager.Instance.VIPBoost((error, _) =>
        {
            isAsking = false;
            if (error != null) AlertController.ShowReloadAlert(error.Message);
        });
    }

    private void OpenSubscriptionInfoPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Passed as a callback, so that the texts and buttons can change if the player has become
        // a member.
        SubscriptionInfoPanel.Open(CheckVIPStatus);
    }
}
