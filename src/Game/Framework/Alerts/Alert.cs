/*
 * Runs one alert from opening to removal: the opener adds elements and sets the actions, ShowAlert
 * activates the object, and DismissAlert or HideAlert ends it. Dismissing goes on into hiding,
 * which ends in Cleanup, so listeners, actions and elements have to be set again for each showing.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>An alert that its opener puts together from elements. Hiding it takes them away again.</summary>
public abstract class Alert : Component
{
    public SceneObject contentContainer = null!;
    public SceneObject actionsContainer = null!;

    /// <summary>
    /// These two flags let each ending run once per showing; ShowAlert resets them.
    /// </summary>
    private bool _hasInvokedDismiss;
    private bool _hasInvokedHide;

    /// <summary>Raised with whether it is shown; hiding it removes all listeners.</summary>
    public Signal<bool> visibilityDelegate { get; } = new();

    public bool IsShown { get; private set; }
    public List<SceneObject> Elements { get; } = [];
    public Action? CloseAction { get; set; }
    public Action? DismissAction { get; set; }
    public bool UserDismissible { get; set; } = true;

    public virtual void ShowAlert()
    {
        IsShown = true;
        _hasInvokedDismiss = false;
        _hasInvokedHide = false;
        visibilityDelegate.Raise(true);
        Object.Active = true;
    }

    /// <summary>The player puts it away, if that is allowed.</summary>
    public virtual void DismissAlert()
    {
        if (!UserDismissible || _hasInvokedDismiss) return;
        _hasInvokedDismiss = true;
        DismissAction?.Invoke();
        HideAlert();
    }

    public virtual void HideAlert()
    {
        if (_hasInvokedHide) return;
        IsShown = false;
        // Set before the callback, so a CloseAction that calls HideAlert again returns at once.
        _hasInvokedHide = true;
        CloseAction?.Invoke();
        // Has to come before Cleanup, which removes the listeners that are told here.
        visibilityDelegate.Raise(false);
        Object.Active = false;
        Cleanup();
    }

    public virtual void Cleanup()
    {
        visibilityDelegate.Clear();
        CloseAction = null;
        DismissAction = null;
        UserDismissible = true;
        foreach (var element in Elements) element.Destroy();
        Elements.Clear();
    }

    public virtual void OpenAnimationFinished() { }

    public T AddElement<T>(Template template) where T : class => AddElement(template, contentContainer).Get<T>()!;

    public T AddActionElement<T>(Template template) where T : class => AddElement(template, actionsContainer).Get<T>()!;

    /// <summary>
    /// Both typed helpers go through here, since Cleanup destroys only what is listed in Elements.
    /// </summary>
    public SceneObject AddElement(Template template, SceneObject container)
    {
        var element = template.Make(container);
        Elements.Add(element);
        return element;
    }
}
