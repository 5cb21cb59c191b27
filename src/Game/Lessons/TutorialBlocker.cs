using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The layer through which the guide speaks: everything is dark except what she means.</summary>
public sealed partial class TutorialBlocker : Component, IPopup
{
    private const double FadeTime = 0.5, Stroke = 1;
    private const float Margin = 2, Inset = 6;

    private const int Guide = 28;

    /// <summary>The target may disappear for a moment, for example while the server answers.</summary>
    private const double TargetTimeout = 1;

    /// <summary>The hand is hidden for a moment after a press: usually something else is meant by then.</summary>
    private const double HandPause = 0.4;

    /// <summary>How far beyond the middle the target may move before the guide changes sides within a line.</summary>
    private const float Slack = 20;

    private SceneObject? currentObject, referenceObject, about;
    private bool dragR, pointsAt, catchesTarget, yields, needsTarget, wasHeld;
    private double strokeStart, targetSeen, lastHeld = -HandPause;

    /// <summary>A new line has come whose target isn't lit yet: the guide may still choose her side freely.</summary>
    private bool begins;

    /// <summary>Everything that can be seen; the tasks of the canvas go on without it.</summary>
    public SceneObject content = null!;

    /// <summary>Keep taps from things that are only lit to be seen.</summary>
    public List<Image> catchers = [];
    public Image northBlock = null!, southBlock = null!, westBlock = null!, eastBlock = null!, targetCatcher = null!,
        rim = null!, guidingSymbol = null!, tapCircleEffect = null!, tail = null!;
    public OpacityGroup dark = null!, tutorialStoryPanel = null!;
    public SceneObject tutorialCharacter = null!;

    /// <summary>The box of her words, with the buttons over it.</summary>
    public OpacityGroup tutorialDialogPanel = null!;
    public Label tutorialDialogText = null!, tutorialSkipButtonText = null!, hint = null!;
    public Button tutorialSkipButton = null!, tutorialMuteButton = null!;
    public Image muteIcon = null!;

    /// <summary>The guide says a line. Taps outside what is lit are caught, unless everything stays light.</summary>
    [PerSession] public static partial bool blockersAreUp { get; private set; }

    /// <summary>The drag that the hand shows, in pixels.</summary>
    public (Vector2 From, Vector2 To)? DragShown { get; private set; }

    private Canvas Surface => Get<Canvas>()!;

    /// <summary>Escape counts as a tap on her while she is giving a tip.</summary>
    bool IPopup.IsOpen => TutorialTips.showingTip;
    void IPopup.Close() => ChildTouched();

    /// <summary>A line, and what it is about; without that, everything is dark.</summary>
    /// <param name="about">Is lit, too, but can't be pressed.</param>
    /// <param name="dragTo">Shows a drag from the target to there; over the target when both are the same.</param>
    /// <param name="reverse">A drag over the target goes down instead of up.</param>
    /// <param name="catchesTarget">A tap on the target counts as one on the dark.</param>
    /// <param name="yields">A press on the target counts, and the guide leaves: her words were understood.</param>
    /// <param name="staysLight">Nothing gets dark, and every tap counts.</param>
    /// <param name="how">
    /// How it is done. Without that, the small line says when a tap anywhere goes on, unless the line names what to
    /// press.
    /// </param>
    public void RevealObject(string line, SceneObject? target = null, SceneObject? about = null,
        SceneObject? dragTo = null, bool reverse = false, bool pointsAt = true, bool catchesTarget = false,
        bool yields = false, bool staysLight = false, string how = "")
    {
        var text = line.Translate();
        // A lesson has a hand of its own.
        if (!TutorialTips.isTutorialTip) GuideController.Instance.HideGuide();
        // A line that is said again is already there, and isn't written again.
        var isSaid = blockersAreUp && text == said;
        dark.Alpha = staysLight ? 0 : 1;
        dark.CatchesPointer = !staysLight;
        currentObject = target;
        this.about = about;
        referenceObject = dragTo;
        dragR = reverse;
        this.pointsAt = pointsAt;
        this.catchesTarget = catchesTarget;
        this.yields = yields;
        needsTarget = target != null && !catchesTarget && !yields && !staysLight;
        // A press that is still held came before this line, and doesn't count as an answer to it.
        wasHeld = true;
        begins = !isSaid;
        strokeStart = Clock.Current.Now;
        targetSeen = Clock.Current.Now;
        // The previous line is in the box until the next frame.
        if (!content.Active) tutorialDialogPanel.Alpha = 0;
        blockersAreUp = true;
        content.Active = true;
        tutorialStoryPanel.Object.Active = true;
        // The player looks for a free place while everything is light, and this button could be over one.
        tutorialSkipButton.Object.Active = FeatureManager.allowSkipTutorial && !staysLight;
        tutorialSkipButtonText.Key = TutorialTips.isTutorialTip ? "Skip All Tips" : "Skip Tutorial";
        hint.Key = how.Length > 0 ? how : "Tap anywhere";
        var anyTapContinues = target == null || catchesTarget || yields && !Shouted().IsMatch(line);
        hint.Object.Active = how.Length > 0 || anyTapContinues;
        tutorialStoryPanel.FadeTo(1, FadeTime);
        ShowVoice();
        if (!isSaid)
        {
            said = text;
            isUnsaid = true;
        }
        if (IsAway && !isSinking) ComeFromBelow();
        ExposeObject();
    }

