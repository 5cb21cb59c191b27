using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What a template writes for a state of the <see cref="UIStateController"/> above it. What it doesn't name stays as it is.</summary>
public sealed class UIStateLook : Component
{
    public UIStateController.UIStateType State { get; set; }

    /// <summary>None is the controller's object.</summary>
    public SceneObject? On { get; set; }
    public Color? Color { get; set; }
    public Sprite? Sprite { get; set; }

    /// <summary>A translation key.</summary>
    public string? Text { get; set; }
    public bool? Shown { get; set; }

    internal void Apply(SceneObject controlled)
    {
        var thing = On.OrNone() ?? controlled;
        if (Color is { } color && thing.Get<Graphic>() is { } graphic) graphic.Color = color;
        if (Sprite != null && thing.Get<Image>() is { } image) image.Sprite = Sprite;
        if (Text != null && thing.Get<Label>() is { } label) label.Text = UIStateController.TranslateFunc(Text);
        if (Shown is { } shown) thing.Active = shown;
    }
}
