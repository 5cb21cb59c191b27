using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A button whose state tints everything on it, not only its own picture.</summary>
public class MultiGraphicButton : Button
{
    /// <summary>A button with this tag never changes its looks.</summary>
    public const string IgnoreEventTag = "IgnoreMultiGraphicButtonEvent";

    /// <summary>An object with this tag keeps its colour, whatever the button above it does.</summary>
    public const string IgnoreTag = "IgnoreMultiGraphicButton";

    private readonly Dictionary<Graphic, Color> untinted = [];

    public float FadeDuration = 0.1f;

    protected override bool ShowsStates => Object.Tag != IgnoreEventTag;

    /// <summary>Texts are tinted with everything else.</summary>
    protected override void DimTexts(bool dim) { }

    protected override void OnStateShown(PressState state)
    {
        var tint = state switch
        {
            PressState.Highlighted => HighlightedColor,
            PressState.Pressed => PressedColor,
            PressState.Disabled => DisabledColor,
            _ => null,
        } ?? Color.White;
        var own = Target.OrNull() ?? Get<Image>();
        foreach (var graphic in Object.GetAll<Graphic>(includeInactive: false))
        {
            if (graphic == own || graphic.Object.Tag == IgnoreTag) continue;
            if (!untinted.TryGetValue(graphic, out var color))
            {
                // A graphic that this button hasn't tinted may change its colour by itself, so it is left alone.
                if (tint == Color.White) continue;
                color = graphic.Color;
                untinted[graphic] = color;
            }
            var fade = graphic.ColorTo(color * tint, FadeDuration);
            fade.FollowsRealTime = true;
            if (tint == Color.White) fade.Then(() => untinted.Remove(graphic));
        }
    }
}

/// <summary>A button that also reports when the pointer enters and leaves it.</summary>
public sealed class ButtonExtended : MultiGraphicButton
{
    public bool selectWhenEnabled;
    public Signal onEnter { get; } = new();
    public Signal onExit { get; } = new();

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        if (kind == PointerKind.Enter) onEnter.Raise();
        else if (kind == PointerKind.Exit) onExit.Raise();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (selectWhenEnabled) PointerRouter.Current.Selected = Object;
    }
}
