/*
 * Covers the scene with the alert canvas's overlay and uncovers it again, with optional texts at
 * the bottom and in the middle. Both plain toggles end in Fade, which makes sure of the canvas,
 * sets the texts and then starts the cover. The versus screen is a separate object on the same
 * canvas with its own visibility and end action.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class AlertController
{
    [PerSession] private static partial Action? quickEndAction { get; set; }

    private const double FadeTime = 0.2;
    private const float HalfCovered = 0.6f;

    /// <summary>Covers the whole window for a change of scene, or uncovers it.</summary>
    public static void ToggleTransitionScreen(bool show, string bottomText = "", string middleText = "") =>
        Fade(show ? 1 : 0, bottomText, middleText);

    /// <summary>Darkens the window; what is behind stays visible.</summary>
    public static void ToggleTransitionScreenHalfFade(bool show, string bottomText = "", string middleText = "") =>
        Fade(show ? HalfCovered : 0, bottomText, middleText);

    /// <summary>Shows who fights whom while a battle loads.</summary>
    public static void ToggleVSTransitionScreen(bool show, QVBattle? battleModel = null,
        Action? animationEndAction = null)
    {
        SetupAlertCanvas();
        // Without a versus screen the end action runs at once, so a caller that goes on from there
        // isn't left waiting.
        if (Canvas!.vsTransitionScreen is not { } screen)
        {
            animationEndAction?.Invoke();
            return;
        }
        // Hiding leaves the content as it is, since battleModel is then null by default.
        if (show) screen.UpdateUI(battleModel);
        screen.ToggleVisibility(show, animationEndAction);
    }

    /// <summary>How far the window is covered, from 0 to 1.</summary>
    public static float GetTransitionProgress() => Canvas.IsAlive() ? Canvas.transitionOverlay.Color.A : 0;

    private static void Fade(float alpha, string bottomText, string middleText)
    {
        SetupAlertCanvas();
        ShowTexts(bottomText, middleText);
        Canvas!.Cover(alpha, FadeTime);
    }

    private static void ShowTexts(string bottomText, string middleText)
    {
        Show(Canvas!.transitionOverlayBottomText, bottomText);
        Show(Canvas!.transitionOverlayMiddleText, middleText);

        static void Show(Label label, string text)
        {
            label.Text = text;
            // An empty text, as on a plain uncover, switches its label off at once.
            if (text.Length > 0) SharedManager.ShowOnLongWait(label.Object);
            else label.Object.Active = false;
        }
    }
}
