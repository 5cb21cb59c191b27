using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Everything that can be set. Most of it takes effect at once; the rest must be applied, with a question before it is
/// lost.
/// </summary>
public sealed class SettingsMenuPanel : TabbedMenuPanel
{
    private const int GraphicsApplyTimeout = 15;
    internal const int General = 0, Game = 1, Music = 2, Performance = 3, Controls = 4, Chat = 5, Privacy = 6;
    private static readonly int[] TabsOfIntro = [Music, Performance];

    public SceneObject foot = null!, promise = null!;

    /// <summary>The tab whose waiting changes are shown, but not yet kept.</summary>
    private SerializableSettingTab? tried;

    private SerializableSettingTab? Tab =>
        tabPanels.ElementAtOrDefault(currentTab).OrNull()?.GetBelow<SerializableSettingTab>();
    private bool HasChanges => Tab.OrNull()?.CompareDifferences().Count > 0;

    public override void ShowMenu()
    {
        base.ShowMenu();
        tabStateChangedDelegate = OnTabChange;
        tabButtons[Privacy].Active = FeatureManager.checkConsent && !Configuration.isChinaBuild;
        ShowTab(General, playSound: false);
        if (GameController.CurrentSceneController is not IntroSceneController) return;
        AlertController.settingsPanel = Object;
        // The intro has no player yet, so tabs with a player's settings are hidden.
        ShowTab(Music, playSound: true);
        for (var i = 0; i < tabButtons.Length; i++) tabButtons[i].Active = TabsOfIntro.Contains(i);
    }

    public override void ShowTab(int tabIndex, bool playSound) => UnsavedSettingsCheck(() =>
    {
        RevertChanges();
        base.ShowTab(tabIndex, playSound);
    });

    public void ApplyChanges()
    {
        if (!HasChanges || Tab.OrNull() is not { } tab) return;
        tab.Preview();
        if (!tab.IsTriedFirst)
        {
            tab.Commit();
            return;
        }
        tried = tab;
        var warning = "They will automatically be reverted in {0} seconds.".Filled(GraphicsApplyTimeout);
        AlertController.ShowOptionPanel("Settings have changed".Translate(),
            $"{"Are you sure you wish to keep these changes?".Translate()}\n{warning}", [new("Save".Translate())], _ =>
            {
                if (tried != tab) return;
                tried = null;
                tab.Commit();
            }, EndTry, GraphicsApplyTimeout);
    }

    public void RevertChanges()
    {
        EndTry();
        Tab.OrNull()?.OnHashMapInitialize();
        UpdateApplyRevertButtons();
    }

    /// <summary>The waiting changes, one per line. A screen size is an index into the platform's list.</summary>
    public static string GetChangesString(SerializableSettingTab tab,
        IEnumerable<KeyValuePair<string, object>> differences) =>
            string.Concat(differences.Select(change => change is { Key: "graphicsResolution", Value: int place }
                && Screen.Current.Window.Resolutions.ElementAtOrDefault(place) is { Width: > 0 } size
                ? $"[{"Resolution".Translate().WithValue($"{size.Width} x {size.Height}")}]\r\n"
                : $"[{change.Key}: {tab.Saved(change.Key)} -> {change.Value}]\r\n"));

    public override void HandleClose() => UnsavedSettingsCheck(base.HandleClose);

    public override void BackButtonPressed() => UnsavedSettingsCheck(base.BackButtonPressed);

    /// <summary>Another alert may have taken the question's place, and with it the way back.</summary>
    protected override void OnDestroyed()
    {
        EndTry();
        base.OnDestroyed();
    }

    private void EndTry()
    {
        var tab = tried;
        tried = null;
        tab?.EndPreview();
    }

    private void UnsavedSettingsCheck(Action complete)
    {
        if (!HasChanges)
        {
            complete();
            return;
        }
        AlertController.ShowOptionPanel("Unsaved changes".Translate(),
            "You have unsaved changes. You will lose these if you exit. Are you sure you want to exit?".Translate(),
            yes =>
            {
                if (!yes || !this.IsAlive()) return;
                // The changes are taken back first, or the next step would ask about them again.
                RevertChanges();
                complete();
            });
    }

    private void OnTabChange(bool shown, int index)
    {
        if (!shown) return;
        UpdateApplyRevertButtons();
        if (Tab.OrNull() is { } tab) tab.PendingChangesDelegate = _ => UpdateApplyRevertButtons();
    }

    private void UpdateApplyRevertButtons()
    {
        foot.Active = HasChanges;
        promise.Active = Tab.OrNull()?.IsTriedFirst == true;
    }
}