    /// <summary>Something else is meant now.</summary>
    public void Focus(SceneObject thing) => currentObject = thing;

    /// <summary>True if a line was still being written: now all of it is there.</summary>
    public bool SkipTextAnimation()
    {
        if (typing == null || typing.HasEnded) return false;
        GuideVoice.End(tutorialDialogText);
        skipAnimatingText = true;
        return true;
    }

    public void Hide()
    {
        GuideVoice.End(tutorialDialogText);
        blockersAreUp = false;
        content.Active = false;
        currentObject = null;
        referenceObject = null;
    }

    /// <summary>The dark goes at once, the guide after it.</summary>
    public void Leave()
    {
        if (!content.Active) return;
        GuideVoice.End(tutorialDialogText);
        blockersAreUp = false;
        currentObject = null;
        referenceObject = null;
        foreach (var part in (Component[])
            [
                northBlock, southBlock, westBlock, eastBlock, .. catchers, targetCatcher, rim, guidingSymbol,
                tapCircleEffect
            ])
            part.Object.Active = false;
        if (!isSinking) AnimateDown();
    }

    /// <summary>The guide isn't in the next scene yet.</summary>
    public void SceneChangedResetState()
    {
        Hide();
        Tweens.Current.StopFor(this, "slide");
        side = null;
        characterIsUp = false;
        isSinking = false;
    }

    protected override void OnCreated()
    {
        if (Designs.Find<CharacterDesign>(Guide) is { } guide)
            CharacterManager.Instance.CreateMenuUICharacter(guide, tutorialCharacter);
    }

    protected override void OnLateFrame()
    {
        if (!content.Active) return;
        // Things that are dragged out of the light can be dropped in the dark, which receives no pointer events in the
        // meantime.
        var press = PointerRouter.Current.Held.FirstOrDefault(held => held.Pressed.OrNull() is { } thing
            && Canvas.RootOf(thing) != Surface);
        var isHeld = press != null;
        Surface.CatchesPointer = !isHeld;
        if (blockersAreUp && yields && IsUnderstood(press)) Leave();
        wasHeld = isHeld;
        if (isHeld) lastHeld = Clock.Current.Now;
        if (!blockersAreUp) return;
        if (!needsTarget || currentObject.OrNull() is { ActiveInScene: true }) targetSeen = Clock.Current.Now;
        if (Clock.Current.Now - targetSeen > TargetTimeout)
        {
            TutorialManager.TargetLost();
            return;
        }
        ExposeObject();
        if (characterIsUp && isUnsaid) ShowAndAnimateText();
        ShowWords();
    }

    /// <summary>Whether the guide's words have done their work, by a press or after some time.</summary>
    private bool IsUnderstood(PointerEvent? press)
    {
        var isLight = !dark.CatchesPointer;
        // Where everything is light, a press before her words wasn't about them.
        if (isLight && isUnsaid) return false;
        // The second half of a double click belongs to what came before her words. It must not end them unread.
        if (press != null && !press.IsQuick && !wasHeld) return true;
        // The last words in a fight would cover the weapons until a tap.
        return isLight && Clock.Current.Now - saidSince > GuideTip.ReadingTime(Markup.Strip(said));
    }

    /// <summary>Taps count once the guide is there, not before.</summary>
    public void ChildTouched()
    {
        if (blockersAreUp && characterIsUp) TutorialManager.BlockerTouched();
    }

    private void MuteTutorial()
    {
        GuideVoice.Switch();
        ShowVoice();
    }

    private void ShowVoice() =>
        muteIcon.SetImageSprite(SpriteDesign.ByKey(GuideVoice.IsOn ? "AI_Voice_On" : "AI_Voice_Off"));

    /// <summary>Asks first: it can't be undone.</summary>
    private void SkipTutorial()
    {
        if (TutorialTips.isTutorialTip)
        {
            TutorialTips.AskToSkipTips();
            return;
        }
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel("Skip Tutorial".Translate(),
            "Are you sure you want to skip the tutorial? You will not be able to start this tutorial again in the current account.".Translate(),
            yes =>
            {
                if (yes) TutorialManager.SkipTutorial();
            });
    }

