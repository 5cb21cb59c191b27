using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows what a menu panel needs: this class, and its template "MenuPrefabs/SamplePanel".</summary>
public sealed class SamplePanel : TabbedMenuPanel
{
    public Label counter = null!;
    private int count;

    public override void ShowMenu()
    {
        base.ShowMenu();
        ShowTab(0, playSound: false);
    }

    /// <summary>The opening animation is over.</summary>
    public bool HasOpened { get; private set; }

    public override void OpenAnimationFinished() => HasOpened = true;

    private void Count()
    {
        count++;
        counter.Text = $"{count}";
    }

    private void OpenAnother() => MenuPanelController.OpenMenuPanel("SamplePanel", Object.Parent, allowDuplicate: true)
        ?.Get<MenuPanel>()?.ToggleBackButton(shouldShow: true);
}
