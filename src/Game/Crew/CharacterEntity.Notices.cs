using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Countdowns, moods and words above the figure's head.</summary>
public partial class CharacterEntity
{
    protected const float AboveHead = 3;
    private const double DialogTime = 2.5;

    /// <summary>Where a mood goes while a countdown is above the head.</summary>
    private static readonly Vector2 BubbleOffset = new(15, -12);

    [NotCopied] public CharacterNotification? notification { get; set; }
    [NotCopied] public EmojiBubble? emojiBubble { get; set; }

    /// <summary>The speech bubble.</summary>
    [NotCopied] public DialogBehaviour? dialogPanel { get; set; }

    public CharacterNotification CreateNotification()
    {
        var sign = Templates.Current.Get("CharacterNotification").Make<CharacterNotification>(Object);
        if (IsCard)
        {
            // The sign is at the feet, since the list would cut it off above the figure.
            sign.Object.SetAnchors(new(0.5f, 0), new(0.5f, 0));
            sign.Object.AnchoredPosition = new(0, 1);
        }
        if (IsUI) return sign;
        sign.Figure = this;
        // The sign hides the room behind it, so a tap on it counts for the figure.
        sign.Object.Add<BoxCollider>().Center = new(0, 0, -3);
        SharedManager.SetEventTrigger(sign.Object, PointerKind.Click,
            tap => container.OrNull()?.Get<PointerEvents>()?.Handle(PointerKind.Click, tap));
        return sign;
    }

    /// <summary>How far level and badges reach above its head.</summary>
    protected virtual float HeightAboveHead => AboveHead;

    /// <summary>Countdowns in one room are stacked above the levels of all its crew.</summary>
    /// <returns>How far above its head its own countdown begins.</returns>
    internal float CountdownHeight()
    {
        var (levels, countdowns) = ((float)Height + HeightAboveHead, 0f);
        var isBelow = true;
        foreach (var other in CurrentRoom.OrNull()?.friendlyCharactersInRoom ?? [])
        {
            levels = Math.Max(levels, (float)other.Height + other.HeightAboveHead);
            isBelow &= other != this;
            if (isBelow && other.notification.OrNull()?.Object is { Active: true } sign) countdowns += sign.Height + 1;
        }
        return levels + countdowns - (float)Height;
    }

    public void DestroyNotification()
    {
        notification.OrNull()?.Object.Destroy();
        notification = null;
    }

    /// <summary>Counts down above the figure until its egg hatches.</summary>
    public void StartMergeTimer() => CountDownTo(Character.AvailableDate, MergeTimerExpired);

    public virtual void MergeTimerExpired()
    {
        DestroyNotification();
        SetMergeState(false);
        RefreshMood();
    }

    public virtual void CreateBubbleObject()
    {
        DestroyBubbleAnimation();
        emojiBubble = Templates.Current.Get("EmojiBubble").Make<EmojiBubble>(Object);
        // The mood goes beside the head while a figure in the room has a countdown. Above the countdown it would seem
        // to belong to the next deck.
        var others = CurrentRoom.OrNull()?.friendlyCharactersInRoom;
        var isLow = notification.IsAlive() || others?.Exists(static other => other.notification.IsAlive()) == true;
        emojiBubble.Object.AnchoredPosition += isLow ? BubbleOffset : new(0, IsUI ? 0 : HeightAboveHead);
    }

    /// <summary>Shows the crew member's mood: an egg, training, or how tired it is.</summary>
    public virtual void ShowBubbleAnimation()
    {
        // There is a picture for each ten points of fatigue, rounded up.
        var mood = (Character.CurrentFatigue + 9) / 10;
        if (IsUI && mood == 0 && Character is { IsAvailable: true, TrainingDesignId: 0 }) return;
        CreateBubbleObject();
        if (!Character.IsAvailable) emojiBubble!.SetEmojiIcon(SpriteManager.GetSpriteByKey("CharacterEmojiEGG"));
        else if (Character.TrainingDesignId != 0)
            emojiBubble!.SetAnimation(AnimationManager.Instance.GetAnimationByKey("GymStrengthAnimation"));
        else emojiBubble!.SetEmojiIcon(SpriteManager.GetSpriteByKey("Character_fatigue_emoji_"
            + mood.ToString("00", CultureInfo.InvariantCulture)));
    }

    /// <summary>Updates a mood that is shown: once its egg has hatched, the crew member is no longer an egg.</summary>
    protected void RefreshMood()
    {
        if (!emojiBubble.IsAlive()) return;
        DestroyBubbleAnimation();
        ShowBubbleAnimation();
    }

    public void DestroyBubbleAnimation()
    {
        emojiBubble.OrNull()?.Object.Destroy();
        emojiBubble = null;
    }

    public virtual void ShowDialogWithMessage(string message)
    {
        if (!dialogPanel.IsAlive())
            dialogPanel = Templates.Current.Get("CrewDialog").Make<DialogBehaviour>(Object, active: false);
        dialogPanel.ShowDialogWithDuration(message, DialogTime);
    }

    public virtual void HideDialogPanel() => dialogPanel.OrNull()?.Hide();

    protected void CountDownTo(DateTime end, Action atEnd)
    {
        if (!notification.IsAlive()) notification = CreateNotification();
        notification.Object.Active = true;
        notification.SetNotificationStates(iconState: false, textState: true);
        notification.StartTimer(end, atEnd);
    }
}
