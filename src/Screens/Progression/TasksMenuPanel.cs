using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The kinds of tasks in a panel of their own. Nothing opens it yet, or fills its list.</summary>
public sealed partial class TasksMenuPanel : MenuPanel
{
    /// <summary>The one that is open.</summary>
    [PerSession] public static partial TasksMenuPanel? currentInstance { get; private set; }

    public SceneObject? mainPanel;
    public Button[] tabButtons = [];
    public SceneObject contentList = null!;

    public static void FadeMainPanel() => Motion.After(SharedManager.Instance, 0.1, static () =>
        SharedManager.DoFadePanel(currentInstance.OrNull()?.mainPanel, value: 1, time: 0, zeroAlpha: true,
            zeroHide: true));

    public void ShowAllTasks() => HideAllTabPanels();

    /// <summary>The tabs can be pressed again. They have no pages to hide: the list is one for all.</summary>
    public void HideAllTabPanels()
    {
        foreach (var button in tabButtons) button.Interactable = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        currentInstance = this;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (currentInstance == this) currentInstance = null;
    }

    private void TabClicked(int tab)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        for (var i = 0; i < tabButtons.Length; i++) tabButtons[i].IsSelected = i == tab;
    }
}

/// <summary>Marks a page of tasks.</summary>
public sealed class TasksTab : Component;
