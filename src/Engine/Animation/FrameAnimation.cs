namespace Quorvane.Engine;

/// <summary>
/// Shows one sprite after another on its object's image, playing from the outset. It pauses while it is hidden.
/// </summary>
public sealed class FrameAnimation : Component
{
    private double shownFor;
    private int frame;

    public List<Sprite> Frames { get; set; } = [];

    /// <summary>Seconds for each picture.</summary>
    public float FrameTime { get; set; } = 0.1f;
    public bool Loops { get; set; } = true;

    /// <summary>Extra seconds for the first picture at each repeat.</summary>
    public float RepeatDelay { get; set; }
    public bool IsPlaying { get; private set; } = true;

    /// <summary>Raised at the end of an animation that doesn't loop, and by one that has no pictures.</summary>
    public Signal Ended { get; } = new();

    [NotCopied]
    public int Frame
    {
        get => frame;
        set
        {
            frame = Frames.Count == 0 ? 0 : Math.Clamp(value, 0, Frames.Count - 1);
            if (Object?.Get<Image>() is { } image && Frames.Count > 0) image.Sprite = Frames[frame];
        }
    }

    public void Play()
    {
        IsPlaying = true;
        shownFor = 0;
        Frame = 0;
    }

    public void Stop() => IsPlaying = false;

    protected override void OnCreated()
    {
        // Shows the picture that was chosen before there was an image to show it.
        if (IsPlaying) Frame = frame;
    }

    protected override void OnFrame()
    {
        if (!IsPlaying) return;
        shownFor += Clock.Current.Delta;
        while (IsPlaying && shownFor >= Math.Max(FrameTime, 0))
        {
            shownFor -= Math.Max(FrameTime, 0.001f);
            if (frame + 1 < Frames.Count) Frame = frame + 1;
            else if (Loops && Frames.Count > 0)
            {
                Frame = 0;
                shownFor -= RepeatDelay;
            }
            else
            {
                IsPlaying = false;
                Ended.Raise();
            }
        }
    }
}
