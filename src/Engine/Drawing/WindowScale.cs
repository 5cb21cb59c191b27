namespace Quorvane.Engine;

/// <summary>Keeps a canvas at the scale that suits the window.</summary>
public sealed class WindowScale : Component
{
    protected override void OnEnabled()
    {
        Fit();
        Screen.Current.Resized.Add(this, Fit);
    }

    protected override void OnDisabled() => Screen.Current.Resized.Remove(Fit);

    private void Fit() => Get<Canvas>()!.ScaleFactor = Canvas.ScaleFor(Screen.Current.Width);
}
