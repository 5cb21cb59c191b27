using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Something to look at: a screen in a state worth seeing.
/// <c>./look</c> opens each one, inspects it and takes its picture.
/// The world's tables are there, and a new player with the first ship is logged in to a server that answers.
/// </summary>
public abstract class Scenario
{
    public virtual string Name => GetType().Name;

    /// <summary>Shows it on the canvas; called in a session of its own.</summary>
    public abstract void Open(SceneObject canvas);

    /// <summary>Set if the scenario is meant to show an alert about a failure.</summary>
    public virtual bool ShowsFailure => false;

    /// <summary>Set if the player is meant to wait, and nothing ends the wait.</summary>
    public virtual bool ShowsWait => false;

    /// <summary>Frames until the picture has settled.</summary>
    public virtual int Frames => 40;

    /// <summary>
    /// The smallest window that keeps its scale (smaller ones shrink everything), a large one, and a full screen,
    /// enlarged.
    /// </summary>
    public virtual (int Width, int Height)[] Windows => [(1200, 675), (1900, 1000), (1920, 1080)];
}

public sealed class WidgetGallery : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("Gallery").Make(canvas).Fill();
}
