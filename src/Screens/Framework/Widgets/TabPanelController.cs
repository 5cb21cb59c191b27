using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Buttons that each show their own content. Bind them with <c>click="TabPressed(0)"</c>.</summary>
public class TabPanelController : Component
{
    /// <summary>A tab has already been chosen, so the first one isn't opened at the start.</summary>
    private bool _overrideDefault;

    public Button[] tabButtons = [];
    public SceneObject[] tabContent = [];

    public int SelectedTab { get; private set; }
    public Button SelectedButton => tabButtons[SelectedTab];
    public SceneObject SelectedContent => tabContent[SelectedTab];

    /// <summary>The open tab's button answers no taps, but stays lit.</summary>
    public void TabPressed(int index)
    {
        if (!_overrideDefault || index != SelectedTab) ChangeTab(index);
    }

    public virtual void ChangeTab(int index)
    {
        _overrideDefault = true;
        DeselectAllTabs(index);
        SelectedTab = index;
        SelectedButton.IsSelected = true;
        SelectedContent.Active = true;
    }

    /// <param name="index">The tab whose content isn't hidden.</param>
    public void DeselectAllTabs(int index)
    {
        foreach (var button in tabButtons) button.IsSelected = false;
        for (var i = 0; i < tabContent.Length; i++)
        {
            if (i != index) tabContent[i].Active = false;
        }
    }

    public void EnableTab(int index)
    {
        if (IsTab(index)) tabButtons[index].Object.Active = true;
        else ReportNoTab(index, "enable");
    }

    /// <summary>Hides a tab. If it is open, its neighbour opens instead.</summary>
    public void DisableTab(int index)
    {
        if (!IsTab(index))
        {
            ReportNoTab(index, "disable");
            return;
        }
        if (index == SelectedTab && index > 0) ChangeTab(index - 1);
        else if (index == SelectedTab && tabButtons.Length > 1) ChangeTab(1);
        tabButtons[index].Object.Active = false;
    }

    public void DisableAllTabs()
    {
        foreach (var button in tabButtons) button.Object.Active = false;
    }

    protected override void OnStart()
    {
        if (!_overrideDefault) ChangeTab(0);
    }

    private bool IsTab(int index) => index >= 0 && index < tabButtons.Length;

    private void ReportNoTab(int index, string verb) =>
        Log.Error($"TabOutOfBounds: Tried to {verb} tab at index {index} when TabCount is {tabButtons.Length}");
}
