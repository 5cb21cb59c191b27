using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Switches a piece of UI between a normal and a highlighted look,
/// each taken from objects that look so or written in its template.
/// </summary>
public sealed partial class UIStateController : Component
{
    public enum UIStateType { None = 0, Normal = 1, Highlight = 2 }

    /// <summary>Texts written for a state go through it; those taken over from a label stay as they were.</summary>
    [PerSession(From = nameof(Unchanged))] public static partial Func<string, string> TranslateFunc { get; set; }

    [NotCopied] public UIStateElements highlightStateElement { get; set; } = new();
    [NotCopied] public UIStateElements nonHighlightStateElement { get; set; } = new();

    private UIStateLook[] looks = [];

    /// <summary>The state that is shown. The template says which one is first.</summary>
    public UIStateType curType { get; set; }

    public void UpdateUIState(UIStateType stateType)
    {
        if (stateType == curType) return;
        curType = stateType;
        if (stateType == UIStateType.Highlight) highlightStateElement.UpdateUI();
        else if (stateType == UIStateType.Normal) nonHighlightStateElement.UpdateUI();
        foreach (var look in looks.Where(look => look.state == stateType)) look.Apply(Object);
    }

    protected override void OnCreated()
    {
        looks = [.. Object.GetAll<UIStateLook>().Where(look => look.Object.GetAbove<UIStateController>() == this)];
        foreach (var look in looks) look.Object.Active = false;
    }

    private static Func<string, string> Unchanged() => static text => text;
}

/// <summary>Something with any number of looks, by index or by name.</summary>
public abstract class MultiUIStateController : Component
{
    protected int currentStateIndex;

    public int CurrentStateIndex => currentStateIndex;

    public virtual void UpdateUIState(int index, bool forceUpdate = false) { }

    /// <summary>False when there is no such state.</summary>
    public virtual bool UpdateUIState(string stateName, bool forceUpdate = false) => false;
}
