using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One look: the settings of components, by their kind. Those whose component is gone are skipped.</summary>
public sealed class UIStateElements
{
    /// <summary>
    /// What a kind of component looks like now, as an action that
    /// brings it back. In the order in which they are applied.
    /// </summary>
    private static readonly Func<SceneObject, IEnumerable<Setting>>[] Kinds =
    [
        Of<MultiUIStateController>(
            static c => { var index = c.CurrentStateIndex; return () => c.UpdateUIState(index); }),
        Of<Graphic>(static c => { var color = c.Color; return () => c.Color = color; }),
        Of<Image>(static c => { var sprite = c.Sprite; return () => c.Sprite = sprite; }),
        Of<UIGradientBasic>(
            static c => { var (upper, lower) = (c.m_color1, c.m_color2); return () => c.SetColor(upper, lower); }),
        Of<Button>(ButtonColors),
        Of<LayoutElement>(Sizes),
        static thing => [new Setting(thing, Activity(thing, thing.Active))],
        Of<Image>(static c => { var (x, y) = (c.FlipX, c.FlipY); return () => (c.FlipX, c.FlipY) = (x, y); }),
        Of<Line>(
            static c => { var (gap, padding) = (c.Gap, c.Padding); return () => (c.Gap, c.Padding) = (gap, padding); }),
        Of<Label>(
            static c => { var (text, color) = (c.Text, c.Color); return () => (c.Text, c.Color) = (text, color); }),
    ];

    private readonly Setting[][] settings = [.. Kinds.Select(static _ => Array.Empty<Setting>())];
    private readonly List<(Label Label, string Text)> translated = [];

    private readonly record struct Setting(IDestroyable Owner, Action Apply);

    public void UpdateUI()
    {
        foreach (var (owner, apply) in settings.SelectMany(static kind => kind))
        {
            if (owner.IsAlive()) apply();
        }
        foreach (var (label, text) in translated)
        {
            if (label.IsAlive()) label.Text = UIStateController.TranslateFunc(text);
        }
    }

    /// <summary>
    /// Takes over how these objects look, not what is below them. Kinds that none of them has stay as they were.
    /// </summary>
    public void LoadDefaultState(IReadOnlyList<SceneObject> targets)
    {
        for (var kind = 0; kind < Kinds.Length; kind++)
        {
            var found = targets.SelectMany(Kinds[kind]).ToArray();
            if (found.Length > 0) settings[kind] = found;
        }
    }

    /// <summary>
    /// Lets a label show what <see cref="UIStateController.TranslateFunc"/> makes of the key, in place of the text that
    /// was taken over.
    /// </summary>
    public void SetText(Label label, string key) => translated.Add((label, key));

    private static Func<SceneObject, IEnumerable<Setting>> Of<T>(Func<T, Action> remember) where T : Component =>
        thing => thing.Components.OfType<T>().Select(c => new Setting(c, remember(c)));

    private static Action Activity(SceneObject thing, bool active) => () => thing.Active = active;

    private static Action ButtonColors(Button button)
    {
        var isUsable = button.Interactable;
        var highlighted = button.HighlightedColor;
        var pressed = button.PressedColor;
        var selected = button.SelectedColor;
        var disabled = button.DisabledColor;
        return () =>
        {
            button.Interactable = isUsable;
            button.HighlightedColor = highlighted;
            button.PressedColor = pressed;
            button.SelectedColor = selected;
            button.DisabledColor = disabled;
        };
    }

    /// <summary>A size of 0 was never set and changes nothing.</summary>
    private static Action Sizes(LayoutElement element)
    {
        var ignore = element.Ignore;
        var minWidth = element.MinWidth;
        var minHeight = element.MinHeight;
        var width = element.PreferredWidth;
        var height = element.PreferredHeight;
        var growWidth = element.FlexibleWidth;
        var growHeight = element.FlexibleHeight;
        return () =>
        {
            element.Ignore = ignore;
            if (minHeight != 0) element.MinHeight = minHeight;
            if (minWidth != 0) element.MinWidth = minWidth;
            if (height != 0) element.PreferredHeight = height;
            if (width != 0) element.PreferredWidth = width;
            if (growHeight != 0) element.FlexibleHeight = growHeight;
            if (growWidth != 0) element.FlexibleWidth = growWidth;
        };
    }
}
