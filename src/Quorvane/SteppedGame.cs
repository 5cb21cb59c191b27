using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane;

/// <summary>
/// A game whose time moves only when it is told to, and that is drawn only for
/// pictures: nothing waits for a screen, and a busy machine changes nothing.
/// </summary>
internal sealed partial class SteppedGame
{
    private const double Step = 1 / 60.0;

    /// <summary>For answers, even on a busy machine.</summary>
    private static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(60);

    private readonly FrameLoop loop;

    public SteppedGame(int width, int height, DateTime date)
    {
        Clock.Current = new Clock(byHand: true);
        Clock.Current.SetDate(date);
        BattleGlide.IsOn = false;
        Window = new HeadlessWindow(width, height);
        loop = new FrameLoop(Window);
    }

    public HeadlessWindow Window { get; }
    public DrawList Picture => loop.Picture;
    public Color32 Background => loop.Background;

    public IReadOnlyList<SceneObject> DrawnAt(Vector2 pixel) => loop.DrawnAt(pixel);

    /// <summary>
    /// Runs one frame, and then very short ones until the calls under way are answered and searches have ended.
    /// </summary>
    public void Frame()
    {
        Frame(Step);
        Until(static () => !SimpleManager.IsAsking && ThreadHelper.UnderWay == 0);
    }

    public void Pass(double seconds)
    {
        var end = Clock.Current.Steady + seconds;
        while (Clock.Current.Steady < end - Step / 2) Frame();
    }

    /// <summary>
    /// Lets hardly any time pass until something outside the game is done; false when it takes too long.
    /// </summary>
    public bool Until(Func<bool> isDone)
    {
        var end = DateTime.UtcNow + AnswerTimeout;
        while (!isDone())
        {
            if (DateTime.UtcNow > end) return false;
            MainThread.Current.WaitForNews(milliseconds: 1);
            Frame(seconds: 0.001);
        }
        return true;
    }

    private void Frame(double seconds)
    {
        Clock.Current.Pass(seconds);
        loop.Frame();
    }
}
