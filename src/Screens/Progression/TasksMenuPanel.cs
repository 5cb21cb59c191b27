using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The kinds of tasks in a panel of their own, for whoever fills its list.</summary>
public sealed class TasksMenuPanel : MenuPanel
{
    public Button[] tabButtons = [];
    public SceneObject contentList = null!;

    public void ShowAllTasks() => HideAllTabPanels();

    public void HideAllTabPanels()
    {
        foreach (var button in tabButtons) button.Interactable = true;
    }

    private void TabClicked(int tab)
    {
        SoundManager.Instance.PlaySound("RoomSelection.ogg");
        for (var i = 0; i < tabButtons.Length; i++) tabButtons[i].IsSelected = i == tab;
    }
}

/// <summary>Marks a page of tasks.</summary>
public sealed class TasksTab : Component;
