using System.Numerics;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How the guide comes, stands beside what is lit, and speaks.</summary>
public sealed partial class TutorialBlocker
{
    private const double RiseTime = 0.5, WalkTime = 0.2;

    /// <summary>
    /// The guide's words: their minimum and maximum width, how far up they reach with the button over them, and how
    /// high the hand is above what it means.
    /// </summary>
    private const float Narrow = 185, Wide = 312, WordsEnd = 90, HandRoom = 24;

    /// <summary>The box of her words, how much of its width and height isn't theirs, and how high she stands.</summary>
    private const float Box = 56, BesideWords = 28, AroundWords = 20, Standing = 100;

    /// <summary>Where the button for her voice is.</summary>
    private const float BesideHer = 78;

    /// <summary>The guide has come up. Only then is she heard, and do taps count.</summary>
    private bool characterIsUp;
    private bool isSinking;

    /// <summary>Where she stands; null while she is below the window.</summary>
    private (bool IsLeft, float Width)? side;
    private bool IsAway => side == null;

    /// <summary>The line, whether she is still to say it, and when she began.</summary>
    private string said = "";
    private bool isUnsaid;
    private double saidSince;

    private GameTask? typing;
    private bool skipAnimatingText;

    /// <summary>How much higher the box is for a long tip.</summary>
    private float growth;

    /// <summary>She takes as long as when she changes sides, but isn't seen going down.</summary>
    private void ComeFromBelow()
    {
        var panel = tutorialStoryPanel.Object;
        panel.AnchoredPosition = panel.AnchoredPosition with { Y = 0 };
        panel.DrawOffset.Place = new(0, Below);
        AnimateDown();
    }

    /// <summary>
    /// She goes without her words. If there is something to say by then, she comes up again where there is room.
    /// </summary>
    private void AnimateDown()
    {
        characterIsUp = false;
        isSinking = true;
        ShowWords();
        Slide(Below).Then(() =>
        {
            isSinking = false;
            side = null;
            if (!blockersAreUp) content.Active = false;
        });
    }

    private void AnimateUp()
    {
        tutorialStoryPanel.Object.DrawOffset.Place = new(0, Below);
        Slide(0).Then(() => characterIsUp = true);
    }

    /// <summary>So far down she can't be seen.</summary>
    private float Below =>
        -tutorialStoryPanel.Object.AnchoredPosition.Y - tutorialStoryPanel.Object.Height - growth;

    private Tween Slide(float goal)
    {
        var drawn = tutorialStoryPanel.Object.DrawOffset;
        return Tweens.Current.Animate(this, "slide", () => drawn.Place.Y,
            y => drawn.Place = drawn.Place with { Y = MathF.Round(y) }, goal, RiseTime);
    }

    /// <summary>Moves her to where there is room on her side.</summary>
    private void Walk(float way)
    {
        var drawn = tutorialStoryPanel.Object.DrawOffset;
        drawn.Place -= new Vector2(way, 0);
        Tweens.Current.Animate(this, "walk", () => drawn.Place.X,
            x => drawn.Place = drawn.Place with { X = MathF.Round(x) }, 0, WalkTime);
    }

    private void ShowWords()
    {
        tutorialDialogPanel.Alpha = characterIsUp ? 1 : 0;
        tutorialDialogPanel.CatchesPointer = characterIsUp;
    }

