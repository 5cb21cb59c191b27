/*
 * Keeps lists of alerts by template name and shows them on a canvas of its own that outlives scene
 * changes. ShowAlert takes a hidden alert of the wanted type or makes one, configures it, turns
 * the screen blocker on and puts the alert in front. The blocker goes off again through the
 * alert's visibility callback, once no alert is shown. Focus isn't stored: it follows from the
 * order of the objects on the canvas.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Shows alerts by the name of their template below "AlertPrefabs/", and reuses hidden ones. Not used by the game.
/// </summary>
public sealed class AlertControllerBase
{
    public const string AlertCanvasLoadPath = OEConfig.AlertTemplateLocation + "AlertCanvas";

    private static readonly SessionValue<AlertControllerBase> Shared = new(static () => new AlertControllerBase());

    private readonly Dictionary<string, List<Alert>> alerts = [];
    private SceneObject? alertCanvas;

    public static AlertControllerBase Instance => Shared.Value;

    public bool IsAlertShown => Shown.Any();

    /// <summary>
    /// Copied to an array, so that hiding or dismissing alerts in a loop can't disturb the lists
    /// being walked.
    /// </summary>
    private IEnumerable<Alert> Shown =>
        alerts.Values.SelectMany(static all => all).Where(static a => a.IsAlive() && a.IsShown).ToArray();

    private SceneObject AlertCanvas
    {
        get
        {
            // Made on first use, and again if the canvas has been destroyed.
            if (alertCanvas.IsAlive()) return alertCanvas;
            alertCanvas = Templates.Current.Get(AlertCanvasLoadPath).Make();
            World.Current.Keep(alertCanvas);
            return alertCanvas;
        }
    }

    /// <summary>Null if the template holds no such alert.</summary>
    public T? ShowAlert<T>(string templateName, Action<T>? configAction = null) where T : Alert
    {
        if ((GetAlert<T>(templateName) ?? Make<T>(templateName)) is not { } alert) return null;
        configAction?.Invoke(alert);
        alert.visibilityDelegate.Add(alert, shown =>
        {
            // With two alerts shown, hiding one keeps the blocker; hiding the second removes it.
            if (!shown && !IsAlertShown) DisableScreenBlocker();
        });
        EnableScreenBlocker();
        // The highest sibling index is what GetFocusedAlert looks for, so the newest alert gets
        // the focus.
        alert.Object.SetLast();
        alert.ShowAlert();
        return alert;
    }

    /// <summary>A hidden alert of this template.</summary>
    public T? GetAlert<T>(string templateName) where T : Alert =>
        alerts.GetValueOrDefault(templateName)?.OfType<T>().FirstOrDefault(static a => a.IsAlive() && !a.IsShown);

    /// <summary>The one in front.</summary>
    public Alert? GetFocusedAlert() => Shown.MaxBy(static a => a.Object.SiblingIndex);

    /// <summary>
    /// True when no alert is shown.
    /// </summary>
    public bool IsFocusedAlertUserDismissible => GetFocusedAlert()?.UserDismissible ?? true;

    public void HideAllAlerts()
    {
        foreach (var alert in Shown) alert.HideAlert();
    }

    public void DismissAllAlerts()
    {
        foreach (var alert in Shown) alert.DismissAlert();
    }

    public void DismissFocusedAlert() => GetFocusedAlert()?.DismissAlert();

    public void EnableScreenBlocker() => AlertCanvas.Get<AlertCanvasInterface>()?.ShowScreenBlocker();

    public void DisableScreenBlocker() => AlertCanvas.Get<AlertCanvasInterface>()?.HideScreenBlocker();

    private T? Make<T>(string templateName) where T : Alert
    {
        var template = Templates.Current.Get(OEConfig.AlertTemplateLocation + templateName);
        // Checked on the template, so a wrong one leaves neither an object nor a list entry
        // behind.
        if (template.Get<T>() == null)
        {
            Log.Error("Tried to ShowAlert() from a prefab that doesnt have an Alert Component");
            return null;
        }
        // Made inactive, so that configAction runs before the alert appears.
        var alert = template.Make<T>(AlertCanvas, active: false);
        if (!alerts.TryGetValue(templateName, out var all))
        {
            all = [];
            alerts[templateName] = all;
        }
        all.Add(alert);
        return alert;
    }
}
