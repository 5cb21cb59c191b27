using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Darkens a scene behind its top menu panel and keeps taps from it; a tap outside the panel does what Escape does. It
/// sits among the panels, and the scene's UI manager tells it which of them open and close.
/// </summary>
public sealed class MenuBlocker : Component
{
    private const float Shade = 0.7f, LightShade = 0.38f;
    private const double FadeTime = 0.2;

    public void Follow(bool isVisible, UIMenuEvent menuEvent, MenuPanel? panel)
    {
        var shade = isVisible ? ShadeBehind(panel) : 0;
        // The blocker belongs just below the panel. If it comes from below, the panel moves down by one place. While it
        // fades it stays below the panel that closes, which it would otherwise darken for a moment.
        if (panel.IsAlive() && shade > 0)
        {
            var place = panel.Object.SiblingIndex;
            Object.SiblingIndex = Object.SiblingIndex < place ? place - 1 : place;
        }
        if (panel.IsAlive() && menuEvent == UIMenuEvent.Closed) panel.MenuReturnedCallback();
        if (menuEvent == UIMenuEvent.Opened) Get<TapBeside>()!.NoteOpening();
        Show(shade);
    }

    protected override void OnCreated()
    {
        Get<Image>()!.CatchesPointer = false;
        Get<TapBeside>()!.Clicked.Add(this, MenuPanelController.LeaveTop);
    }

    private static float ShadeBehind(MenuPanel? panel)
    {
        if (!panel.IsAlive()) return Shade;
        if (panel.disableUIBlocker) return 0;
        return StandsAside(panel) ? LightShade : Shade;
    }

    /// <summary>
    /// Whether the panel is shown beside the ship, which it is about: then the ship is darkened less.
    /// </summary>
    private static bool StandsAside(MenuPanel panel) => panel.Object.AnchorMin.X == panel.Object.AnchorMax.X
        && (panel.Object.AnchorMin.X is 0 or 1 || panel.Object.AnchoredPosition.X != 0);

    private void Show(float shade)
    {
        var image = Get<Image>()!;
        image.CatchesPointer = shade > 0;
        Tweens.Current.StopFor(image);
        // A panel that closes with its scene stays until the window is dark, and its shade with it.
        var stays = shade < image.Alpha && SharedManager.IsChangingScene;
        image.FadeTo(shade, FadeTime, stays ? MenuPanel.ClosingTime : 0).FollowsRealTime = true;
    }
}
