/*
 * Shows one marker as a row with an icon, a name, a progress bar and a button.
 * InitializeMarkerPanel binds the row to a marker and an action, then draws the progress once;
 * after that OnFrame redraws it through UpdateProgressUI. While time remains, the bar and
 * percentage come from the marker's dates, and later StateOf supplies a word instead. Button
 * clicks run the stored action, but only when they are more than ClickInterval apart.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A marker in the list of its star: how far it is, and the one thing to do with it.</summary>
public sealed class GalaxyMapInfoMarkerPanel : Component
{
    private const double ClickInterval = 1;

    private static readonly Color Running = Color.Of(41, 199, 232), Still = Color.Of(47, 68, 104);

    public Image markerIcon = null!;
    public Label markerNameText = null!;
    public Label markerProgressText = null!;
    public Image progressBar = null!;
    public Button markerButton = null!;

    /// <summary>
    /// The empty marker gives OnFrame something to read before InitializeMarkerPanel has run.
    /// </summary>
    private QVSystemMarker systemMarker = new();
    private Action? markerButtonAction;
    private double lastClicked;
    /// <summary>
    /// The whole seconds last drawn, so that a running row is redrawn once a second and not in each
    /// frame; null while a word is shown.
    /// </summary>
    private int? shownSeconds;

    public void InitializeMarkerPanel(QVSystemMarker marker, string buttonText, Action? buttonAction)
    {
        systemMarker = marker;
        markerButtonAction = buttonAction;
        // The list may be rebuilt while the player taps, so a new button takes no click in its first second.
        lastClicked = Clock.Current.RealNow;
        markerButton.Object.Active = buttonText.Length > 0;
        markerButton.Object.GetBelow<Label>()!.Text = buttonText;
        if (marker.IsCompleted) markerButton.Dress("button.green");
        markerNameText.Text = marker.Title.Translate();
        var icon = marker.IsCompleted && marker.MarkerType != MarkerType.Engagement
            ? SpriteDesign.ByKey("NPCShipRewardBox")
            : marker.IconSprite ?? GalaxyManager.GetDefaultMarkerSpriteByType(marker.MarkerType);
        markerIcon.SetImageSprite(icon, nativeSize: false);
        var ship = ShipManager.Instance.PlayerShip;
        var isPlayerThere =
            ship is { IsTraveling: false } && ship.DestinationStarSystemId == marker.DestinationStarSystemId;
        // Ship markers and engagements can be used from anywhere. Others need the player's ship at
        // rest at the marker's star; without a ship the pattern fails and the button stays
        // disabled.
        markerButton.Interactable =
            marker.IsGalaxyShipMarker || marker.MarkerType == MarkerType.Engagement || isPlayerThere;
        UpdateProgressUI();
    }

    /// <summary>Called when the button's action has ended. So far nothing disables the button during it.</summary>
    public void ReenableButton() => markerButton.OrNull()?.Interactable = true;

    protected override void OnFrame() => UpdateProgressUI();

    private void UpdateProgressUI()
    {
        var remaining = systemMarker.CompletionTimeRemaining;
        // When the time is up, it shows 0 for a second.
        if (remaining > -1)
        {
            // Rounded up, so 12.3 seconds left show as 13, and anything from 0 down to just above
            // -1 shows as 0.
            var left = (int)Math.Ceiling(remaining);
            if (left == shownSeconds) return;
            shownSeconds = left;
            progressBar.Color = Running;
            var whole = (int)(systemMarker.CompletionDate - systemMarker.NextStarSystemArrivalDate).TotalSeconds;
            var passed = (int)(SharedManager.CurrentTime() - systemMarker.NextStarSystemArrivalDate).TotalSeconds;
            // With 50 of 200 seconds passed this gives 25. The long keeps the product from
            // overflowing on long journeys, and Max holds it at 0 before the start date.
            var percent = whole <= 0 ? 0 : Math.Max(0, (long)passed * 100 / whole);
            markerProgressText.Text = string.Create(CultureInfo.InvariantCulture,
                $"{SharedManager.ConvertTimeToString(left)} ({percent}%)");
            progressBar.Fill = whole <= 0 ? 0 : Math.Clamp((float)passed / whole, 0, 1);
            return;
        }
        // Forgetting the seconds makes a later countdown draw at once, even if it starts at the
        // same number.
        shownSeconds = null;
        progressBar.Color = Still;
        progressBar.Fill = 1;
        var text = StateOf(systemMarker);
        if (markerProgressText.Text != text) markerProgressText.Text = text;
    }

    private static string StateOf(QVSystemMarker marker)
    {
        // Only reached once the time is up, so a marker that isn't a ship counts as completed
        // here.
        if (!marker.IsGalaxyShipMarker) return "Completed".Translate();
        if (marker.IsCompleted) return "Defeated".Translate();
        var isTraveling = marker is { IsTraveling: true, IsWaitingForTravelCooldown: false };
        return (isTraveling ? "Travelling" : "Idle").Translate();
    }

    private void MarkerButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Clock.Current.RealNow - lastClicked <= ClickInterval) return;
        // Ignored taps don't get this far, so quick tapping doesn't prolong the wait.
        lastClicked = Clock.Current.RealNow;
        markerButtonAction?.Invoke();
    }
}