    /// <summary>
    /// The guide never stands in front of what she is talking about, but beside it or, if there is no room, above.
    /// </summary>
    private void TakeSide(bool isLeft, Vector2 size, (Vector2 Low, Vector2 High)[] lit)
    {
        if (isSinking) return;
        var comes = IsAway;
        if (side is { } present && present.IsLeft != isLeft)
        {
            AnimateDown();
            return;
        }
        var panel = tutorialStoryPanel.Object;
        var fromEdge = size.X / 10;
        var space = size.X;
        var above = 0f;
        foreach (var (low, high) in lit.Where(part => part.Low.Y < WordsEnd + growth))
        {
            space = MathF.Min(space, (isLeft ? low.X : size.X - high.X) - Margin);
            above = MathF.Max(above, high.Y + HandRoom);
        }
        if (space < Narrow + Inset) space = size.X;
        else above = 0;
        // The guide stands nearer to the window's edge where there is little room.
        var aside = Math.Clamp(fromEdge + Wide - space, 0, fromEdge - Inset);
        var place = new Vector2(isLeft ? -aside : aside, MathF.Min(above, size.Y - panel.Height));
        if (!comes && place.X != panel.AnchoredPosition.X) Walk(place.X - panel.AnchoredPosition.X);
        panel.AnchoredPosition = place;
        var wanted = (isLeft, Width: MathF.Min(Wide, space - fromEdge + aside));
        if (side == wanted) return;
        side = wanted;
        Mirror(isLeft, wanted.Width);
        // The box is as large as what she is going to say.
        if (isUnsaid) tutorialDialogText.Text = said;
        FitBox();
        if (comes) AnimateUp();
    }

    /// <summary>Puts her, her words and their buttons on one side of the window.</summary>
    private void Mirror(bool isLeft, float width)
    {
        var panel = tutorialStoryPanel.Object;
        panel.Width = width;
        var anchor = new Vector2(isLeft ? 0.1f : 0.9f, 0);
        var pivot = new Vector2(isLeft ? 0 : 1, 0);
        panel.SetAnchors(anchor, anchor);
        panel.Pivot = pivot;
        tutorialCharacter.AnchoredPosition = tutorialCharacter.AnchoredPosition with { X = isLeft ? 46 : width - 46 };
        tutorialCharacter.LocalScale = new(isLeft ? 5 : -5, 5, 1);
        var mute = tutorialMuteButton.Object;
        mute.AnchoredPosition = mute.AnchoredPosition with { X = isLeft ? BesideHer : width - BesideHer - mute.Width };
        var skip = tutorialSkipButton.Object;
        skip.SetAnchors(new(isLeft ? 1 : 0, 1), new(isLeft ? 1 : 0, 1));
        skip.Pivot = new(isLeft ? 1 : 0, 0);
        skip.AnchoredPosition = skip.AnchoredPosition with { X = 0 };
        tail.Object.AnchoredPosition =
            tail.Object.AnchoredPosition with { X = isLeft ? 38 : width - 38 - tail.Object.Width };
    }

    /// <summary>Some tips are longer than anything said in lessons.</summary>
    private void FitBox()
    {
        growth = MathF.Max(0, MathF.Ceiling(
            tutorialDialogText.SmallestHeight(tutorialStoryPanel.Object.Width - BesideWords) + AroundWords - Box));
        tutorialDialogPanel.Object.Height = Box + growth;
        tutorialCharacter.AnchoredPosition = tutorialCharacter.AnchoredPosition with { Y = Standing + growth };
    }

    private void ShowAndAnimateText()
    {
        typing?.Stop();
        isUnsaid = false;
        skipAnimatingText = false;
        saidSince = Clock.Current.Now;
        tutorialDialogText.Text = said;
        FitBox();
        GuideVoice.Say(tutorialDialogText);
        typing = Run(Type(said));
    }

    private IEnumerator<Wait> Type(string line)
    {
        for (var count = 1; count < line.Length && !skipAnimatingText; count++)
        {
            tutorialDialogText.Text = Marked(line[..count]) + $"<color=#00000000>{line[count..]}</color>";
            yield return Wait.Frame;
        }
        tutorialDialogText.Text = Marked(line);

        // Tips ask for nothing, so no words are marked.
        static string Marked(string words) =>
            TutorialTips.isTutorialTip ? words : Shouted().Replace(words, "<color=#29c7e8>$0</color>");
    }

    /// <summary>
    /// What to press is in capitals, or in quotation marks where a language has none. The closing mark is missing while
    /// the line is being written.
    /// </summary>
    [GeneratedRegex(@"\b\p{Lu}{2,}(?: \p{Lu}{2,})*\b|「[^」]+」?|«[^»]+»?|[„“”][^“”]+[“”]?|""[^""]+""?")]
    private static partial Regex Shouted();
}