    /// <summary>Four dark blocks leave the target uncovered, along with anything else that the line is about.</summary>
    private void ExposeObject()
    {
        var size = content.Size;
        var (low, high) =
            currentObject.OrNull() is { ActiveInScene: true } thing ? Bounds(thing) : (Vector2.Zero, Vector2.Zero);
        var isLit = high != low;
        var seen = isLit && about.OrNull() is { ActiveInScene: true } more ? Bounds(more) : (Low: low, High: high);
        var (from, to) = (Vector2.Min(low, seen.Low), Vector2.Max(high, seen.High));
        Surround([northBlock, southBlock, westBlock, eastBlock], from, to, Vector2.Zero, size);
        Surround(catchers, low, high, from, to);
        Place(rim, low, high);
        Place(targetCatcher, low, high);
        rim.Object.Active = isLit;
        targetCatcher.Object.Active = isLit && catchesTarget;
        guidingSymbol.Object.Active = isLit && pointsAt && Clock.Current.Now - lastHeld >= HandPause;
        if (isLit) Point(low, high);
        tapCircleEffect.Object.Active = guidingSymbol.Object.Active && DragShown == null;
        // The guide stays where she is during a drag and while nothing is lit. Otherwise her buttons could end up under
        // the pointer that has just dragged.
        if ((!isLit || wasHeld) && !IsAway) return;
        var (goalLow, goalHigh) = isLit && referenceObject.OrNull() is { } end ? Bounds(end) : (low, high);
        var goalFromMiddle = (goalLow.X + goalHigh.X - size.X) / 2;
        var slack = side is { IsLeft: true } ? -Slack : Slack;
        if (begins || IsAway) slack = 0;
        if (isLit) begins = false;
        TakeSide(isLeft: !isLit || StandsLeft || goalFromMiddle >= slack, size, isLit ? [(low, high), seen] : []);
    }

    /// <summary>In these two steps she stands on the left, wherever their target is.</summary>
    private static bool StandsLeft => !TutorialTips.isTutorialTip
        && TutorialManager.CurrentStep is TutorialStep.PlaceMiningRoom or TutorialStep.FirstBattleStart;

    /// <summary>The hand rests at the edge of the target and taps, or shows the drag again and again.</summary>
    private void Point(Vector2 low, Vector2 high)
    {
        var start = (low + high) / 2;
        var part = (float)((Clock.Current.Now - strokeStart) % Stroke / Stroke);
        var goal = start;
        if (referenceObject.OrNull() is { } end)
        {
            if (end == currentObject) (start.Y, goal.Y) = dragR ? (high.Y - Inset, low.Y) : (low.Y + Inset, high.Y);
            else
            {
                var there = Bounds(end);
                goal = (there.Low + there.High) / 2;
            }
        }
        var isDrag = start != goal;
        DragShown = isDrag ? (start * Surface.ScaleFactor, goal * Surface.ScaleFactor) : null;
        var hand = guidingSymbol.Object;
        var place = Vector2.Lerp(start, goal, part);
        // A hand at rest stands beside its target, which it would cover.
        var isBelow = !isDrag && high.Y + hand.Height > content.Size.Y;
        if (!isDrag) place.Y = isBelow ? low.Y : high.Y;
        hand.LocalScale = new(1, isBelow ? 1 : -1, 1);
        hand.LocalPosition = new(place - content.Size / 2, 0);
        tapCircleEffect.Object.LocalPosition = hand.LocalPosition;
        tapCircleEffect.Object.LocalScale = new(part, part, 1);
        tapCircleEffect.Alpha = 1 - part;
    }

    /// <summary>In units of this canvas, from its lower left.</summary>
    private (Vector2 Low, Vector2 High) Bounds(SceneObject thing)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var area = thing.Get<BoxCollider>() is { } box && Canvas.RootOf(thing) == null ? box.Area : thing.Rect;
        foreach (var corner in (Vector2[])[new(area.X, area.Y), new(area.X + area.Width, area.Y + area.Height)])
        {
            var pixel = GuideCanvas.OnScreen(thing, corner) / Surface.ScaleFactor;
            low = Vector2.Min(low, pixel);
            high = Vector2.Max(high, pixel);
        }
        return (Vector2.Max(low - new Vector2(Margin), Vector2.Zero),
            Vector2.Min(high + new Vector2(Margin), content.Size));
    }

    /// <summary>Puts four blocks around something, up to an outer edge.</summary>
    private static void Surround(IReadOnlyList<Image> blocks, Vector2 low, Vector2 high, Vector2 from, Vector2 to)
    {
        var (north, south, west, east) = (blocks[0], blocks[1], blocks[2], blocks[3]);
        Place(north, new(from.X, high.Y), to);
        Place(south, from, new(to.X, low.Y));
        Place(west, new(from.X, low.Y), new(low.X, high.Y));
        Place(east, new(high.X, low.Y), new(to.X, high.Y));
    }

    private static void Place(Image block, Vector2 low, Vector2 high)
    {
        var size = Vector2.Max(high - low, Vector2.Zero);
        block.Object.Active = size.X > 0 && size.Y > 0;
        block.Object.Size = size;
        block.Object.AnchoredPosition = low;
    }
}
