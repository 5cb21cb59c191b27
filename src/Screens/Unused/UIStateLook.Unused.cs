using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// What a template writes for a state of the <see cref="UIStateController"/>
/// above it. What it doesn't name stays as it is.
/// </summary>
public sealed class UIStateLook : Component
{
    public UIStateController.UIStateType state;

    /// <summary>The object that changes; null for the controller's own.</summary>
    public SceneObject? on;
    public Color? color;
    public Sprite? sprite;

    /// <summary>A translation key.</summary>
    public string? text;
    public bool? shown;

    internal void Apply(SceneObject controlled)
    {
        var thing = on.OrNull() ?? controlled;
        if (color is { } tint && thing.Get<Graphic>() is { } graphic) graphic.Color = tint;
        if (sprite != null && thing.Get<Image>() is { } image) image.Sprite = sprite;
        if (text != null && thing.Get<Label>() is { } label) label.Text = UIStateController.TranslateFunc(text);
        if (shown is { } isShown) thing.Active = isShown;
    }
}
