using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Runs frames: input, main-thread queue, tasks and tweens, frame hooks, layout, drawing, destruction.
/// </summary>
public sealed class FrameLoop
{
    private readonly Painter painter = new();
    private bool hadFocus = true;
    private bool wasMinimized;
    private bool hasNewScene;

    public FrameLoop(IWindow window)
    {
        Window = window;
        Screen.Current.Read(window);
    }

    public IWindow Window { get; }

    /// <summary>The picture that the last frame drew.</summary>
    public DrawList Picture { get; } = new();

    public Color32 Background { get; set; } = new(11, 16, 32);

    /// <summary>Everything that the last frame drew at a pixel, from front to back.</summary>
    public IReadOnlyList<SceneObject> DrawnAt(Vector2 pixel) => painter.DrawnAt(pixel);

    public void Frame()
    {
        var world = World.Current;
        var clock = Clock.Current;
        clock.BeginFrame();
        Screen.Current.Read(Window);
        NotifyWindowState(world);
        Input.Current.Read(Window);
        PointerRouter.Current.Route(Input.Current, painter);
        NotifyKeys(world);
        world.Step(clock);

        Picture.Clear();
        Picture.Seconds = clock.Now;
        painter.Paint(world, Picture);
        Window.Show(Picture, Background);
        // The first picture of a scene has shown which textures it needs.
        if (hasNewScene) Window.FreeTextures();

        SoundPlayer.Current.Device.Update();

        world.RunLastHooks();
        hasNewScene = Scenes.Current.ChangeIfAsked(world);
    }

    /// <summary>
    /// Passes keys to the selected thing and those above it, if that thing takes keys; otherwise to the whole scene.
    /// </summary>
    private static void NotifyKeys(World world)
    {
        foreach (var key in Input.Current.Pressed)
        {
            if (PointerRouter.Current.Selected is { } focused && focused.Get<ITakesKeys>() != null)
            {
                for (var up = focused; up != null; up = up.Parent)
                {
                    foreach (var component in up.Components) component.Guard(key, Component.CallKey);
                }
            }
            else world.NotifyKey(key);
        }
    }

    private void NotifyWindowState(World world)
    {
        if (hadFocus != Window.HasFocus)
        {
            hadFocus = Window.HasFocus;
            world.NotifyFocus(hadFocus);
        }
        // Only a minimised game counts as paused, not one behind another window. Its time goes on all the same.
        if (wasMinimized == Window.IsMinimized) return;
        wasMinimized = Window.IsMinimized;
        SoundPlayer.Current.Device.IsMuted = wasMinimized;
        world.NotifyPaused(wasMinimized);
    }
}
