using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A tip where a clock is running: it appears where the scene has room for it, leaves by itself or when it is tapped,
/// and doesn't hold anything up.
/// </summary>
public sealed partial class GuideTip : Component
{
    private const double MinTime = 11, FadeTime = 0.3;

    /// <summary>Seconds that slow readers need: to notice the words, and for each letter.</summary>
    private const double NoticeTime = 3, LetterTime = 0.09;
    private const float LineHeight = 13, TwoLinesHeight = 20, Narrow = 200;

    /// <summary>The guide speaks more softly than in lessons.</summary>
    private const float TipVolume = 0.5f;

    public Label text = null!;
    public Label skip = null!;
    public OpacityGroup group = null!;
    public Image muteIcon = null!;

    /// <summary>The same as <see cref="skip"/>, below the text of a narrow tip.</summary>
    public SceneObject skipBelow = null!;
    private TipPlace place;
    private double timeLeft = MinTime;

    [PerSession] private static partial GuideTip? current { get; set; }

    public static bool IsShown => current.IsAlive();

    /// <summary>The time after which words of the guide may leave by themselves.</summary>
    public static double ReadingTime(string words) => NoticeTime + LetterTime * words.Length;

    /// <summary>False where no scene could show it.</summary>
    public static bool Show(string hint)
    {
        if (GameController.CurrentSceneController?.GetUICanvas() is not { } canvas) return false;
        current = Templates.Current.Get("GuideTip").Make<GuideTip>(canvas);
        current.text.Text = hint;
        current.timeLeft = Math.Max(MinTime, ReadingTime(hint));
        current.Stand();
        current.group.Alpha = 0;
        current.group.FadeTo(1, FadeTime);
        current.ShowVoice();
        GuideVoice.Say(current.text, TipVolume);
        return true;
    }

    /// <summary>Takes the tip away when the thing that it is about leaves the screen.</summary>
    public static void Dismiss()
    {
        if (IsShown) current!.Leave();
    }

    /// <summary>Counts the tip's time down. Behind a panel the tip waits.</summary>
    protected override void OnFrame()
    {
        if (timeLeft <= 0) return;
        Stand();
        var waits = MenuPanelController.IsMenuPanelOpen;
        var isHidden = !group.CatchesPointer;
        if (waits != isHidden)
        {
            group.CatchesPointer = !waits;
            group.FadeTo(waits ? 0 : 1, FadeTime);
            if (waits) GuideVoice.End(text);
        }
        // A tip lasts twice as long in a battle, where players read between two orders. Behind an alert
        // its time stands still.
        if (!waits && !AlertController.IsAnyAlertOpen)
            timeLeft -= BattleFrameController.battleRunning ? Clock.Current.Delta / 2 : Clock.Current.Delta;
        if (timeLeft <= 0) Leave();
    }

    private void Stand()
    {
        var wanted = GameController.CurrentSceneController?.TipPlace ?? place;
        if (place == wanted) return;
        place = wanted;
        Object.SetAnchors(place.Edge, place.Edge);
        Object.Pivot = place.Edge;
        Object.AnchoredPosition = place.Away;
        var isLine = place.Width == 0;
        var isNarrow = !isLine && place.Width < Narrow;
        skip.Object.Active = !isNarrow;
        skipBelow.Active = isNarrow;
        Object.Get<Row>()!.Padding = isLine ? new Edges(8, 0, 8, 0) : new Edges(8, 4, 8, 4);
        if (!isLine) text.Wraps = true;
        Object.Width = isLine ? FitLine() : place.Width;
    }

    /// <summary>
    /// Sets the text on one line. One that is too long for the window is set smaller, and finally on two lines.
    /// </summary>
    /// <returns>The width that the tip needs then.</returns>
    private float FitLine()
    {
        // The width of the gaps, and of the voice's sign. As much space as the gaps take stays free beside the tip.
        const float Beside = 16 + 20, Sign = 20;
        var other = Sign + skip.WidthOf(skip.Text);
        var words = text.WidthOf(text.Text);
        var maxWidth = Object.Parent!.Width - 2 * Beside - other;
        // The minimum width of a text that may wrap would only be the width of its longest word.
        text.Wraps = false;
        text.Wraps = text.SmallestWidth > maxWidth;
        // Letters get no smaller in a small window, and two lines may need more height there.
        Object.Height = text.Wraps ? MathF.Max(TwoLinesHeight, text.SmallestHeight(maxWidth)) : LineHeight;
        return MathF.Min(words, maxWidth) + other + Beside;
    }

    private void SkipAll() => TutorialTips.AskToSkipTips();

    private void Mute()
    {
        GuideVoice.Switch();
        ShowVoice();
    }

    private void ShowVoice() =>
        muteIcon.Sprite = Sprites.Current.Find(GuideVoice.IsOn ? "mark.voice" : "mark.voice.off");

    private void Leave()
    {
        timeLeft = 0;
        GuideVoice.End(text);
        group.CatchesPointer = false;
        group.FadeTo(0, FadeTime).Then(Object.Destroy);
    }
}
